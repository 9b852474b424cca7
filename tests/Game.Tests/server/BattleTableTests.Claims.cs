/*
 * Plays clients that report what can't be true, and checks what the server lets stand. Usually ann
 * and bob meet and begin a battle, bob's fields or a hand-made message carry the claim, and the
 * notice ann hears after both have ended the build step shows what the server made of it. Orders
 * that get an answer of their own are judged by its error code, 0 or 400. Most tests share one
 * host and the static Clock, so whoever changes the clock's pace or correction puts it back in a
 * finally block.
 */
using System.Net;
using Ostrel.Server;
using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Game.Tests;

// What clients say that can't be.
public sealed partial class BattleTableTests
{
    [Fact]
    public void A_king_falls_no_faster_than_a_fight_can_be_fought()
    {
        // This server gets a directory of its own and pace 1, since the test is about how much can
        // happen in real time.
        var strict = Directory.CreateTempSubdirectory("ostrel").FullName;
        using (var host = ServerHost.Start(strict, new IPEndPoint(IPAddress.Loopback, 0), null, pace: 1))
        {
            using var ann = new Fighter(host, "ann");
            using var bob = new Fighter(host, "bob");
            beginFight(ann, bob);
            ann.hear<FinishBuild.Notice>(FinishBuild.ID);

            // One creep strikes again and again, and there are more of them than walk a lane.
            var strike = (short)(-3 * firstCreep.maxAttack);
            // A strike of zero takes nothing, so its answer is the king's health as it stands. The
            // same call reads it again at the end.
            var full = ann.hit(0, 0);
            for (short i = 1; i <= 2000; i++)
            {
                // Two floods at once: the default creep strikes 2000 times, and creeps 1 to 2000
                // strike once each. A limit for each creep alone would stop the first and let the
                // second through.
                ann.hit(i, strike);
                ann.hit(i, strike, creep: i);
            }

            // Half the health must be left after 4000 strikes, each worth three times the creep's
            // best attack. The upper bound also rules out a king who gains health.
            Assert.InRange(ann.hit(0, 0), full / 2, full);
        }

        // Comes after the using block, since the host has to be disposed before its directory can
        // go.
        Directory.Delete(strict, recursive: true);
    }

    /// <summary>
    /// Both claims must come to nothing: with one lumberjack and hardly any time gone, 10 more is
    /// refused just as 50 is.
    /// </summary>
    [Theory]
    [InlineData(10)]
    [InlineData(50)]
    public void Lumberjacks_bring_no_more_than_there_was_time_for(int told)
    {
        var strict = Directory.CreateTempSubdirectory("ostrel").FullName;
        using (var host = ServerHost.Start(strict, new IPEndPoint(IPAddress.Loopback, 0), null, pace: 1))
        {
            using var ann = new Fighter(host, "ann");
            using var bob = new Fighter(host, "bob");
            meet(ann, bob);
            begin(ann, bob);
            // The server's own figure from the start of the battle. The claim is built on it, and
            // the same number is expected back, so nothing of the surplus may be granted, not even
            // a part.
            var start = bob.start.table.players_.Single(player => player.playerid_ == bob.id).lumber_;
            (bob.lumberjacks, bob.lumber) = (1, start + told);
            bob.finishBuild();
            ann.finishBuild();
            Assert.Equal(start, ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes.syncinfolist_.Single(purse => purse.playerid_ == bob.id).lumber_);
        }

        Directory.Delete(strict, recursive: true);
    }

    /// <summary>The others would see hundreds wait that never come.</summary>
    [Fact]
    public void Creeps_are_sent_only_while_there_is_lumber_for_them()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        // Each number makes another id, so the hundred orders count as a hundred different creeps
        // and not as repeats of one.
        SendWoodMonster send(int number) => new(new WoodMonsterPack { id_ = Table.idOf(7, 1, number), name_ = "7_minbing" }, new RoundInfoPack { curround_ = 1 }, 0, 0, 0);
        // The lower bound fails a server that refuses everything, the upper one a server that
        // doesn't count lumber. Count runs the orders one after the other, so the early ones spend
        // what the later ones lack.
        Assert.InRange(Enumerable.Range(1, 100).Count(number => bob.ask(send(number)).getErrorCode() == 0), 5, 30);

