/*
 * Runs fights of the west king, and at times the east one, frame by frame through SmallMap and
 * checks his blows, skills and targets. A test that needs a skill calls learn() first, then
 * startFight(), and runs until the creeps are at him. Orders reach him by message, by
 * changeAttackTarget, from a recorded battle or, in network battles, through KingBattle;
 * KingAttackerLogic shows whom he fights and what he casts. App, Replay and the managers are
 * reached through statics, so their switches have to be set before the frames that read them.
 */
namespace Ostrel.Game.Tests;

/// <summary>Kings on the small map, against creeps that come down the west lane.</summary>
public sealed class KingTwinTests : IDisposable
{
    private readonly SmallMap map = new(creeps: 3);
    private readonly King king;
    private readonly MonsterBasic creepKind;

    public KingTwinTests()
    {
        map.withKings();
        // With _pvc on, a chosen target is obeyed in the next frame; off, it is only reported and
        // waits for the server's order.
        App._pvc = true;
        king = KingBattle.Instance.getKingMonster(KingPos.West).Found();
        creepKind = map.creepKind();
        creepKind.hp = 200;
    }

    public void Dispose() => map.Dispose();

    /// <summary>
    /// Asked anew at each use, so a test that follows one creep over several frames has to keep it
    /// in a variable.
    /// </summary>
    private IEnumerable<Monster> attackers => map.attackersOf(1);

    /// <summary>
    /// Makes the skill known, announces it for round 1 and gives it to the west king. Tests in
    /// which the east king casts add it for him too, and all of that comes before startFight().
    /// </summary>
    private void learn(SkillComputer skill)
    {
        map.battle.register(skill);
        KingMananger.Instance.addKingSkill(new([skill.skillName]), new([skill.skillName]), new([1]));
        KingMananger.Instance.addKingSkill(KingPos.West, 1);
    }

    private void startFight()
    {
        map.seated();
        map.frames(2);
        map.startFight();
    }

    [Fact]
    public void Leaked_creeps_strike_the_king_and_he_kills_them_and_turns_back()
    {
        startFight();
        Assert.Equal(180, king.eulerAngleY);
        Assert.True(map.runUntil(() => king.residualHP < king.hp));
        Assert.Equal((1, false), Battle.Current.side(KingPos.West).wounds.Worst);
        Assert.True(map.runUntil(() => attackers.Any(creep => creep.residualHP < creep.hp), 60));

        // Whose king he is looks at him.
        Assert.NotNull(PlayerManager.player.rcvMsg(MsgDir.Logic2UI, [MsgID.RepKingView]));
        Assert.True(map.runUntil(() => king.eulerAngleY is > 220 and < 320, 60));
        Assert.True(map.runUntil(() => !attackers.Any()));
        Assert.InRange(king.residualHP, 8000, 9999);

        map.frames(200);
        Assert.Equal((180, null), (king.eulerAngleY, king.imFighting));
        Assert.Equal(0, KingBattle.Instance.getGoingToKingCountByKingPos((int)KingPos.West));
    }

    [Fact]
    public void A_quake_hurts_the_attackers_and_holds_their_blows()
    {
        learn(new KingQuakeGround { skillName = KingMananger.King_QuakeGround, mana = 60, point = 30, range = 300, durationMS = 2000, bossDurationMS = 1000, cdMS = 9 });
        startFight();
        var twin = king.getLogicBehaviour<KingControllerLogic>().Found();
        Assert.False(twin.takesSkillOrders);
        Assert.True(map.runUntil(() => attackers.Count(creep => creep.imFighting == king) == 3));
        Assert.True(twin.takesSkillOrders);
        // All three creeps of the map are at him by now, so each attacker checked below has an
        // entry here; a missing one would throw.
        var hit = attackers.ToDictionary(creep => creep, creep => creep.residualHP);

        king.postMsg(MsgDir.UI2Logic, MsgID.QuakeGround, MsgLevel.CannotDiscard, true);
        map.frames(2);
        Assert.All(attackers, creep => Assert.True(creep.residualHP <= hit[creep] - 30));
        // The cast costs 60 of his 100 mana, and the 40 left do not pay for another.
        Assert.Equal((40, false), (king.residualMP, twin.takesSkillOrders));
        // The creeps are held for 2000 ms: 60 frames pass without a blow at the king, and only
        // then is he hurt again.
        var hp = king.residualHP;
        map.frames(60);
        Assert.Equal(hp, king.residualHP);
        Assert.True(map.runUntil(() => king.residualHP < hp, 60));
    }

