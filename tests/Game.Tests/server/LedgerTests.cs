using Ostrel.Server;

namespace Ostrel.Game.Tests;

public sealed class LedgerTests : IDisposable
{
    private readonly ScriptDataManager data = new();
    private readonly Economy.BattleRules rules = Economy.Load().Battle;

    public void Dispose() => Clock.Ahead = TimeSpan.Zero;

    /// <summary>With each report a little more than there was time for.</summary>
    [Theory]
    [InlineData(0, 20)]
    [InlineData(20, 1)]
    public void Lumberjacks_bring_no_more_than_there_was_time_for(int secondsMore, int believed)
    {
        var ledger = begin();
        Assert.Equal(believed, Enumerable.Range(1, 20).TakeWhile(round => report(ledger, 90, round * (90 + secondsMore))).Count());
    }

    /// <summary>Every other report is a while on its way.</summary>
    [Fact]
    public void Whose_link_is_slow_now_and_then_is_believed()
    {
        var ledger = begin();
        Assert.All(Enumerable.Range(1, 20), round => Assert.True(report(ledger, round % 2 == 0 ? 98 : 82, round * 90)));
    }

    /// <summary>Whatever the reason was, he isn't doubted until the end of the battle.</summary>
    [Fact]
    public void Who_was_doubted_is_believed_again()
    {
        var ledger = begin();
        Assert.Equal([false, false, true, true], Enumerable.Range(1, 4).Select(round => report(ledger, 90, 70 + (round * 90))));
    }

    /// <summary>The report tells that the lumber is gone, and only his order what for.</summary>
    [Fact]
    public void Creeps_that_are_sent_while_a_report_is_on_its_way_are_paid_once()
    {
        var ledger = begin();
        var creep = data.monsterBasicDic.Values.First(static kind => kind.isWoodMonster && kind.lumber > 10);
        Assert.True(report(ledger, 90, 90, spent: 5 * creep.lumber, income: 5 * creep.gold));
        Assert.All(Enumerable.Range(1, 5), number => Assert.True(ledger.Pay(new WoodMonsterPack { id_ = number, name_ = creep.name })));
        Assert.True(report(ledger, 90, 180, spent: 5 * creep.lumber, income: 5 * creep.gold));

        // Whoever only says so has the income once.
        Assert.False(report(ledger, 90, 270, spent: 5 * creep.lumber, income: 10 * creep.gold));
    }

    /// <summary>He pays when he hears of the new level. Whoever never pays has the lumber only once.</summary>
    [Fact]
    public void Who_upgrades_his_king_in_the_last_moment_is_believed_and_pays_all_the_same()
    {
        var ledger = begin();
        Assert.True(ledger.Upgrade(100, 8));
        Assert.True(report(ledger, 90, 90));
        Assert.True(report(ledger, 180, 270, spent: 100));
        Assert.True(ledger.Upgrade(100, 8));
        Assert.True(report(ledger, 90, 360, spent: 100));
        Assert.False(report(ledger, 90, 450, spent: 100));
    }

    /// <summary>His purse is smaller after the fight, and he owns as much as before.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(200, false)]
    public void Who_hires_lumberjacks_in_a_fight_may_build_after_it(int more, bool isBelieved)
    {
        var ledger = begin();
        var price = data.scriptData.spriteInfo.buildGold;
        var left = ledger.EndFight(told: rules.StartGold - (3 * price), killed: 0, earned: 100, bounty: 0);
        Assert.Equal(rules.StartGold - (3 * price) + 100, left);

        var report = Seat.WithLists(new MonsterSyncReqPack());
        var doubt = ledger.Doubt(new SyncPack { spirit_ = 4, gold_ = left + more, foodlimit_ = rules.StartFoodLimit }, report);
        Assert.Equal(isBelieved, doubt?.Contains("gold beside") != true);
    }

    /// <summary>Each time no more than may have been on its way.</summary>
    [Fact]
    public void Who_always_tells_of_a_little_more_gold_gets_no_richer()
    {
        var ledger = begin();
        int told = rules.StartGold;
        for (var round = 0; round < 30; round++)
        {
            var purse = new SyncPack { spirit_ = 1, gold_ = told + 100, foodlimit_ = rules.StartFoodLimit };
            var army = Seat.WithLists(new MonsterSyncReqPack());
            if (ledger.Doubt(purse, army) == null)
            {
                ledger.Take(purse, army);
                told = purse.gold_;
            }
            else
            {
                ledger.Wait();
            }
        }

        Assert.InRange(told, rules.StartGold + 100, rules.StartGold + 400);
    }

    /// <summary>His client was paid for them at the end of the fight, and the orders came after it, round after round.</summary>
    [Fact]
    public void Who_sends_creeps_in_the_last_moment_of_each_fight_is_believed()
    {
        var ledger = new Ledger(data, rules, OstrelTable.OneAgainstOne, []);
        var creep = data.monsterBasicDic.Values.Where(static kind => kind.isWoodMonster && kind.lumber <= 100).MaxBy(static kind => (int)kind.gold).Found();
        int gold = rules.StartGold;
        for (var round = 1; round <= 30; round++)
        {
            Clock.Ahead += TimeSpan.FromSeconds(90);
            gold = ledger.EndFight(gold, 0, 0, 0) + (2 * creep.gold);
            Assert.True(ledger.Pay(new WoodMonsterPack { id_ = round, name_ = creep.name }));
            Assert.True(ledger.Pay(new WoodMonsterPack { id_ = -round, name_ = creep.name }));
            Clock.Ahead += TimeSpan.FromSeconds(30);
            var purse = new SyncPack { spirit_ = 1, gold_ = gold, totalincome_ = 2 * round * creep.gold, foodlimit_ = rules.StartFoodLimit };
            var army = Seat.WithLists(new MonsterSyncReqPack());
            Assert.Null(ledger.Doubt(purse, army));
            ledger.Take(purse, army);
        }
    }

