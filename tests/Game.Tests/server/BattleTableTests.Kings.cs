using Ostrel.Server;
using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Game.Tests;

// Who has a king act.
public sealed partial class BattleTableTests
{
    /// <summary>Both sides may ask at the same time.</summary>
    [Fact]
    public void A_king_goes_to_the_teammate_who_asked_for_him() => fightInPairs((all, sides) =>
    {
        var ((one, mate), (other, foe)) = ((sides[0][0], sides[0][1]), (sides[1][0], sides[1][1]));
        Assert.Equal(one.id, control(one, KingBattle.KingOPType.Request).controller);
        Assert.Equal(other.id, control(other, KingBattle.KingOPType.Request).controller);

        Assert.Equal((one.id, mate.id), asked(mate));
        Assert.Equal((other.id, foe.id), asked(foe));
        Assert.Equal(mate.id, control(one, KingBattle.KingOPType.GiveUp).controller);

        // The question of an earlier round is still on his screen.
        Assert.Equal(mate.id, control(mate, KingBattle.KingOPType.GiveUp).controller);

        // Who was refused may ask again.
        Assert.Equal(other.id, control(other, KingBattle.KingOPType.Hold).controller);
        Assert.Equal((other.id, foe.id), asked(foe));
        Assert.Equal(foe.id, control(other, KingBattle.KingOPType.GiveUp).controller);

        // Nobody loses him because the fight begins.
        endBuilding(all);
        Assert.Equal((mate.id, one.id), asked(one));

        ControlKing.Notice control(Fighter player, KingBattle.KingOPType operation)
        {
            player.ask(new ControlKing(0, (byte)operation, 1));
            return all[0].hear<ControlKing.Notice>(ControlKing.ID);
        }

        (long, long) asked(Fighter player)
        {
            var notice = control(player, KingBattle.KingOPType.Request);
            return (notice.controller, notice.grabber);
        }
    });

    /// <summary>Clients let the mate who is left lead him without a question.</summary>
    [Fact]
    public void A_king_whose_commander_has_left_obeys_the_mate_who_stays() => fightInPairs((all, sides) =>
    {
        var (commander, mate) = (sides[0][0], sides[0][1]);
        commander.ask(new ControlKing(0, (byte)KingBattle.KingOPType.Request, 1));
        Assert.Equal(0, commander.ask(new ExitTable()).getErrorCode());

        endBuilding(all.Except([commander]));
        Assert.Equal((byte)RoundStep.Battle, mate.step.step);
        Assert.Equal(0, mate.ask(new ChooseKingTarget(sideOf(mate), 1, 11, firstCreep.name)).getErrorCode());
    });

    /// <summary>He couldn't answer, and nobody else could have the king strike.</summary>
    [Fact]
    public void A_king_doesnt_wait_for_whoever_has_lost_his_link() => fightInPairs((_, sides) =>
    {
        var (gone, mate) = (sides[0][0], sides[0][1]);
        Assert.Equal(gone.id, request(gone));

        // The table looks four times a second who is here.
        gone.Dispose();
        Thread.Sleep(1000);
        Assert.Equal(mate.id, request(mate));

        // He still believes that the king is his.
        using var again = new Fighter(host, gone.name, gone);
        Assert.Equal(mate.id, again.hear<ControlKing.Notice>(ControlKing.ID).controller);

        long request(Fighter player)
        {
            player.ask(new ControlKing(0, (byte)KingBattle.KingOPType.Request, 1));
            return mate.hear<ControlKing.Notice>(ControlKing.ID).controller;
        }
    });

    /// <summary>Nothing happened, and nobody was told.</summary>
    [Fact]
    public void A_king_also_goes_to_a_mate_who_has_lost_his_link_since_he_asked() => fightInPairs((_, sides) =>
    {
        var (commander, mate) = (sides[0][0], sides[0][1]);
        control(commander, KingBattle.KingOPType.Request);
        control(mate, KingBattle.KingOPType.Request);
        mate.Dispose();
        Thread.Sleep(1000);
        Assert.Equal(mate.id, control(commander, KingBattle.KingOPType.GiveUp));
        Assert.Equal(commander.id, control(commander, KingBattle.KingOPType.Request));

        long control(Fighter player, KingBattle.KingOPType operation)
        {
            player.ask(new ControlKing(0, (byte)operation, 1));
            return commander.hear<ControlKing.Notice>(ControlKing.ID).controller;
        }
    });

