/*
 * Tests the two kings of a battle: how they are hurt, healed, upgraded and controlled, and how
 * client and server agree about it. In a network battle, the default here, hits and deaths are
 * collected and sent with sendSyncKingCmd, and the server's packs decide; with App._pvc set,
 * changes land locally through PendingManager. Calls to the server end in recorders, and its
 * answers are made by hand and fed to KingBattle, KingNetComponent or NetComponent. KingBattle,
 * KingMananger and CommandLayer are singletons, so what a test sets there has to be undone when it
 * ends.
 */
namespace Ostrel.Game.Tests;

public sealed class KingTests : IDisposable
{
    private readonly TestBattle battle = new();
    /// <summary>
    /// Records what KingBattle asks of the server; argument 4 of sendSyncKingCmd is the
    /// AttackKingPack with hits and deaths.
    /// </summary>
    private readonly CallRecorder sent;
    private readonly King east, west;

    public KingTests()
    {
        east = battle.putKing(KingPos.East);
        west = battle.putKing(KingPos.West);
        KingBattle.Instance.setRequestHandler(CallRecorder.Of<KingBattle.RequestHandler>(out sent));
        // The prices and gains behind the numbers below: a health upgrade costs 30 lumber and
        // brings 3 income, an attack upgrade costs 20 and brings 2.
        battle.data.scriptData.kingUpgradeInfo = new KingInfo
        {
            upAttackNeedLumber = 20,
            upAttackAddGold = 2,
            upLVAddAttack = 10,
            maxUPAttackCount = 5,
            upHPNeedLumber = 30,
            upHPAddGold = 3,
            upLVAddHP = 1000,
            maxUPHPCount = 5,
        };
    }

    private static KingBattle kings => KingBattle.Instance;

    private static Player me => PlayerManager.player;

    private PendingManager pending => battle.manager.pendingManager;

    public void Dispose()
    {
        // These listeners and the node id outlive the battle object, so they are cleared here
        // before the next test builds its own.
        CommandLayer.Instance.setResponseListener(null, null);
        CommandLayer.Instance.setRequestListener(null);
        NetPerference.Instance.computeNodeID_ = null;
        battle.Dispose();
    }

    [Fact]
    public void In_a_network_battle_the_server_hears_of_every_hit_and_decides()
    {
        var attacker = battle.put(battle.kind("fighter"), 5);
        pending.addResidualHP(3, west, -70, attacker, 4, null);
        pending.addResidualHP(100000, west, -40000, attacker, 4, null);
        battle.frames(5);
        // The first hit was due within these frames. It changes nothing here, because it only
        // waits to be sent.
        Assert.Equal(10000, west.residualHP);

        kings.sendSyncKingCmd(1);

        var hits = ((AttackKingPack)sent.the("sendSyncKingCmd")[4].Found()).attackwkings_.Select(hit => (hit.attackcount_, hit.delayrame_, hit.attack_));
        // Hits are numbered in their order. A delay of 3 is sent as 93, and values that don't fit
        // a short are held at its limits: 100000 becomes 32767 and -40000 becomes -32768.
        Assert.Equal([(1, 93, -70), (2, short.MaxValue, short.MinValue)], hits.Select(hit => ((int)hit.attackcount_, hit.delayrame_, hit.attack_)));

        var answer = new KingSyncPack { ekinghp_ = 10000, wkinghp_ = 9000, wkingattacklv_ = 3 };
        // The battle is in round 1, so an answer for round 2 is ignored, while the same pack for
        // round 1 is taken.
        kings.rcvSyncKingCmd(new RoundInfoPack { curround_ = 2 }, [], [], answer);
        Assert.Equal(10000, west.residualHP);
        kings.rcvSyncKingCmd(new RoundInfoPack { curround_ = 1 }, [], [], answer);

        // In a fight he strikes harder by orders only, which reach everybody in the same frame.
        Assert.Equal((9000, 10), (west.residualHP, (int)west.minAttack));

        // An answer that the last fight was still waiting for doesn't keep kings from recovering until enemies come in this one.
        Assert.False(kings.syncingKingHPFromServer);
        // The same answer raises the flag now, since a syncFrame has been set in this fight.
        kings.syncFrame = 1;
        kings.rcvSyncKingCmd(new RoundInfoPack { curround_ = 1 }, [], [], answer);
        Assert.True(kings.syncingKingHPFromServer);
    }

