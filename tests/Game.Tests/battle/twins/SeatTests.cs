/*
 * Tests what happens on a player's seat over a round: the build countdown, creeps and leaks,
 * automatic building, lumberjacks, summoning, the portal, and what a player may see of the enemy.
 * Nearly every test takes a SmallMap, sets gold, time or kinds, calls seated and runs frames by
 * hand; startFight then plays the server's answer to the end of building. Values that seating
 * reads, such as the time left, must be set before seated. The helpers at the end find a seat's
 * monsters and build a fighter by message.
 */
namespace Ostrel.Game.Tests;

public class SeatTests
{
    [Fact]
    public void A_build_step_ends_creeps_come_one_by_one_and_leak_to_the_king()
    {
        using var map = new SmallMap(buildSeconds: 4).seated();
        map.creepKind();
        var table = map.battle.table;
        Assert.Equal(4, PlayerControllerLogic.timeCountDown);

        // A second has 32 frames. After 4 * 32 = 128 of them the report is still missing, and the
        // 129th sends it.
        map.frames(4 * 32);
        Assert.DoesNotContain("buildFinish", map.sent.names);
        map.frames(1);
        Assert.Equal(map.west.playerID, map.sent.the("buildFinish")[0]);
        Assert.Equal(0, PlayerControllerLogic.timeCountDown);

        map.startFight();
        map.frames(3);
        // A creep that hasn't come out yet stands at zero, so one position other than zero means
        // that one of the three has appeared.
        Assert.Single(creeps(map, map.west), creep => creep.logicPosV2 != AstarDef.v2Zero);
        map.frames(6);
        // The spawner stands at z = 155 world units, or 155,000; the range leaves room for the
        // spread and the first steps.
        Assert.All(creeps(map, map.west), creep => Assert.InRange(creep.logicPosV2.z, 145_000, 161_000));

        Assert.True(map.runUntil(() => PlayerControllerLogic.ourTeamLeaked(KingPos.West)));
        // The leak point lies at z = 70,000 and creeps walk towards smaller z, so a leaked one has
        // to be at 80,000 or below.
        Assert.Contains(creeps(map, map.west), creep => creep.leaked && creep.logicPosV2.z <= SmallMap.leakPoint.z + 10_000);
        Assert.Equal(1, map.westView.Logic.Found().leakMonitorLogic.creepLeakedRound(1));
        Assert.True(PlayerControllerLogic.leakedCreepAlive(1, AstarDef.v2Zero));
        Assert.Equal(3, table.myMonsterCount);
    }

    /// <summary>
    /// Nothing of round 1 is played: the table goes straight to round 2, as for a player who joins
    /// then. Leaks must be noticed without any state from the round before.
    /// </summary>
    [Fact]
    public void Who_comes_back_in_a_later_round_sees_creeps_leak_like_the_others()
    {
        using var map = new SmallMap().seated();
        map.creepKind();
        map.battle.table.setRoundInfo(new RoundInfoPack { curround_ = 2, step_ = TestBattle.BuildStep }, 0);
        BattleLogicDelegate.Instance.startRound(map.battle.data.needLevelInfo(2), TestBattle.BuildStep);

        map.startFight();

        Assert.True(map.runUntil(() => PlayerControllerLogic.ourTeamLeaked(KingPos.West)));
    }

    [Fact]
    public void Who_comes_late_has_no_more_time_than_the_others()
    {
        using var map = new SmallMap(buildSeconds: 4);
        // Must be set before seated, which takes the countdown from it: one second, although the
        // round allows four.
        map.battle.table.roundInfo.roundtimeleft_ = 1;
        map.seated();
        Assert.Equal(1, PlayerControllerLogic.timeCountDown);
    }

    [Fact]
    public void Time_stands_still_while_only_the_count_is_paused()
    {
        using var map = new SmallMap(buildSeconds: 4).seated();
        App._pvc = true;
        App.countPaused = true;
        // Without the pause 128 frames would use up the four seconds, so 300 leave no doubt that
        // the count stood still.
        map.frames(300);
        App.countPaused = false;
        Assert.Equal(4, PlayerControllerLogic.buildSecondsLeft);
    }