    /// <summary>He didn't know, and his mate asked him in vain.</summary>
    [Fact]
    public void Who_commands_the_king_and_starts_his_game_anew_commands_him_still() => fightInPairs((all, sides) =>
    {
        var commander = sides[0][0];
        endBuilding(all);
        commander.ask(new ControlKing(0, (byte)KingBattle.KingOPType.Request, 1));
        using var again = comeBack(commander.name, OstrelTable.TwoAgainstTwo);
        again.finishBuild();
        Assert.Equal(commander.id, again.hear<ControlKing.Notice>(ControlKing.ID).controller);
    });

    /// <summary>His new client is told what he has left, and then of his order once more.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_comes_back_just_as_he_has_upgraded_his_king_has_paid_for_it(bool isFighting)
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        saveForKing(ann, bob);
        if (isFighting)
        {
            endBuilding([ann, bob]);
        }

        upgradeKing(ann);
        var price = new ScriptDataManager().scriptData.kingUpgradeInfo;

        using var again = comeBack("ann");
        var purse = again.hear<EndRound.Notice>(EndRound.ID).resources.Single(purse => purse.playerid_ == ann.id);
        Assert.Equal((106 - price.upAttackNeedLumber, (int)price.upAttackAddGold), (purse.lumber_, purse.totalincome_));
        if (isFighting)
        {
            again.finishBuild();
            Assert.Equal((UpgradeKing.Paid, 1), (again.hear<UpgradeKing.Notice>(UpgradeKing.ID) is var told ? told.playerID : -1, told.level));
        }
    }

    /// <summary>The lumberjacks who have cut the wood for it were hired with the gold of the same fight. Clients send an order until it is answered.</summary>
    [Theory]
    [InlineData(false, 500, 0, 1)]
    [InlineData(false, 0, 400, 0)] // he could never pay for them
    [InlineData(true, 500, 0, 0)]
    [InlineData(true, 0, 400, 0)]
    public void An_order_for_the_wood_of_new_lumberjacks_waits_until_the_fight_has_paid_for_them(bool isCreep, int earned, int error, int level)
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        beginFight(ann, bob);
        Assert.All([ann, bob], static player => player.hear<FinishBuild.Notice>(FinishBuild.ID));
        ann.ask(new RecruitWoodCutter(7, 0, 0));
        Clock.Ahead += TimeSpan.FromSeconds(60);
        Message order = isCreep ? creep(2) : new UpgradeKing(sideOf(ann), (byte)KingMananger.UPKingType.UpHP, 1, 0, 0);
        Assert.Equal(0, isCreep ? ann.ask(creep(1)).getErrorCode() : 0);
        ann.say(order, 77);
        ann.say(order, 77);

        var gold = new SyncPack { playerid_ = ann.id, killmonstergold_ = earned };
        ann.endFight(gold);
        bob.endFight(gold);
        ann.hear<EndRound.Notice>(EndRound.ID);
        var answer = ann.ask(order, 77);
        Assert.Equal((error, level), (answer.getErrorCode(), UpgradeKing.Notice.read(answer).level));

        SendWoodMonster creep(int number) => new(
            new WoodMonsterPack { id_ = ann.unit(1, number).id_, name_ = "7_shandianxiyi" }, new RoundInfoPack { curround_ = 1, step_ = (byte)CommandLayer.RoundStep.Battle }, 0, 0, 0);
    }

    /// <summary>They saw it when he ordered it, and no longer when the fight began.</summary>
    [Fact]
    public void The_others_see_the_income_of_a_king_s_level_though_who_bought_it_is_away()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        saveForKing(ann, bob);
        upgradeKing(ann);
        ann.Dispose();
        Thread.Sleep(1000);
        bob.finishBuild();
        var purse = bob.hear<FinishBuild.Notice>(FinishBuild.ID).changes.syncinfolist_.Single(purse => purse.playerid_ == ann.id);
        Assert.Equal((int)new ScriptDataManager().scriptData.kingUpgradeInfo.upAttackAddGold, purse.totalincome_);
    }

    /// <summary>The orders say nothing of it. Both kings had too little health on his screen until the next round.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_comes_back_in_a_fight_sees_the_health_that_the_kings_were_given_in_it(bool wasInFight)
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        saveForKing(ann, bob, hasMuch: true);
        if (wasInFight)
        {
            bob.finishBuild();
        }
        else
        {
            bob.Dispose();
            Thread.Sleep(1000);
        }

        ann.finishBuild();
        ann.hear<FinishBuild.Notice>(FinishBuild.ID);
        upgradeKing(ann, KingMananger.UPKingType.UpHP);

        using var again = new Fighter(host, "bob", bob);
        var kings = wasInFight ? again.hear<UpgradeKing.Notice>(UpgradeKing.ID).kings : FinishBuild.Answer.read(again.finishBuild()).changes.Found().kingsynck_;
        var data = new ScriptDataManager();
        Assert.Equal(
            (data.needMonsterBasic(KingBattle.KingMonsterName).hp + data.scriptData.kingUpgradeInfo.upLVAddHP, 1),
            sideOf(ann) == (byte)KingBattle.KingPos.East ? (kings.Found().ekinghp_, kings.Found().ekinghplv_) : (kings.Found().wkinghp_, kings.Found().wkinghplv_));
    }

    /// <summary>The first player has the wood for it in the second round.</summary>
    /// <param name="hasMuch">Health costs twice as much as strength.</param>
    private static void saveForKing(Fighter one, Fighter other, bool hasMuch = false)
    {
        meet(one, other);
        begin(one, other);
        one.gold = Economy.Load().Battle.StartGold;
        playRound(one, other);
        if (hasMuch)
        {
            one.lumberjacks = 7;
            playRound(one, other);
            Clock.Ahead += TimeSpan.FromSeconds(32);
        }
    }

    private static void upgradeKing(Fighter player, KingMananger.UPKingType type = KingMananger.UPKingType.UpAttack)
    {
        Assert.Equal(1, UpgradeKing.Notice.read(player.ask(new UpgradeKing(sideOf(player), (byte)type, 1, 0, 0))).level);
    }

    /// <summary>He read old treatments as news, and his own button seemed to offer another.</summary>
    [Fact]
    public void Who_comes_back_knows_who_has_treated_the_kings_before()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        beginFight(ann, bob);
        ann.ask(new TreatKing(sideOf(ann)));

        using var again = comeBack("bob");
        var told = again.hear<TreatKing.Notice>(TreatKing.ID);
        Assert.Equal((ann.id, TreatKing.Earlier), (told.playerID, told.success));
    }

    private static byte sideOf(Fighter player) => player.start.table.players_.Single(seat => seat.playerid_ == player.id).kingpos_;

    private static void endBuilding(IEnumerable<Fighter> players)
    {
        foreach (var player in players)
        {
            player.finishBuild();
        }

        foreach (var player in players)
        {
            player.hear<FinishBuild.Notice>(FinishBuild.ID);
        }
    }

    /// <param name="play">Gets all four, and the two of each side.</param>
    private void fightInPairs(Action<Fighter[], Fighter[][]> play)
    {
        Fighter[] all = [.. new[] { "ann", "bob", "eve", "gus" }.Select(name => new Fighter(host, name))];
        try
        {
            Array.ForEach(all, static player => player.match(OstrelTable.TwoAgainstTwo));
            Array.ForEach(all, static player => player.join());
            Array.ForEach(all, static player => player.begin());
            play(all, [.. all.GroupBy(player => all[0].start.table.players_.Single(seat => seat.playerid_ == player.id).kingpos_).Select(static side => side.ToArray())]);
        }
        finally
        {
            Array.ForEach(all, static player => player.Dispose());
        }
    }
}