    /// <summary>Before a showdown the round stays the same, and each player saw the kings as they were when he had asked.</summary>
    [Fact]
    public void An_answer_from_the_fight_is_too_late_when_its_end_has_told_of_the_kings()
    {
        // Both sides say round 1, so only the step in the answer shows that it is stale.
        battle.table.roundInfo.step_ = (byte)CommandLayer.RoundStep.PKBuilding;
        kings.rcvSyncKingCmd(new RoundInfoPack { curround_ = 1, step_ = TestBattle.FightStep }, [], [], new KingSyncPack { ekinghp_ = 8000, wkinghp_ = 9000 });
        Assert.Equal((10000, 10000), (east.residualHP, west.residualHP));
    }

    /// <summary>Both were shown unhurt until he heard of them again.</summary>
    [Fact]
    public void Who_comes_back_sees_the_kings_as_he_was_told_before_they_stood_in_their_places()
    {
        // With no east king in place, KingBattle has to hold on to the 8000 and give it to the
        // king when saveKingMonster brings him; the west king gets his 9000 at once.
        kings.eastKingMonster_ = null;
        kings.doKingSyncPack(new KingSyncPack { ekinghp_ = 8000, wkinghp_ = 9000 }, null);
        kings.saveKingMonster(east);
        Assert.Equal((8000, 9000), (east.residualHP, west.residualHP));
    }

    [Fact]
    public void Against_the_computer_a_hit_lands_here_when_it_is_due()
    {
        App._pvc = true;
        var attacker = battle.put(battle.kind("fighter"), 5);
        pending.addResidualHP(3, west, -70, attacker, 4, null);
        // A frame runs the pending effects before it moves the clock, so the first three updates
        // see frames 0, 1 and 2 after the order. The hit with delay 3 lands in the fourth.
        battle.frames(3);
        Assert.Equal(10000, west.residualHP);
        battle.frames(1);
        Assert.Equal(9930, west.residualHP);
    }

    [Fact]
    public void A_change_that_queues_another_keeps_both_in_their_time()
    {
        App._pvc = true;
        // Whenever a fighter is hurt, his skill queues one more change, in the middle of the pass
        // that works through the pending ones. The king doesn't have the skill, so the chain ends
        // with him.
        var basic = battle.kind("fighter", new ScriptedSkill("echo") { onHp = hurt => pending.addResidualHP(2, west, -1, hurt, 0, null) });
        var (one, two) = (battle.put(basic), battle.put(basic));
        pending.addResidualHP(1, one, -5, east, 0, null);
        pending.addResidualHP(1, two, -5, east, 0, null);
        pending.addResidualHP(9, west, -100, east, 0, null);

        // The second update lands both hits of 5, and each queues 1 point against the king with
        // delay 2. Those land in the fourth update, 10000 - 2 = 9998, and the 100 with delay 9 in
        // the tenth, 9898.
        battle.frames(2);
        Assert.Equal((95, 95, 10000), (one.residualHP, two.residualHP, west.residualHP));
        battle.frames(2);
        Assert.Equal(9998, west.residualHP);
        battle.frames(6);
        Assert.Equal(9898, west.residualHP);
    }

    [Fact]
    public void Outside_a_fight_delayed_changes_are_dropped()
    {
        App._pvc = true;
        pending.addResidualHP(2, west, -100, east, 0, null);
        battle.table.roundInfo.step_ = TestBattle.BuildStep;
        // One update outside the fight comes before the change is due. Had it only been held back,
        // it would land during the five fight frames that follow.
        battle.frames(1);
        battle.table.roundInfo.step_ = TestBattle.FightStep;
        battle.frames(5);
        Assert.Equal(10000, west.residualHP);
    }

