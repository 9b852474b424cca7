/*
 * Follows orders through Table and checks when they take effect and what is sent for them. The
 * FromUI calls answer at once with a monster, but monsterDicCount changes only when fixedUpdate or
 * a report to the server takes the pending orders in. The calls ending in _i act on the table
 * directly. A recorder stands in as request listener, and the battle begins in its build step;
 * tests that need a fight set the step themselves.
 */
namespace Ostrel.Game.Tests;

/// <summary>The road of an order: from the view into a cache, into the table, to the server and onto the field.</summary>
public sealed class TableOrderTests : IDisposable
{
    private static readonly AstarDef.V2 place = new(1200, 3400);

    private readonly TestBattle battle = new(TestBattle.BuildStep);
    private readonly CallRecorder sent;

    public TableOrderTests()
    {
        // CommandLayer is shared by all tests, so the recorder must be set for each one and taken
        // away again in Dispose.
        CommandLayer.Instance.setRequestListener(CallRecorder.Of<RequestListener>(out sent));
    }

    private Table table => battle.table;

    private static Player me => PlayerManager.player;

    public void Dispose()
    {
        // Both singletons outlive the test. Left in place, the recorder and the callback would
        // receive the calls of the next one.
        CommandLayer.Instance.setRequestListener(null);
        BattleLogicDelegate.Instance.computerMonster_ = null;
        battle.Dispose();
    }

    [Fact]
    public void A_built_fighter_joins_the_table_with_the_next_logic_frame()
    {
        var fighter = table.addMonsterFromUI(me, battle.kind("fighter"), place, 1);
        // The fighter has its place and can be found by its id, though the table does not count it
        // yet.
        Assert.Equal((0, place), (table.monsterDicCount, fighter.Found().logicPosV2));
        Assert.Same(fighter, table.getMonsterFromUI(fighter.monsterID));

        table.fixedUpdate();

        Assert.Equal(1, table.monsterDicCount);
        Assert.Equal([fighter], table.getPlayerMonsters(true, false));
        Assert.Empty(table.getOtherPlayerMonstersFromUI());
    }

    [Fact]
    public void An_upgrade_replaces_a_fighter_even_before_it_was_committed()
    {
        var basic = battle.kind("fighter");
        basic.mID = 4;
        var next = battle.kind("knight");
        next.mID = 5;
        // Makes the knight an upgrade of the fighter, which the count at the end depends on.
        next.parentBasic = basic;
        var old = table.addMonsterFromUI(me, basic, place, 1);
        var view = default(Vector3);
        old.Found().updateUIPosition(ref view);
        var where = place;

        var knight = table.upgradeMonsterFromUI(me, old.monsterID, next, ref where);
        // The old id was already replaced, so a second order for it gives null and no second
        // knight.
        Assert.Null(table.upgradeMonsterFromUI(me, old.monsterID, next, ref where));
        table.fixedUpdate();

        Assert.Equal((place, 1), (knight.Found().logicPosV2, table.monsterDicCount));
        Assert.True(old.isDead && old.isUpgrade);
        // The knight has mID 5 but is counted under 4, the kind it was upgraded from.
        Assert.Equal(new Dictionary<short, short> { [4] = 1 }, table.getIDAndCounts());
    }

    /// <summary>His new client has built nothing itself.</summary>
    [Fact]
    public void Who_comes_back_gives_nobody_the_id_of_another()
    {
        var kind = battle.kind("fighter");
        var creep = battle.kind("7wood");
        creep.type = MonsterBasic.Type.LOWER_WOOD_MONSTER;
        // Numbers 1 and 2 of round 1 come in from outside, one as a fighter and one as a wood
        // monster. The local counter must move past both, so the next id made here ends in 3;
        // otherwise two monsters would share one id.
        table.createMonster_i(me, new PlayerMonsterPack { id_ = Table.idOf(me.position, 1, 1), name_ = kind.name }, kind, place);
        table.createWoodMonsterInField_i(Table.idOf(me.position, 1, 2), creep.name, me, 5);

        Assert.Equal(Table.idOf(me.position, 1, 3), table.createWoodMonsterFromUI(me, creep, place, out _).monsterID);
    }

