/*
 * Checks what Table does as rounds and steps change: what is cleared, what is announced, how ids
 * are counted, how mana returns and who leaves with whom. The helper enter sets a round and step
 * and runs the change handler, and frames moves logic time on. The handlers registered in the
 * constructor write into one list, so the order of their events can be compared too.
 */
namespace Ostrel.Game.Tests;

public sealed class TableRoundTests : IDisposable
{
    private readonly TestBattle battle = new();
    private readonly List<string> events = [];

    public TableRoundTests()
    {
        battle.manager.registerStepToBattleHandler(() => events.Add("fight"));
        battle.manager.registerBattleEndHandler(() => events.Add("over"));
    }

    public void Dispose()
    {
        // The listener sits in a singleton, so it is cleared after every test, including those
        // that set none.
        CommandLayer.Instance.setRequestListener(null);
        battle.Dispose();
    }

    [Fact]
    public void A_round_end_leaves_kings_and_built_fighters_restored_and_takes_the_rest()
    {
        var king = battle.putKing(KingBattle.KingPos.West);
        king.residualHP_ = 50;
        var fighter = battle.put(battle.kind("fighter"));
        fighter.addResidualHP(-30, null, 0, null);
        var creep = battle.put(ofType("creep", MonsterBasic.Type.COMPUTER_MONSTER));
        var wood = battle.put(ofType("7wood", MonsterBasic.Type.LOWER_WOOD_MONSTER));
        var summon = battle.put(ofType("summon", MonsterBasic.Type.SUMMON_MONSTER));
        battle.table.myMonsterCount = 2;

        battle.table.roundEnd();

        Assert.Equal([king, fighter], field());
        // The king keeps his wound of 50, while the fighter is back at 100.
        Assert.Equal((50, 100), (king.residualHP, fighter.residualHP));
        Assert.All([creep, wood, summon], monster => Assert.True(monster.isDead && monster.destroyed));
        Assert.Equal(0, battle.table.myMonsterCount);
    }

    [Fact]
    public void A_fight_is_announced_once_and_its_end_once()
    {
        enter(2, TestBattle.BuildStep);
        // Drops whatever entering the build step may have raised, so the list holds the fight and
        // its end alone.
        events.Clear();
        enter(2, TestBattle.FightStep);
        // Running the handler again without a new step must not announce the fight twice.
        battle.table.stepChangeHandler();
        enter(3, TestBattle.BuildStep);
        enter(3, TestBattle.BuildStep);

        Assert.Equal(["fight", "over"], events);
    }

    [Fact]
    public void Monster_ids_name_seat_round_and_kind_and_start_anew_each_round()
    {
        enter(7, TestBattle.BuildStep);
        var player = battle.seat(4);
        var basic = battle.kind("fighter");
        // No logic frame runs in between, so ids are given out as soon as the order is made.
        int id() => battle.table.addMonsterFromUI(player, basic, new AstarDef.V2(1, 1), 1).Found().monsterID;
        id();
        id();
        var third = id();
        // Number + round * 2^14 + seat * 2^27: 3 + 114688 + 536870912 = 536985603. getPos reads
        // the seat back out of it.
        Assert.Equal(3 + 7 * 16384 + 4 * 134217728, third);
        Assert.Equal(4, battle.table.getPos(third));

        enter(7, 6);
        // Another step of the same round counts on to 4; a new round starts again at 1.
        Assert.Equal(third + 1, id());
        enter(8, TestBattle.BuildStep);
        Assert.Equal(1 + 8 * 16384 + 4 * 134217728, id());
    }

    /// <summary>Their ids decide their luck, and who has missed the fight before the PK has seen nobody summoned.</summary>
    [Fact]
    public void The_summoned_are_counted_anew_in_a_PK()
    {
        var summoner = battle.put(battle.kind("summoner"));
        // Registers the kind under its name, by which addSummonMonster_i finds it.
        ofType("wolf", MonsterBasic.Type.SUMMON_MONSTER);
        enter(10, TestBattle.FightStep);
        var first = battle.table.addSummonMonster_i(summoner, "wolf").Found().monsterID;
        enter(10, 6);
        battle.table.roundEnd();
        // The round is still 10, so an equal id shows that the count of summoned monsters starts
        // anew with the PK step, unlike that of built ones between steps.
        enter(10, TestBattle.PKStep);

        Assert.Equal(first, battle.table.addSummonMonster_i(summoner, "wolf").Found().monsterID);
    }