    [Fact]
    public void A_death_is_reported_until_the_monster_is_gone()
    {
        var dead = battle.put(battle.kind("creep"), 5);
        kings.addDeadMonster(new DeadInfoPack { id_ = dead.monsterID, monster_ = dead });
        // An entry for a king is left out of the report, so each pack counts one death at most.
        kings.addDeadMonster(new DeadInfoPack { id_ = 1, monster_ = east });

        kings.sendSyncKingCmd(1);
        kings.sendSyncKingCmd(1);
        dead.setDead(Monster.DeadCaller.Network);
        kings.sendSyncKingCmd(1);

        // The death is repeated in the second pack because the monster is still there, and is gone
        // from the third once setDead has run.
        Assert.Equal([1, 1, 0], sent.calls.Select(call => ((AttackKingPack)call.args[4].Found()).deadmonsters_.Count));
    }

    /// <summary>The server would pay for the same creeps again, and hurt the kings for what happened a round ago.</summary>
    [Fact]
    public void The_server_hears_of_a_fight_before_it_is_reported_over_and_never_in_the_next_one()
    {
        var creep = battle.put(battle.kind("creep"), 5);
        CommandLayer.Instance.setRequestListener(CallRecorder.Of<CommandLayer.RequestListener>(out var reports));
        happen();
        battle.table.countMonster(creep);
        // Nobody has called sendSyncKingCmd here: countMonster must have sent the hit and the
        // death by itself when the last creep was counted.
        Assert.Equal((1, 1), news());
        Assert.Single(reports.calls, call => call.name == "battleInfo");

        happen();
        // This time the fight ends by a new round, without countMonster. The creep isn't set dead,
        // so its entry would be sent again in round 2 if the change of round didn't clear it.
        battle.table.setRoundInfo(new RoundInfoPack { curround_ = 2, step_ = TestBattle.BuildStep }, 0);
        battle.table.setRoundInfo(new RoundInfoPack { curround_ = 2, step_ = TestBattle.FightStep }, 0);
        kings.sendSyncKingCmd(2);
        Assert.Equal((0, 0), news());

        void happen()
        {
            kings.addDeadMonster(new DeadInfoPack { id_ = creep.monsterID, monster_ = creep });
            pending.addResidualHP(0, west, -70, creep, 4, null);
        }

        (int, int) news()
        {
            // Reads the latest pack only, as hits on the west king first and deaths second.
            var pack = (AttackKingPack)sent.last("sendSyncKingCmd")[4].Found();
            return (pack.attackwkings_.Count, pack.deadmonsters_.Count);
        }
    }

    [Fact]
    public void A_player_treats_a_king_once_a_battle()
    {
        Assert.True(kings.canTreat(KingPos.West));
        // The local player sits in the west, so he can't treat the east king even before he has
        // used his treatment.
        Assert.False(kings.canTreat(KingPos.East));

        // A last argument of 0 uses nothing up, and he may still treat the king. With 1 the
        // treatment is spent, and the repeated call adds no second effect.
        kings.doTreatment(me.playerID, KingPos.West, 0);
        Assert.True(kings.canTreat(KingPos.West));
        kings.doTreatment(me.playerID, KingPos.West, 1);
        kings.doTreatment(me.playerID, KingPos.West, 1);

        Assert.False(kings.canTreat(KingPos.West));
        var effect = west.rcvMsg(MsgDir.Logic2UI, [MsgID.TreatKingEffect]);
        Assert.Equal(me.playerID, effect.Found().args[0]);
        Assert.Null(effect.next);
    }

    [Fact]
    public void A_king_that_changes_hands_tells_his_side_once()
    {
        // Player ids are 1000 plus the seat, so 1005 is the player of seat 5, and the notice takes
        // his name from the table.
        battle.table.players[5].Found().playerName = "Ann";
        kings.saveKingControl(KingPos.West, 1, 1005);
        kings.saveKingControl(KingPos.West, 1, 1005);

        var notice = west.rcvMsg(MsgDir.Logic2UI, [MsgID.KingController]);
        Assert.Equal([1, 1005L, "Ann"], notice.Found().args);
        Assert.Null(notice.next);
        // Control is kept for each round: the local player has the king in round 1 once he is
        // named for it, but not in round 2.
        Assert.False(kings.hasKingControl(KingPos.West, 1));
        kings.saveKingControl(KingPos.West, 1, me.playerID);
        Assert.True(kings.hasKingControl(KingPos.West, 1));
        Assert.False(kings.hasKingControl(KingPos.West, 2));
    }

