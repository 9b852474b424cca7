/*
 * Calls the listener's battle answers on a small TestBattle and checks the table, the purses, the
 * lumberjacks and the messages for the screens. Much of it is about a client that is ahead of the
 * server or behind it: orders not yet counted, rounds missed, a lost link, news that comes twice.
 * The constructor sets the prices and bonuses from which the expected numbers follow. Time moves
 * only as far as a test pushes it: cutFor advances the logic clock and lets the one lumberjack
 * work. The table, the player and the request listener are shared state, which Dispose gives back.
 */
namespace Ostrel.Game.Tests;

/// <summary>What the server says about a battle, applied to the table.</summary>
public sealed class BattleAnswerTests : IDisposable
{
    private readonly TestBattle battle = new();
    private readonly ComputeResponseListener answers = new();

    /// <summary>
    /// The technology prices 5, 7 and 9 differ so that the gold left over shows which step was
    /// charged. Each round from 1 to 12 has a level with a king bonus of 6, as round ends in these
    /// tests go up to round 4.
    /// </summary>
    public BattleAnswerTests()
    {
        battle.data.scriptData.spriteInfo = new SpriteInfo
        {
            buildGold = 20,
            food = 1,
            maxSprites = 5,
            cutLumber = 4,
            upFoodAddFood = 10,
            upFoodNeedGold = 100,
            upTechAddLumber = 3,
            upTechNeedGold = [5, 7, 9],
            upTechNeedLumber = [1, 1, 1],
        };
        battle.data.scriptData.slave = new Slave();
        for (var round = 1; round <= 12; round++)
        {
            battle.data.levelInfoDic[round] = new LevelInfo { level = round, protectKingBonus = 6 };
        }
    }

    private static Player me => PlayerManager.player;

    private Player other => battle.table.getPlayerByPos(5).Found();

    public void Dispose()
    {
        CommandLayer.Instance.setRequestListener(null);
        battle.Dispose();
    }

    [Fact]
    public void A_start_seats_the_players_once()
    {
        battle.kind("King").type = MonsterBasic.Type.KING;
        var pack = new QVRNTablePack
        {
            roomid_ = 3,
            tableid_ = 4,
            handseq_ = 5,
            players_ = new LinkedList<QVRNPlayerPack>(
            [
                new QVRNPlayerPack { playerid_ = me.playerID, position_ = 7, kingpos_ = 1, gold_ = 50, spirit_ = 2, opseq_ = 4, name_ = "A\nnn" },
                new QVRNPlayerPack { playerid_ = 9, position_ = 1, kingpos_ = 2, spirit_ = int.MaxValue, name_ = "Bob" },
            ]),
        };
        void start() => answers.buildStart(round(1, TestBattle.BuildStep), [], [], [], pack, [], new LinkedList<string>(["fighter"]));

        start();
        var table = battle.manager.table;
        // The same start comes a second time and must leave the table object as it is, or what was
        // built in between would be lost.
        start();

        Assert.Same(table, battle.manager.table);
        // The line break in the name is gone, and gold and lumberjacks are those of the pack.
        Assert.Equal((7, "Ann", 50, 2), (me.position, me.playerName, me.golds, me.sprits.Count));
        Assert.Equal(KingBattle.KingPos.West, table.Found().enemyKingPos);
        // The count goes on from the player's opseq_ of 4.
        Assert.Equal(4, table.monsterCount);
        // The pack claims int.MaxValue lumberjacks; the number is held at maxSprites, 5, instead
        // of creating them one by one without end.
        Assert.Equal(5, table.getPlayerByPos(1).Found().sprits.Count);
    }

