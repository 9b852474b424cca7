namespace Ostrel.Server;

/// <summary>
/// What a player owns in a battle, by his orders, by the fights and by the time that his lumberjacks have worked. His client counts the same, and
/// nobody has to believe its sums.
/// </summary>
/// <param name="pace">How many times as fast as people he gets new creeps.</param>
internal sealed class Ledger(ScriptDataManager data, Economy.BattleRules rules, int ruleID, double pace = double.PositiveInfinity) : IPurse
{
    /// <summary>
    /// Orders don't say when they were given. Lumberjacks and technologies may have brought wood for so long before anybody here heard of them.
    /// </summary>
    private const int LongestWayMS = 30_000;

    /// <summary>So much more gold than is known of here he may spend, once in a battle: it is missing until fights have brought it.</summary>
    private const int Tolerance = 100;

    private readonly SpriteInfo costs = data.scriptData.spriteInfo;
    private readonly HashSet<string> kinds = [];
    private readonly CreepStock stock = new(data, pace);

    /// <summary>The wood monsters that he has paid for. He tells of them when he orders them, and at the end of his build step.</summary>
    private readonly HashSet<(int ID, string Kind)> paid = [];

    /// <summary>
    /// When he has told of each of them, in cuts of a lumberjack. What he buys with the gold of a running fight is paid for when that ends; until
    /// then it stands behind those that are his.
    /// </summary>
    private readonly List<double> lumberjacks = [0], technologies = [];
    private int hired = 1, learned;
    private int foodLimit = rules.StartFoodLimit, foodWanted = rules.StartFoodLimit;

    /// <summary>His gold, with all that his fighters have cost.</summary>
    private long fortune = rules.StartGold;

    /// <summary>All that he ever had at once. No army of his was worth more.</summary>
    private long most = rules.StartGold;
    private long spentLumber, income;

    /// <summary>
    /// What the fighters of his last report have cost. Those whom he has sold since come back if nobody believes the next one, and until then he buys
    /// nothing with their price.
    /// </summary>
    private long standing;

    private DateTime began = Clock.Steady;
    private double? end;

    /// <summary>His fighters, as his orders tell of them.</summary>
    public IReadOnlyCollection<PlayerMonsterPack> Army { get; set; } = [];

    /// <summary>What sales in the running build step have cost him.</summary>
    public long SaleLoss { get; set; }

    public int Gold => int.CreateSaturating(Math.Max(0, GoldBeside(Army, SaleLoss)));

    public int Lumber => int.CreateSaturating(Math.Max(0, LumberLeft()));

    public int LumberCut => int.CreateSaturating(rules.StartLumber + Cut());

    /// <summary>What his lumberjacks would bring of the cuts that they have begun. They begin anew at a client that leaps to the running round.</summary>
    public int LumberBegun => (int)lumberjacks.Take(hired).Sum(worker => (Now - worker) % 1 * (costs.cutLumber + (learned * costs.upTechAddLumber)));

    public int Food => FoodFor(Army, hired);

    public int FoodLimit => foodLimit;

    public int Troops => int.CreateSaturating(WorthOf(Army));

    public int Technology => learned;

    public int Income => int.CreateSaturating(income);

    public int Lumberjacks => hired;

    /// <summary>He has told of lumberjacks or technologies that gold may still pay for when the running step ends. What they cut counts from then on.</summary>
    public bool OwesWorks => lumberjacks.Count > hired || technologies.Count > learned;

    /// <summary>He has ordered more than he could pay for.</summary>
    public bool IsInDebt => GoldBeside(Army, SaleLoss) < -Tolerance;

    /// <summary>The purse of who is lost before he reports it, by his orders. Nobody but he could know of less gold.</summary>
    private SyncPack Told => new() { gold_ = int.MaxValue, spirit_ = lumberjacks.Count, techefficiency_ = technologies.Count, foodlimit_ = foodWanted };

