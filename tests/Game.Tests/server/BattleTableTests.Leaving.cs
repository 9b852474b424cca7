using Ostrel.Server;

namespace Ostrel.Game.Tests;

// Who is missed at a table, and what becomes of the others' battle.
public sealed partial class BattleTableTests
{
    /// <summary>Clients take away whatever was to walk a lane that nobody guards.</summary>
    [Fact]
    public void What_was_sent_against_a_player_who_leaves_goes_against_his_mate() => fightInPairs((all, sides) =>
    {
        var sender = sides[0][0];
        sender.sent = [new WoodMonsterPack { id_ = Table.idOf(seatOf(sender), 1, 1), name_ = "7_minbing" }];
        Assert.Equal(0, sender.ask(new SendWoodMonster(sender.sent[0], new RoundInfoPack { curround_ = 1 }, 0, 0, 0)).getErrorCode());
        var target = sender.hear<SendWoodMonster.Notice>(SendWoodMonster.ID).monsters.Single().battletowhompos_;
        var leaver = sides[1].Single(player => seatOf(player) == target);
        Assert.Equal(0, leaver.ask(new ExitTable()).getErrorCode());

        foreach (var player in all.Except([leaver]))
        {
            player.finishBuild();
        }

        var mate = sides[1].Single(player => player != leaver);
        Assert.Equal(seatOf(mate), sender.hear<FinishBuild.Notice>(FinishBuild.ID).changes.newwoodmonsters_.Single().battletowhompos_);
    });