    /// <summary>The server takes the record of one seat.</summary>
    [Theory]
    [InlineData(7, true)]
    [InlineData(5, false)]
    public void Everybody_can_watch_his_battle_again_and_one_of_the_winners_hands_it_in(byte recorder, bool isHandedIn)
    {
        battle.kind("King").type = MonsterBasic.Type.KING;
        // My seat in the pack below is 7. With recordpose_ 7 the record is mine to hand in; with 5
        // it is kept on my own list but not sent.
        TeamAction.Instance.setTeam(new TeamGroupPack { recordpose_ = recorder });
        CommandLayer.Instance.setRequestListener(CallRecorder.Of<RequestListener>(out var sent));
        var (before, folder) = (App.persistentPath, Directory.CreateTempSubdirectory());
        // Records are written below this path, so an empty folder makes sure that the single one
        // found comes from this battle. The old path is put back in the finally block.
        App.persistentPath = folder.FullName;
        try
        {
            answers.buildStart(round(1, TestBattle.BuildStep), [], [], [], new QVRNTablePack
            {
                handseq_ = 5,
                players_ = new LinkedList<QVRNPlayerPack>([new QVRNPlayerPack { playerid_ = me.playerID, position_ = 7, kingpos_ = 1, name_ = "Ann" }]),
            }, [], new LinkedList<string>(["fighter"]));
            Showdown.doShowDown(new LinkedList<ShowDownPack>([new ShowDownPack { playerid_ = me.playerID, win_ = 1 }]), TestBattle.BuildStep, 0, [], 7, null);

            Assert.Single(OwnRecords.list());
            Assert.Equal(isHandedIn, sent.names.Contains("saveRecord"));
        }
        finally
        {
            CommandLayer.Instance.setRequestListener(null);
            App.persistentPath = before;
            folder.Delete(true);
        }
    }

    [Theory]
    [InlineData(TestBattle.FightStep, 2, 100 + (30 - 10) + 7 + 6)] // the next round: kill gold by the server's count, income, bonus
    [InlineData(TestBattle.FightStep, 4, 500)] // rounds were missed: what the server says
    [InlineData(TestBattle.BuildStep, 2, 500)] // the fight was missed
    public void A_round_end_settles_the_gold(byte step, int next, int gold)
    {
        battle.table.roundInfo.step_ = step;
        me.changeGold(100, true, false);
        me.changeIncomes(7, true);
        // Of the server's 30 kill gold, 10 are in the purse already, so 20 are still due: 100 + 20
        // + 7 + 6 = 133 when no round was missed.
        me.killMonsterGolds = 10;
        var resources = new SyncPack { playerid_ = me.playerID, killmonstergold_ = 30, gold_ = 500, totalincome_ = 7 };

        answers.roundEnd(round(next, TestBattle.BuildStep), [], 0, [], new LinkedList<SyncPack>([resources]), 0);

        Assert.Equal((next, TestBattle.BuildStep, gold), (battle.table.roundInfo.curround_, battle.table.roundInfo.step_, me.golds));

        // The same round end again must not pay kill gold, income and bonus a second time.
        answers.roundEnd(round(next, TestBattle.BuildStep), [], 0, [], new LinkedList<SyncPack>([resources]), 0);
        Assert.Equal(gold, me.golds);
    }

    /// <summary>His sender had ended his build step later than I. In the replay he came a round too early.</summary>
    [Fact]
    public void A_record_knows_who_was_sent_too_late_for_a_fight()
    {
        battle.kind("late").type = MonsterBasic.Type.LOWER_WOOD_MONSTER;
        battle.kind("creep").type = MonsterBasic.Type.COMPUTER_MONSTER;
        battle.data.levelInfoDic[1].monsterName = "creep";
        battle.table.roundInfo.step_ = TestBattle.BuildStep;
        // Recording is on and the record exists before the build step ends, so the round's details
        // can be looked up at the end.
        battle.table.isNeedRecord = true;
        var record = Record.CreateInstance();
        battle.table.reportBuildEnd();
        // Seat 5, round 1, first monster. It is created after my own build end was reported but
        // before the server's, and must appear in the record of round 1 with isMove set to 1.
        var late = Table.idOf(5, 1, 1);
        answers.woodMonsterCreated(other.playerID, new([new WoodMonsterPack { id_ = late, name_ = "late", battletowhompos_ = 1 }]), round(1, TestBattle.BuildStep), 0, 0);

        answers.buildEnd(round(1, TestBattle.FightStep), [], [], [], [], [], [], null);

        Assert.Equal((late, 1), (record.details_[0].dmList[0].monsterID, record.details_[0].dmList[0].isMove));
    }

