using Ostrel.Server;

namespace Ostrel.Game.Tests;

public sealed class LedgerTests : IDisposable
{
    private readonly ScriptDataManager data = new();
    private readonly Economy.BattleRules rules = Economy.Load().Battle;
    private int creeps;

    public void Dispose() => Clock.Ahead = TimeSpan.Zero;

    /// <summary>Whoever starts his game anew takes his purse from here, though his own lumberjacks went on all the time.</summary>
    [Fact]
    public void Wood_is_what_his_lumberjacks_have_cut_since_he_has_told_of_them()
    {
        var ledger = begin(gold: 1000);
        after(25);
        Assert.True(ledger.Recruit(2));
        after(25);
        Assert.True(ledger.Learn(1));
        after(25);

        // In 75 seconds the one has done 17 cuts and the other, in his 50, 11; the last 6 of each brought more. What they have begun brings nothing yet.
        var costs = data.scriptData.spriteInfo;
        var cut = (28 * costs.cutLumber) + (12 * costs.upTechAddLumber);
        Assert.Equal((rules.StartLumber + cut, rules.StartLumber + cut - costs.upTechNeedLumber[0]), (ledger.LumberCut, ledger.Lumber));

        // But whoever comes back has it, or with many lumberjacks he would lose dozens each time.
        Assert.Equal((int)(((75 / 4.25 % 1) + (50 / 4.25 % 1)) * (costs.cutLumber + costs.upTechAddLumber)), ledger.LumberBegun);

        // Nobody hears what they cut when the battle is over.
        ledger.Close();
        var atTheEnd = ledger.LumberCut;
        after(60);
        Assert.Equal(atTheEnd, ledger.LumberCut);
    }

    /// <summary>He has had one lumberjack for ten minutes, and tells of the others now. His link may have been dead for half a minute of them.</summary>
    [Theory]
    [InlineData(7, 0, 450, 475)] // 106 at the start, 282 by the one, and 85 by six others in half a minute
    [InlineData(7, 1, 430, 465)] // a technology costs 60
    [InlineData(7, 5, 180, 240)] // five cost 510
    [InlineData(1, 0, 380, 400)]
    public void Whoever_tells_late_of_lumberjacks_has_no_wood_that_they_can_t_have_cut(int lumberjacks, int technology, int least, int most)
    {
        var ledger = begin(gold: 10_000);
        after(600);
        Assert.True(ledger.Recruit(lumberjacks) && ledger.Learn(technology));
        Assert.InRange(spend(ledger), least, most);
    }

    /// <summary>Nothing that he says of his purse brings wood, income or gold.</summary>
    [Fact]
    public void Nobody_gets_richer_by_what_he_says_of_his_purse()
    {
        var ledger = begin();
        for (var round = 1; round <= 10; round++)
        {
            after(60);
            report(ledger, new SyncPack { gold_ = 100_000, lumber_ = 100_000, totalincome_ = 1000, troops_ = 100_000, spirit_ = 1 });
        }

        Assert.Equal((rules.StartGold, 0, 0), (ledger.Gold, ledger.Income, ledger.Troops));
        Assert.InRange(spend(ledger), 370, 390);
    }

    /// <summary>The server stumbled over the least number that there is, and his opponent waited for him.</summary>
    [Theory]
    [InlineData(int.MinValue)]
    [InlineData(-1)]
    [InlineData(int.MaxValue)]
    public void Nobody_has_fewer_lumberjacks_or_technologies_than_none_or_more_than_there_are(int told)
    {
        var ledger = begin(gold: 10_000);
        ledger.Recruit(told);
        ledger.Learn(told);
        report(ledger, new SyncPack { gold_ = 20_000, techefficiency_ = told });
        report(ledger, new SyncPack { gold_ = 20_000, spirit_ = told });
        Assert.Equal((1, 0), (ledger.Lumberjacks, ledger.Technology));
    }

    /// <summary>It comes ten at a time. Whoever told of nine more with each report had all of it in the end.</summary>
    [Fact]
    public void Nobody_gets_food_for_nothing()
    {
        var ledger = begin();
        Assert.True(report(ledger, new SyncPack { gold_ = 1000, foodlimit_ = rules.StartFoodLimit + 9 }));
        Assert.Equal(rules.StartGold - data.scriptData.spriteInfo.upFoodNeedGold, ledger.Gold);
    }

