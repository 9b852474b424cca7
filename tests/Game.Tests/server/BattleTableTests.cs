using Ostrel.Server;
using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Game.Tests;

/// <summary>A battle of two as its server sees it: from the match to the reward.</summary>
public sealed partial class BattleTableTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("ostrel").FullName;
    private readonly ServerHost host;

    private static MonsterBasic firstCreep { get; } = findFirstCreep();

    public BattleTableTests() => host = ServerHost.Start(folder);

    public void Dispose()
    {
        Clock.Ahead = TimeSpan.Zero;
        host.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private static MonsterBasic findFirstCreep()
    {
        var data = new ScriptDataManager();
        return data.needMonsterBasic(data.needLevelInfo(1).monsterName);
    }

    [Fact]
    public void Two_players_meet_and_the_fall_of_a_king_rewards_the_winner_once()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        Assert.Equal((1, (byte)RoundStep.Building), ann.step);
        Assert.Equal(2, ann.start.table.players_.Count);
        Assert.All(ann.start.table.players_, player => Assert.Empty(player._nodeid));

        // Bob misses Ann's fighter and gets it; nobody brings units for another seat.
        var (hers, stolen) = (ann.unit(1, 5), ann.unit(7, 6));
        ann.finishBuild(hers, stolen);
        bob.finishBuild();
        Assert.Equal([hers.id_], bob.hear<FinishBuild.Notice>(FinishBuild.ID).changes.newplayermonsters_.Select(monster => monster.id_));
        Assert.Equal((1, (byte)RoundStep.Battle), bob.step);

        // Both report the same hits, each counts once. The king recovers a little between them.
        ann.hear<FinishBuild.Notice>(FinishBuild.ID);
        var full = ann.hit(0, 0);
        var most = (short)-firstCreep.maxAttack;
        Assert.InRange(ann.hit(1, most), full + most, full - 1);
        Assert.InRange(bob.hit(1, most), full + most, full - 1);

        // No creep strikes so hard, and none of the others' lanes gets here.
        Assert.InRange(ann.hit(2, short.MinValue), full + most, full);
        Assert.InRange(ann.hit(3, most, 1), full + most, full);
        for (short count = 4; ann.hit(count, (short)(3 * most)) > 0; count++)
        {
        }

        var end = ann.hear<EndBattle.Notice>(EndBattle.ID);
        Assert.Equal((1, 0), (end.players.Single(player => player.playerid_ == ann.id).win_, end.players.Single(player => player.playerid_ == bob.id).win_));
        Assert.Equal((1, 0), (end.statistics.wins_, end.statistics.losts_));
        Assert.Equal((20, 1), (end.players.Single(player => player.playerid_ == ann.id).poweradded_, end.players.Single(player => player.playerid_ == ann.id).mvpmedal_));
        Assert.Equal(1, bob.hear<EndBattle.Notice>(EndBattle.ID).statistics.losts_);

        // He had no power to lose.
        Assert.Equal(0, end.players.Single(player => player.playerid_ == bob.id).poweradded_);

        // Clients leave on both of their links, and whoever hears that the table is gone misses the result.
        Assert.Equal([0, 0], Enumerable.Range(0, 2).Select(_ => ann.ask(new ExitTable()).getErrorCode()));
    }

    /// <summary>Nobody sits at the second one.</summary>
    [Fact]
    public void In_two_against_two_creeps_of_both_lanes_of_a_player_hurt_his_king()
    {
        Fighter[] all = [new(host, "ann"), new(host, "bob"), new(host, "eve"), new(host, "gus")];
        Array.ForEach(all, static player => player.match(OstrelTable.TwoAgainstTwo));
        Array.ForEach(all, static player => player.join());
        Array.ForEach(all, static player => player.begin());
        Array.ForEach(all, static player => player.finishBuild());
        Array.ForEach(all, static player => player.hear<FinishBuild.Notice>(FinishBuild.ID));
        var strike = (short)-firstCreep.maxAttack;

        var health = all[0].hit(0, 0);
        foreach (var lane in new byte[] { 5, 6, 7, 8 })
        {
            var before = health;
            health = all.Select(player => player.hit(1, strike, lane)).Min();
            Assert.True(health < before, $"lane {lane}: {before} before, {health} after");
        }

        Array.ForEach(all, static player => player.Dispose());
    }

    [Fact]
    public void Nobody_fights_with_more_than_he_can_have()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);

        // Many for nothing, and one that nobody offered him.
        var (honest, foreign) = (ann.unit(1, 1), bob.unit(7, 100));
        foreign.name_ = new ScriptDataManager().getBuildMonsters()[^1].First(kind => !bob.start.fighters.Contains(kind.name)).name;
        bob.gold = 300;
        bob.finishBuild([.. Enumerable.Range(1, 20).Select(number => bob.unit(7, number)), foreign]);
        ann.finishBuild(honest);

        var seen = ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes;
        Assert.Empty(seen.newplayermonsters_ ?? []);
        Assert.Equal(21, bob.hear<FinishBuild.Notice>(FinishBuild.ID).changes.removedmonsters_.Count);
        Assert.Contains(400, Enumerable.Range(0, 4).Select(_ => ann.ask(new UpgradeKing(2, (byte)KingMananger.UPKingType.UpAttack, 0, 999, 0)).getErrorCode()));
    }

    /// <summary>The server has forgotten its answer by then.</summary>
    [Fact]
    public void An_order_that_comes_again_much_later_raises_no_king()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        (ann.lumberjacks, ann.lumber) = (1, 100);
        playRound(ann, bob);
        var order = new UpgradeKing(2, (byte)KingMananger.UPKingType.UpAttack, 1, 0, 0);
        Assert.Equal(1, UpgradeKing.Notice.read(ann.ask(order, 77)).level);
        for (var other = 0; other < 300; other++)
        {
            ann.hit(1, 0);
        }

        Assert.Equal(0, ann.ask(order, 77).getErrorCode());
        ann.hit(1, 0);
        Assert.Equal(1, ann.kings.ekingattacklv_ + ann.kings.wkingattacklv_);
    }

    [Fact]
    public void What_no_honest_client_can_order_reaches_nobody()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        var data = new ScriptDataManager();
        var now = new RoundInfoPack { curround_ = 1, step_ = (byte)RoundStep.Building };
        var costs = data.scriptData.spriteInfo;
        var (fighter, foreign, stray) = (bob.unit(7, 1), bob.unit(7, 2), bob.unit(7, 3));
        (stray.xpoint_, stray.zpoint_) = (ann.unit(1, 1).xpoint_, ann.unit(1, 1).zpoint_);
        foreign.name_ = data.getBuildMonsters()[^1].First(kind => !bob.start.fighters.Contains(kind.name)).name;
        var dear = data.monsterBasicDic.Values.Where(kind => kind.isWoodMonster).MaxBy(kind => (int)kind.lumber).Found().name;
        Message[] refused =
        [
            new BuildFighter(foreign, now, 0, 0, 0),
            new BuildFighter(stray, now, 0, 0, 0),
            new MoveFighter(stray.id_, stray, now, 0, 0, 0),
            new BuildFighter(ann.unit(1, 3), now, 0, 0, 0),
            new BuildFighter(null, now, 0, 0, 0),
            new UpgradeFighter(ann.unit(1, 4).id_, fighter, now, 0, 0, 0),
            new MoveFighter(ann.unit(1, 4).id_, fighter, now, 0, 0, 0),
            new MoveFighter(fighter.id_, null, now, 0, 0, 0),
            new SellFighter(ann.unit(1, 4).id_, now, 0, 0, 0),
            new SendWoodMonster(new WoodMonsterPack { id_ = Table.idOf(7, 1, 5), name_ = dear }, now, 0, 0, 0),
            new SendWoodMonster(new WoodMonsterPack { id_ = Table.idOf(7, 1, 6), name_ = fighter.name_ }, now, 0, 0, 0),
            new RecruitWoodCutter(costs.maxSprites + 1, 0, 0),
            new AddFood(costs.maxFoods + 1, 0, 0),
            new UpgradeTech(costs.maxTechs + 2, 0, 0),
        ];
        Assert.All(refused, order => Assert.Equal(400, bob.ask(order).getErrorCode()));

        // He can pay for some, and not for an army.
        var answers = Enumerable.Range(10, 40).Select(number => bob.ask(new BuildFighter(bob.unit(7, number), now, 0, 0, 0)).getErrorCode()).ToArray();
        Assert.Equal([0, 400], [answers[0], answers[^1]]);

        // What comes after its step is in the report at its end.
        now.curround_ = 2;
        Assert.Equal(0, bob.ask(new BuildFighter(bob.unit(7, 60), now, 0, 0, 0)).getErrorCode());
        Assert.Equal(0, bob.ask(new RecruitWoodCutter(2, 0, 0)).getErrorCode());
        Assert.Equal(2, ann.hear<RecruitWoodCutter.Notice>(RecruitWoodCutter.ID).count);
        Assert.Equal(answers.Count(static code => code == 0), ann.heard(BuildFighter.ID));
    }

    /// <summary>The last card in his hand is his own, whatever the others were dealt.</summary>
    [Fact]
    public void A_player_builds_what_he_owns_and_what_he_tries_out()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        var tier = new ScriptDataManager().getBuildMonsters()[0];
        MonsterBasic[] owned = [.. tier.Take(tier.Count / 2)], lent = [.. tier.Skip(tier.Count / 2)];
        change("INSERT OR IGNORE INTO fighter (player, kind) VALUES " + string.Join(',', owned.Select(kind => $"({ann.id}, {kind.mID})")));
        change("INSERT INTO trial_fighter (player, kind, until) VALUES " + string.Join(',', lent.Select(kind => $"({ann.id}, {kind.mID}, {int.MaxValue})")));
        meet(ann, bob);
        begin(ann, bob);
        var told = ann.start.table.players_.Single(player => player.playerid_ == ann.id)._collectedmonsters.Select(static kind => kind.mstname_);
        Assert.Empty(told.Intersect(lent.Select(static kind => kind.name)));

        PlayerMonsterPack[] army = [ann.unit(1, 1), ann.unit(1, 2)];
        (army[0].name_, army[1].name_) = (undealt(owned), undealt(lent));
        Assert.All(army, unit => Assert.Equal(0, ann.ask(new BuildFighter(unit, new RoundInfoPack { curround_ = 1, step_ = (byte)RoundStep.Building }, 0, 0, 0)).getErrorCode()));
        ann.finishBuild(army);
        bob.finishBuild();
        Assert.Equal(army.Select(static unit => unit.name_), bob.hear<FinishBuild.Notice>(FinishBuild.ID).changes.newplayermonsters_.Select(static unit => unit.name_));

        string undealt(MonsterBasic[] kinds) => kinds.First(kind => !ann.start.fighters.Contains(kind.name)).name;
    }

    /// <summary>Clients end a build step on both of their links, and who misses a fight tells in the next one of what he sent.</summary>
    [Fact]
    public void What_was_sent_for_the_last_lumber_comes_once_although_it_is_told_again()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);

        bob.sent = [new WoodMonsterPack { id_ = Table.idOf(7, 1, 1), name_ = "7_minbing" }];
        bob.lumber = 86;
        bob.finishBuild();
        bob.finishBuild();
        ann.finishBuild();

        Assert.Equal([bob.sent[0].id_], ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes.newwoodmonsters_.Select(monster => monster.id_));

        // Nor does the order bring it once more, if it was slower than the report.
        Assert.Equal(0, bob.ask(new SendWoodMonster(bob.sent[0], new RoundInfoPack { curround_ = 1 }, 0, 0, 0)).getErrorCode());
        bob.hear<FinishBuild.Notice>(FinishBuild.ID);
        bob.endFight();
        ann.endFight();
        Assert.Equal(0, ann.heard(SendWoodMonster.ID));
        bob.hear<EndRound.Notice>(EndRound.ID);
        ann.hear<EndRound.Notice>(EndRound.ID);
        bob.lumber = 0;
        bob.finishBuild();
        ann.finishBuild();
        Assert.Empty(ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes.newwoodmonsters_ ?? []);
    }

    /// <summary>The list of players and the result show them. In the first round everybody's army is large enough.</summary>
    [Fact]
    public void Each_round_brings_merits()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        fightOnce(ann, bob);
        Assert.Equal([80, 80], ann.hear<EndRound.Notice>(EndRound.ID).exploits.Select(static merits => merits.exploit_));
    }

    [Theory]
    [InlineData("UPDATE ON player")]
    [InlineData("INSERT ON tally WHEN NEW.kind = 'expectedRecord'")]
    public void A_result_waits_for_room_on_the_disk(string change)
    {
        Faults.Expect("no room");
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        this.change($"CREATE TRIGGER full BEFORE {change} BEGIN SELECT raise(ABORT, 'no room'); END");
        Assert.Equal(0, bob.ask(new ExitTable()).getErrorCode());
        Thread.Sleep(500);
        ann.sayOver();
        ann.giveUp();
        Assert.Equal(0, ann.heard(EndBattle.ID));

        this.change("DROP TRIGGER full");
        Clock.Ahead = TimeSpan.FromSeconds(10);
        Assert.NotEmpty(ann.hear<EndBattle.Notice>(EndBattle.ID).players);
    }

    /// <summary>Two friends could do so all day.</summary>
    [Fact]
    public void Who_leaves_loses_and_a_battle_given_away_is_no_victory()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        change("UPDATE player SET mvps = 3");
        meet(ann, bob);

        Clock.Ahead = TimeSpan.FromSeconds(9);
        Assert.Equal(0, bob.ask(new ExitTable()).getErrorCode());
        Clock.Ahead = TimeSpan.Zero;

        var end = ann.hear<EndBattle.Notice>(EndBattle.ID);
        Assert.Equal(1, end.players.Single(player => player.playerid_ == ann.id).win_);

        // Both lumberjacks worked until then.
        Assert.All(end.players, static player => Assert.True(player.lumber_ > Economy.Load().Battle.StartLumber));
        Assert.Equal(0, end.players.Single(player => player.playerid_ == bob.id).spiritsouladded_);
        Assert.Equal(1, end.allEscaped);
        Assert.Equal((0, 0), (end.statistics.wins_, end.players.Single(player => player.playerid_ == ann.id).poweradded_));

        // His card still tells what he has won before.
        Assert.All(end.players, static player => Assert.Equal(3, player.mvplv_));
    }

    [Fact]
    public void Who_flees_waits_before_the_next_battle_and_whom_he_left_does_not()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        bob.ask(new ExitTable());
        ann.hear<EndBattle.Notice>(EndBattle.ID);

        Assert.Equal((0, ErrorCodes.Ec_Escape), (ann.look(), bob.look()));
        Clock.Ahead = TimeSpan.FromSeconds(61);
        Assert.Equal(0, bob.look());
    }

    /// <summary>Nobody can leave an even battle by a button, but everybody can end his game and begin another battle.</summary>
    [Fact]
    public void Who_looks_for_another_battle_while_his_own_goes_on_has_fled_from_it()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        Assert.Equal(ErrorCodes.Ec_Escape, bob.look(OstrelTable.TwoAgainstTwo));
        Assert.Equal(1, ann.hear<EndBattle.Notice>(EndBattle.ID).players.Single(player => player.playerid_ == ann.id).win_);
    }

    [Fact]
    public void A_player_treats_his_king_once_a_battle()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        Assert.Equal([1, 0], [treat(ann), treat(ann)]);
        playRound(ann, bob);
        Assert.Equal([0, 1], [treat(ann), treat(bob)]);

        int treat(Fighter player)
        {
            player.ask(new TreatKing(0));
            bob.hear<TreatKing.Notice>(TreatKing.ID);
            return ann.hear<TreatKing.Notice>(TreatKing.ID).success;
        }
    }

    /// <summary>Clients ask after their room when they have a link again.</summary>
    [Fact]
    public void Whose_call_was_lost_with_his_link_is_called_again()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        ann.match();
        bob.match();
        ann.hear<FinishMatch.Notice>(FinishMatch.ID);
        ann.askAfterRoom();
        Assert.Equal(1, ann.join());
    }

    [Fact]
    public void Whose_opponent_goes_before_the_battle_looks_for_another()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        ann.match();
        bob.match();
        ann.hear<FinishMatch.Notice>(FinishMatch.ID);
        ann.giveUp();
        bob.askAfterRoom();
        Assert.Equal(JoinTable.Refused, bob.join());
        Assert.False(bob.wasRefused);
        bob.match();
        ann.match();
        Assert.Equal([1, 1], [ann.join(), bob.join()]);
    }

    /// <summary>Once anybody may: he has pressed the wrong button.</summary>
    [Fact]
    public void Who_goes_before_one_battle_after_another_waits_as_if_he_had_fled()
    {
        using var ann = new Fighter(host, "ann");
        foreach (var (name, penalty) in new[] { ("bob", 0), ("eve", ErrorCodes.Ec_Escape) })
        {
            using var other = new Fighter(host, name);
            ann.match();
            other.match();
            ann.hear<FinishMatch.Notice>(FinishMatch.ID);
            ann.giveUp();
            Assert.Equal(penalty, ann.look());
            ann.giveUp();
            Assert.Equal(0, other.look());
        }
    }

    /// <summary>Or one of two friends would let the other one win until he leads the ranking.</summary>
    [Fact]
    public void A_battle_in_a_room_of_ones_own_moves_no_power()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        ann.gather(bob);
        ann.join();
        bob.join();
        begin(ann, bob);
        ann.finishBuild();
        bob.finishBuild();
        ann.hear<FinishBuild.Notice>(FinishBuild.ID);
        for (short count = 1; ann.hit(count, (short)(-3 * firstCreep.maxAttack)) > 0; count++)
        {
        }

        var mine = ann.hear<EndBattle.Notice>(EndBattle.ID).players.Single(player => player.playerid_ == ann.id);
        Assert.Equal((1, 0), (mine.win_, mine.poweradded_));
    }

    [Fact]
    public void Nobody_waits_for_one_who_went_before_the_battle()
    {
        Fighter[] all = [.. new[] { "ann", "bob", "eve", "gus" }.Select(name => new Fighter(host, name))];
        try
        {
            Array.ForEach(all, static player => player.match(OstrelTable.TwoAgainstTwo));
            Array.ForEach(all[..3], static player => player.join());
            var before = Clock.Now;
            all[3].giveUp();
            Array.ForEach(all[..3], static player => player.begin());
            Assert.InRange((Clock.Now - before).TotalSeconds, 0, 10);
            Assert.DoesNotContain(all[0].start.table.players_, player => player.playerid_ == all[3].id);
        }
        finally
        {
            Array.ForEach(all, static player => player.Dispose());
        }
    }

    [Fact]
    public void Who_finds_nobody_plays_against_the_computer()
    {
        using var ann = new Fighter(host, "ann");
        ann.match();
        Clock.Ahead = TimeSpan.FromMinutes(1);
        ann.join();
        ann.begin();
        var computer = ann.start.table.players_.Single(player => player.playerid_ != ann.id);
        Assert.Equal((byte)Player.PlayerType.Robot, computer.clienttype_);

        // It has built something by the time the first fight begins, and pays for it.
        ann.finishBuild();
        var fight = ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes;
        Assert.NotEmpty(fight.newplayermonsters_);
        Assert.All(fight.newplayermonsters_, unit => Assert.Equal(computer.position_, Table.seatOf(unit.id_)));
        Assert.InRange(fight.syncinfolist_.Single(purse => purse.playerid_ == computer.playerid_).gold_, 0, computer.gold_ - 1);
    }

    /// <summary>His client is gone in the middle of the battle; another one finds it, with the army that he had.</summary>
    [Fact]
    public void Who_comes_back_finds_his_battle_and_his_army()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        var army = bob.unit(7, 5);
        ann.finishBuild();
        bob.finishBuild(army);
        ann.hear<FinishBuild.Notice>(FinishBuild.ID);
        var creep = new WoodMonsterPack { id_ = Table.idOf(7, 1, 6), name_ = "7_minbing" };
        bob.hear<FinishBuild.Notice>(FinishBuild.ID);
        Assert.Equal(0, bob.ask(new SendWoodMonster(creep, new RoundInfoPack { curround_ = 1, step_ = bob.step.step }, 0, 0, 0)).getErrorCode());

        using var again = new Fighter(host, "bob");
        var call = again.hear<InviteToTeam.Notice>(InviteToTeam.ID);
        Assert.Equal(ann.id, call.playerID);
        again.match();

        // The answer tells of him alone. If it came after the call, he would know nothing of the others.
        Assert.Equal(0, again.heard(FinishMatch.ID));
        again.join();
        again.begin();
        Assert.Equal((1, 1), (again.step.round, again.start.round.roundtimeleft_));
        Clock.Ahead += TimeSpan.FromSeconds(20);
        var fight = FinishBuild.Answer.read(again.finishBuild());

        Assert.Equal((byte)RoundStep.Battle, fight.round.step_);
        Assert.InRange(fight.round.roundtimeleft_, -40, -20);

        // It waits for the next fight.
        Assert.Equal(creep.id_, again.hear<SendWoodMonster.Notice>(SendWoodMonster.ID).monsters.Single().id_);
        Assert.Equal([army.id_], fight.changes.newplayermonsters_.Select(monster => monster.id_));

        // Whoever doesn't come back has lost. The table looks four times a second who is here.
        again.Dispose();
        Thread.Sleep(1000);
        Clock.Ahead = TimeSpan.FromMinutes(4);
        Assert.Equal(1, ann.hear<EndBattle.Notice>(EndBattle.ID).players.Single(player => player.playerid_ == ann.id).win_);

        // The call still stands on his screen. He wanted that battle, not another.
        using var late = new Fighter(host, "bob");
        Assert.Equal(515, late.look(team: call.team));
        Assert.Equal(0, late.look());
    }

    /// <summary>Reports come at the end of a build step, and he may leave before the next one.</summary>
    [Theory]
    [InlineData(200, 6, 1, 25)]
    [InlineData(60, 6, 0, 15)] // he earned the rest in this fight, and will earn it again
    public void Who_comes_back_finds_what_he_bought_in_the_fight_and_has_paid_for_it(int gold, int lumberjacks, int technology, int foodLimit)
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        bob.lumberjacks = 5;
        endBuilding([ann, bob]);
        Clock.Ahead += TimeSpan.FromSeconds(20);

        // A technology asks for an army, or what could buy one.
        var earned = new SyncPack { playerid_ = bob.id, gold_ = 900, killmonstergold_ = 900, spirit_ = 5, foodlimit_ = 15 };
        ann.endFight(earned);
        bob.endFight(earned);
        Assert.All([ann, bob], static player => player.hear<EndRound.Notice>(EndRound.ID));
        bob.gold = gold;
        ann.finishBuild();
        bob.finishBuild();
        Message[] orders = [new RecruitWoodCutter(6, 0, 0), new UpgradeTech(1, 0, 0), new AddFood(25, 0, 0)];
        Assert.All(orders, order => Assert.Equal(0, bob.ask(order).getErrorCode()));

        using var again = comeBack("bob");
        Assert.Equal(lumberjacks, again.start.table.players_.Single(player => player.playerid_ == bob.id).spirit_);
        check(again.hear<EndRound.Notice>(EndRound.ID).resources);
        check(FinishBuild.Answer.read(again.finishBuild()).changes.syncinfolist_);

        void check(IEnumerable<SyncPack> purses)
        {
            var costs = new ScriptDataManager().scriptData.spriteInfo;
            var meals = (foodLimit - 15) / costs.upFoodAddFood;
            var purse = purses.Single(purse => purse.playerid_ == bob.id);
            Assert.Equal((lumberjacks, technology, foodLimit), (purse.spirit_, purse.techefficiency_, purse.foodlimit_));
            Assert.Equal(gold - costs.buildGold - (technology * costs.upTechNeedGold[0]) - (meals * costs.upFoodNeedGold), purse.gold_);

            // In 20 seconds five have done four cuts. They work on while he is away.
            var lumber = Economy.Load().Battle.StartLumber + (5 * 4 * costs.cutLumber) - (technology * costs.upTechNeedLumber[0]) - (meals * costs.upFoodNeedLumber);
            Assert.InRange(purse.lumber_, lumber, lumber + 100);
        }
    }

    /// <summary>He has never said what he has, and what he said later was taken for a lie.</summary>
    [Fact]
    public void Who_is_lost_in_the_first_build_step_keeps_his_gold()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        ann.gold = 300;
        using var again = comeBack("bob");
        again.hear<EndRound.Notice>(EndRound.ID);
        playRound(ann, again);

        again.gold = 300;
        ann.finishBuild();
        again.finishBuild();
        var purses = ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes.syncinfolist_.ToDictionary(static purse => purse.playerid_);
        Assert.Equal((300, 300), (purses[ann.id].gold_, purses[again.id].gold_));
    }

    [Fact]
    public void An_order_for_a_king_has_one_frame_for_everybody_and_also_for_who_comes_late()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        beginFight(ann, bob);
        ann.hear<FinishBuild.Notice>(FinishBuild.ID);
        bob.hear<FinishBuild.Notice>(FinishBuild.ID);
        var kind = firstCreep.name;

        Assert.Equal(0, ann.ask(new ChooseKingTarget(2, 1, 11, kind)).getErrorCode());
        Assert.Equal(0, ann.ask(new ChooseKingTarget(2, 1, 12, kind)).getErrorCode());
        Assert.Equal(400, bob.ask(new ChooseKingTarget(2, 1, 13, kind)).getErrorCode());
        using var again = comeBack("bob");
        again.finishBuild();

        var orders = new[] { ann, bob, again }.Select(player => (player.hear<ChooseKingTarget.Notice>(ChooseKingTarget.ID), player.hear<ChooseKingTarget.Notice>(ChooseKingTarget.ID))).ToArray();
        Assert.All(orders, heard => Assert.Equal((orders[0].Item1.frame, orders[0].Item2.frame), (heard.Item1.frame, heard.Item2.frame)));
        Assert.InRange(orders[0].Item1.frame, 1, orders[0].Item2.frame - 1);
    }

    /// <summary>Both can't be right, and only one has seen the whole battle.</summary>
    [Fact]
    public void Who_came_back_doesnt_outvote_the_one_who_stayed()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        playRound(ann, bob);
        ann.finishBuild();
        bob.finishBuild();
        bob.hear<FinishBuild.Notice>(FinishBuild.ID);

        using var again = comeBack("ann");
        again.hear<EndRound.Notice>(EndRound.ID);
        again.finishBuild();
        again.endFight(new SyncPack { playerid_ = bob.id, killmonstergold_ = 50 });
        bob.endFight(new SyncPack { playerid_ = bob.id, killmonstergold_ = 20 });

        Assert.Equal(20, bob.hear<EndRound.Notice>(EndRound.ID).resources.Single(purse => purse.playerid_ == bob.id).killmonstergold_);
    }

    /// <summary>The others still show what he sent before, and would take a second one of that number for it.</summary>
    [Fact]
    public void Who_comes_back_numbers_his_creeps_on()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        ann.ask(new SendWoodMonster(new WoodMonsterPack { id_ = Table.idOf(1, 1, 3), name_ = "7_minbing" }, new RoundInfoPack { curround_ = 1 }, 0, 0, 0));

        using var again = comeBack("ann");
        Assert.Equal(3, again.start.table.players_.Single(player => player.playerid_ == ann.id).opseq_);

        // They have been paid for, so they go.
        again.finishBuild();
        bob.finishBuild();
        Assert.Equal(Table.idOf(1, 1, 3), Assert.Single(bob.hear<FinishBuild.Notice>(FinishBuild.ID).changes.newwoodmonsters_).id_);
    }

    /// <summary>His client offers it, and the server refused his whole army.</summary>
    [Fact]
    public void Who_comes_back_may_build_what_he_has_got_meanwhile()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        var data = new ScriptDataManager();
        var (fighter, hero) = (data.getBuildMonsters()[0].First(kind => !bob.start.fighters.Contains(kind.name)), data.scriptData.heroBasics[^1]);
        change($"INSERT INTO fighter (player, kind) VALUES ({bob.id}, {fighter.mID})");
        change($"INSERT INTO hero (player, name) VALUES ({bob.id}, '{hero.name}')");

        using var again = comeBack("bob");
        Assert.Equal([fighter.name], again.start.table.players_.Single(player => player.playerid_ == bob.id)._collectedmonsters.Select(static kind => kind.mstname_));
        Assert.All([fighter.name, hero.name], name =>
        {
            var unit = again.unit(7, name == hero.name ? 1 : 2);
            unit.name_ = name;
            Assert.Equal(0, again.ask(new BuildFighter(unit, new RoundInfoPack { curround_ = 1, step_ = (byte)RoundStep.Building }, 0, 0, 0)).getErrorCode());
        });
    }

    /// <summary>They have learned them by then.</summary>
    [Fact]
    public void Who_comes_back_finds_the_kings_with_their_skills()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        while (ann.step.round <= ann.start.skillRounds.Single())
        {
            playRound(ann, bob);
        }

        using var again = comeBack("bob");
        Assert.Equal(ann.start.skillRounds, again.start.skillRounds);
    }

    /// <summary>The others play on without him, so nothing there would ever tell him more.</summary>
    [Fact]
    public void Who_comes_back_too_late_is_free_for_another_battle()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        ann.match(OstrelTable.TwoAgainstTwo);
        bob.match(OstrelTable.TwoAgainstTwo);
        Clock.Ahead = TimeSpan.FromMinutes(1);
        ann.join();
        bob.join();
        begin(ann, bob);
        bob.Dispose();
        Thread.Sleep(1000);
        Clock.Ahead = TimeSpan.FromMinutes(5);
        ann.hear<ExitTable.Notice>(ExitTable.ID);

        using var again = new Fighter(host, "bob", bob);
        Assert.Equal("Your battle went on without you", Assert.Single(GetMails.Answer.read(again.ask(new GetMails(again.id, 0))).mails).title_);
        Assert.Equal(ErrorCodes.Ec_Gone, again.ask(new ReadyForBattle(1)).getErrorCode());
        Assert.Equal(0, again.ask(new ExitTable()).getErrorCode());
        again.match(OstrelTable.TwoAgainstTwo);
        Clock.Ahead = TimeSpan.FromMinutes(6);
        again.join();
        Assert.NotEqual(bob.room, again.room);
    }

    /// <summary>Behind the server's back.</summary>
    private void change(string sql)
    {
        using var store = new Store(folder);
        store.Change(sql);
        store.Commit();
    }

    /// <summary>Both come to the same table.</summary>
    private static void meet(Fighter one, Fighter other)
    {
        one.match();
        other.match();
        one.join();
        other.join();
    }

    private static void begin(Fighter one, Fighter other)
    {
        one.begin();
        other.begin();
    }

    /// <summary>The first one, with whatever they have built by then.</summary>
    private static void beginFight(Fighter one, Fighter other)
    {
        meet(one, other);
        begin(one, other);
        one.finishBuild();
        other.finishBuild();
    }

    /// <summary>With a game that was started anew, in the midst of his battle.</summary>
    private Fighter comeBack(string name, int rule = OstrelTable.OneAgainstOne)
    {
        var player = new Fighter(host, name);
        player.match(rule);
        player.join();
        player.begin();
        return player;
    }

    /// <summary>The first fight; nobody has heard yet how it ended.</summary>
    private static void fightOnce(Fighter one, Fighter other)
    {
        beginFight(one, other);
        one.hear<FinishBuild.Notice>(FinishBuild.ID);
        other.hear<FinishBuild.Notice>(FinishBuild.ID);
        one.endFight();
        other.endFight();
    }

    /// <returns>What the last of them hears when it ends.</returns>
    private static EndRound.Notice playRound(params Fighter[] players)
    {
        Array.ForEach(players, static player => player.finishBuild());
        Array.ForEach(players, static player => player.hear<FinishBuild.Notice>(FinishBuild.ID));
        Array.ForEach(players, static player => player.endFight());
        return players.Select(static player => player.hear<EndRound.Notice>(EndRound.ID)).ToArray()[^1];
    }

    /// <summary>One player, who says of the battle what a test wants.</summary>
    internal sealed class Fighter : IDisposable
    {
        private readonly Peer peer;
        private readonly string compute;
        private FinishMatch.Notice? found;

        /// <param name="before">The same client, before it lost its link.</param>
        public Fighter(ServerHost host, string name, Fighter? before = null)
        {
            peer = new Peer(host.Gateway.Port, before?.peer.ID);
            (found, step) = (before?.found, before?.step ?? default);
            this.name = name;
            peer.LogIn(name);
            compute = host.Compute.ID;
        }

        public string name { get; }

        public long id => peer.PlayerID;

        public int room => found.Found().roomID;

        public ReadyForBattle.Notice start { get => field.Found(); private set; }

        public (int round, byte step) step { get; private set; }

        /// <summary>What he says that he has left.</summary>
        public int gold { get; set; }

        public int lumber { get; set; }

        public int income { get; set; }

        public int foodLimit { get; set; }

        public byte lumberjacks { get; set; }

        /// <summary>The wood monsters that he says to send.</summary>
        public WoodMonsterPack[] sent { get; set; } = [];

        private RoundInfoPack now => new() { curround_ = step.round, step_ = step.step };

        public void Dispose() => peer.Dispose();

        /// <summary>The link on which games play, beside the one of the lobby.</summary>
        public Peer openTableLink(ServerHost host) => new(host.Compute.Port, peer.ID);

        public PlayerMonsterPack unit(int seat, int number) =>
            place(new() { id_ = (seat << 27) + number, name_ = start.fighters.First(), level_ = 1 }, start.table.ruleid_ == OstrelTable.OneAgainstOne);

        /// <summary>Around the middle of its seat's field, each at a place of its own.</summary>
        public static PlayerMonsterPack place(PlayerMonsterPack unit, bool isSmallMap = true)
        {
            var middle = AstarDef.v3ToV2(MapPlan.read(isSmallMap).seatOf(Table.seatOf(unit.id_)).areas[0].centre);
            var number = Table.sequenceOf(unit.id_);
            (unit.xpoint_, unit.zpoint_) = (middle.x + (((number % 8) - 4) * BuildPositionCompute.MonsterSize), middle.z + (number / 8 % 8 * BuildPositionCompute.MonsterSize));
            return unit;
        }

        public void match(int rule = OstrelTable.OneAgainstOne) => Assert.Equal(0, look(rule));

        /// <returns>Why he may not look for a battle.</returns>
        public int look(int rule = OstrelTable.OneAgainstOne, TeamGroupPack? team = null) => peer.Ask(new JoinTeam(id, rule, 1, "", team, 0, 0, "", 11, 0, 1)).getErrorCode();

        /// <summary>Into a room of his own, where they play against each other.</summary>
        public void gather(Fighter guest)
        {
            const byte custom = (byte)ModelType.Custom;
            var room = CreateTeam.Answer.read(peer.Ask(new CreateTeam(id, OstrelTable.OneAgainstOne, custom, 0, "", 0, "", 1, 0))).team;
            peer.Ask(new InviteToTeam(id, OstrelTable.OneAgainstOne, custom, "", room, new LinkedList<long>([guest.id]), 0));
            guest.peer.Ask(new JoinTeam(guest.id, OstrelTable.OneAgainstOne, custom, "", room, 0, 0, "", 11, 0, 1));
            peer.Ask(new MatchTeam(id, OstrelTable.OneAgainstOne, custom, "", room, 0, 1));
        }

        public void giveUp() => peer.Ask(new LeaveTeam(id, OstrelTable.OneAgainstOne, 1, null, 0));

        /// <summary>Clients do so as soon as they are in one.</summary>
        public void askAfterRoom() => peer.Send(SyncTeam.ID, ((Message)new SyncTeam(id, OstrelTable.OneAgainstOne, 1, "", null, 0, 0)).toMap(), "A00000", peer.NextTag());

        /// <summary>How many notices of that kind have come that nobody has looked at.</summary>
        public int heard(int kind) => peer.Heard.Count(packet => packet.isRequest() && NetBeanKVMap.unpack(NetBuf.wrap(packet.getCommandData())).Found().getInt(NetBeanKVMap.KEY1) == kind);

        public bool wasRefused => peer.Heard.Exists(static packet => NetBeanKVMap.unpack(NetBuf.wrap(packet.getCommandData())).Found().getErrorCode() != 0);

        /// <returns>Whether he was let in.</returns>
        public int join()
        {
            found = hear<FinishMatch.Notice>(FinishMatch.ID);
            var answer = ask(new JoinTable(1, "", 0, "", 0, 0, 0, found.team));
            Assert.Equal(0, answer.getErrorCode());
            return JoinTable.Answer.read(answer).status;
        }

        public void begin()
        {
            start = hear<ReadyForBattle.Notice>(ReadyForBattle.ID);
            step = (start.round.curround_, start.round.step_);
        }

        /// <summary>Nobody is left on the field.</summary>
        public void endFight(params SyncPack[] earned) => ask(new ReportBattle(now, 0, 0, new LinkedList<SyncPack>(earned), 0));

        /// <summary>He has won at once, with all the gold, and has all but killed the other king. The battle may be over before somebody hears it.</summary>
        public void lie(long other)
        {
            for (short count = 1; count < 5; count++)
            {
                say(strike(count, short.MinValue, 7, 1));
            }

            say(new ReportBattle(now, step.step == (byte)RoundStep.PK ? 9 : 0, 0, new LinkedList<SyncPack>(
                [new SyncPack { playerid_ = id, killmonstergold_ = 30_000, gold_ = 90_000 }, new SyncPack { playerid_ = other, gold_ = -9 }]), 1));
        }

        /// <returns>An answer with the running fight for whoever comes late to it.</returns>
        public NetBeanKVMap finishBuild(params PlayerMonsterPack[] army)
        {
            var answer = ask(new FinishBuild(now, new MonsterSyncReqPack
            {
                myplayermonsters_ = new LinkedList<PlayerMonsterPack>(army),
                mywoodmonsters_ = new LinkedList<WoodMonsterPack>(sent),
                syncinfo_ = new SyncPack { playerid_ = id, gold_ = gold, lumber_ = lumber, totalincome_ = income, spirit_ = lumberjacks, food_ = army.Length, foodlimit_ = foodLimit },
            }, 0));
            step = FinishBuild.Answer.read(answer).round is { } fight ? (fight.curround_, fight.step_) : step;
            return answer;
        }

        /// <summary>The east king's hit points after a hit of that number by a creep of that lane.</summary>
        public int hit(short count, short change, byte lane = 7, int creep = 1)
        {
            kings = SyncKings.Answer.read(ask(strike(count, change, lane, creep))).kings;
            return kings.ekinghp_;
        }

        private SyncKings strike(short count, short change, byte lane, int creep) => new(step.round, [], [], new AttackKingPack
        {
            attackekings_ = new LinkedList<MonsterAttackPack>([new MonsterAttackPack { id_ = Table.idOf(lane, 1, creep, (int)Table.IDType.ComputeMonster), attackcount_ = count, attack_ = change }]),
        }, 0, 0);

        /// <summary>As the server told them last.</summary>
        public KingSyncPack kings { get => field.Found(); private set; }

        public NetBeanKVMap ask(Message request, long tag = 0)
        {
            var values = request.toMap();
            new TableHeader(id, found.Found().roomID, 1).write(values);
            return peer.Ask(request.frameID, values, compute, tag);
        }

        /// <summary>Without waiting for an answer.</summary>
        public void say(Message message, long tag = 0)
        {
            var values = message.toMap();
            new TableHeader(id, found.Found().roomID, 1).write(values);
            peer.Send(message.frameID, values, compute, tag == 0 ? peer.NextTag() : tag);
        }

        /// <summary>He has seen the end, and doesn't ask who believes him.</summary>
        public void sayOver() => say(new ReportBattle(now, 0, 0, [], 0));

        public T hear<T>(int kind)
            where T : Message<T>
        {
            var notice = T.read(peer.Hear(values => values.getInt(NetBeanKVMap.KEY1) == kind));
            if (notice is FinishBuild.Notice { round: var fight })
            {
                step = (fight.curround_, fight.step_);
            }
            else if (notice is EndRound.Notice { round: var next })
            {
                // Whoever hears of a fight in this way has missed the build step before it, and ends that first.
                step = (next.curround_, (byte)((RoundStep)next.step_ is RoundStep.PK or RoundStep.PKBuilding ? RoundStep.PKBuilding : RoundStep.Building));
            }

            return notice;
        }
    }
}