    /// <summary>He waited in front of the loading picture until the first fight.</summary>
    [Fact]
    public void Whose_link_dies_as_the_battle_begins_hears_of_it_on_the_next()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        ann.begin();
        using var again = new Fighter(host, "bob", bob);
        again.begin();
        Assert.InRange(again.start.round.roundtimeleft_, 2, 60);
    }

    /// <summary>No round has ended by then that he could be told of.</summary>
    [Fact]
    public void Who_has_no_link_when_the_first_fight_begins_hears_of_it_when_he_is_back()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        bob.finishBuild();
        bob.Dispose();

        // The table looks four times a second who is here.
        Thread.Sleep(1000);
        ann.finishBuild();

        using var again = new Fighter(host, "bob", bob);
        Assert.Equal(1, again.hear<FinishBuild.Notice>(FinishBuild.ID).round.curround_);
    }

    /// <summary>It has died without a word, and looks open at the server when he has the next one.</summary>
    [Fact]
    public void Who_misses_a_rounds_end_on_a_dead_link_hears_it_on_the_next()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        fightOnce(ann, bob);
        ann.hear<EndRound.Notice>(EndRound.ID);

        using var again = new Fighter(host, "bob", bob);
        Assert.Equal(2, again.hear<EndRound.Notice>(EndRound.ID).round.curround_);

        // In the next fight he knows that, and would show the kings as they were when it began.
        ann.finishBuild();
        again.finishBuild();
        again.hear<FinishBuild.Notice>(FinishBuild.ID);
        using var onceMore = new Fighter(host, "bob", again);
        onceMore.hear<FinishBuild.Notice>(FinishBuild.ID);
        onceMore.hit(1, 0);
        Assert.Equal(0, onceMore.heard(EndRound.ID));

        // Whoever has seen the fight to its end has missed nothing, and isn't told the next round again and again.
        Array.ForEach([ann, onceMore], static player => player.endFight());
        Assert.Equal(3, onceMore.hear<EndRound.Notice>(EndRound.ID).round.curround_);
        Thread.Sleep(2500);
        onceMore.hit(1, 0);
        Assert.Equal(0, onceMore.heard(EndRound.ID));
    }

    /// <summary>His orders reach the server before he hears what he has missed. He paid for food that he didn't get.</summary>
    [Fact]
    public void Who_comes_back_in_a_fight_has_what_he_ordered_on_his_dead_link()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        loseAfterFight(ann, bob);
        ann.finishBuild();
        ann.hear<FinishBuild.Notice>(FinishBuild.ID);

        using var again = new Fighter(host, "bob", bob);
        var before = purse();
        Assert.Equal(0, again.ask(new AddFood(before.foodlimit_ + 10, 0, 0)).getErrorCode());
        Assert.Equal(before.foodlimit_ + 10, purse().foodlimit_);

        SyncPack purse() => again.hear<EndRound.Notice>(EndRound.ID).resources.Single(purse => purse.playerid_ == bob.id);
    }

    /// <summary>The goodbye of his dead link arrived just before he was back. He stood in the old fight while the others built and fought.</summary>
    [Fact]
    public void Who_opens_his_link_anew_hears_the_running_round_again()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        var link = bob.openTableLink(host);
        fightOnce(ann, bob);
        Assert.Equal(2, bob.hear<EndRound.Notice>(EndRound.ID).round.curround_);

        link.Dispose();
        Thread.Sleep(200);
        using var next = bob.openTableLink(host);
        Assert.Equal(2, bob.hear<EndRound.Notice>(EndRound.ID).round.curround_);
    }

    /// <summary>It has the same number as the round before. He skipped its build step, and had a king's level twice.</summary>
    [Fact]
    public void Who_has_missed_the_fight_before_a_showdown_hears_of_both()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        var showdown = Enumerable.Range(1, RoundPay.LastRound).First(new ScriptDataManager().hasPK);
        for (var round = 1; round < showdown; round++)
        {
            playRound(ann, bob);
        }

        bob.Dispose();
        Thread.Sleep(1000);
        playRound(ann);
        ann.finishBuild();
        ann.hear<FinishBuild.Notice>(FinishBuild.ID);

        using var again = new Fighter(host, "bob", bob);
        Assert.Null(FinishBuild.Answer.read(again.finishBuild()).round);
        var now = again.hear<EndRound.Notice>(EndRound.ID).round;
        Assert.Equal((showdown, (byte)CommandLayer.RoundStep.PK), (now.curround_, now.step_));
        Assert.Equal((byte)CommandLayer.RoundStep.PK, FinishBuild.Answer.read(again.finishBuild()).round?.step_);
    }

    /// <summary>He read that it had ended in the round in which he was lost.</summary>
    [Fact]
    public void Who_misses_the_end_of_a_battle_hears_in_which_round_it_was()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        loseAfterFight(ann, bob);
        ann.ask(new ExitTable());

        using var again = new Fighter(host, "bob", bob);
        again.sayOver();
        Assert.Equal(2, again.hear<EndRound.Notice>(EndRound.ID).round.curround_);
    }

    /// <summary>He built on while nobody heard him. What stands on his table is known only when he ends his build step.</summary>
    [Fact]
    public void Who_has_no_link_at_the_end_of_a_build_step_sees_the_fight_as_the_others_do()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        var unheard = bob.unit(7, 1);
        bob.Dispose();
        Thread.Sleep(1000);
        ann.finishBuild();
        ann.hear<FinishBuild.Notice>(FinishBuild.ID);

        using var again = new Fighter(host, "bob", bob);
        Thread.Sleep(1000);
        Assert.Equal([unheard.id_], FinishBuild.Answer.read(again.finishBuild(unheard)).changes.removedmonsters_);
        Assert.Equal(0, again.heard(FinishBuild.ID));
    }

    /// <summary>He stopped his search a moment too late. The others would wait for him to the end of each step.</summary>
    [Fact]
    public void Who_turns_back_as_the_battle_begins_is_called_to_it()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        bob.giveUp();
        Assert.Equal(ann.id, bob.hear<InviteToTeam.Notice>(InviteToTeam.ID).playerID);
        ann.begin();
        ann.finishBuild();
        ann.hear<FinishBuild.Notice>(FinishBuild.ID);

        bob.match();
        bob.join();
        bob.begin();
        Assert.Equal((byte)CommandLayer.RoundStep.Battle, FinishBuild.Answer.read(bob.finishBuild()).round.step_);
    }

    /// <summary>Bob looks for a battle, and doesn't come to the table, or goes at once.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_waits_long_for_somebody_who_was_hardly_there(bool comes)
    {
        using var ann = new Fighter(host, "ann");
        var bob = new Fighter(host, "bob");
        ann.match();
        bob.match();
        ann.join();
        if (comes)
        {
            bob.join();
        }

        bob.Dispose();
        Clock.Ahead = TimeSpan.FromSeconds(25);
        ann.begin();

        // The table looks four times a second who is here.
        Thread.Sleep(1000);
        Clock.Ahead += TimeSpan.FromSeconds(65);
        Assert.Equal(1, ann.hear<EndBattle.Notice>(EndBattle.ID).players.Single(player => player.playerid_ == ann.id).win_);
    }

    /// <summary>A client says it again until it is heard, and may be in its battle by then.</summary>
    [Fact]
    public void Who_plays_stays_though_word_that_he_left_a_room_comes_late()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        bob.giveUp();
        bob.finishBuild();

        // The table looks four times a second who is here.
        Thread.Sleep(1000);
        Clock.Ahead = TimeSpan.FromMinutes(4);
        Thread.Sleep(1000);
        ann.ask(new ReadyForBattle(1));
        Assert.Equal(0, ann.heard(ExitTable.ID));
    }

    /// <summary>He looks for another battle, and has to wait. It is the others who must hear that their fight begins without him.</summary>
    [Fact]
    public void The_others_hear_of_it_when_one_flees_to_another_battle_and_may_not() => fightInPairs((all, _) =>
    {
        Array.ForEach(all[1..], static player => player.finishBuild());
        Assert.Equal(ErrorCodes.Ec_Escape, all[0].look());
        Assert.All(all[1..], player => Assert.Equal(all[0].id, player.hear<ExitTable.Notice>(ExitTable.ID).playerID));
        Assert.All(all[1..], static player => Assert.Equal(1, player.hear<FinishBuild.Notice>(FinishBuild.ID).round.curround_));
    });

    /// <summary>He had the most lumberjacks until then.</summary>
    [Fact]
    public void Who_leaves_takes_no_medal_with_him() => fightInPairs((all, _) =>
    {
        var leaver = all[0];
        (leaver.lumberjacks, all[1].lumberjacks) = (3, 2);
        Array.ForEach(all, static player => player.finishBuild());
        Array.ForEach(all, static player => player.hear<FinishBuild.Notice>(FinishBuild.ID));
        Assert.Equal(0, leaver.ask(new ExitTable()).getErrorCode());

        // Until their king falls. Whoever doesn't wait for answers has more waiting for the server than it takes in.
        for (short count = 1; Array.TrueForAll(all[1..], player => SyncKings.Answer.read(player.ask(hits(count))).kings.ekinghp_ > 0); count++)
        {
            Assert.InRange(count, 1, 1000);
        }

        var results = all[1].hear<EndBattle.Notice>(EndBattle.ID).players;
        Assert.Equal(all[1].id, results.Single(static player => player.spiritmedal_ != 0).playerid_);

        static SyncKings hits(short count) => new(1, [], [], new AttackKingPack
        {
            attackekings_ = new LinkedList<MonsterAttackPack>(Enumerable.Range(1, 20).Select(creep => new MonsterAttackPack
            {
                id_ = Table.idOf(5, 1, creep, (int)Table.IDType.ComputeMonster),
                attackcount_ = count,
                attack_ = (short)-firstCreep.maxAttack,
            })),
        }, 0, 0);
    });

    [Fact]
    public void Who_is_lost_while_he_builds_fights_with_what_he_has_built_and_paid_for()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        var fighter = bob.unit(7, 1);
        var creep = new WoodMonsterPack { id_ = Table.idOf(7, 1, 2), name_ = "7_minbing" };
        var round = new RoundInfoPack { curround_ = 1, step_ = (byte)CommandLayer.RoundStep.Building };
        Assert.Equal(0, bob.ask(new BuildFighter(fighter, round, 0, 0, 0)).getErrorCode());
        Assert.Equal(0, bob.ask(new SendWoodMonster(creep, round, 0, 0, 0)).getErrorCode());
        bob.Dispose();
        Thread.Sleep(1000);
        ann.finishBuild();
        check(ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes);

        using var again = comeBack("bob");
        check(FinishBuild.Answer.read(again.finishBuild()).changes);

        Array.ForEach([ann, again], static player => player.endFight());
        again.hear<EndRound.Notice>(EndRound.ID);

        // The creep has walked, and his purse hasn't paid for another one of which nobody had heard before.
        Assert.Equal(0, again.ask(new SendWoodMonster(new WoodMonsterPack { id_ = Table.idOf(7, 1, 3), name_ = creep.name_ }, round, 0, 0, 0)).getErrorCode());
        round.curround_ = 2;
        Assert.Empty(SyncMonsters.Answer.read(again.ask(new SyncMonsters(round, new MonsterSyncReqPack()))).changes.newwoodmonsters_ ?? []);

        void check(MonsterSyncResPack table)
        {
            Assert.Equal((fighter.id_, creep.id_), (table.newplayermonsters_.Single().id_, table.newwoodmonsters_.Single().id_));
            Assert.Equal(300 - new ScriptDataManager().needMonsterBasic(fighter.name_).gold, table.syncinfolist_.Single(purse => purse.playerid_ == bob.id).gold_);
        }
    }

    /// <summary>His client asks for his army as soon as it has leapt to the running round.</summary>
    [Fact]
    public void Who_comes_back_while_the_others_build_builds_on()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        PlayerMonsterPack[] army = [bob.unit(7, 1), bob.unit(7, 2)];
        (ann.gold, bob.gold) = (300, 300 - new ScriptDataManager().needMonsterBasic(army[0].name_).gold);
        ann.finishBuild();
        bob.finishBuild(army[0]);
        Array.ForEach([ann, bob], static player => player.hear<FinishBuild.Notice>(FinishBuild.ID));
        Array.ForEach([ann, bob], static player => player.endFight());
        ann.hear<EndRound.Notice>(EndRound.ID);

        using var again = comeBack("bob");
        var before = again.hear<EndRound.Notice>(EndRound.ID).resources;
        Assert.Equal((2, (byte)CommandLayer.RoundStep.Building), again.step);
        var round = new RoundInfoPack { curround_ = 2, step_ = again.step.step };
        var (hers, unheard) = (ann.unit(1, 1), bob.unit(7, 9));
        Assert.Equal(0, ann.ask(new BuildFighter(hers, round, 0, 0, 0)).getErrorCode());
        var changes = SyncMonsters.Answer.read(again.ask(new SyncMonsters(round, new MonsterSyncReqPack { myplayermonsters_ = new([unheard]) }))).changes;
        Assert.Equal([hers.id_, army[0].id_], changes.newplayermonsters_.Select(static unit => unit.id_));
        Assert.Equal([unheard.id_], changes.removedmonsters_);
        Assert.Equal(goldOf(ann, before) - new ScriptDataManager().needMonsterBasic(hers.name_).gold, goldOf(ann, changes.syncinfolist_));

        Assert.Equal(0, again.ask(new BuildFighter(army[1], round, 0, 0, 0)).getErrorCode());
        again.gold = 200;
        again.finishBuild(army);
        ann.finishBuild();
        Assert.Equal(army.Select(static unit => unit.id_), ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes.newplayermonsters_.Select(static unit => unit.id_));

        static int goldOf(Fighter player, IEnumerable<SyncPack> purses) => purses.Single(purse => purse.playerid_ == player.id).gold_;
    }

    /// <summary>No round has ended yet. He stood still until the fight, and his creeps seemed to be gone.</summary>
    [Fact]
    public void Who_comes_back_in_the_first_round_builds_on()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        var round = new RoundInfoPack { curround_ = 1, step_ = bob.step.step };
        PlayerMonsterPack[] army = [bob.unit(7, 1), bob.unit(7, 2)];
        var creep = new WoodMonsterPack { id_ = Table.idOf(7, 1, 3), name_ = "7_minbing" };
        Assert.Equal(0, bob.ask(new BuildFighter(army[0], round, 0, 0, 0)).getErrorCode());
        Assert.Equal(0, bob.ask(new SendWoodMonster(creep, round, 0, 0, 0)).getErrorCode());

        using var again = comeBack("bob");
        Assert.InRange(again.start.round.roundtimeleft_, 2, 60);
        Assert.Equal((1, round.step_), (again.hear<EndRound.Notice>(EndRound.ID).round.curround_, again.step.step));
        var changes = SyncMonsters.Answer.read(again.ask(new SyncMonsters(round, new MonsterSyncReqPack()))).changes;
        Assert.Equal((army[0].id_, creep.id_), (changes.newplayermonsters_.Single().id_, changes.newwoodmonsters_.Single().id_));

        Assert.Equal(0, again.ask(new BuildFighter(army[1], round, 0, 0, 0)).getErrorCode());
        again.gold = 300 - (2 * new ScriptDataManager().needMonsterBasic(army[0].name_).gold);
        again.finishBuild(army);
        ann.finishBuild();
        var fight = ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes;
        Assert.Equal((2, 1), (fight.newplayermonsters_.Count, fight.newwoodmonsters_.Count));
    }

    /// <summary>The others are still building. What he built then was gone when the fight began.</summary>
    [Fact]
    public void Who_had_ended_his_build_step_and_comes_back_in_it_builds_on()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        PlayerMonsterPack[] army = [bob.unit(7, 1), bob.unit(7, 2)];
        bob.gold = 300;
        bob.finishBuild(army[0]);

        using var again = comeBack("bob");
        var round = new RoundInfoPack { curround_ = 1, step_ = again.hear<EndRound.Notice>(EndRound.ID).round.step_ };
        Assert.Single(SyncMonsters.Answer.read(again.ask(new SyncMonsters(round, new MonsterSyncReqPack()))).changes.newplayermonsters_);
        Assert.Equal(0, again.ask(new BuildFighter(army[1], round, 0, 0, 0)).getErrorCode());
        again.gold = 300;
        ann.finishBuild();
        again.finishBuild(army);
        Assert.Equal(army.Length, ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes.newplayermonsters_.Count);
    }

    /// <summary>A round's end had paid his client a few gold more. For them he lost his whole new army.</summary>
    [Fact]
    public void Who_comes_back_keeps_an_army_for_which_he_had_hardly_too_little_gold()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        var round = new RoundInfoPack { curround_ = 1, step_ = bob.step.step };
        MonsterBasic[] kinds = [.. bob.start.fighters.Select(new ScriptDataManager().needMonsterBasic).OrderBy(static kind => (int)kind.gold)];
        PlayerMonsterPack[] army = [bob.unit(7, 1), bob.unit(7, 2)];
        (army[0].name_, army[1].name_) = (kinds[^1].name, kinds.First(kind => kind.gold + kinds[^1].gold > 300).name);
        Assert.All(army, unit => Assert.Equal(0, bob.ask(new BuildFighter(unit, round, 0, 0, 0)).getErrorCode()));

        using var again = comeBack("bob");
        Assert.Equal(0, again.hear<EndRound.Notice>(EndRound.ID).resources.Single(purse => purse.playerid_ == bob.id).gold_);
        Assert.Equal(army.Length, SyncMonsters.Answer.read(again.ask(new SyncMonsters(round, new MonsterSyncReqPack()))).changes.newplayermonsters_.Count);
    }

    /// <summary>He had sent it in the fight, on his dead link. It stood in his pen, and was gone with its wood once he had started his game anew.</summary>
    [Fact]
    public void A_creep_from_the_last_fight_that_is_heard_of_late_is_still_sent()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        playRound(ann, bob);
        var creep = new WoodMonsterPack { id_ = Table.idOf(7, 1, 3), name_ = "7_minbing" };
        Assert.Equal(0, bob.ask(new SendWoodMonster(creep, new RoundInfoPack { curround_ = 1, step_ = (byte)CommandLayer.RoundStep.Battle }, 0, 0, 0)).getErrorCode());

        using var again = comeBack("bob");
        again.hear<EndRound.Notice>(EndRound.ID);
        var round = new RoundInfoPack { curround_ = 2, step_ = (byte)CommandLayer.RoundStep.Building };
        Assert.Equal([creep.id_], SyncMonsters.Answer.read(again.ask(new SyncMonsters(round, new MonsterSyncReqPack()))).changes.newwoodmonsters_.Select(static sent => sent.id_));
    }

    /// <summary>His link was dead while the others built. It stood in his pen, and brought nothing until he had ended a build step himself.</summary>
    [Fact]
    public void A_creep_from_the_last_fight_that_is_heard_of_in_the_next_one_brings_its_income()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        playRound(ann, bob);
        Array.ForEach([ann, bob], static player => player.finishBuild());
        Array.ForEach([ann, bob], static player => player.hear<FinishBuild.Notice>(FinishBuild.ID));
        var creep = new WoodMonsterPack { id_ = Table.idOf(7, 1, 3), name_ = "7_minbing" };
        Assert.Equal(0, bob.ask(new SendWoodMonster(creep, new RoundInfoPack { curround_ = 1, step_ = (byte)CommandLayer.RoundStep.Battle }, 0, 0, 0)).getErrorCode());
        Array.ForEach([ann, bob], static player => player.endFight());
        int income = new ScriptDataManager().needMonsterBasic(creep.name_).gold;
        Assert.Equal(income, ann.hear<EndRound.Notice>(EndRound.ID).resources.Single(purse => purse.playerid_ == bob.id).totalincome_);
    }

    /// <summary>A sale brings half of what a fighter has cost who has fought before, and an upgrade doesn't make a recruit of him.</summary>
    [Fact]
    public void Who_leaves_after_a_sale_gets_as_much_for_it_as_if_he_had_stayed()
    {
        var data = new ScriptDataManager();
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        PlayerMonsterPack[] army = [bob.unit(7, 1), bob.unit(7, 2), bob.unit(7, 3)];
        army[2].id_ = Table.idOf(7, 2, 3);
        var kind = data.needMonsterBasic(army[0].name_);
        var better = data.needMonsterBasic(kind.upgradeMonsterNames.Found()[0]);
        army[1].name_ = better.name;
        bob.gold = 300 - kind.gold;
        ann.finishBuild();
        bob.finishBuild(army[0]);
        Array.ForEach([ann, bob], static player => player.hear<FinishBuild.Notice>(FinishBuild.ID));
        Array.ForEach([ann, bob], static player => player.endFight());
        var gold = goldOf(bob);

        var round = new RoundInfoPack { curround_ = 2, step_ = bob.step.step };
        Assert.Equal(0, bob.ask(new UpgradeFighter(army[0].id_, army[1], round, 0, 0, 0)).getErrorCode());
        Assert.Equal(0, bob.ask(new SellFighter(army[1].id_, round, 0, 0, 0)).getErrorCode());
        gold += (better.destroyGold / 2) - better.gold;
        using var again = comeBack("bob");
        Assert.Equal(gold, goldOf(again));

        Assert.Equal(0, again.ask(new BuildFighter(army[2], round, 0, 0, 0)).getErrorCode());
        using var onceMore = comeBack("bob");
        Assert.Equal(gold - kind.gold, goldOf(onceMore));

        // He was built in this step, and has fought nowhere.
        Assert.Equal(0, onceMore.ask(new SellFighter(army[2].id_, round, 0, 0, 0)).getErrorCode());
        using var last = comeBack("bob");
        Assert.Equal(gold, goldOf(last));

        int goldOf(Fighter player) => player.hear<EndRound.Notice>(EndRound.ID).resources.Single(purse => purse.playerid_ == bob.id).gold_;
    }

    /// <summary>The table looks four times a second who is here.</summary>
    private static void loseAfterFight(Fighter stays, Fighter lost)
    {
        fightOnce(stays, lost);
        lost.Dispose();
        stays.hear<EndRound.Notice>(EndRound.ID);
        Thread.Sleep(1000);
    }

    private static byte seatOf(Fighter player) => player.start.table.players_.Single(seat => seat.playerid_ == player.id).position_;
}