    [Fact]
    public void A_confirmed_upgrade_is_paid_and_raises_the_king_against_the_computer()
    {
        App._pvc = true;
        me.changeLumber(200, true, false);
        // Half of his 10000, to show that a health upgrade keeps the share: 5000 of 10000 becomes
        // 5500 of 11000.
        west.residualHP_ = 5000;

        Assert.True(upgrade(KingMananger.UPKingType.UpHP, 1));
        // He has level 1 already, so ordering it again is refused and costs nothing. Attack level
        // 6 is refused below because the highest is 5.
        Assert.False(upgrade(KingMananger.UPKingType.UpHP, 1));
        Assert.True(upgrade(KingMananger.UPKingType.UpAttack, 3));
        Assert.False(upgrade(KingMananger.UPKingType.UpAttack, 6));

        // Going straight to attack level 3 adds 3 * 10 to the attack of 10.
        Assert.Equal((11000, 5500, 40), ((int)west.hp, west.residualHP, (int)west.minAttack));
        // The jump of three attack levels is paid as one upgrade: 200 - 30 - 20 = 150 lumber, 3 +
        // 2 = 5 income and 50 lumber spent in the round.
        Assert.Equal((150, 5, 50), (me.lumbers, me.incomes, me.roundLumber[4]));

        bool upgrade(KingMananger.UPKingType type, byte level) => KingMananger.Instance.upKing((byte)type, west, level, 0, me);
    }

    /// <summary>A poison that outlived its round once killed a king in a build step, with nobody near.</summary>
    [Fact]
    public void A_new_round_leaves_a_king_his_wounds_and_his_upgrades_and_nothing_else()
    {
        App._pvc = true;
        battle.data.scriptData.kingUpgradeInfo.upLVAddHPRecover = 4;
        battle.data.scriptData.kingUpgradeInfo.maxUPHPRecoverCount = 5;
        west.monsterBasic.hpRecover = 3;
        KingMananger.Instance.upKing((byte)KingMananger.UPKingType.UpRecover, west, 2, 0, me);
        KingMananger.Instance.upKing((byte)KingMananger.UPKingType.UpHP, west, 1, 0, me);
        // Set after the upgrades, because a health upgrade raises the remaining points too.
        west.residualHP_ = 500;
        west.addHpChangeRate(-40);
        west.hp += 900;

        battle.table.roundEnd();

        // The recovery is 3 + 2 * 4 = 11 and the health 10000 + 1000 = 11000. The poison of -40
        // and the 900 extra points are gone, and the wound stays.
        Assert.Equal((500, 11000, 11), (west.residualHP, (int)west.hp, west.hpChangeRate));
    }

    [Theory]
    [InlineData(TestBattle.BuildStep)]
    [InlineData(TestBattle.FightStep)]
    [InlineData(TestBattle.PKStep)]
    public void A_fallen_king_ends_the_battle_once_whatever_the_step(byte step)
    {
        App._pvc = true;
        battle.table.roundInfo.step_ = step;
        battle.data.levelInfoDic[1] = new LevelInfo { level = 1, protectKingBonus = 7 };
        // More than his 10000 points, so the rate alone kills him, without any attacker.
        west.addHpChangeRate(-20_000);

        for (var frame = 0; frame < 100; frame++)
        {
            battle.table.fixedUpdate();
        }

        // The flag is static, and is put back before the checks so that a failed one can't leave
        // it set for other tests.
        Monster.noNeedToShow_ = false;
        // The updates go on long after his death, so a second ending would show as 14 gold or as
        // another battle report in the queue.
        Assert.Equal((true, false, 7), (west.isDead, east.isDead, me.golds));
        Assert.Null(battle.manager.rcvMsg(MsgDir.Logic2UI, [MsgID.BattleReport]).Found().next);
    }

    /// <summary>They stood in front of him, with their marks over their heads.</summary>
    [Fact]
    public void Nobody_hides_a_king_who_falls_in_a_record()
    {
        var creep = battle.put(battle.kind("creep"), 5);
        battle.manager._replay = true;
        Assert.True(creep.needRender);

        Showdown.fall(battle.table, KingPos.West);

        // The fall hides the creep that was rendered a moment before, and leaves the king himself
        // in sight.
        Assert.Equal((false, true), (creep.needRender, west.needRender));
    }