    /// <summary>What he is still behind with when the others build again would take away from his time to build.</summary>
    [Fact]
    public void Who_comes_late_to_a_fight_makes_up_for_it_until_it_ends()
    {
        var answers = new Latecomer();
        battle.kind("creep").type = MonsterBasic.Type.COMPUTER_MONSTER;
        battle.data.levelInfoDic[1].monsterName = "creep";
        battle.table.roundInfo.step_ = TestBattle.BuildStep;
        battle.table.reportBuildEnd();

        battle.data.scriptData.spriteInfo.cutLumberIntervalMS = 4000;
        me.cutLumberPerTimes = 4;
        me.addSpirit(false);

        // A time left of -12 says that the fight has been running for 12 seconds; paceAnew gets
        // them as a positive 12.
        answers.buildEnd(new RoundInfoPack { curround_ = 1, step_ = TestBattle.FightStep, roundtimeleft_ = -12 }, [], [], [], [], [], [], null);

        // His lumberjacks have brought the wood of that time already.
        Assert.Equal([0, 4], new[] { 15, 2 }.Select(cutFor));

        // Nor do they lose that of the frames which he is still short of.
        answers.lagMS = 9000;
        // Nothing is missed here, as 30 seconds are left, but paceAnew reports a lag of 9000 ms.
        // That holds two whole intervals of 4000 ms, so two cuts of 4 are added at once.
        answers.roundEnd(round(2, TestBattle.BuildStep), [], 0, [], [], 0);

        Assert.Equal([12, 0], answers.missed);
        Assert.Equal(4 + 8, me.lumbers);
    }

    /// <summary>The server has counted it up to that moment. He had some of it twice.</summary>
    [Fact]
    public void The_wood_of_a_missed_fight_is_in_the_purse_once()
    {
        battle.data.scriptData.spriteInfo.cutLumberIntervalMS = 4000;
        me.cutLumberPerTimes = 4;
        me.addSpirit(false);
        // Three of the four seconds to the next cut have passed when the round end comes.
        Assert.Equal(0, cutFor(3));
        answers.roundEnd(round(3, TestBattle.BuildStep), [], 0, [], new([new SyncPack { playerid_ = me.playerID, lumber_ = 100, spirit_ = 1 }]), 0);
        // The interval starts anew with the server's total. Had the 3 seconds before it been kept,
        // the first call would find 6 and cut too early; so it cuts at 5 seconds, in the second
        // call.
        Assert.Equal([100, 104], new[] { 3, 2 }.Select(cutFor));
    }

    /// <summary>A server allows half a minute for such news. For what he had cut beyond it, his player was refused creeps for the rest of the battle.</summary>
    [Fact]
    public void A_lumberjack_hired_on_a_dead_link_cuts_for_half_a_minute_until_it_is_back()
    {
        battle.data.scriptData.spriteInfo.cutLumberIntervalMS = 4000;
        me.cutLumberPerTimes = 4;
        ComputeContext.battleManager.networkDisconnected_ = true;
        me.addSpirit(false);
        // One call brings one cut here, however far the clock has jumped: 18 seconds give 4 and
        // not 16. The second call is at 23 seconds and still cuts; the third, at 43, is past the
        // half minute and brings nothing.
        Assert.Equal([4, 8, 8], new[] { 18, 5, 20 }.Select(cutFor));

        ComputeContext.battleManager.networkDisconnected_ = false;
        // The time without a link is not made up for: 2 seconds after the return are too few, and
        // 5 are enough for one cut.
        Assert.Equal([8, 12], new[] { 2, 3 }.Select(cutFor));
    }

    /// <summary>
    /// Returns the total of wood, not the gain. The clock goes on from call to call, so 15 and then
    /// 2 means 17 seconds. There must be exactly one lumberjack, or Single throws.
    /// </summary>
    private static int cutFor(int seconds)
    {
        LogicTime.set(LogicTime.frameCount + (seconds * FrameManager.kFixedFrameCount));
        me.sprits.Single().computeLumbers();
        return me.lumbers;
    }