    [Fact]
    public void Mana_comes_back_each_second_and_its_hundredths_add_up()
    {
        var basic = battle.kind("caster");
        basic.mp = 250;
        var caster = battle.put(basic);
        caster.residualMP = 0;
        caster.mpChangePercent = 3;
        var mana = new List<int>();
        for (var second = 0; second < 3; second++)
        {
            // Mana comes with the 32nd frame, so the amount before it is read after 31.
            frames(31);
            var before = caster.residualMP;
            frames(1);
            mana.Add(caster.residualMP - before);
        }

        // 3 percent of 250 is 7.5 a second. The first second pays 7 and keeps 50 hundredths, the
        // second pays 7 and brings them to 100, and the third pays 8 and leaves 50: 22 paid of
        // 22.5.
        Assert.Equal([7, 7, 8], mana);
        Assert.Equal(50, caster.surplusChangeMP);
    }

    [Fact]
    public void The_last_creep_of_a_lane_is_reported_when_it_dies()
    {
        var listener = CallRecorder.Of<RequestListener>(out var sent);
        CommandLayer.Instance.setRequestListener(listener);
        battle.put(battle.kind("fighter"));
        var basic = ofType("creep", MonsterBasic.Type.COMPUTER_MONSTER);
        var first = battle.put(basic);
        var second = battle.put(basic);
        battle.table.dispatchToBattleField();
        Assert.Equal((2, 0), (battle.table.myMonsterCount, battle.table.enemyMonsterCount));

        first.addResidualHP(-1000, null, 0, null);
        // One creep of the lane still lives, so nothing is sent yet.
        Assert.Empty(sent.calls);
        second.addResidualHP(-1000, null, 0, null);

        var report = sent.the("battleInfo");
        Assert.Equal([PlayerManager.player.playerID, KingBattle.KingPos.West, 0, 0], report[..4]);
        Assert.Equal(2, ((LinkedList<NetIPack>)report[5].Found()).Count);
    }

    /// <summary>Whoever has two lanes leads his king alone, and need not ask himself for him.</summary>
    [Fact]
    public void Nobody_sits_at_a_players_second_lane()
    {
        battle.seat(2).playerType = Player.PlayerType.Invisible;
        // The counts are read after a logic frame. The invisible player at seat 2 is not among
        // them.
        battle.table.fixedUpdate();
        Assert.Equal((1, 1), (battle.table.westPlayerCount, battle.table.eastPlayerCount));
    }

    [Fact]
    public void Leaving_players_take_their_monsters_along()
    {
        battle.table.ruleID = 72;
        var partner = battle.seat(6);
        var theirs = battle.put(battle.kind("fighter"), 5);
        var mine = battle.put(battle.kind("fighter"));

        // Only 1005 is named, yet the partner at seat 6 goes too, which leaves one player.
        battle.table.removePlayer(1005, false, 0);

        Assert.Equal([mine], field());
        Assert.True(theirs.destroyed);
        Assert.Equal((1, false), (battle.table.PlayerCount, battle.table.isExists(partner.playerID)));
    }

    private MonsterBasic ofType(string name, byte type)
    {
        var basic = battle.kind(name);
        basic.type = type;
        return basic;
    }

    private void enter(int round, byte step)
    {
        // The handler takes no arguments and reads the step from the table, so the round info has
        // to be set first.
        battle.table.setRoundInfo(new RoundInfoPack { curround_ = round, step_ = step }, 0);
        battle.table.stepChangeHandler();
    }

    private void frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            // The table is updated before the time moves on, so each update sees the frame number
            // that the last one left.
            battle.table.fixedUpdate();
            LogicTime.incFrameCount();
        }
    }

    /// <summary>
    /// Copies the monsters into a list, so that tests compare them one by one and in table order.
    /// </summary>
    private List<Monster> field()
    {
        var found = new List<Monster>();
        foreach (var monster in battle.table.monsters)
        {
            found.Add(monster);
        }

        return found;
    }
}