    [Theory]
    [InlineData(false, 40)]
    [InlineData(true, 60)]
    public void Missed_operations_are_charged(bool isSync, int lumber)
    {
        me.changeLumber(100, true, false);
        KingMananger.Instance.setPlayerOPSeq(2, true);
        me.changeLumber(100, true, false);

        // From 2 to 5 the operations 3 and 4 were missed, at 20 lumber each, which makes 40. With
        // isSync the fifth is charged as well, which makes 60. The 3 that follows is behind the
        // sequence and costs nothing.
        KingMananger.Instance.setPlayerOPSeq(5, isSync);
        KingMananger.Instance.setPlayerOPSeq(3, isSync);

        Assert.Equal(100 - lumber, me.lumbers);
    }

    /// <summary>The server had taken it for the level, and refused the creep for which he spent it once more.</summary>
    [Theory]
    [InlineData(1, 170)]
    [InlineData(0, 200)] // the king has the highest level already
    public void The_lumber_for_a_level_is_gone_when_it_is_ordered(byte level, int left)
    {
        me.changeLumber(200, true, false);
        var net = new KingNetComponent();
        net.lvUp(KingPos.West, (byte)KingMananger.UPKingType.UpHP, 1, 0);
        Assert.Equal(170, me.lumbers);

        // Level 1 confirms the order, and the 30 lumber taken by lvUp stay spent. Level 0 means
        // that it brought nothing, and they are given back.
        Message answer = new UpgradeKing.Notice(me.playerID, (byte)KingPos.West, (byte)KingMananger.UPKingType.UpHP, level, 2, null, 0);
        net.receive(new RcvCmdAndData("C00001", "QVRN", UpgradeKing.ID, answer.toMap(), 0));
        Assert.Equal(left, me.lumbers);
    }

    /// <summary>The notice can get lost with a link. Then the server's record comes first, and the answer tells of the upgrade.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_level_is_paid_for_once_however_one_hears_of_it(bool recordIsFirst)
    {
        me.changeLumber(200, true, false);
        var raised = new KingSyncPack { ekinghp_ = 10_000, wkinghp_ = 10_000, wkinghplv_ = 1 };
        if (recordIsFirst)
        {
            // The record raises the king's level before the notice comes. The notice must still
            // charge for it, so a level that is already reached can't be taken as proof of
            // payment.
            kings.doKingSyncPack(raised, null);
        }

        Message notice = new UpgradeKing.Notice(me.playerID, (byte)KingPos.West, (byte)KingMananger.UPKingType.UpHP, 1, 2, raised, 0);
        var net = new KingNetComponent();
        net.receive(new RcvCmdAndData("C00001", "QVRN", UpgradeKing.ID, notice.toMap(), 0));
        // The same notice arrives a second time, as a broadcast. A second charge would leave 140
        // lumber and an income of 6.
        net.handleBroadcast(UpgradeKing.ID, notice.toMap());

        Assert.Equal((170, 3, 1), (me.lumbers, me.incomes, (int)west.curHPLV));
    }

    /// <summary>His link was lost with the answer. The next round's purse has paid for the level, and then the answer comes after all.</summary>
    [Theory]
    [InlineData(3, 200)]
    [InlineData(2, 170)] // he has missed nothing, and pays from his own purse
    public void A_level_that_the_purse_of_a_missed_round_has_paid_costs_nothing_more(int next, int left)
    {
        var (net, kingNet) = missRounds(next);
        var raised = new KingSyncPack { ekinghp_ = 10_000, wkinghp_ = 10_000, wkinghplv_ = 1 };
        // With next = 3 round 2 was missed, so the player takes over the server's purse of 200,
        // and the late answer must not touch it. With next = 2 the purse isn't taken over, and the
        // answer costs 30.
        net.handleBroadcast(EndRound.ID, endOf(next, raised).toMap());

        Message answer = new UpgradeKing.Notice(me.playerID, (byte)KingPos.West, (byte)KingMananger.UPKingType.UpHP, 1, 2, raised, 0);
        kingNet.receive(new RcvCmdAndData("C00001", "QVRN", UpgradeKing.ID, answer.toMap(), 0));
        Assert.Equal(left, me.lumbers);
    }