    /// <summary>His link was lost from the end of his build step to the end of the fight.</summary>
    [Theory]
    [InlineData(TestBattle.BuildStep, true)]
    [InlineData(TestBattle.FightStep, false)] // the others fight again: a second isn't enough to build
    public void Who_has_missed_a_fight_builds_in_the_next_step(byte step, bool builds)
    {
        CommandLayer.Instance.setRequestListener(CallRecorder.Of<RequestListener>(out var sent));
        battle.kind("creep").type = MonsterBasic.Type.LOWER_WOOD_MONSTER;
        battle.table.roundInfo.step_ = TestBattle.BuildStep;
        order();
        battle.table.reportBuildEnd();
        // One creep is ordered before the build end is reported and one after it; neither may
        // survive the missed fight.
        order();
        me.addSpirit(false);

        answers.roundEnd(round(2, step), [], 0, [], new([new SyncPack { playerid_ = me.playerID, gold_ = 100 }]), 0);

        // The server's purse has paid for none of them, nor for the lumberjack, whom he keeps.
        Assert.Equal((0, 100 - 20), (battle.table.getPlayerMonsters(mine: true, woodMonster: true).Count, me.golds));
        Assert.DoesNotContain("woodMonsterCreated", sent.names);
        Assert.Equal(builds, battle.table.addMonsterFromUI(me, battle.kind("fighter"), new AstarDef.V2(1, 1), 1) != null);

        void order() => battle.table.createWoodMonsterFromUI(me, battle.kind("creep"), new AstarDef.V2(1, 1), out _);
    }

    [Fact]
    public void At_a_build_end_the_server_s_values_hold_less_what_it_has_not_counted()
    {
        battle.table.roundInfo.step_ = TestBattle.BuildStep;
        me.addSpirit(false);
        me.addSpirit(false);
        me.changeMaxFoods(20, true, false);
        me.techs = 2;
        LinkedList<SyncPack> packs = new(
        [
            new SyncPack { playerid_ = me.playerID, gold_ = 1000, food_ = 3, foodlimit_ = 15, spirit_ = 1, techefficiency_ = 1 },
            new SyncPack { playerid_ = other.playerID, gold_ = 44, spirit_ = 3 },
        ]);

        answers.doSyncResult(round(1, TestBattle.BuildStep), [], [], [], [], packs, null, ComputeResponseListener.SyncStep.BuildEnd);

        Assert.Equal((1000 - 20 - 50 - 7, 3 + 1, 2), (me.golds, me.foods, me.sprits.Count));
        Assert.Equal((44, 3), (other.golds, other.sprits.Count));
    }

    /// <summary>Else he would come back to sell them for all that they have cost.</summary>
    [Theory]
    [InlineData(1, 1, 50)]
    [InlineData(2, 1, 25)]
    [InlineData(2, 2, 50)]
    public void Who_comes_back_finds_fighters_who_have_fought_and_counts_them(int running, int built, int price)
    {
        // The id carries the round in which the fighter was built. If that is the running round he
        // sells for 50, if it is an earlier one for 25.
        var id = Table.idOf(1, built, 1);
        battle.table.roundInfo.step_ = TestBattle.BuildStep;
        battle.kind("fighter").destroyGold = 50;
        answers.roundEnd(round(running, TestBattle.BuildStep), [], 0, [], new([new SyncPack { playerid_ = me.playerID, troops_ = 50 }]), 0);

        answers.syncResult(round(running, TestBattle.BuildStep), [], new([new PlayerMonsterPack { id_ = id, name_ = "fighter", xpoint_ = 5, level_ = 1 }]), [], [], [], []);

        // The troops of 50 came with the round end; the fighter restored after it must not be
        // added to them.
        Assert.Equal((price, 50), (battle.table.getMonster_i(id).Found().saleCompute(), me.troops));
    }

    /// <summary>The call to a battle doesn't name them, and no round has ended that would.</summary>
    [Fact]
    public void Who_comes_back_in_the_first_round_has_his_income_and_his_technology()
    {
        battle.table.roundInfo.step_ = TestBattle.BuildStep;
        LinkedList<SyncPack> packs = new([new SyncPack { playerid_ = me.playerID, gold_ = 1000, totalincome_ = 8, techefficiency_ = 1 }]);

        answers.doSyncResult(round(1, TestBattle.BuildStep), [], [], [], [], packs, null, ComputeResponseListener.SyncStep.BuildEnd);

        // Here the server is ahead of me, so nothing is taken off its 1000 gold.
        Assert.Equal((1000, 8, 1), (me.golds, me.incomes, me.techs));
        // One technology times upTechAddLumber, 3: the yield of a cut has to follow the technology
        // that was set.
        Assert.Equal(3, me.cutLumberPerTimes);
    }