    /// <summary>
    /// The dearest affordable fighter comes first. 100 gold buys the one for 100; starting with the
    /// cheap one would give three. 130 buys one of each, and 10 doesn't reach the cheap one's 30.
    /// </summary>
    [Theory]
    [InlineData(100, 1)]
    [InlineData(130, 2)]
    [InlineData(10, 0)]
    public void An_idle_player_gets_fighters_in_the_last_second(int gold, int fighters)
    {
        using var map = new SmallMap(buildSeconds: 4);
        map.battle.kind("cheap").gold = 30;
        map.battle.kind("dear").gold = 100;
        map.west.buildMonsterNames = new LinkedList<string>(["cheap", "dear"]);
        map.west.changeGold(gold, true, true);
        // Food for ten, so that gold alone limits the number.
        map.west.changeMaxFoods(10, true, true);
        map.seated().frames(3 * 32);
        // After 96 of 128 frames the last second is just about to begin, and nothing may be built
        // yet.
        Assert.False(map.battle.table.playerMonsterBuild(1));

        map.frames(4);

        var area = map.westView.barracks[0].logic;
        var built = creeps(map, map.west).OrderBy(monster => monster.logicPosV2.x).ToList();
        // Sorted by x because the places run that way: from autoBuildPos on, each fighter stands
        // 3000 units, or three world units, further along.
        Assert.Equal(Enumerable.Range(0, fighters).Select(n => area.autoBuildPos + new V2(n * 3000, 0)), built.Select(monster => monster.logicPosV2));
        Assert.All(built, monster => Assert.NotNull(monster.getLogicBehaviour<FighterLogic>()));
    }

    /// <summary>His army is on its way to him, and he would pay for fighters whom nobody else sees.</summary>
    [Fact]
    public void Nothing_is_built_for_whoever_comes_back_for_a_second()
    {
        using var map = new SmallMap(buildSeconds: 4);
        map.battle.kind("cheap").gold = 30;
        map.west.buildMonsterNames = new LinkedList<string>(["cheap"]);
        map.west.changeGold(100, true, true);
        map.west.changeMaxFoods(10, true, true);
        map.battle.table.roundInfo.roundtimeleft_ = 1;
        // Twenty frames lie inside the single second that is left, just when an idle player would
        // get his fighters.
        map.seated().frames(20);
        Assert.Empty(creeps(map, map.west));
        Assert.Equal(100, map.west.golds);
    }

    [Fact]
    public void Lumberjacks_take_the_trees_in_order_until_none_is_left()
    {
        // The second buildLumberjack finds no free tree, which is reported as a fault; it has to
        // be announced beforehand.
        Faults.Expect("getTree failed");
        using var map = new SmallMap();
        map.west.addSpirit(false);
        map.seated();
        Assert.True(map.westView.buildLumberjack());
        // The map allows nine sprites but has two trees. The spirit added before seating holds one
        // and the first purchase the other, so the trees set the limit here.
        Assert.False(map.westView.buildLumberjack());

        // The forest stands at x = 62.5 and its second tree three units further, turned by 90
        // degrees; each feller takes over the position and angle of its tree.
        Assert.Equal([62.5f, 65.5f], map.west.sprits.Take(2).Select(feller => feller.position.X));
        Assert.Equal([0f, 90f], map.west.sprits.Take(2).Select(feller => feller.angles.Y));
        Assert.Equal(2, map.westView.currentLiveSpriteNum);
    }

    [Fact]
    public void A_bought_wood_monster_waits_around_the_spawner()
    {
        using var map = new SmallMap().seated();
        var kind = map.creepKind("wood", MonsterBasic.Type.LOWER_WOOD_MONSTER);
        kind.lumber = 10;
        var spawner = map.westView.Logic.Found().summonerSpawnerLogic;
        // The player has no lumber yet, so nothing is summoned for a price of 10.
        Assert.Null(spawner.summoning(map.west.playerID, "wood", null, 0));

        map.west.changeLumber(10, true, true);
        var monster = spawner.summoning(map.west.playerID, "wood", null, 0);

        // The spawner stands at (62.5, 30), and the monster may appear up to five world units from
        // it along each axis.
        Assert.InRange(monster.Found().logicPosV2.x, 57_500, 67_500);
        Assert.InRange(monster.logicPosV2.z, 25_000, 35_000);
        Assert.Equal(0, map.west.lumbers);
    }