        // Whoever hears no answer asks again.
        Assert.Equal(0, bob.ask(send(1)).getErrorCode());
    }

    /// <summary>
    /// The creep of the first round walks twice, once for the order and once for the report. The
    /// other is refused with 400 and must not slip in through the report either, hence 0.
    /// </summary>
    [Theory]
    [InlineData("7_gongjianshou", 0, 2)]
    [InlineData("7_shishigui", 400, 0)] // from the second round on
    public void Nobody_sends_creeps_before_their_round(string kind, int answer, int walking)
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        WoodMonsterPack creep(int number) => new() { id_ = bob.unit(7, number).id_, name_ = kind };
        Assert.Equal(answer, bob.ask(new SendWoodMonster(creep(1), new RoundInfoPack { curround_ = 1 }, 0, 0, 0)).getErrorCode());

        // Number 2 was never ordered. It stands in the report alone, which is the second way for a
        // creep to reach the table.
        bob.sent = [creep(2)];
        bob.finishBuild();
        ann.finishBuild();
        Assert.Equal(walking, ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes.newwoodmonsters_?.Count ?? 0);
    }

    /// <summary>
    /// Besides plain debts, these are the edges of int, where a sum or difference wraps around: 0 -
    /// int.MinValue is int.MinValue again, and int.MaxValue + 1 is negative. A check that
    /// calculates with such a claim could find the army paid for.
    /// </summary>
    [Theory]
    [InlineData(-1_000_000, 0, 0)]
    [InlineData(0, -1_000_000, 0)]
    [InlineData(int.MaxValue, 0, 0)]
    [InlineData(int.MinValue, 0, 0)]
    [InlineData(0, int.MaxValue, 0)]
    [InlineData(0, 0, int.MinValue)]
    public void No_purse_buys_an_army_that_nobody_could_pay(int gold, int lumber, int income)
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        (bob.gold, bob.lumber, bob.income) = (gold, lumber, income);
        // Forty fighters are more than the purse at the start can pay, whatever is claimed to be
        // left of it.
        bob.finishBuild([.. Enumerable.Range(1, 40).Select(number => bob.unit(7, number))]);
        ann.finishBuild();
        // The army is refused as a whole, not cut down to what the gold would buy. The list may be
        // null when nobody has built, hence the fallback.
        Assert.Empty(ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes.newplayermonsters_ ?? []);
    }

    /// <summary>Each report allows for gold that may have come meanwhile, and for what lumberjacks cut until the next.</summary>
    [Fact]
    public void Whoever_ends_a_build_step_again_and_again_gets_no_richer()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        var start = bob.start.table.players_.Single(player => player.playerid_ == bob.id).gold_;
        // Thirty claims, each 100 above the last, up to start + 2900. If each were measured
        // against the one before, a small allowance would be granted thirty times over.
        for (var more = 0; more < 3000; more += 100)
        {
            bob.gold = start + more;
            bob.finishBuild();
            // A report for round 9 goes in between, though the battle is still in its first. Its
            // answer isn't checked, as the purse at the end tells whether it gained him anything.
            bob.ask(new FinishBuild(new RoundInfoPack { curround_ = 9 }, new MonsterSyncReqPack(), 0));
        }

        ann.finishBuild();
        Assert.Equal(start, ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes.syncinfolist_.Single(purse => purse.playerid_ == bob.id).gold_);
    }

    /// <summary>His client had counted it already. Before a showdown he lost what it brought.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(10)]
    public void A_creep_that_is_sent_as_a_wave_ends_is_paid_for_at_once(int waves)
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        var before = 0;
        // Leaves in before what the server says bob owns after the last wave, which is the base
        // for the sum expected below.
        for (var wave = 1; wave <= waves; wave++)
        {
            bob.gold = 20_000;
            before = own(playRound(ann, bob).resources);
        }

        var creep = new WoodMonsterPack { id_ = Table.idOf(7, 1, 3), name_ = "7_minbing" };
        // The round is over for the server, as playRound has returned its result, yet the order
        // still names that round and its battle step. It must be taken, not refused as late.
        Assert.Equal(0, bob.ask(new SendWoodMonster(creep, new RoundInfoPack { curround_ = waves, step_ = (byte)CommandLayer.RoundStep.Battle }, 0, 0, 0)).getErrorCode());
        bob.finishBuild();
        ann.finishBuild();
        // The gold of the creep's kind is what sending it brings. It has to be in the purse by the
        // next fight, not a round later.
        Assert.Equal(before + new ScriptDataManager().needMonsterBasic(creep.name_).gold, own(ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes.syncinfolist_));

        int own(IEnumerable<SyncPack> purses) => purses.Single(purse => purse.playerid_ == bob.id).gold_;
    }

    /// <summary>Whoever got it all back would have a new army for each wave.</summary>
    [Theory]
    [InlineData(50)]
    [InlineData(100)]
    public void Who_has_fought_sells_for_half_of_his_price(int toldPercent)
    {
        // At 50 percent he claims about what he is due, at 100 the full price. Both must end at
        // the same sum, so the server's own count decides and not the claim.
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        var data = new ScriptDataManager();
        // The dearest kind of at most 100 gold, so that the army has several fighters and the
        // rounding of each one's half price can show.
        var kind = bob.start.fighters.Select(data.needMonsterBasic).Where(static kind => kind.gold <= 100).MaxBy(static kind => (int)kind.gold).Found();
        // As many as the gold at the start buys. With 300 gold and a price of 90 that would be 3
        // fighters worth 270, and he would report 30 left.
        var army = Enumerable.Range(1, Economy.Load().Battle.StartGold / kind.gold).Select(number => bob.unit(7, number)).ToArray();
        Array.ForEach(army, unit => unit.name_ = kind.name);
        var worth = army.Length * kind.gold;
        (bob.gold, bob.lumberjacks) = (Economy.Load().Battle.StartGold - worth, 1);
        bob.finishBuild(army);
        ann.finishBuild();
        ann.hear<FinishBuild.Notice>(FinishBuild.ID);
        bob.hear<FinishBuild.Notice>(FinishBuild.ID);
        // Both have to report the end of the fight before the round ends. From here on the army
        // has fought, which is what halves its price.
        ann.endFight();
        bob.endFight();
        int own(IEnumerable<SyncPack> purses) => purses.Single(purse => purse.playerid_ == bob.id).gold_;
        ann.hear<EndRound.Notice>(EndRound.ID);
        var before = own(bob.hear<EndRound.Notice>(EndRound.ID).resources);

        bob.gold = before + (worth * toldPercent / 100);
        // A report without fighters means that all of them are gone, so the server has to take
        // them as sold. No order to sell was sent.
        bob.finishBuild();
        ann.finishBuild();
        // Each fighter is halved for himself and rounded down. Three at 75 bring 3 * 37 = 111,
        // while half of the whole 225 would be 112.
        Assert.Equal(before + (army.Length * (kind.gold / 2)), own(ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes.syncinfolist_));
    }

    /// <summary>An "upgrade" to what he is costs nothing. After it, and after a new start of the game, a whole army was sold for what it had cost.</summary>
    [Fact]
    public void Who_has_fought_is_no_recruit_under_another_number()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        var veteran = bob.unit(7, 1);
        bob.finishBuild(veteran);
        ann.finishBuild();
        ann.hear<FinishBuild.Notice>(FinishBuild.ID);
        bob.hear<FinishBuild.Notice>(FinishBuild.ID);
        ann.endFight();
        bob.endFight();
        ann.hear<EndRound.Notice>(EndRound.ID);
        var before = own(bob.hear<EndRound.Notice>(EndRound.ID).resources);

        var round = new RoundInfoPack { curround_ = 2, step_ = (byte)RoundStep.Building };
        var renamed = bob.unit(7, 1);
        // Still the same kind, under another id. The server must carry over to the new id that he
        // has fought.
        renamed.id_ = Table.idOf(7, 2, 1);
        Assert.Equal(0, bob.ask(new UpgradeFighter(veteran.id_, renamed, round, 0, 0, 0)).getErrorCode());
        // A new client takes bob's place, so what is known of the veteran must come from the
        // server and not from the old client's memory.
        using var again = comeBack("bob");
        again.hear<EndRound.Notice>(EndRound.ID);
        again.ask(new SyncMonsters(round, new MonsterSyncReqPack()));
        Assert.Equal(0, again.ask(new SellFighter(renamed.id_, round, 0, 0, 0)).getErrorCode());
        // Far more than he can have, so the purse in the notice can't simply be his own claim that
        // happened to fit.
        again.gold = 100_000;
        again.finishBuild();
        ann.finishBuild();
        Assert.Equal(before + (new ScriptDataManager().needMonsterBasic(veteran.name_).destroyGold / 2), own(ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes.syncinfolist_));

        int own(IEnumerable<SyncPack> purses) => purses.Single(purse => purse.playerid_ == bob.id).gold_;
    }

    /// <summary>Each could have become one of several kinds, and for the server one of them seemed to be sold.</summary>
    [Fact]
    public void Whoever_upgrades_fighters_who_fought_has_sold_none()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        var data = new ScriptDataManager();
        // Gives bob the kind he starts from. If he has it already, OR IGNORE leaves the row as it
        // is.
        change($"INSERT OR IGNORE INTO fighter (player, kind) VALUES ({bob.id}, {data.needMonsterBasic("1_kulou").mID})");
        meet(ann, bob);
        begin(ann, bob);
        bob.gold = 300;
        bob.finishBuild(unit(1, "1_kulou"), unit(2, "1_kulougongshou"));
        ann.finishBuild();
        bob.hear<FinishBuild.Notice>(FinishBuild.ID);
        ann.hear<FinishBuild.Notice>(FinishBuild.ID);
        // Both clients tell of the same 900 gold, so that the reports agree and bob can pay for
        // two upgrades.
        var earned = new SyncPack { playerid_ = bob.id, killmonstergold_ = 900 };
        ann.endFight(earned);
        bob.endFight(earned);
        ann.hear<EndRound.Notice>(EndRound.ID);
        var before = own(bob.hear<EndRound.Notice>(EndRound.ID).resources);

        bob.gold = before;
        // Numbers 1 and 2 are gone and 3 and 4 are new, with no order to explain it. The server
        // has to see two upgrades here, not two sales and two recruits.
        bob.finishBuild(unit(3, "1_kuloushengong"), unit(4, "1_kulouzhanshi"));
        ann.finishBuild();
        var upgrades = data.needMonsterBasic("1_kuloushengong").gold + data.needMonsterBasic("1_kulouzhanshi").gold;
        // He claimed to have paid nothing, but both prices are taken off. A sale that was wrongly
        // assumed would show as gold on top.
        Assert.Equal(before - upgrades, own(ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes.syncinfolist_));

        int own(IEnumerable<SyncPack> purses) => purses.Single(purse => purse.playerid_ == bob.id).gold_;

        PlayerMonsterPack unit(int number, string kind)
        {
            var made = bob.unit(7, number);
            made.name_ = kind;
            return made;
        }
    }

    /// <summary>The others would wait for him until the time to build is over.</summary>
    [Fact]
    public void Whoever_builds_what_nobody_knows_has_built()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        var unit = bob.unit(7, 1);
        unit.name_ = "nobody";
        bob.finishBuild(unit);
        ann.finishBuild();
        // That ann hears a notice at all is half of the proof: the unknown fighter is dropped, but
        // bob's step counts as ended.
        Assert.Empty(ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes.newplayermonsters_ ?? []);
    }

    /// <summary>They count for medals and achievements.</summary>
    [Fact]
    public void Nobody_has_killed_or_built_more_because_he_says_so()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        // Written by hand, because the claim sits in fields of the purse for kills and troops.
        // Round and step are the current ones, so it can't be turned down as out of date.
        bob.ask(new FinishBuild(new RoundInfoPack { curround_ = bob.step.round, step_ = bob.step.step }, new MonsterSyncReqPack
        {
            syncinfo_ = new SyncPack { playerid_ = bob.id, killmonstercount_ = 100_000, troops_ = 1_000_000 },
        }, 0));
        ann.finishBuild();

        var told = ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes.syncinfolist_.Single(purse => purse.playerid_ == bob.id);
        // No fight has taken place yet, so any kill would come from the claim. For troops a bound
        // is enough, far below the million he told of.
        Assert.Equal(0, told.killmonstercount_);
        Assert.InRange(told.troops_, 0, 10_000);
    }

    /// <summary>Clients would take one for the other.</summary>
    [Theory]
    [InlineData(2, 1)]
    [InlineData(1, 0)]
    public void No_fighter_has_the_number_of_a_creep_that_is_sent(int number, int seen)
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        // The fighter below has number 1. A creep with number 2 leaves both on the table, while
        // one with number 1 has the same id, and then neither is shown.
        bob.sent = [new WoodMonsterPack { id_ = bob.unit(7, number).id_, name_ = "7_minbing" }];
        bob.finishBuild(bob.unit(7, 1));
        ann.finishBuild();

        var changes = ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes;
        Assert.Equal((seen, seen), (changes.newplayermonsters_?.Count ?? 0, changes.newwoodmonsters_?.Count ?? 0));
    }

    /// <summary>Whoever comes back hears them all at once, and his link would close.</summary>
    [Fact]
    public void A_king_gets_no_more_orders_than_a_link_can_hold()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        beginFight(ann, bob);
        ann.hear<FinishBuild.Notice>(FinishBuild.ID);
        try
        {
            // Each order waits for a frame of its own.
            Clock.Pace = 1000;
            // More orders than the limit lets through. The fast clock gives each its frame without
            // a long wait, and has to be slowed again even if an order fails, since other tests
            // use it too.
            for (var i = 0; i < 600; i++)
            {
                ann.ask(new ChooseKingTarget(2, 1, 11, firstCreep.name));
            }
        }
        finally
        {
            Clock.Pace = 1;
        }

        // Changes nothing, but makes bob wait for an answer before his notices are counted. Some
        // of the 600 must have been held back, yet not nearly all.
        bob.hit(0, 0);
        Assert.InRange(bob.heard(ChooseKingTarget.ID), 200, 450);
    }

    [Fact]
    public void Nobody_shows_more_units_than_fit_on_a_table()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        int show(int units) => bob.ask(new FinishBuild(
            new RoundInfoPack { curround_ = 1 }, new MonsterSyncReqPack { existedmonsterid_ = new LinkedList<int>(Enumerable.Range(1, units)) }, 0)).getErrorCode();
        // The elements are evaluated from left to right, so the refused report comes first. It
        // must not keep a sensible one from being taken afterwards.
        Assert.Equal([400, 0], [show(30_000), show(1000)]);
    }

    /// <summary>All of them would strike the first enemy at once.</summary>
    [Theory]
    [InlineData(BuildPositionCompute.MonsterSize, 2)]
    [InlineData(BuildPositionCompute.MonsterSize / 3, 0)]
    public void No_fighter_stands_in_another_one(int apart, int seen)
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        // Both stand on the same z, so the distance along x is all that parts them. One full size
        // apart is allowed. At a third of it both are left out, not just the second.
        var (one, other) = (bob.unit(7, 1), bob.unit(7, 2));
        (other.xpoint_, other.zpoint_) = (one.xpoint_ + apart, one.zpoint_);
        bob.finishBuild(one, other);
        ann.finishBuild();
        Assert.Equal(seen, ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes.newplayermonsters_?.Count ?? 0);
    }

    /// <summary>The others would go on showing the cheap one.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public void Nobody_fights_with_another_one_than_he_has_told_of(int other, int seen)
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        var unit = bob.unit(7, 1);
        Assert.Equal(0, bob.ask(new BuildFighter(unit, new RoundInfoPack { curround_ = 1, step_ = (byte)RoundStep.Building }, 0, 0, 0)).getErrorCode());
        // The name he has told of is put first, so index 0 keeps it and index 1 takes another kind
        // from his list. The id stays the same in both cases.
        unit.name_ = bob.start.fighters.Where(name => name != unit.name_).Prepend(unit.name_).ElementAt(other);
        bob.finishBuild(unit);
        ann.finishBuild();
        Assert.Equal(seen, ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes.newplayermonsters_?.Count ?? 0);
    }

    [Fact]
    public void No_creep_walks_as_another_one_than_was_sent()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        meet(ann, bob);
        begin(ann, bob);
        WoodMonsterPack creep(string kind) => new() { id_ = bob.unit(7, 1).id_, name_ = kind };
        SendWoodMonster order(string kind) => new(creep(kind), new RoundInfoPack { curround_ = 1 }, 0, 0, 0);
        // The same id twice: the first kind is taken, and the second is refused although the
        // number is already on its way.
        Assert.Equal([0, 400], [bob.ask(order("7_minbing")).getErrorCode(), bob.ask(order("7_gongjianshou")).getErrorCode()]);

        // Nor does the order tell of another one than the report did, if it was slower.
        bob.sent = [creep("7_gongjianshou"), new() { id_ = bob.unit(7, 2).id_, name_ = "7_minbing" }];
        // Creep 1 was ordered as another kind, creep 2 is first told of here. Whichever message
        // names a number first settles its kind, so both walk as 7_minbing.
        bob.finishBuild();
        Assert.Equal(400, bob.ask(new SendWoodMonster(new() { id_ = bob.unit(7, 2).id_, name_ = "7_gongjianshou" }, new RoundInfoPack { curround_ = 1 }, 0, 0, 0)).getErrorCode());
        ann.finishBuild();
        Assert.Equal(["7_minbing", "7_minbing"], ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes.newwoodmonsters_.Select(static sent => sent.name_));
    }

    /// <summary>Clients count his time themselves, and may still offer him.</summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(25, 400)]
    public void A_fighter_whose_trial_has_just_ended_can_still_be_built(int hoursAgo, int answer)
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        var tier = new ScriptDataManager().getBuildMonsters()[0];
        // Puts the end of each trial into the past, by 3600 seconds or by 90,000. The first must
        // still be accepted and the second not, so the grace ends somewhere between 1 and 25
        // hours.
        change("INSERT INTO trial_fighter (player, kind, until) VALUES " + string.Join(',', tier.Select(kind => $"({ann.id}, {kind.mID}, {Clock.Seconds - (hoursAgo * 3600)})")));
        meet(ann, bob);
        begin(ann, bob);
        var unit = ann.unit(1, 1);
        var own = (ann.start.table.players_.Single(player => player.playerid_ == ann.id)._collectedmonsters ?? []).Select(static kind => kind.mstname_);
        // Takes a kind that ann has neither from the start nor in her collection. Otherwise it
        // could be built without the trial, and the test would prove nothing.
        unit.name_ = tier.First(kind => !ann.start.fighters.Concat(own).Contains(kind.name)).name;
        Assert.Equal(answer, ann.ask(new BuildFighter(unit, new RoundInfoPack { curround_ = 1, step_ = (byte)RoundStep.Building }, 0, 0, 0)).getErrorCode());
    }

    [Fact]
    public void No_army_has_two_heroes()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        var heroes = new ScriptDataManager().scriptData.heroBasics.Take(2).Select(static hero => hero.name).ToArray();
        // Joins each player with both names, so that neither hero can be refused because his
        // player doesn't own him.
        change($"INSERT OR IGNORE INTO hero (player, name) SELECT player.id, chosen.name FROM player, (SELECT '{heroes[0]}' AS name UNION SELECT '{heroes[1]}') AS chosen");
        meet(ann, bob);
        begin(ann, bob);
        var both = heroes.Select((hero, number) => unit(bob, 7, number + 1, hero)).ToArray();
        bob.finishBuild(both);
        ann.finishBuild(unit(ann, 1, 1, heroes[0]));

        Assert.Empty(ann.hear<FinishBuild.Notice>(FinishBuild.ID).changes.newplayermonsters_ ?? []);
        // The counterpart: ann's single hero does appear. So it is the pair that is refused, and
        // bob loses both, not just the second.
        Assert.Equal([heroes[0]], bob.hear<FinishBuild.Notice>(FinishBuild.ID).changes.newplayermonsters_.Select(static seen => seen.name_));

        static PlayerMonsterPack unit(Fighter player, int seat, int number, string hero)
        {
            var made = player.unit(seat, number);
            made.name_ = hero;
            return made;
        }
    }

    [Fact]
    public void Nobody_earns_more_in_a_fight_than_its_creeps_are_worth()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        beginFight(ann, bob);
        bob.hear<FinishBuild.Notice>(FinishBuild.ID);
        // Both clients tell the same lie, so agreement between the reports must not be enough.
        // With int.MaxValue a further addition would wrap, which the lower bound of 0 below would
        // catch.
        SyncPack[] told = [new SyncPack { playerid_ = bob.id, killmonstergold_ = int.MaxValue, gold_ = int.MaxValue }];
        ann.endFight(told);
        bob.endFight(told);
        Assert.InRange(bob.hear<EndRound.Notice>(EndRound.ID).resources.Single(purse => purse.playerid_ == bob.id).gold_, 0, 100_000);
    }

    /// <summary>Computers sit beside both; then only they are left on one side, and win.</summary>
    [Fact]
    public void Who_loses_against_computers_hears_that_the_battle_is_over()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        ann.match(OstrelTable.TwoAgainstTwo);
        bob.match(OstrelTable.TwoAgainstTwo);
        // Two players look for a table of four. After this minute they get one without more
        // people, and computers take the free seats.
        Clock.Ahead = TimeSpan.FromMinutes(1);
        ann.join();
        bob.join();
        begin(ann, bob);
        // Single holds only if exactly one person sits in the east, so this also makes sure that
        // ann and bob are on different sides.
        var east = ann.start.table.players_.Single(player => player.kingpos_ == (byte)KingBattle.KingPos.East && player.clienttype_ == (byte)Player.PlayerType.Player).playerid_;
        var (stays, goes) = east == ann.id ? (ann, bob) : (bob, ann);
        Assert.Equal(0, goes.ask(new ExitTable()).getErrorCode());
        // No one else has to report: bob or ann has left, and the computers don't keep the step
        // open.
        stays.finishBuild();
        stays.hear<FinishBuild.Notice>(FinishBuild.ID);
        Assert.Equal((byte)RoundStep.Battle, stays.step.step);
        var strike = (short)(-3 * firstCreep.maxAttack);
        // The strikes themselves are the loop's work. Each has a new number, and it ends when the
        // answer says that the king has no health left.
        for (short i = 1; stays.hit(i, strike) > 0; i++)
        {
        }

        Assert.Equal(0, stays.hear<EndBattle.Notice>(EndBattle.ID).players.Single(player => player.playerid_ == stays.id).win_);
    }

    /// <summary>Somebody has put the machine's clock right.</summary>
    [Fact]
    public void Who_looks_for_a_battle_waits_no_longer_when_the_clock_is_put_back()
    {
        using var ann = new Fighter(host, "ann");
        ann.match();
        try
        {
            // The clock goes back an hour while a minute passes. Reckoned by the time of day she
            // would seem to have begun 59 minutes from now, and would go on waiting.
            Clock.Correction = TimeSpan.FromHours(-1);
            Clock.Ahead = TimeSpan.FromMinutes(1);
            Assert.Equal(1, ann.join());
        }
        finally
        {
            Clock.Correction = TimeSpan.Zero;
        }
    }
}
