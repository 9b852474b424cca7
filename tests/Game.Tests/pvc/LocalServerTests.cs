/*
 * Checks the server that the game plays for itself in battles against the computer. Requests go in
 * through PvcRequestListener, directly or by way of UIAction; many of them wait until a
 * ServerAgent reads them in a logic frame, which the answer helper does. PvcResponseListener and
 * ServerHelper are also asked directly about round ends and the opponent's level. App,
 * CommandLayer and the current player are static, so the tests share them and Dispose resets the
 * difficulty and the listener.
 */
namespace Ostrel.Game.Tests;

public sealed class LocalServerTests : IDisposable
{
    private readonly TestBattle battle = new(shipped: ScriptDataManagerTests.load());
    private readonly PvcRequestListener requests = new();

    public LocalServerTests()
    {
        App._pvc = true;
        App.pvcDifficulty = 1;
        battle.table.ruleID = 74;
    }

    public void Dispose()
    {
        App.pvcDifficulty = 0;
        CommandLayer.Instance.setPvcRequestListener(null);
        battle.Dispose();
    }

    /// <summary>
    /// Read anew at each use, since the player is static state of PlayerManager.
    /// </summary>
    private static Player me => PlayerManager.player;

    /// <summary>
    /// With 3 left against 0 a fight goes on but a PK is over; with 3 against 2 both go on.
    /// </summary>
    [Theory]
    [InlineData(TestBattle.FightStep, 0, 0, true)]
    [InlineData(TestBattle.FightStep, 3, 0, false)]
    [InlineData(TestBattle.FightStep, 0, 2, false)]
    [InlineData(TestBattle.PKStep, 3, 0, true)]
    [InlineData(TestBattle.PKStep, 3, 2, false)]
    public void A_battle_ends_when_both_sides_are_cleared_and_a_PK_when_one_is(byte step, int mine, int theirs, bool over)
    {
        battle.table.roundInfo.step_ = step;

        requests.battleInfo(me.playerID, KingPos.West, mine, theirs, battle.table.roundInfo, []);

        // The end shows as a Pvc message to the logic. No agent runs here, so battleInfo decides
        // within the call.
        Assert.Equal(over, battle.manager.rcvMsg(MsgDir.UI2Logic, [MsgID.Pvc]) != null);
    }

    [Fact]
    public void Bought_monsters_go_against_the_enemy_seats_in_turn()
    {
        // Seat 5 is taken already, which makes four enemies. The turn starts at 6 and comes back
        // to 5 after 8.
        foreach (var seat in new byte[] { 6, 7, 8 })
        {
            battle.seat(seat);
        }

        var targets = new List<byte>();
        for (var i = 0; i < 6; i++)
        {
            var pack = new WoodMonsterPack();
            requests.woodMonsterCreated(me.playerID, pack, battle.table.roundInfo, 0, 0);
            targets.Add(pack.battletowhompos_);
        }

        Assert.Equal([6, 7, 8, 5, 6, 7], targets);
    }

    [Fact]
    public void A_round_goes_on_33_frames_after_the_last_report()
    {
        var end = 0;
        var agent = new ServerAgent();
        agent.init(battle.manager);

        // Without a table the answer is only an error line, which tells when it came.
        battle.manager.table = null;
        for (var frame = 0; frame < 100; frame++)
        {
            // The report of frame 10 starts the wait afresh: 10 + 33 = 43, not 33.
            if (frame is 0 or 10)
            {
                PvcRequestListener.post(ServerHelper.PvcID.BattleInfo, 0, 0);
            }

            agent.fixedUpdate(battle.manager);
            if (Faults.Take().Length > 0)
            {
                // Fails if a second answer comes, so two reports must lead to one.
                Assert.Equal(0, end);
                end = frame;
            }

            LogicTime.incFrameCount();
        }

        Assert.Equal(43, end);
    }