    [Fact]
    public void Fighters_go_through_the_portal_when_their_lane_is_clear()
    {
        using var map = new SmallMap(buildSeconds: 4).seated();
        map.creepKind().hp = 1;
        map.battle.kind("fighter").moveSpeed = 500;
        var fighter = build(map, "fighter", map.westView.barracks[0].logic.getBlockCenter(8, 4));
        // The fighter was announced by a message, so frames must run before it is in the battle.
        map.frames(2);
        map.startFight();
        map.frames(20);
        // The player's own fighter has the same sendToPlayerPos, hence the filter. The list is
        // made first because creeps reads the table's monsters while it is being enumerated.
        foreach (var creep in creeps(map, map.west).Where(monster => monster.isComputerMonster).ToList())
        {
            creep.setDead(Monster.DeadCaller.Network);
            // setDead changes the creep itself; the table has to be told separately, or the lane
            // wouldn't count as clear.
            map.battle.table.monsterIsDead(creep);
        }

        Assert.True(map.runUntil(() => fighter.leaked));
        Assert.Equal(1, map.westView.Logic.Found().portalMonitorLogic.fighterLeakedRound);
        // The teleporter stands at x = 125 with a yaw of 270, so position and direction together
        // show that the fighter came out there.
        Assert.InRange(fighter.logicPosV2.x, 118_000, 132_000);
        Assert.Equal(270, fighter.eulerAngleY);

        BattleLogicDelegate.Instance.startRound(map.battle.data.needLevelInfo(2), TestBattle.BuildStep);
        Assert.Equal(map.westView.barracks[0].logic.getBlockCenter(8, 4), fighter.logicPosV2);
        Assert.False(fighter.leaked);
    }

    [Fact]
    public void Enemies_come_to_light_with_their_leaks_and_in_a_PK()
    {
        using var map = new SmallMap().seated();
        App.allVisible = false;
        var enemy = map.eastView.Logic;
        Assert.True(map.westView.Logic.Found().visibleToMe(out _));
        Assert.False(enemy.Found().visibleToMe(out var pk));
        Assert.False(pk);

        map.creepKind();
        map.startFight();
        Assert.False(enemy.visibleToMe(out _));
        // 5 is the east player's index in the table, and the answer is the round of the leak.
        Assert.True(map.runUntil(() => enemy.leakMonitorLogic.creepLeakedRound(5) == 1));
        Assert.True(enemy.visibleToMe(out _));

        map.battle.table.roundInfo.step_ = TestBattle.PKStep;
        Assert.True(enemy.visibleToMe(out pk));
        Assert.True(pk);
    }

    [Fact]
    public void The_clouds_over_the_rival_s_ways_and_king_open_as_far_as_the_first_lane_s_creeps_have_come_and_close_behind_the_last_one()
    {
        using ShippedMap map = new(SceneSwitcher.k4V4);
        map.seat();
        App.allVisible = false;
        var kind = map.battle.kind("creep");
        (kind.type, kind.moveSpeed, kind.attackRadius) = (MonsterBasic.Type.COMPUTER_MONSTER, 2000, 2);
        map.sendCreeps(kind, 1);
        // Seats above 4 belong to the rival's side, so these are the creeps that attack it.
        var attackers = map.creeps.Where(static creep => creep.sendToPlayerPos > 4).ToList();
        for (var i = 0; i < 2000 && !attackers.TrueForAll(static creep => creep.leaked); i++)
        {
            map.frame();
        }

        Assert.All(attackers, static creep => Assert.True(creep.leaked));
        var mine = App.Instance.players.Single(static view => view.Data == PlayerManager.player).Logic.Found();
        // Moves them back together to a spot from which the king stays hidden, whatever way they
        // have already gone.
        attackers.ForEach(static creep => creep.setPosition(new V2(328_000, 150_000), false));
        map.frame();
        Assert.False(mine.enemyKingSelectable);

        // The lowest seat is the first lane. One creep of it at the king is enough to open the
        // view.
        attackers.OrderBy(static creep => creep.sendToPlayerPos).First().setPosition(KingBattle.Instance.getKingMonster(KingPos.East).Found().logicPosV2, false);
        map.frame();
        Assert.True(mine.enemyKingSelectable);

        // Kills from the highest seat down, so the first lane's creep dies last. The king must
        // stay selectable up to its death and be hidden one frame later.
        foreach (var creep in attackers.OrderByDescending(static creep => creep.sendToPlayerPos))
        {
            Assert.True(mine.enemyKingSelectable);
            creep.setDead(Monster.DeadCaller.Network);
            map.battle.table.monsterIsDead(creep);
            map.frame();
        }

        Assert.False(mine.enemyKingSelectable);
    }