    /// <summary>Who comes back into a battle hears of its round while the field is still being laid.</summary>
    [Fact]
    public void A_king_who_takes_his_place_late_has_learnt_what_the_others_have()
    {
        var skill = new KingQuakeGround { skillName = KingMananger.King_QuakeGround };
        map.battle.register(skill);
        // Unlike learn(), this gives the skill to no king. It announces it for round 2, and the
        // kings have it once that round is set and a frame has run.
        KingMananger.Instance.addKingSkill(new([skill.skillName]), new([skill.skillName]), new([2]));
        map.battle.table.setRoundInfo(new RoundInfoPack { curround_ = 2, step_ = TestBattle.BuildStep }, 0);
        map.frames(1);
        Assert.Equal(skill.skillName, KingMananger.Instance.getSkillName(KingPos.West, 2));
        Assert.Equal(skill.skillName, KingMananger.Instance.getSkillName(KingPos.East, 2));
    }

    [Fact]
    public void A_wave_goes_where_the_king_has_turned_to()
    {
        learn(new KingShockWave { skillName = KingMananger.king_ShockWave, mana = 60, point = 30, range = 1000, width = 1000, cdMS = 9 });
        startFight();
        Assert.True(map.runUntil(() => attackers.Any(creep => creep.imFighting == king)));
        var target = attackers.First(creep => creep.imFighting == king);
        var hp = target.residualHP;

        king.postMsg(MsgDir.UI2Logic, MsgID.ShockWave, MsgLevel.CannotDiscard, true, target.logicPosV2 - king.logicPosV2);
        map.frames(1);
        Assert.Equal(KingAttackerLogic.Status.WAVE, king.getLogicBehaviour<KingAttackerLogic>().Found().State);
        Assert.True(map.runUntil(() => target.residualHP <= hp - 30, 60));
        AstarMath.computeRotationY(king.logicPosV2, target.logicPosV2, out var angle);
        // Angle and yaw turn opposite ways and together make 90; 450 is that plus a full turn,
        // which the remainder removes. At angle 180 he has to look to yaw 270: 450 - 180 - 270 =
        // 0.
        Assert.InRange((450 - angle - king.eulerAngleY) % 360, -10, 10);

        // When the wave is over he fights on.
        Assert.True(map.runUntil(() => king.imFighting != null, 60));
    }

    /// <summary>He fought on while he cast, and his replay became another battle.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_is_set_on_somebody_in_the_frame_of_his_quake_only_casts(bool isReplay)
    {
        learn(new KingQuakeGround { skillName = KingMananger.King_QuakeGround, mana = 60, point = 30, range = 300, durationMS = 2000, cdMS = 9 });
        startFight();
        Assert.True(map.runUntil(() => attackers.Count(creep => creep.imFighting == king) == 3));
        var fight = king.getLogicBehaviour<KingAttackerLogic>().Found();
        // Someone other than his present enemy, so that an order he obeyed would show.
        var chosen = attackers.Last(creep => creep != fight.enemy);

        // The replay's target is saved before the cast and the live one posted after it. Both wait
        // for the same frame, in which the cast wins and leaves him without an enemy.
        if (isReplay)
        {
            Replay.myPlayer = PlayerManager.player;
            map.battle.manager._replay = true;
            KingControllerLogic.saveRecordTarget(KingPos.West, chosen.monsterID);
        }

        KingSkill.notifyLogicToQuakeGround(king);
        if (!isReplay)
        {
            king.postMsg(MsgDir.UI2Logic, MsgID.KingAttackTarget, MsgLevel.CannotDiscard, true, chosen, true);
        }

        map.frames(1);
        Assert.Equal((KingAttackerLogic.Status.SHAKE, null), (fight.State, fight.enemy));
    }