    /// <summary>He ordered it in a fight on his dead link, and the server got it when the next step had begun. His client paid itself more gold than he had.</summary>
    [Fact]
    public void A_level_of_the_next_round_brings_nothing_for_the_one_that_runs()
    {
        var (net, kingNet) = missRounds(2);
        // The round info in the answer says round 2, while the client is still in the fight of
        // round 1. Lumber and income change at once, but the gold paid at the end of round 1 must
        // not include the new income.
        Message answer = new UpgradeKing.Notice(
            me.playerID, (byte)KingPos.West, (byte)KingMananger.UPKingType.UpHP, 1, 2, null, 0, new RoundInfoPack { curround_ = 2, step_ = TestBattle.BuildStep });
        kingNet.receive(new RcvCmdAndData("C00001", "QVRN", UpgradeKing.ID, answer.toMap(), 0));
        var before = me.golds;
        net.handleBroadcast(EndRound.ID, endOf(2, new KingSyncPack { ekinghp_ = 10_000, wkinghp_ = 10_000 }).toMap());
        Assert.Equal((0, 170, 3), (me.golds - before, me.lumbers, me.incomes));
    }

    /// <summary>
    /// He ordered it on his dead link, and hears of it before he hears that he has missed a round. The purse that he gets then hasn't paid: he is told
    /// once more.
    /// </summary>
    [Fact]
    public void A_level_that_was_paid_for_before_a_missed_round_is_paid_for_with_its_purse()
    {
        var (net, kingNet) = missRounds(3);
        Message answer = new UpgradeKing.Notice(me.playerID, (byte)KingPos.West, (byte)KingMananger.UPKingType.UpHP, 1, 2, null, 0);
        kingNet.receive(new RcvCmdAndData("C00001", "QVRN", UpgradeKing.ID, answer.toMap(), 0));
        // The jump to round 3 replaces his purse: the 30 lumber are back and the income is 0
        // again. The payment made before is therefore void, and the same notice has to charge
        // again, not be dropped as a duplicate.
        net.handleBroadcast(EndRound.ID, endOf(3, new KingSyncPack { ekinghp_ = 10_000, wkinghp_ = 10_000 }).toMap());
        Assert.Equal((200, 0), (me.lumbers, me.incomes));
        kingNet.handleBroadcast(UpgradeKing.ID, answer.toMap());
        Assert.Equal((170, 3), (me.lumbers, me.incomes));
    }

    /// <summary>He has started his game anew, and the purse that he was given is what he has left.</summary>
    [Fact]
    public void A_level_from_before_he_came_back_costs_nothing_more_and_still_makes_the_king_stronger()
    {
        me.changeLumber(200, true, false);
        // Paid stands in the place of a player id, so nobody is charged.
        Message notice = new UpgradeKing.Notice(UpgradeKing.Paid, (byte)KingPos.West, (byte)KingMananger.UPKingType.UpAttack, 1, 0, null, 0);
        new KingNetComponent().handleBroadcast(UpgradeKing.ID, notice.toMap());
        // In a network battle the new attack level isn't applied on the spot but waits as an
        // order, which takeOrder hands out.
        Assert.Equal((200, 0, (byte?)1), (me.lumbers, me.incomes, kings.takeOrder(KingPos.West)?.attackLevel));
    }

    /// <summary>My player is in the first fight, with 200 lumber.</summary>
    private (NetComponent Net, KingNetComponent Kings) missRounds(int next)
    {
        (battle.table.roundInfo.curround_, battle.table.roundInfo.step_, battle.table.lastGoldsRound) = (1, TestBattle.FightStep, 1);
        (battle.data.scriptData.spriteInfo, battle.data.scriptData.slave) = (new SpriteInfo(), new Slave());
        // Only the current round and the next one get level data. The new entries leave their
        // other values unset, so a round adds no gold of its own to what a test compares.
        foreach (var round in new[] { 1, next })
        {
            battle.data.levelInfoDic[round] = new LevelInfo { level = round };
        }

        me.changeLumber(200, true, false);
        CommandLayer.Instance.setResponseListener(new ComputeResponseListener(), null);
        (App.battleStarted_, NetPerference.Instance.computeNodeID_) = (true, "A00001");
        var kingNet = new KingNetComponent();
        // Both components are returned because the answers to upgrades go to the one and the end
        // of a round to the other. They are linked, so they work on the same record of what was
        // paid.
        return (new NetComponent { kingNetComp_ = kingNet }, kingNet);
    }