    private Ledger begin(double pace = 1) => new(data, rules, OstrelTable.OneAgainstOne, [], pace);

    /// <summary>One lumberjack has worked for so many seconds of the battle. Tells whether that is believed, so many seconds after the last report.</summary>
    private bool report(Ledger ledger, int after, int worked, int spent = 0, int income = 0)
    {
        Clock.Ahead += TimeSpan.FromSeconds(after);
        var costs = data.scriptData.spriteInfo;
        var purse = new SyncPack { spirit_ = 1, lumber_ = rules.StartLumber + (worked * 1000 / costs.cutLumberIntervalMS * costs.cutLumber) - spent, totalincome_ = income };
        var army = Seat.WithLists(new MonsterSyncReqPack());
        var isBelieved = ledger.Doubt(purse, army) == null;
        if (isBelieved)
        {
            ledger.Take(purse, army);
        }
        else
        {
            ledger.Wait();
        }

        return isBelieved;
    }

    /// <summary>Whoever has missed a round's end takes his purse from here, though his own lumberjacks went on all the time.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(double.PositiveInfinity)]
    public void The_wood_that_is_cut_after_a_report_is_in_the_purse(double pace)
    {
        var ledger = begin(pace);
        ledger.EndFight(rules.StartGold, killed: 0, earned: 1000, bounty: 0);
        Clock.Ahead += TimeSpan.FromSeconds(30);
        Assert.True(ledger.Recruit(2));
        Clock.Ahead += TimeSpan.FromSeconds(30);
        var costs = data.scriptData.spriteInfo;
        var cut = 90_000 * costs.cutLumber / costs.cutLumberIntervalMS;
        Assert.InRange(ledger.Settle(new SyncPack()).lumber_, rules.StartLumber + cut, rules.StartLumber + cut + 1);

        // What he tells of himself is with all that was cut before.
        ledger.Take(new SyncPack { lumber_ = 50 }, Seat.WithLists(new MonsterSyncReqPack()));
        Assert.InRange(ledger.Settle(new SyncPack()).lumber_, 50, 50 + costs.cutLumber);
    }

    /// <summary>Late in a battle he lost up to a hundred each time.</summary>
    [Theory]
    [InlineData(0, 2)] // in the middle of a cut
    [InlineData(8, 0)]
    [InlineData(8, 2)]
    public void Whoever_starts_his_game_anew_has_the_wood_that_his_last_report_couldn_t_tell_of(int late, int begun)
    {
        const byte Lumberjacks = 7;
        var ledger = begin();
        ledger.EndFight(rules.StartGold, killed: 0, earned: 10_000, bounty: 0);
        var army = Seat.WithLists(new MonsterSyncReqPack());
        var purse = new SyncPack { spirit_ = Lumberjacks, lumber_ = rules.StartLumber };
        ledger.Take(purse, army);
        var before = ledger.Settle(purse).lumber_;

        var cut = Lumberjacks * data.scriptData.spriteInfo.cutLumber;
        Clock.Ahead += TimeSpan.FromSeconds((10 * 4.25) + begun + late);
        purse.lumber_ = before + (10 * cut);
        ledger.Take(purse, army, late * 1000);
        Clock.Ahead += TimeSpan.FromSeconds(4.25);
        Assert.InRange(ledger.Settle(purse).lumber_, purse.lumber_ + (cut * (4.25 + begun + late) / 4.25) - 1, purse.lumber_ + (cut * (4.25 + begun + late) / 4.25) + 1);
    }

    /// <summary>The result was without the last fight's, and the rival of who was away had one more round's.</summary>
    [Fact]
    public void All_wood_counts_that_was_cut_until_the_battle_s_end()
    {
        var ledger = begin();
        Clock.Ahead += TimeSpan.FromSeconds(45);
        ledger.Close();
        Assert.Equal(rules.StartLumber + (10 * data.scriptData.spriteInfo.cutLumber), ledger.LumberCut);
    }

    /// <summary>The medal for it would go to whoever saves.</summary>
    [Fact]
    public void Wood_counts_as_cut_whether_it_was_spent_or_not()
    {
        var ledger = begin();
        var sent = data.monsterBasicDic.Values.First(static kind => kind.isWoodMonster);
        Assert.True(ledger.Upgrade(5, 1));

        ledger.Take(new SyncPack { lumber_ = 7 }, Seat.WithLists(new MonsterSyncReqPack { mywoodmonsters_ = new([new WoodMonsterPack { name_ = sent.name }]) }));
        Assert.Equal(5 + 7 + sent.lumber, ledger.LumberCut);
    }
}