    private int MostTechnology => Math.Min(costs.maxTechs + 1, costs.upTechNeedTroop.Length);

    /// <summary>Clients cut at the end of a frame.</summary>
    private double CutMS => Math.Ceiling((double)costs.cutLumberIntervalMS / ComputeContext.FIX_UPDATE_TIME) * 1000 / FrameManager.kFixedFrameCount / Clock.Pace;

    /// <summary>How often somebody can have cut who has been there since the beginning.</summary>
    private double Now => end ?? ((Clock.Steady - began).TotalMilliseconds / CutMS);

    /// <summary>From now on his lumberjacks work.</summary>
    public void Begin() => began = Clock.Steady;

    /// <summary>For him the battle is over.</summary>
    public void Close() => end ??= Now;

    /// <summary>The player may build these, and what they become.</summary>
    public void Offer(IEnumerable<string> fighters)
    {
        foreach (var name in fighters)
        {
            if (kinds.Add(name))
            {
                Offer(data.getMonsterBasic(name)?.upgradeMonsterNames ?? []);
            }
        }
    }

    /// <summary>He may build this kind, or has what becomes it.</summary>
    public bool MayHave(string kind) => kinds.Contains(kind) && data.getMonsterBasic(kind) is { isWoodMonster: false };

    // Orders come on two links, and nobody gives back what he has bought: the largest number holds. Each returns false for more than there can be.

    public bool Recruit(int count) => Tell(lumberjacks, count, costs.maxSprites);

    public bool Learn(int level) => Tell(technologies, level, MostTechnology);

    public bool Feed(int limit)
    {
        var isPossible = limit <= costs.maxFoodsOf(ruleID);
        foodWanted = isPossible ? Math.Max(foodWanted, limit) : foodWanted;
        Buy();
        return isPossible;
    }

    /// <summary>A client that was started anew has what is paid for. It earns the gold of the running fight once more.</summary>
    public void Forget()
    {
        lumberjacks.RemoveRange(hired, lumberjacks.Count - hired);
        technologies.RemoveRange(learned, technologies.Count - learned);
        foodWanted = foodLimit;
    }

    /// <summary>His client may have the wood for it already, from lumberjacks that count here only when the running fight has paid for them.</summary>
    public bool IsTooEarlyFor(WoodMonsterPack monster) =>
        OwesWorks && !paid.Contains((monster.id_, monster.name_)) && data.getMonsterBasic(monster.name_)?.lumber > MostLumber;

    /// <summary>For a wood monster, which may be told of again and costs nothing then.</summary>
    /// <param name="wasInWave">He had ordered it before he heard that the last wave was over, and his client was paid for it.</param>
    public bool Pay(WoodMonsterPack monster, bool wasInWave)
    {
        if (paid.Contains((monster.id_, monster.name_)))
        {
            return true;
        }

        var kind = data.needMonsterBasic(monster.name_);
        if (!stock.Has(kind.name) || !Invest(kind.lumber, kind.gold))
        {
            return false;
        }

        fortune += wasInWave ? kind.gold : 0;
        stock.Take(kind.name);
        return paid.Add((monster.id_, monster.name_));
    }

    /// <summary>For what raises his income. The price may be given back.</summary>
    public bool Invest(int price, int addedIncome)
    {
        if (MostLumber < price)
        {
            return false;
        }

        spentLumber += price;
        income += addedIncome;
        return true;
    }