    /// <summary>They come back if nobody believes his report, and he would have both.</summary>
    /// <param name="reports">Or he is lost before that.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_sells_fighters_pays_with_their_price_when_they_are_surely_gone(bool reports)
    {
        var ledger = begin(gold: 700);
        var kind = data.monsterBasicDic.Values.First(static kind => kind is { isWoodMonster: false, isHero: false } && kind.destroyGold == 100);
        ledger.Offer([kind.name]);
        PlayerMonsterPack[] army = [.. Enumerable.Range(1, 10).Select(id => new PlayerMonsterPack { id_ = id, name_ = kind.name, level_ = 1 })];
        Assert.True(report(ledger, new SyncPack { spirit_ = 1 }, army));

        (ledger.Army, ledger.SaleLoss) = (army[..5], 250);
        Assert.True(ledger.Recruit(2));
        Assert.Equal((250, 1), (ledger.Gold, ledger.Lumberjacks));
        after(42.5);
        ledger.Take(Seat.WithLists(new MonsterSyncReqPack { myplayermonsters_ = new(army[..5]), syncinfo_ = reports ? new SyncPack { gold_ = 200, spirit_ = 2 } : null }), 250);
        ledger.SaleLoss = 0;
        Assert.Equal((200, 2), (ledger.Gold, ledger.Lumberjacks));

        // He has worked since he was hired.
        Assert.InRange(ledger.Lumber, rules.StartLumber + 39, rules.StartLumber + 41);
    }

    [Fact]
    public void Nobody_gets_anything_for_a_hero_who_is_gone()
    {
        var ledger = begin(gold: 1000);
        var hero = new PlayerMonsterPack { name_ = data.scriptData.heroBasics[0].name, level_ = 3 };
        ledger.Offer([hero.name_]);
        Assert.True(report(ledger, new SyncPack { gold_ = 2000 }, [hero]));
        ledger.Army = [hero];
        var gold = ledger.Gold;

        (ledger.Army, ledger.SaleLoss) = ([], ledger.LossBySale(hero));
        Assert.Equal(gold, ledger.Gold);
    }

    /// <summary>With each new army a little more than he has.</summary>
    [Fact]
    public void Gold_that_nobody_knows_of_is_spent_once()
    {
        var ledger = begin();
        var kind = data.monsterBasicDic.Values.First(static kind => kind is { isWoodMonster: false, isHero: false } && kind.destroyGold > 30 && kind.destroyGold < 70 && kind.destroyFood == 1);
        ledger.Offer([kind.name]);
        PlayerMonsterPack[] army = [];
        for (var round = 0; round < 30; round++)
        {
            PlayerMonsterPack[] larger = [.. army, new() { name_ = kind.name, level_ = 1 }];
            army = report(ledger, new SyncPack { gold_ = 1000, spirit_ = 1 }, larger) ? larger : army;
            ledger.Army = army;
        }

        Assert.InRange(ledger.Troops, rules.StartGold + 30, rules.StartGold + 100);
    }

    /// <summary>Without a referee he is paid for slaves who have fallen, and his client knows better.</summary>
    [Fact]
    public void Whoever_says_that_he_has_less_gold_has_less()
    {
        var ledger = begin();
        Assert.True(report(ledger, new SyncPack { gold_ = rules.StartGold - 8 }));
        Assert.Equal(rules.StartGold - 8, ledger.Gold);
    }

    /// <summary>The gold for them comes with the end of the fight, and they have worked in it.</summary>
    [Fact]
    public void Who_hires_lumberjacks_with_the_gold_of_a_fight_has_them_since_then()
    {
        var ledger = begin(gold: 500);
        var price = data.scriptData.spriteInfo.buildGold;
        ledger.EndFight(0, (2 * price) - ledger.Gold);
        Assert.True(ledger.Recruit(5));
        Assert.Equal((0, 3), (ledger.Gold, ledger.Lumberjacks));
        after(42.5);
        ledger.EndFight(killed: price, earned: 500);

        // The fifth can't have been paid for before the fight was over.
        Assert.Equal((500, 4), (ledger.Gold, ledger.Lumberjacks));
        Assert.InRange(ledger.Lumber, rules.StartLumber + (4 * 20) - 1, rules.StartLumber + (4 * 20) + 1);
    }