    [Fact]
    public void A_sold_fighter_goes_and_the_server_can_bring_it_back()
    {
        var basic = battle.kind("fighter");
        var sold = table.addMonsterFromUI(me, basic, place, 1);
        table.fixedUpdate();
        Assert.Same(sold, table.removeMonsterFromUI(sold.Found().monsterID));
        // A second sale before the next frame finds nothing and gives null.
        Assert.Null(table.removeMonsterFromUI(sold.monsterID));
        table.fixedUpdate();
        Assert.Equal((0, true), (table.monsterDicCount, sold.isDead));

        var pack = new PlayerMonsterPack { id_ = sold.monsterID, name_ = basic.name };
        var back = table.createMonster_i(me, pack, basic, new AstarDef.V2(5, 6));

        // The same object comes back to life instead of a new one, so references held elsewhere
        // stay good.
        Assert.Same(sold, back);
        Assert.Equal((1, false), (table.monsterDicCount, back.Found().isDead));
        // The id is alive again, so repeating the same message creates nothing.
        Assert.Null(table.createMonster_i(me, pack, basic, place));
        List<Monster> toDestroy = [];
        table.removeMonsters(ref toDestroy);
        // The revived fighter must also be gone from the list of monsters to destroy, or it would
        // be taken away while it lives.
        Assert.Empty(toDestroy);
    }

    [Fact]
    public void From_the_build_end_to_its_answer_orders_are_refused_and_wood_monsters_held()
    {
        var basic = battle.kind("fighter");
        var mine = table.addMonsterFromUI(me, basic, place, 1);
        var theirs = battle.put(basic, 5);
        var wood = table.createWoodMonsterFromUI(me, woodKind(), place, out var sendNow);
        // Before the build end the caller is told to send a wood monster at once.
        Assert.True(sendNow);

        // No logic frame has run since the fighter was added, so the report itself must take in
        // the pending orders before it is put together.
        table.reportBuildEnd();

        var report = sent.the("buildFinish");
        // Own fighters are at index 3, those of others at 4 with their positions, and wood
        // monsters at 5.
        Assert.Equal([mine.Found().monsterID], ((LinkedList<PlayerMonsterPack>)report[3].Found()).Select(pack => pack.id_));
        Assert.Equal([theirs.monsterID], ((LinkedList<PlayerMonsterPosPack>)report[4].Found()).Select(pack => pack.id_));
        Assert.Equal([wood.monsterID], ((LinkedList<WoodMonsterPack>)report[5].Found()).Select(pack => pack.id_));
        var where = place;
        // Until the answer comes, adding, upgrading and selling all give null, since the reported
        // state must not change any more.
        Assert.Null(table.addMonsterFromUI(me, basic, place, 1));
        Assert.Null(table.upgradeMonsterFromUI(me, mine.monsterID, basic, ref where));
        Assert.Null(table.removeMonsterFromUI(mine.monsterID));
        // A wood monster is still created, but sendNow is false and it waits for
        // sendHookWoodMonsters.
        var held = table.createWoodMonsterFromUI(me, woodKind(), place, out sendNow);
        Assert.False(sendNow);

        table.sendHookWoodMonsters();

        // Sends the held monster after all and ends the waiting.
        Assert.Equal(held.monsterID, ((WoodMonsterPack)sent.the("woodMonsterCreated")[1].Found()).id_);
        Assert.False(table.waitingForBuildEndResponse);
        // With true as second argument the list holds wood monsters and not the fighter.
        Assert.Equal([held], table.getPlayerMonsters(true, true).Except([wood]));
    }