    /// <summary>
    /// Round 10 doesn't end with its fight: it stays for step 6, and the PK leads on to round 11.
    /// Round 30 goes straight to 31. The side with fighters left takes the prize, and with 2
    /// against 2 both get it in full.
    /// </summary>
    [Theory]
    [InlineData(9, TestBattle.FightStep, 0, 0, 10, 3, null, null)]
    [InlineData(10, TestBattle.FightStep, 0, 0, 10, 6, null, null)]
    [InlineData(10, TestBattle.PKStep, 4, 0, 11, 3, true, false)]
    [InlineData(10, TestBattle.PKStep, 0, 0, 11, 3, false, true)]
    [InlineData(20, TestBattle.PKStep, 2, 2, 21, 3, true, true)]
    [InlineData(30, TestBattle.FightStep, 0, 0, 31, 3, null, null)]
    public void A_round_end_leads_to_the_next_step_and_a_PK_pays_its_prize(
        int round, byte step, int mine, int theirs, int nextRound, byte nextStep, bool? prizeForMe, bool? prizeForThem)
    {
        battle.putKing(KingPos.East);
        battle.putKing(KingPos.West);
        var other = battle.table.getPlayerByPos(5);
        battle.table.roundInfo.curround_ = round;
        battle.table.roundInfo.step_ = step;
        // The prize of a PK stands in the level table under the negative round, for example -10
        // for round 10. Rounds without such an entry count as 0.
        int prize = battle.data.getLevelInfo(-round)?.protectKingBonus ?? 0;

        PvcResponseListener.Instance.roundEnd(mine, theirs);

        Assert.Equal((nextRound, nextStep), (battle.table.roundInfo.curround_, battle.table.roundInfo.step_));
        if (prizeForMe != null)
        {
            Assert.Equal((prizeForMe == true ? prize : 0, prizeForThem == true ? prize : 0), (me.golds, other.Found().golds));
            // A prize of 0 would let the comparison above pass without proving anything.
            Assert.True(prize > 0);
        }
    }

    /// <summary>
    /// The cases stand on both sides of each limit, and the limits depend on the number of games:
    /// 40 percent is enough for Easy after 14 games, while 50 gives Normal after 15. Wins and
    /// losses matter here through their sum, as the rate is set apart from them.
    /// </summary>
    [Theory]
    [InlineData(0, 0, OstrelDef.DifficultyLevel.Idiot)]
    [InlineData(1, 100, OstrelDef.DifficultyLevel.Normal)]
    [InlineData(14, 39, OstrelDef.DifficultyLevel.Idiot)]
    [InlineData(14, 40, OstrelDef.DifficultyLevel.Easy)]
    [InlineData(15, 49, OstrelDef.DifficultyLevel.Easy)]
    [InlineData(15, 50, OstrelDef.DifficultyLevel.Normal)]
    [InlineData(101, 60, OstrelDef.DifficultyLevel.Normal)]
    [InlineData(101, 61, OstrelDef.DifficultyLevel.Hard)]
    public void The_opponent_is_as_strong_as_the_player_s_record(int games, byte winRate, OstrelDef.DifficultyLevel level)
    {
        (me.wins, me.losts, me.winRate) = (games / 2, games - games / 2, winRate);

        Assert.Equal(level, ServerHelper.Instance.getRobotLevel());
    }

    [Fact]
    public void A_survived_round_pays_each_player_his_share_his_bonus_and_his_income()
    {
        var enemy = readyForRound(3, TestBattle.FightStep);
        // Two players share the 40, so each gets 20. The income of 7 belongs to the enemy alone,
        // and the pot must be empty afterwards.
        battle.table.addGoldByKing = 40;
        enemy.changeIncomes(7, false);

        PvcResponseListener.Instance.roundEnd(0, 0);

        int bonus = battle.data.needLevelInfo(3).protectKingBonus;
        Assert.Equal((20 + bonus, 20 + bonus + 7), (me.golds, enemy.golds));
        Assert.Equal(0, battle.table.addGoldByKing);
    }

    [Fact]
    public void A_fighter_is_sold_once_and_only_in_the_build_step_of_its_order()
    {
        readyForRound(3, TestBattle.BuildStep);
        var fighter = battle.put(battle.data.scriptData.playerMonsterBasics[0]);
        // Taken before the sale, while the fighter still exists.
        var value = fighter.saleCompute();

        // An order from round 2 arrives in round 3 and is ignored. Of the two valid orders that
        // follow, one pays.
        sell(new RoundInfoPack { curround_ = 2, step_ = TestBattle.BuildStep });
        Assert.False(fighter.destroyed);
        sell(battle.table.roundInfo);
        sell(battle.table.roundInfo);

        Assert.True(fighter.destroyed && value > 0);
        Assert.Equal(value, me.golds);

        void sell(RoundInfoPack round)
        {
            requests.monsterDestroyed(me.playerID, fighter.monsterID, round, 0, 0, 0);
            answer();
        }
    }