    [Fact]
    public void A_sacrifice_lasts_as_long_as_the_rounds_fight()
    {
        learn(new KingSacrifice { skillName = KingMananger.King_Immo, point = 7, range = 300 });
        startFight();
        // No order is posted: the sacrifice works by itself and shows as a change rate of -7 on
        // creeps near him.
        Assert.True(map.runUntil(() => attackers.Any(creep => creep.hpChangeRate == -7)));

        map.battle.table.setRoundInfo(new RoundInfoPack { curround_ = 2, step_ = TestBattle.BuildStep }, 0);
        // Setting the round ends it at once; no frame runs in between.
        Assert.All(attackers, creep => Assert.Equal(0, creep.hpChangeRate));
    }

    /// <summary>Whoever is behind the others hears of the round's end while creeps still strike his king. The next leak has to be news again.</summary>
    [Fact]
    public void Once_the_round_is_over_nobody_counts_as_going_for_a_king()
    {
        startFight();
        Assert.True(map.runUntil(() => KingBattle.Instance.getAttackingKingCount((int)KingPos.West) > 0));

        map.battle.table.setRoundInfo(new RoundInfoPack { curround_ = 2, step_ = TestBattle.BuildStep }, 0);
        Assert.Equal((0, 0), (KingBattle.Instance.getAttackingKingCount((int)KingPos.West), KingBattle.Instance.getGoingToKingCountByKingPos((int)KingPos.West)));
    }

    [Fact]
    public void The_computer_plays_a_king_without_human_players()
    {
        learn(new KingQuakeGround { skillName = KingMananger.King_QuakeGround, mana = 60, point = 30, range = 300, durationMS = 1000, cdMS = 9 });
        // learn() gave the skill to the west king, so the east one gets it here, and his player
        // becomes a robot before the fight starts.
        KingMananger.Instance.addKingSkill(KingPos.East, 1);
        map.east.playerType = Player.PlayerType.Robot;
        startFight();
        var enemyKing = KingBattle.Instance.getKingMonster(KingPos.East);

        Assert.True(map.runUntil(() => enemyKing.Found().residualMP < enemyKing.mp));
        Assert.True(enemyKing.Found().getLogicBehaviour<KingControllerLogic>().Found().robotControl);
        Assert.False(king.getLogicBehaviour<KingControllerLogic>().Found().robotControl);
        Assert.Contains(KingControllerLogic.nearbyAttackingKing(KingPos.East, enemyKing.logicPosV2), map.attackersOf(5).Select(creep => creep.monsterID));
    }

    /// <summary>One king's cast must not keep the other from his, or the same battle comes out differently for its sides.</summary>
    [Fact]
    public void Two_kings_that_the_computer_plays_cast_on_their_own()
    {
        // The long cooldown makes the test: were it shared between the kings, the first cast would
        // shut out the second.
        learn(new KingQuakeGround { skillName = KingMananger.King_QuakeGround, mana = 60, point = 1, range = 300, durationMS = 1, cdMS = 60_000 });
        KingMananger.Instance.addKingSkill(KingPos.East, 1);
        map.east.playerType = Player.PlayerType.Robot;
        // robotTest lets the computer play the west king too, whose player is not made a robot.
        App.robotTest = true;
        startFight();
        var enemyKing = KingBattle.Instance.getKingMonster(KingPos.East);
        var bothCast = map.runUntil(() => king.residualMP < king.mp && enemyKing.Found().residualMP < enemyKing.mp);
        // Switched off before the assert, so that a failure there does not leave it on for other
        // tests.
        App.robotTest = false;
        Assert.True(bothCast);
    }