    [Fact]
    public void Dispatch_hands_each_seat_its_creeps_and_the_wood_monsters_sent_to_it()
    {
        // The first report comes from the wood monster sent to seat 0, the second from the
        // repeated creation at the end.
        Faults.Expect("no battleToPos:0");
        Faults.Expect("already dispatched wood monster");
        var lanes = listen();
        var creepKind = battle.kind("creep");
        creepKind.type = MonsterBasic.Type.COMPUTER_MONSTER;
        table.createComputerMonsters_i(me, new LevelInfo { monsterName = "creep", number = 2 });
        table.createComputerMonsters_i(table.players[5].Found(), new LevelInfo { monsterName = "creep", number = 1 });
        // One goes to a taken seat, one to seat 7 where nobody sits, and one has no target.
        var sentWood = field(woodKind(), 5);
        var lost = field(woodKind(), 7);
        var unsent = field(woodKind(), 0);
        battle.put(battle.kind("fighter"));
        table.roundInfo.step_ = TestBattle.FightStep;

        table.dispatchToBattleField();

        Assert.Equal(["1001: 2 creeps, 0 wood", "1005: 1 creeps, 1 wood"], lanes);
        // Counted by the lane they fight in: two creeps on my side, one creep and one wood monster
        // on the other. My fighter is not counted.
        Assert.Equal((2, 2), (table.myMonsterCount, table.enemyMonsterCount));
        Assert.False(sentWood.inStagingArea);
        // Without a player at seat 7 there is no lane for it, so it is destroyed, while the one
        // without a target stays on the table.
        Assert.True(lost.destroyed);
        Assert.Same(unsent, table.getMonster_i(unsent.monsterID));
        Assert.Null(table.createWoodMonsterInStagingArea_i(sentWood.monsterID, "7wood", me, 5));
    }

    [Fact]
    public void An_invisible_partner_takes_the_larger_half_of_the_wood_monsters()
    {
        var lanes = listen();
        table.ruleID = 72;
        battle.seat(6);
        for (var i = 0; i < 5; i++)
        {
            field(woodKind(), 5);
        }

        table.roundInfo.step_ = TestBattle.FightStep;

        table.dispatchToBattleField();

        // Five do not split evenly: 5 / 2 = 2 stay with seat 5 and the remaining 3 go to seat 6.
        Assert.Equal(["1001: 0 creeps, 0 wood", "1005: 0 creeps, 2 wood", "1006: 0 creeps, 3 wood"], lanes);
    }

    [Fact]
    public void A_synchronisation_is_answered_in_a_build_step_only()
    {
        var fighter = table.addMonsterFromUI(me, battle.kind("fighter"), place, 1);
        table.roundInfo.step_ = TestBattle.FightStep;
        table.sendSyncRequest();
        Assert.Empty(sent.calls);
        // In a fight step the request also leaves the pending fighter where it is.
        Assert.Equal(0, table.monsterDicCount);

        table.roundInfo.step_ = TestBattle.BuildStep;
        table.sendSyncRequest();

        // As with the build end, the pending fighter is taken in first, but here no answer is
        // awaited and orders stay open.
        Assert.Equal([fighter.Found().monsterID], ((LinkedList<PlayerMonsterPack>)sent.the("syncMonsters")[3].Found()).Select(pack => pack.id_));
        Assert.False(table.waitingForBuildEndResponse);
    }

    private MonsterBasic woodKind()
    {
        var basic = battle.kind("7wood");
        basic.type = MonsterBasic.Type.LOWER_WOOD_MONSTER;
        return basic;
    }

    /// <summary>
    /// Puts a monster of the own seat on the table and marks the seat it is to be sent to; 0 leaves
    /// it without a target.
    /// </summary>
    private Monster field(MonsterBasic basic, byte toSeat)
    {
        var monster = battle.put(basic);
        monster.changeToPlayerPos(toSeat, 0, false);
        return monster;
    }

    /// <summary>
    /// Must be called before the dispatch, as it records one line for each callback. A missing list
    /// counts as 0.
    /// </summary>
    private static List<string> listen()
    {
        var lanes = new List<string>();
        BattleLogicDelegate.Instance.computerMonster_ = (playerID, creeps, wood) =>
            lanes.Add($"{playerID}: {creeps?.Count ?? 0} creeps, {wood?.Count ?? 0} wood");
        return lanes;
    }
}