    /// <summary>The answer to a sale comes with the next logic frame, and until then the screen may order more.</summary>
    [Fact]
    public void A_fighter_that_is_bought_and_sold_within_one_frame_is_gone_for_good()
    {
        // No frame runs between purchase and orders, so the fighter must count as sold from the
        // first order on, though the server hasn't answered yet.
        var (bought, next) = buy();

        Assert.True(UIAction.Instance.destoryMonster(me.playerID, bought.monsterID));
        Assert.False(UIAction.Instance.destoryMonster(me.playerID, bought.monsterID));
        Assert.Null(UIAction.Instance.upgradeMonster(me.playerID, bought.monsterID, next));
        answer();
        // Besides the answer, the table needs an update of its own before the fighter leaves its
        // count.
        battle.table.fixedUpdate();

        // The two fighters left are the kings. Gold is back at the 1000 that buy gave, and food
        // and troops are at 0.
        Assert.True(bought.destroyed);
        Assert.Equal((2, 1000, 0, 0), (battle.table.monsterDicCount, me.golds, me.foods, me.troops));
    }

    [Fact]
    public void A_fighter_that_was_upgraded_is_not_there_to_sell()
    {
        var (bought, next) = buy();
        var upgraded = UIAction.Instance.upgradeMonster(me.playerID, bought.monsterID, next);
        var gold = me.golds;

        // The upgrade has replaced the old fighter, so an order under its old number is refused
        // and pays nothing. Three remain: two kings and the upgraded one.
        Assert.False(UIAction.Instance.destoryMonster(me.playerID, bought.monsterID));
        answer();
        battle.table.fixedUpdate();

        Assert.Same(upgraded, battle.table.getMonster_i(upgraded.Found().monsterID));
        Assert.Equal((3, gold), (battle.table.monsterDicCount, me.golds));
    }

    [Fact]
    public void A_sale_pays_the_price_that_the_fighter_s_own_skill_knows()
    {
        readyForRound(3, TestBattle.BuildStep);
        var seafood = battle.data.skillDic.Values.OfType<Seafood>().First();
        var fighter = battle.put(battle.data.scriptData.playerMonsterBasics.First(kind => kind.skillNames?.Contains(seafood.skillName) == true));
        // Set by hand, because no fight takes place here that could mark the fighter.
        fighter.isUsed = true;

        requests.monsterDestroyed(me.playerID, fighter.monsterID, battle.table.roundInfo, 0, 0, 0);
        answer();

        // With a percent of 50, for example, half of destroyGold would be paid.
        Assert.Equal(fighter.monsterBasic.destroyGold * seafood.percent / 100, me.golds);
    }

    /// <summary>A fighter that no logic frame has seen, and the name of the kind that it can become.</summary>
    private (Monster bought, string next) buy()
    {
        readyForRound(3, TestBattle.BuildStep);
        // Without this listener the orders of UIAction would not reach the server under test;
        // Dispose takes it out again.
        CommandLayer.Instance.setPvcRequestListener(requests);
        me.changeGold(1000, true, false);
        me.changeMaxFoods(100, true, false);
        // The kind must have an upgrade, because the callers need a next name.
        var kind = battle.data.scriptData.playerMonsterBasics.First(kind => kind.upgradeMonsterNames?.Length > 0);
        return (UIAction.Instance.createMonster(me.playerID, kind.name, 1200, 3400).Found(), kind.upgradeMonsterNames.Found()[0]);
    }

    [Fact]
    public void A_king_is_raised_for_lumber_and_healed()
    {
        var enemy = readyForRound(3, TestBattle.FightStep);
        var king = KingBattle.Instance.getKingMonster(KingPos.East);
        var costs = battle.data.scriptData.kingUpgradeInfo;
        enemy.changeLumber(1000, true, true);
        // Low enough that healing isn't hidden by a full health bar.
        king.Found().residualHP_ = 10;

        PvcRequestListener.post(ServerHelper.PvcID.LvUp, (byte)KingMananger.UPKingType.UpAttack, enemy.playerID);

        // Computers think on another thread, and may ask again before the first answer.
        PvcRequestListener.post(ServerHelper.PvcID.Treatment, KingPos.East, enemy.playerID);
        PvcRequestListener.post(ServerHelper.PvcID.Treatment, KingPos.East, enemy.playerID);
        answer();

        // The raise is paid once. Treatment takes no lumber, and two requests heal as much as one.
        Assert.Equal((1, 1000 - costs.upAttackNeedLumber), ((int)king.curAttackLV, enemy.lumbers));
        Assert.Equal(10 + costs.kingTreatAddHP, king.residualHP);
    }