    /// <summary>Why he can't have what he reports at the end of a build step; none when he can.</summary>
    /// <param name="lost">What sales have cost him.</param>
    public string? Doubt(MonsterSyncReqPack report, long lost)
    {
        var purse = report.syncinfo_ ?? Told;
        var army = report.myplayermonsters_;
        var (gold, lumber) = PriceOf(purse);
        int food() => FoodFor(army, Math.Max(hired, (int)purse.spirit_));
        return army.FirstOrDefault(unit => !kinds.Contains(unit.name_)) is { } foreign ? $"a {foreign.name_} that he can't build"
            : army.Count(unit => data.needMonsterBasic(unit.name_).isHero) > 1 ? "two heroes"
            : army.Any(unit => unit.level_ > (data.needMonsterBasic(unit.name_).isHero ? data.needHeroUpgradeInfo(unit.name_).hps.Length : 1)) ? "a level that doesn't exist"
            : purse.spirit_ > costs.maxSprites || purse.techefficiency_ > MostTechnology || purse.foodlimit_ > costs.maxFoodsOf(ruleID) ? "more lumberjacks, technologies or food than there are"
            : food() > Math.Max(foodLimit, purse.foodlimit_) ? $"food for {food()}, with a limit of {Math.Max(foodLimit, purse.foodlimit_)}"
            : lumber > Math.Max(0, MostLumber) ? $"works for {lumber} lumber, with {LumberLeft()}"
            : GoldBeside(army, lost) - gold < -Tolerance ? $"an army for {WorthOf(army)} and works for {gold}, with {fortune - lost} gold"
            : ArmyNeededFor(purse, army) > most + Tolerance ? $"what needs an army for {ArmyNeededFor(purse, army)}, after {most}"
            : null;
    }

    /// <summary>He has what he reports, also where no order has told of it.</summary>
    /// <param name="lost">What sales have cost him.</param>
    public void Take(MonsterSyncReqPack report, long lost)
    {
        fortune -= lost;
        standing = WorthOf(report.myplayermonsters_);
        var purse = report.syncinfo_ ?? Told;
        var (gold, lumber) = PriceOf(purse);
        (fortune, spentLumber) = (fortune - gold, spentLumber + lumber);
        Note(lumberjacks, purse.spirit_);
        Note(technologies, purse.techefficiency_);
        (hired, learned, foodLimit) = (Math.Max(hired, purse.spirit_), Math.Max(learned, purse.techefficiency_), Math.Max(foodLimit, purse.foodlimit_));

        // That he has less he knows best: without a referee slaves are paid as if all of them lived.
        fortune -= Math.Max(0, GoldBeside(report.myplayermonsters_, 0) - Math.Max(0, purse.gold_));

        // Those for whom his wood isn't enough wait at his client, and he tells of them again.
        report.mywoodmonsters_ = new(report.mywoodmonsters_.Where(monster => Pay(monster, wasInWave: false)));
        Forget();
    }

    public void EndFight(int killed, int earned)
    {
        // Whom he has hired in the fight he has paid with its gold.
        Earn(killed);
        Buy();
        Forget();
        Earn(earned);
    }

    /// <summary>What somebody who has fought has cost more than his sale brings: half of it, unless a skill knows better. Nobody buys heroes.</summary>
    public long LossBySale(PlayerMonsterPack unit)
    {
        var worth = WorthOf([unit]);
        var kind = data.needMonsterBasic(unit.name_);
        var skills = kind.skillNames ?? [];
        var refund = kind.isHero ? 0 : skills.Select(data.skillDic.GetValueOrDefault).OfType<Seafood>().Select(static skill => (int)skill.percent).DefaultIfEmpty(50).First();
        return worth - (worth * refund / 100);
    }

    private void Earn(int gold)
    {
        fortune += gold;
        most = Math.Max(most, fortune);
    }

    private bool Tell(List<double> works, int count, int limit)
    {
        if (count > limit)
        {
            return false;
        }

        Note(works, count);
        Buy();
        return true;
    }

    private void Note(List<double> works, int count)
    {
        while (works.Count < count)
        {
            works.Add(Now);
        }
    }