    /// <summary>Its beginning closes the fog. A picture can hang for so long, for instance while its window is moved.</summary>
    [Fact]
    public void What_opens_the_fog_after_a_round_has_begun_is_read_after_it()
    {
        using var map = new SmallMap().seated();
        map.frames(1);
        // Empties the queue, so that news from seating can't be taken for news of this test.
        map.west.dropMessages(LogicInfo.MsgDir.Logic2UI);
        // Opening and closing the fog once lets fog news stand in the queue before the round's
        // beginning; the last opening must still come after it.
        Battle.Current.showsAll = true;
        map.frames(1);
        Battle.Current.showsAll = false;
        map.frames(1);
        BattleLogicDelegate.Instance.startRound(map.battle.data.needLevelInfo(2), TestBattle.BuildStep);
        Battle.Current.showsAll = true;
        map.frames(1);

        List<LogicInfo.MsgID> news = [];
        // rcvMsg gives the head of a chain of the two kinds asked for, linked by next in the order
        // of reading, or null if there are none.
        for (var msg = map.west.rcvMsg(LogicInfo.MsgDir.Logic2UI, [LogicInfo.MsgID.RoundBegin, LogicInfo.MsgID.FogState]); msg != null; msg = msg.next)
        {
            news.Add(msg.id);
        }

        Assert.Contains(LogicInfo.MsgID.RoundBegin, news);
        Assert.Equal(LogicInfo.MsgID.FogState, news[^1]);
    }

    [Fact]
    public void A_seat_can_be_taken_again_after_the_battle()
    {
        using var map = new SmallMap().seated();
        map.frames(1);
        var first = map.westView.Logic;
        // Taking a seat that is already taken keeps its logic; a new one comes only after cleanup
        // and a restart of the views.
        map.seated();
        Assert.Same(first, map.westView.Logic);

        PlayerControllerLogic.cleanup();
        foreach (var view in App.Instance.players)
        {
            view.Enabled = false;
            view.Enabled = true;
        }

        map.seated().frames(2);

        Assert.NotSame(first, map.westView.Logic);
        Assert.Same(map.westView.Logic, map.west.getLogicBehaviour<PlayerControllerLogic>());
        Assert.Same(map.westView.Logic.Found().leakMonitorLogic, map.west.getLogicBehaviour<LeakMonitorLogic>());
    }

    /// <summary>
    /// Every monster bound for the player's seat except kings, so his own fighters count along with
    /// the computer's creeps. It is evaluated lazily: copy it before changing the table.
    /// </summary>
    internal static IEnumerable<Monster> creeps(SmallMap map, Player player)
    {
        foreach (var monster in map.battle.table.monsters)
        {
            if (monster.sendToPlayerPos == player.position && !monster.isKing)
            {
                yield return monster;
            }
        }
    }

    /// <summary>
    /// Builds as the player's hand would: the unit is created on the UI side and reaches the logic
    /// by message, so it takes part only after a frame. SmallMap.build skips the message.
    /// </summary>
    private static Monster build(SmallMap map, string kind, V2 place)
    {
        map.west.changeMaxFoods(10, true, true);
        var monster = UIAction.Instance.createMonster(map.west.playerID, kind, place.x, place.z);
        map.west.postMsg(MsgDir.UI2Logic, MsgID.GeneratePlayerMonster, MsgLevel.CannotDiscard, false, monster, place);
        return monster.Found();
    }
}