    /// <summary>All clients have to see the same fight, also the one whose player gives the order.</summary>
    [Fact]
    public void In_a_network_battle_a_king_obeys_in_the_frame_that_the_server_names()
    {
        learn(new KingQuakeGround { skillName = KingMananger.King_QuakeGround, mana = 60, point = 30, range = 300, durationMS = 2000, bossDurationMS = 1000, cdMS = 9 });
        App._pvc = false;
        startFight();
        KingBattle.Instance.setRequestHandler(CallRecorder.Of<KingBattle.RequestHandler>(out var asked));
        Assert.True(map.runUntil(() => attackers.Count(creep => creep.imFighting == king) == 3));
        var fight = king.getLogicBehaviour<KingAttackerLogic>();
        var (before, chosen) = (fight.Found().enemy, attackers.Last(creep => creep != fight.enemy));

        Assert.True(king.getLogicBehaviour<KingControllerLogic>().Found().changeAttackTarget(chosen, true));
        // The call returns true but only asks the server: five frames on, he still fights the old
        // enemy.
        map.frames(5);
        Assert.Same(before, fight.enemy);
        Assert.Equal([KingPos.West, 1, chosen.monsterID, "creep"], asked.the("reportAttackTargetChange"));

        // Orders count frames from the last dispatch. This one names now + 10 and takes hold in
        // the eleventh frame from here.
        var now = LogicTime.frameCount - map.battle.table.lastDispatchFrame;
        var order = new KingOrder(1, now + 10, chosen.monsterID, "creep");
        KingBattle.Instance.order(KingPos.West, order);
        map.frames(10);
        Assert.Same(before, fight.enemy);
        map.frames(1);
        Assert.Same(chosen, fight.enemy);

        // Whoever comes back hears it all again.
        KingBattle.Instance.order(KingPos.West, new KingOrder(1, now + 12, skill: KingMananger.King_QuakeGround));
        map.frames(2);
        Assert.Equal(KingAttackerLogic.Status.SHAKE, fight.State);
        // An order that has been carried out is dropped when it comes again, so there is nothing
        // to take.
        KingBattle.Instance.order(KingPos.West, order);
        Assert.Null(KingBattle.Instance.takeOrder(KingPos.West));
    }

    /// <summary>A link that was slower for once will be so again, and each order that comes late makes a fight another one.</summary>
    [Fact]
    public void Who_hears_an_order_too_late_stays_as_far_behind_in_this_fight_and_the_next_ones()
    {
        App._pvc = false;
        startFight();
        map.frames(200);
        var now = LogicTime.frameCount - map.battle.table.lastDispatchFrame;
        int pauseAfter(int frame)
        {
            KingBattle.Instance.order(KingPos.West, new KingOrder(1, frame, 1, "creep"));
            return KingBattle.Instance.takePause();
        }

        // An order 6 frames ahead costs nothing, one 5 frames late makes a pause of 7, and one 100
        // frames late is counted but adds no pause. The calls run from left to right, and each
        // takes the pause it caused.
        Assert.Equal([0, 7, 0], new[] { pauseAfter(now + 6), pauseAfter(now - 5), pauseAfter(now - 100) });
        Assert.Equal(2, KingBattle.Instance.lateOrderCount);
        // The next fight begins with the pause of 7 learnt in this one; taking it clears it, hence
        // the 0.
        KingBattle.Instance.beginFight();
        Assert.Equal([7, 0], new[] { KingBattle.Instance.takePause(), KingBattle.Instance.takePause() });
    }

    /// <summary>Of a preferred kind first, then of any other; a player's own choice above all.</summary>
    [Fact]
    public void The_king_chooses_by_kind_and_id_and_obeys_his_player()
    {
        startFight();
        Assert.True(map.runUntil(() => attackers.Count(creep => creep.imFighting == king) == 3));
        var fight = king.getLogicBehaviour<KingAttackerLogic>();
        var chosen = attackers.Last(creep => creep != fight.Found().enemy);

        Assert.True(king.getLogicBehaviour<KingControllerLogic>().Found().changeAttackTarget(chosen, true));
        map.frames(1);
        Assert.Same(chosen, fight.Found().enemy);
        Assert.Equal("creep", KingBattle.Instance.getSelectMonsterName(KingPos.West));

        chosen.setDead(Monster.DeadCaller.Network);
        map.frames(2);
        // With the chosen one dead he picks for himself: the creeps are of one kind, so the lowest
        // id decides.
        Assert.Same(attackers.Where(creep => !creep.isDead).MinBy(creep => creep.monsterID), fight.enemy);
    }

    /// <summary>The replay of his battle became another one.</summary>
    [Fact]
    public void In_a_replay_too_a_player_sets_his_king_on_who_only_passes_him()
    {
        map.seated();
        map.frames(2);
        // No fight is started. The creep is set 3000 beside the king without being told to strike
        // him, and the saved target sets him on it.
        var passer = map.battle.put(creepKind, 5);
        passer.setPosition(king.logicPosV2 + new AstarDef.V2(3000, 0), false);
        Replay.myPlayer = PlayerManager.player;
        map.battle.manager._replay = true;

        KingControllerLogic.saveRecordTarget(KingPos.West, passer.monsterID);
        map.frames(1);

        Assert.Same(passer, king.getLogicBehaviour<KingAttackerLogic>().Found().enemy);
    }
}