    /// <summary>He is told of it once more until his client has asked for his army.</summary>
    [Fact]
    public void Who_comes_back_in_the_first_round_begins_it_once()
    {
        battle.table.roundInfo.step_ = TestBattle.BuildStep;
        // roundEnd returns whether the round begins with this call. Round 1 is running already, so
        // the number alone cannot decide it, and the second call has to be told apart from the
        // first.
        bool[] begins = [.. Enumerable.Range(0, 2).Select(_ => answers.roundEnd(round(1, TestBattle.BuildStep), [], 0, [], [], 0))];
        Assert.Equal([true, false], begins);
    }

    [Fact]
    public void Who_leaves_does_not_hide_that_the_table_is_gone()
    {
        battle.table.roundInfo.step_ = TestBattle.BuildStep;
        var gone = other;
        // A message with null in place of a player, which stands for the table itself, is waiting
        // already. The leave that follows must queue behind it and not replace it.
        CommandPoller.post(MsgID.ShowPlayerLeave, false, null, true);

        answers.playerLeave(gone.playerID, battle.table.roomID, battle.table.tableID);

        var news = battle.manager.rcvMsg(MsgDir.Logic2UI, [MsgID.ShowPlayerLeave]);
        Assert.Equal([null, gone], new[] { news.Found().args[0], news.next?.args[0] });
    }

    [Fact]
    public void Who_leaves_during_a_fight_is_missed_once_when_it_ends()
    {
        var gone = other;
        answers.playerLeave(gone.playerID, battle.table.roomID, battle.table.tableID);
        // During the fight he keeps his seat; the round end that names him removes him and posts
        // the message.
        Assert.Same(gone, battle.table.getPlayer(gone.playerID));

        answers.roundEnd(round(2, TestBattle.BuildStep), [], 0, new([gone.playerID]), [], 0);
        // The next round end names him again although he is gone, which must neither fail nor post
        // a second message.
        answers.roundEnd(round(3, TestBattle.BuildStep), [], 0, new([gone.playerID]), [], 0);

        var news = battle.manager.rcvMsg(MsgDir.Logic2UI, [MsgID.ShowPlayerLeave]);
        Assert.Equal([gone, null], new[] { news.Found().args[0], news.next?.args[0] });
        Assert.Null(battle.table.getPlayer(gone.playerID));
    }

    [Fact]
    public void Others_orders_are_carried_out_in_their_step_and_my_own_are_not_repeated()
    {
        battle.table.roundInfo.step_ = TestBattle.BuildStep;
        battle.kind("fighter");
        void build(Player player, int id, byte step) => answers.monsterCreated(
            player.playerID, new PlayerMonsterPack { id_ = id, name_ = "fighter", xpoint_ = 5, level_ = 1 }, round(1, step), 10, 2, 30);

        // Ids have the seat from bit 27 upwards and a running number below. The first order is my
        // own coming back, the second belongs to a step that is not running, and only the third is
        // carried out.
        build(me, (1 << 27) + 1, TestBattle.BuildStep);
        build(other, (5 << 27) + 1, TestBattle.FightStep);
        build(other, (5 << 27) + 2, TestBattle.BuildStep);

        Assert.Null(battle.table.getMonster_i((1 << 27) + 1));
        Assert.Null(battle.table.getMonster_i((5 << 27) + 1));
        Assert.NotNull(battle.table.getMonster_i((5 << 27) + 2));
        Assert.Equal((10, 2, 30), (other.golds, other.foods, other.troops));
    }

    /// <summary>
    /// With 30 seconds left, no time counts as missed.
    /// </summary>
    private static RoundInfoPack round(int number, byte step) => new() { curround_ = number, step_ = step, roundtimeleft_ = 30 };

    private sealed class Latecomer : ComputeResponseListener
    {
        public List<int> missed { get; } = [];

        public int lagMS { get; set; }

        /// <summary>
        /// Stands in for the catching up: it notes the seconds the listener asks for and returns
        /// the lag, in milliseconds, that the test has set.
        /// </summary>
        protected override int paceAnew(int missedSeconds)
        {
            missed.Add(missedSeconds);
            return lagMS;
        }
    }
}
