using Ostrel.Battles;

namespace Ostrel.Game.Tests;

public sealed class PlaybackTests
{
    /// <summary>Frame by frame, unit by unit; a player's record stays small, and no server hears of the battle a second time.</summary>
    [Theory]
    [InlineData("1v1", 3, "normal", "plain")]
    [InlineData("4v4", 4, "plain", "hard")]
    public void A_played_record_is_the_battle(string map, int seed, string west, string east)
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            var record = Path.Combine(folder.FullName, "record");
            var run = Path.Combine(folder.FullName, "run");
            var battle = new StringWriter();
            new Match(new Options { Map = map, Seed = seed, West = west, East = east, Record = record, Save = run }, battle).Play();
            Assert.InRange(new FileInfo(record).Length, 1000, 200_000);

            var replay = new StringWriter();
            CommandLayer.Instance.setRequestListener(CallRecorder.Of<RequestListener>(out var sent));
            new Match(new Options { Replay = record, Compare = run }, replay).Play();

            Assert.Empty(sent.names);
            Assert.DoesNotContain("differs", replay.ToString());
            Assert.Equal(steps(battle), steps(replay));
        }
        finally
        {
            CommandLayer.Instance.setRequestListener(null);
            folder.Delete(true);
        }
    }

    /// <summary>The end of a build step removes both with the same word, but only who was sent waits for his next fight.</summary>
    [Theory]
    [InlineData("fighter", false)]
    [InlineData("7wood", true)]
    public void Only_sent_monsters_that_a_build_end_takes_back_wait_for_the_fight_after_it(string name, bool waits)
    {
        using var battle = new TestBattle();
        var kind = battle.kind(name);
        kind.type = waits ? MonsterBasic.Type.LOWER_WOOD_MONSTER : MonsterBasic.PlayerType;
        var unit = battle.put(kind, 5);

        Replay.destoryMonster(new() { monsterID = unit.monsterID, isMove = 1 });
        battle.table.reportBuildEnd();
        battle.table.sendHookWoodMonsters();

        Assert.Null(battle.table.getMonsterFromLogic(unit.monsterID));
        Assert.Equal(waits, battle.table.getMonster_i(unit.monsterID) != null);
    }

    /// <summary>The viewer read that their king had fallen.</summary>
    [Fact]
    public void A_replay_tells_that_the_rivals_have_fled()
    {
        using var battle = new TestBattle();
        Replay.showDown(new() { allEscaped = 1 });
        Assert.Equal((byte)1, battle.manager.rcvMsg(MsgDir.Logic2UI, [MsgID.BattleReport]).Found().args[1]);
    }

    /// <summary>He fought on in the replay, which became another battle.</summary>
    [Fact]
    public void Who_was_built_and_sold_in_one_pause_is_gone_in_the_replay_too()
    {
        using var battle = new TestBattle(TestBattle.BuildStep);
        battle.table.ruleID = Table.RulePVC;
        var kind = battle.kind("fighter");
        kind.type = MonsterBasic.PlayerType;

        Replay.createMonster(new() { basic = kind, monsterID = 5, playerPos = PlayerManager.player.position, xPoint = 100, zPoint = 100 });
        Replay.destoryMonster(new() { monsterID = 5 });
        battle.table.swapCacheMonster();

        Assert.Null(battle.table.getMonster_i(5));
    }

    /// <summary>He looked the way of the place where he was built, saw others first, and the fight became another one.</summary>
    [Fact]
    public void Who_was_built_and_sent_elsewhere_in_one_pause_looks_the_same_way_in_the_replay()
    {
        using var map = new ShippedMap(SceneSwitcher.k1V1);
        map.seat();
        map.battle.table.ruleID = Table.RulePVC;
        var kind = map.battle.kind("fighter");
        kind.type = MonsterBasic.PlayerType;
        var areas = App.Instance.players.Single(static seat => seat.Data == PlayerManager.player).barracks.Select(static area => area.logic).ToArray();
        V2 built = areas[0].getBlockCenter(4, 4), sent = areas.First(area => area.direction.eulerAngleY != areas[0].direction.eulerAngleY).getBlockCenter(4, 4);

        Replay.createMonster(new() { basic = kind, monsterID = 5, playerPos = PlayerManager.player.position, xPoint = built.x, zPoint = built.z });
        Replay.setMonsterPosition(new() { monsterID = 5, xPoint = sent.x, zPoint = sent.z });
        map.battle.table.swapCacheMonster();

        var fighter = map.battle.table.getMonsterFromLogic(5).Found();
        Assert.Equal(PlayerControllerLogic.facingAt(sent, fighter), fighter.eulerAngleY);
    }

    /// <summary>His card offered him for his price once more.</summary>
    [Fact]
    public void A_hero_who_stands_in_a_replay_is_no_longer_for_sale()
    {
        using var battle = new TestBattle();
        var kind = battle.kind("h_shengqishi");
        kind.type = MonsterBasic.Type.HERO;
        battle.data.scriptData.heroUpgradeInfo = [new HeroUpgradeInfo { name = kind.name, attacks = [10], hps = [100] }];
        var seat = PlayerManager.player.position;

        Replay.createMonster(new() { basic = kind, monsterID = 5, playerPos = seat, level = 1, xPoint = 100, zPoint = 100 });

        Assert.True(battle.table.hasHero(seat));
    }

    /// <summary>In a room of their own two may fight one. The duel sets others beside him.</summary>
    [Fact]
    public void A_duel_of_unequal_sides_has_its_monsters_in_the_replay_too()
    {
        using var battle = new TestBattle((byte)CommandLayer.RoundStep.PKBuilding);
        battle.seat(6);
        battle.kind("creep").type = MonsterBasic.Type.COMPUTER_MONSTER;
        battle.data.levelInfoDic[-10] = new LevelInfo { level = -10, monsterName = "creep", number = 3 };

        Replay.buildEnd(new() { recRound = new() { curround = 10, step = TestBattle.PKStep } });

        Assert.Equal(3, battle.table.monsterDicCount);
    }

    /// <summary>A replay computes what a fight earns, but not what its player buys meanwhile.</summary>
    [Fact]
    public void Of_a_fight_s_gold_a_record_holds_what_was_spent()
    {
        using var battle = new TestBattle();
        var record = Record.CreateInstance();
        battle.table.isNeedRecord = true;

        PlayerManager.player.changeGold(70, false, true);
        PlayerManager.player.changeGold(-50, false, true);

        Assert.Equal(20, Assert.Single(record.getDetail().rgs).gold);
        record.clear();
    }

    /// <summary>A replay shows whom its player chose, and one who was only lent to him may be chosen as well.</summary>
    [Fact]
    public void A_record_holds_all_among_whom_its_player_could_choose()
    {
        using var battle = new TestBattle(TestBattle.BuildStep);
        battle.kind("owned").mID = 7;
        PlayerManager.Instance.setCollectedMonster("owned");
        PlayerManager.Instance.setTreeTryMonsters([new() { mid_ = 9, secondleft_ = 60 }]);
        var record = Record.CreateInstance();
        battle.table.isNeedRecord = true;

        record.saveStartInfo(battle.table, 0, PlayerManager.player.playerID, []);

        Assert.Equal<short>([7, 9], record.startInfo.collectedMonsters);
        record.clear();
    }

    /// <summary>A replay ended where a step stood in the record twice.</summary>
    [Fact]
    public void A_step_stands_in_a_record_once_however_late_its_end_comes()
    {
        var record = new Record();
        var build = record.getDetail(17, TestBattle.BuildStep);
        record.getDetail(16, TestBattle.FightStep);
        record.getDetail(17, TestBattle.FightStep);

        Assert.Same(build, record.getDetail(17, TestBattle.BuildStep));
        var kings = new KingRec();
        var fight = kings.getDetail(17, TestBattle.FightStep);
        kings.getDetail(16, TestBattle.FightStep);
        Assert.Same(fight, kings.getDetail(17, TestBattle.FightStep));
    }

    private static string[] steps(StringWriter output) =>
        [.. output.ToString().Split('\n').Where(line => line.StartsWith("round=", StringComparison.Ordinal))];
}