    /// <summary>What he has told of, as far as gold and wood go.</summary>
    private void Buy()
    {
        while (hired < lumberjacks.Count && most >= costs.buildSpriteNeedTroop && Spend(costs.buildGold, 0))
        {
            hired++;
        }

        while (learned < technologies.Count && most >= costs.upTechNeedTroop[learned] && Spend(costs.upTechNeedGold[learned], costs.upTechNeedLumber[learned]))
        {
            learned++;
        }

        while (foodLimit + costs.upFoodAddFood <= foodWanted && Spend(costs.upFoodNeedGold, costs.upFoodNeedLumber))
        {
            foodLimit += costs.upFoodAddFood;
        }
    }

    private bool Spend(int gold, int lumber)
    {
        if (Math.Min(Gold, fortune - standing) < gold || MostLumber < lumber)
        {
            return false;
        }

        (fortune, spentLumber) = (fortune - gold, spentLumber + lumber);
        return true;
    }

    /// <summary>What he would still have to pay for his lumberjacks, technologies and food.</summary>
    private (long Gold, long Lumber) PriceOf(SyncPack purse)
    {
        var meals = (Math.Max(0L, purse.foodlimit_ - foodLimit) + costs.upFoodAddFood - 1) / costs.upFoodAddFood;
        long sum(ProtectedInt[] prices) => prices.Take(purse.techefficiency_).Skip(learned).Sum(static price => (long)price);
        return (
            ((long)Math.Max(0, purse.spirit_ - hired) * costs.buildGold) + (meals * costs.upFoodNeedGold) + sum(costs.upTechNeedGold),
            (meals * costs.upFoodNeedLumber) + sum(costs.upTechNeedLumber));
    }

    private long GoldBeside(IEnumerable<PlayerMonsterPack> army, long lost) => fortune - lost - WorthOf(army);

    /// <summary>All that he can have, however late he was heard.</summary>
    private long MostLumber => LumberLeft(LongestWayMS / CutMS);

    private long LumberLeft(double earlier = 0) => rules.StartLumber + Cut(earlier) - spentLumber;

    /// <summary>What his lumberjacks have cut in the whole battle. Each brings his wood when a cut is done, with the technologies of that moment.</summary>
    /// <param name="earlier">So much sooner than he has told of them they may have been there.</param>
    private long Cut(double earlier = 0)
    {
        var now = Now;
        double start(double told) => Math.Max(0, told - earlier);
        return lumberjacks.Take(hired).Sum(worker =>
        {
            long cutsBy(double time) => (long)Math.Floor(time - start(worker));
            long cutsWith(double technology) => cutsBy(now) - Math.Max(0, cutsBy(start(technology)));
            return (costs.cutLumber * cutsBy(now)) + (costs.upTechAddLumber * technologies.Take(learned).Sum(cutsWith));
        });
    }

    /// <summary>What was paid for it.</summary>
    private long WorthOf(IEnumerable<PlayerMonsterPack> army) => army.Sum(unit =>
    {
        var kind = data.needMonsterBasic(unit.name_);
        return kind.isHero ? (long)kind.gold + data.needHeroUpgradeInfo(kind.name).golds.Take(unit.level_).Skip(1).Sum() : kind.destroyGold;
    });

    private int FoodFor(IEnumerable<PlayerMonsterPack> army, int lumberjacks) =>
        army.Sum(unit => data.needMonsterBasic(unit.name_).destroyFood) + (lumberjacks * costs.food);

    /// <summary>Whoever buys technologies, lumberjacks or a hero's levels has to have built for so much before.</summary>
    private int ArmyNeededFor(SyncPack purse, IEnumerable<PlayerMonsterPack> army) =>
        army.Where(unit => data.needMonsterBasic(unit.name_).isHero).SelectMany(hero => data.needHeroUpgradeInfo(hero.name_).troops.Take(hero.level_).Skip(1))
            .Concat(costs.upTechNeedTroop.Take(purse.techefficiency_).Select(static troops => (int)troops)).Append(purse.spirit_ > 1 ? costs.buildSpriteNeedTroop : 0).Max();
}