    /// <summary>
    /// The server's word that a round is over: the build step of the given round, with a purse of
    /// 200 lumber and no income for the local player and the state of the kings.
    /// </summary>
    private Message endOf(int next, KingSyncPack state) => new EndRound.Notice(
        new RoundInfoPack { curround_ = next, step_ = TestBattle.BuildStep, roundtimeleft_ = 30 }, [], 0, [], new([new SyncPack { playerid_ = me.playerID, lumber_ = 200 }]), 0, state);

    /// <summary>He has read that his mate is being asked.</summary>
    [Theory]
    [InlineData(KingPos.West, false, true)]
    [InlineData(KingPos.West, true, false)]
    [InlineData(KingPos.East, false, false)]
    public void Who_asked_for_the_king_hears_that_his_mate_keeps_him(KingPos side, bool isMine, bool isTold)
    {
        // The notice names the current round. Player 9 is somebody else, since the local player's
        // id is 1001.
        Message notice = new ControlKing.Notice(kings.curround, (byte)side, (byte)KingBattle.KingOPType.Hold, isMine ? me.playerID : 9, 0);
        new KingNetComponent().handleBroadcast(ControlKing.ID, notice.toMap());
        // An alert needs both: the king of his own side, and a hold that came from another player.
        Assert.Equal(isTold, battle.manager.rcvMsg(MsgDir.Logic2UI, [MsgID.ShowAlertMsg]) != null);
    }

    /// <summary>In a training one needn't wait for the attackers. The seconds that were left are in no frame of the record.</summary>
    [Fact]
    public void A_replay_heals_the_king_for_the_seconds_that_were_skipped()
    {
        battle.data.scriptData.spriteInfo = new SpriteInfo();
        (battle.table.isNeedRecord, west.residualHP_) = (true, 5000);
        west.addHpChangeRate(7);
        // The record must exist before the seconds are computed, or there is nothing to write them
        // to.
        var record = KingRec.createInstance();
        battle.table.computeLumberAndKingHP(20);
        (battle.table.isNeedRecord, west.residualHP_) = (false, 5000);

        // In the frame of the recording nothing happens yet. One frame later the replay adds 20
        // seconds at 7 points, 5000 + 140 = 5140.
        record.fixedUpdate(1, TestBattle.FightStep, (short)Logger.frameID_);
        Assert.Equal(5000, west.residualHP);
        record.fixedUpdate(1, TestBattle.FightStep, (short)(Logger.frameID_ + 1));
        Assert.Equal(5140, west.residualHP);
    }

    [Fact]
    public void Kings_get_the_skills_of_their_schedule()
    {
        Faults.Expect("king skills of unequal length");
        foreach (var name in new[] { "A", "B", "C" })
        {
            battle.register(new ScriptedSkill(name));
        }

        var manager = KingMananger.Instance;
        // The lists are matched by position: A for round 3, B for round 5, C for round 8. D has no
        // round, which raises the expected fault, and no king gets it.
        manager.addKingSkill(list("A", "B", "C"), list("A", "B", "C", "D"), new LinkedList<int>([3, 5, 8]));
        // This later schedule doesn't replace the first one, as the answers below still follow
        // rounds 3, 5 and 8.
        manager.addKingSkill(list("C"), list("C"), new LinkedList<int>([1]));

        // Asking for round 5 returns the skill of that round and also gives him A from round 3,
        // which he hadn't got yet. Round 6 has no entry and returns null.
        Assert.Equal("B", manager.addKingSkill(KingPos.West, 5));
        Assert.Null(manager.addKingSkill(KingPos.West, 6));
        Assert.Equal(["A", "B"], west.skillComputers.Found().Select(skill => skill.skillName));
        Assert.Equal("C", manager.addKingSkill(KingPos.East, 8));

        // Three skills, so the two earlier ones were caught up on, and each bears the id of its
        // king, which putKing takes from his side.
        Assert.Equal([1, 1, 1], east.skillComputers.Found().Select(skill => skill.monsterID));

        static LinkedList<string> list(params string[] names) => new(names);
    }
}