    /// <summary>His client was paid for them at the end of the fight, and the orders came after it, round after round.</summary>
    [Fact]
    public void Who_sends_creeps_in_the_last_moment_of_each_fight_has_the_gold_that_his_client_shows()
    {
        var ledger = begin();
        var creep = data.monsterBasicDic.Values.Where(static kind => kind.isWoodMonster && kind.lumber <= 40).MaxBy(static kind => (int)kind.gold).Found();
        int gold = rules.StartGold;
        for (var round = 1; round <= 30; round++)
        {
            after(120);
            ledger.EndFight(0, ledger.Income);
            gold += round * creep.gold;
            Assert.True(ledger.Pay(new WoodMonsterPack { id_ = round, name_ = creep.name }, wasInWave: true));
            Assert.Equal(gold, ledger.Gold);
        }
    }

    /// <summary>He tells of them when he orders them, on both of his links, and with the end of his build step.</summary>
    [Fact]
    public void Creeps_are_paid_once()
    {
        var ledger = begin();
        var creep = data.monsterBasicDic.Values.First(static kind => kind.isWoodMonster && kind.lumber < 50);
        WoodMonsterPack[] sent = [new() { id_ = 1, name_ = creep.name }, new() { id_ = 2, name_ = creep.name }];
        Assert.True(ledger.Pay(sent[0], wasInWave: false) && ledger.Pay(sent[0], wasInWave: false));
        Assert.True(report(ledger, new SyncPack { gold_ = 1000 }, [], sent));
        Assert.True(ledger.Pay(sent[1], wasInWave: false));
        Assert.Equal((rules.StartLumber - (2 * creep.lumber), 2 * creep.gold), (ledger.Lumber, ledger.Income));
    }

    /// <summary>A client holds ten of them, and gets another one every eight seconds. On a dead link he may have sent more.</summary>
    [Fact]
    public void Nobody_sends_more_creeps_of_a_kind_than_there_are()
    {
        const string Creep = "7_minbing";
        var ledger = begin();
        after(3600);
        var number = 0;
        int send() => Enumerable.Range(0, 100).TakeWhile(_ => ledger.Pay(new WoodMonsterPack { id_ = ++number, name_ = Creep }, wasInWave: false)).Count();
        Assert.Equal(20, send());
        after(25);
        Assert.Equal(3, send());

        // Nor does anybody who tells of them at the end of his build step.
        after(16);
        var report = Seat.WithLists(new MonsterSyncReqPack { mywoodmonsters_ = new(Enumerable.Range(1000, 30).Select(static id => new WoodMonsterPack { id_ = id, name_ = Creep })) });
        ledger.Take(report, 0);
        Assert.Equal(2, report.mywoodmonsters_.Count);
    }

    private static void after(double seconds) => Clock.Ahead += TimeSpan.FromSeconds(seconds);

    /// <param name="gold">What he has more than others.</param>
    private Ledger begin(int gold = 0)
    {
        Ledger ledger = new(data, rules, OstrelTable.OneAgainstOne, pace: 1);
        ledger.EndFight(0, gold);
        return ledger;
    }

    /// <returns>Whether he can have that.</returns>
    private static bool report(Ledger ledger, SyncPack purse, PlayerMonsterPack[]? army = null, WoodMonsterPack[]? sent = null)
    {
        var report = Seat.WithLists(new MonsterSyncReqPack { myplayermonsters_ = new(army ?? []), mywoodmonsters_ = new(sent ?? []), syncinfo_ = purse });
        if (ledger.Doubt(report, 0) != null)
        {
            return false;
        }

        ledger.Take(report, 0);
        return true;
    }

    /// <summary>All wood for creeps.</summary>
    private int spend(Ledger ledger)
    {
        var kinds = data.scriptData.woodMonsterInfos.OrderByDescending(static kind => (int)kind.lumber).ToArray();
        return kinds.Sum(kind => Enumerable.Range(0, 100).TakeWhile(_ => ledger.Pay(new WoodMonsterPack { id_ = ++creeps, name_ = kind.monsterName }, wasInWave: false)).Count() * kind.lumber);
    }
}