    /// <summary>In a pause nothing comes of a tap until the battle goes on, so he taps again.</summary>
    [Fact]
    public void Who_taps_his_kings_tools_in_a_pause_gets_no_more_than_he_can_pay()
    {
        readyForRound(3, TestBattle.FightStep);
        var king = KingBattle.Instance.getKingMonster(me.eastOrWest).Found();
        var costs = battle.data.scriptData.kingUpgradeInfo;
        // Enough for one raise with 1 to spare, so the second and third tap find too little.
        me.changeLumber(costs.upAttackNeedLumber + 1, true, true);
        king.residualHP_ = 10;

        // The requests pile up without an answer between them, as they do in a pause. Whether they
        // can be paid therefore has to be decided when they are read.
        for (var tap = 0; tap < 3; tap++)
        {
            PvcRequestListener.post(ServerHelper.PvcID.LvUp, (byte)KingMananger.UPKingType.UpAttack, me.playerID);
            PvcRequestListener.post(ServerHelper.PvcID.Treatment, me.eastOrWest, me.playerID);
        }

        answer();
        Assert.Equal((1, 1), ((int)king.curAttackLV, me.lumbers));
        Assert.Equal(10 + costs.kingTreatAddHP, king.residualHP);
    }

    /// <summary>In the first rounds computers put whatever they have into a king whom somebody has raised before.</summary>
    [Fact]
    public void No_king_is_raised_for_less_than_the_price()
    {
        var enemy = readyForRound(3, TestBattle.BuildStep);
        var price = battle.data.scriptData.kingUpgradeInfo.upAttackNeedLumber;
        // One lumber short leaves the level at 0; once the price is there, the same request raises
        // it to 1.
        foreach (var (lumber, level) in new[] { (price - 1, 0), ((int)price, 1) })
        {
            enemy.changeLumber(lumber, true, true);
            PvcRequestListener.post(ServerHelper.PvcID.LvUp, (byte)KingMananger.UPKingType.UpAttack, enemy.playerID);
            answer();
            Assert.Equal(level, KingBattle.Instance.getKingMonster(KingPos.East).Found().curAttackLV);
        }
    }

    /// <summary>A king falls for some seconds. What he said last would take the place of his victory, where that still waits for a link.</summary>
    [Theory]
    [InlineData(CommandLayer.RoundStep.Battle, 1)]
    [InlineData(CommandLayer.RoundStep.Showdown, 0)]
    public void Only_who_leaves_before_the_end_has_given_up(CommandLayer.RoundStep step, int said)
    {
        battle.table.roundInfo.step_ = (byte)step;
        // Records the names of the calls that would go out. The listener is static, so it is taken
        // out before the assertion, which might throw.
        CommandLayer.Instance.setRequestListener(CallRecorder.Of<CommandLayer.RequestListener>(out var sent));
        UIAction.Instance.closePVC();
        CommandLayer.Instance.setRequestListener(null);
        Assert.Equal(said, sent.names.Count(static name => name == "pvcShowDown"));
    }

    /// <summary>The draws of a battle are counted.</summary>
    [Fact]
    public void Who_taps_the_prophecy_twice_in_a_pause_draws_once()
    {
        // Both taps carry the index 0 and make one draw. The later request carries 1, the index
        // reached by then, and counts anew.
        requests.prophesyFromClient(0, 0, null, 0);
        requests.prophesyFromClient(0, 0, null, 0);
        answer();
        Assert.Equal(1, me.curProphesyIndex);

        requests.prophesyFromClient(1, 0, null, 0);
        answer();
        Assert.Equal(2, me.curProphesyIndex);
    }

    [Fact]
    public void Requests_without_a_table_are_told_and_change_nothing()
    {
        battle.manager.table = null;

        requests.buildFinish(me.playerID, new(), [], [], [], [], new());
        requests.prophesyFromClient(1, 0, null, 0);
        requests.monsterDestroyed(me.playerID, 1, new RoundInfoPack(), 0, 0, 0);
        answer();
        // Comes after answer because battleInfo reports its error within the call. Four requests
        // must give four errors.
        requests.battleInfo(me.playerID, KingPos.West, 0, 0, new(), []);

        Assert.Equal(4, Faults.Take().Count(error => error.EndsWith("Table is null", StringComparison.Ordinal)));
    }

    /// <summary>With both kings; answers the enemy.</summary>
    private Player readyForRound(int round, byte step)
    {
        // Kings come first, because the round end and the king's tools work on them.
        battle.putKing(KingPos.East);
        battle.putKing(KingPos.West);
        battle.table.roundInfo.curround_ = round;
        battle.table.roundInfo.step_ = step;
        return battle.table.getPlayerByPos(5).Found();
    }

    /// <summary>Lets the server read what was asked.</summary>
    private void answer()
    {
        // Requests are posted statically and wait outside the agent, so one made afterwards still
        // finds them. A single frame is enough for these requests, unlike a battle report, which
        // waits 33.
        ServerAgent agent = new();
        agent.init(battle.manager);
        agent.fixedUpdate(battle.manager);
    }
}
