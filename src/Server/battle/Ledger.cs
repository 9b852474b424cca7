namespace Ostrel.Server;

/// <summary>
/// What a player can have at most. Clients keep their purses and armies themselves; whoever claims more than he had, has earned
/// and was offered, is not believed.
/// </summary>
/// <param name="pace">
/// How many times as fast as people he plays. Without a limit no clock tells how long his lumberjacks can have worked. Whoever comes back gets what
/// they would have cut for people.
/// </param>
internal sealed class Ledger(ScriptDataManager data, Economy.BattleRules rules, int ruleID, IEnumerable<string> heroes, double pace = double.PositiveInfinity)
{
    /// <summary>The longest that lumberjacks work between two reports, where no clock tells it.</summary>
    private const int MostWorkMS = 480_000;

    /// <summary>
    /// A report may have been so much longer on its way than the next one: then his lumberjacks have worked for more than the time between
    /// them. Whoever has used that up has to be slower than his lumberjacks before he gets it again.
    /// </summary>
    private const int MostSpareMS = 30_000;

    /// <summary>An order may be so much faster than the last report was. Whoever could buy on credit would be doubted later.</summary>
    private const int MostAheadMS = 10_000;

    /// <summary>Gold that may have come while the last reports were on their way.</summary>
    private const int Tolerance = 100;

    /// <summary>Whoever told of as much more each time would earn twice what a round brings. So much of it he may tell of again with each report.</summary>
    private const int ForgivenGold = 10;

    /// <summary>What is ordered so soon after a fight may have been on its way when it ended: his client was paid for it already.</summary>
    private static readonly TimeSpan OnTheWay = TimeSpan.FromSeconds(2);

    private readonly HashSet<string> kinds = [.. heroes];

    /// <summary>At the best price that there is.</summary>
    private readonly double incomePerLumber = Math.Max(
        (double)data.scriptData.kingUpgradeInfo.upAttackAddGold / data.scriptData.kingUpgradeInfo.upAttackNeedLumber,
        data.monsterBasicDic.Values.Where(kind => kind.isWoodMonster && kind.lumber > 0).Max(kind => (double)kind.gold / kind.lumber));

    /// <summary>Sums of what clients say can be larger than any number that they can say.</summary>
    private long gold = rules.StartGold;
    private long lumber = rules.StartLumber;
    private long income;

    /// <summary>What gold and lumber have become, at the price that was paid: fighters, lumberjacks, food and technologies.</summary>
    private (long Gold, long Lumber) invested = (data.scriptData.spriteInfo.buildGold, 0);

    /// <summary>Lumber that went into wood monsters and kings' levels.</summary>
    private long sent;

    /// <summary>The wood monsters that he has paid for. He tells of them when he orders them, and at the end of his build step.</summary>
    private readonly HashSet<(int ID, string Kind)> paid = [];

    /// <summary>
    /// Income of which his last report told without the wood monsters that bring it. What he orders while a report is on its way he has paid for in
    /// it, and tells of later.
    /// </summary>
    private long early;

    /// <summary>For kings' levels since his last report. He pays when he hears that he has got one, which may be after the next.</summary>
    private long upgrades;

    /// <summary>How much more gold he may tell of than anybody knows of.</summary>
    private long spareGold = Tolerance;
    private DateTime paidAt = Clock.Steady;

    /// <summary>All that he ever had at once. No army of his was worth more.</summary>
    private long most = rules.StartGold;

    /// <summary>At his last report.</summary>
    private (int Lumberjacks, int Technology) workshop = (1, 0);

    /// <summary>As he has told of them since, true or not.</summary>
    private (int Lumberjacks, int Technology, int FoodLimit) told = (1, 0, rules.StartFoodLimit);

    /// <summary>When he was last believed, and for how much longer his lumberjacks may have worked since.</summary>
    private DateTime reported = Clock.Steady;
    private double spareMS = MostSpareMS;

    /// <summary>What they have cut since, with what they had begun then, and until when that is counted.</summary>
    private (double Lumber, DateTime Until) counted = (0, Clock.Steady);

    private int MostFood { get; } = data.scriptData.spriteInfo.maxFoodsOf(ruleID);

    private int MostTechnology => data.scriptData.spriteInfo.maxTechs + 1;

    /// <summary>What his lumberjacks had cut at his latest report, or in the whole battle, with what he began with. Spent or saved makes no difference.</summary>
    public int LumberCut { get; private set; } = rules.StartLumber;

    /// <summary>What he had at his latest report, without what he has paid for creeps and kings since.</summary>
    public int Lumber => int.CreateSaturating(Math.Max(0, lumber));

    /// <summary>What each round brings him, with all that he has ordered in this fight.</summary>
    public int Income => int.CreateSaturating(income);

    /// <summary>What an army of his can be worth.</summary>
    public int MostTroops => int.CreateSaturating(most + Tolerance);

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

    /// <summary>He could have paid for this army.</summary>
    public bool CanPay(IEnumerable<PlayerMonsterPack> army) => WorthOf(army) <= gold + invested.Gold + Tolerance;

    /// <summary>For fighters of whom he has told one by one, where the report of his army is missing.</summary>
    /// <param name="paid">What he has less for it than before.</param>
    public void Build(long worth, long paid) =>
        (gold, invested.Gold, spareGold) = (gold - paid, invested.Gold + worth, Math.Min(spareGold, spareGold - worth + paid));

    // Orders come on two links, and nobody gives back what he has bought: the largest number holds.

    /// <returns>False for more than there can be.</returns>
    public bool Recruit(int lumberjacks)
    {
        CountCut();
        var isPossible = lumberjacks <= data.scriptData.spriteInfo.maxSprites;
        told.Lumberjacks = isPossible ? Math.Max(told.Lumberjacks, lumberjacks) : told.Lumberjacks;
        return isPossible;
    }

    /// <returns>False for more than there is to learn.</returns>
    public bool Learn(int technology)
    {
        CountCut();
        var isPossible = technology <= MostTechnology;
        told.Technology = isPossible ? Math.Max(told.Technology, technology) : told.Technology;
        return isPossible;
    }

    /// <returns>False for more than anybody may have.</returns>
    public bool Feed(int foodLimit)
    {
        var isPossible = foodLimit <= MostFood;
        told.FoodLimit = isPossible ? Math.Max(told.FoodLimit, foodLimit) : told.FoodLimit;
        return isPossible;
    }

    /// <summary>
    /// The purse after all that he has bought since, and paid, with what his lumberjacks have cut since. What he bought with the gold of a running
    /// fight isn't in it: a new client earns that gold once more.
    /// </summary>
    public SyncPack Settle(SyncPack purse)
    {
        CountCut();
        var costs = data.scriptData.spriteInfo;
        var (lumberjacks, technology, gold) = Buy(purse.spirit_, purse.techefficiency_, purse.gold_);
        long wood = costs.upTechNeedLumber.Take(technology).Skip(purse.techefficiency_).Sum(static price => price);
        var foodLimit = purse.foodlimit_;
        for (; foodLimit + costs.upFoodAddFood <= told.FoodLimit && gold >= costs.upFoodNeedGold; foodLimit += costs.upFoodAddFood)
        {
            gold -= costs.upFoodNeedGold;
            wood += costs.upFoodNeedLumber;
        }

        return new SyncPack
        {
            playerid_ = purse.playerid_,
            gold_ = (int)gold,
            lumber_ = int.CreateSaturating(Math.Max(0, lumber + (long)counted.Lumber - wood)),
            food_ = purse.food_ + ((lumberjacks - purse.spirit_) * costs.food),
            foodlimit_ = foodLimit,
            spirit_ = lumberjacks,
            techefficiency_ = technology,
            totalincome_ = purse.totalincome_,
            troops_ = purse.troops_,
            bonuspercent_ = purse.bonuspercent_,
            killmonstergold_ = purse.killmonstergold_,
            killmonstercount_ = purse.killmonstercount_,
        };
    }

    /// <summary>For a wood monster, which may be told of again and costs nothing then.</summary>
    public bool Pay(WoodMonsterPack monster)
    {
        if (paid.Contains((monster.id_, monster.name_)))
        {
            return true;
        }

        var kind = data.needMonsterBasic(monster.name_);
        var known = (int)Math.Min(early, kind.gold);
        var before = known == 0 ? 0 : kind.lumber * known / kind.gold;
        if (!Spend(kind.lumber - before, kind.gold - known))
        {
            return false;
        }

        early -= known;
        sent += before;
        return paid.Add((monster.id_, monster.name_));
    }

    /// <summary>Why a report at the end of a build step can't be true; none when it may be.</summary>
    public string? Doubt(SyncPack purse, MonsterSyncReqPack report)
    {
        var wood = report.mywoodmonsters_.Select(monster => data.getMonsterBasic(monster.name_)).ToArray();
        var costs = data.scriptData.spriteInfo;
        (long Gold, long Lumber) now() => InvestedIn(purse, report);
        return new[] { purse.gold_, purse.lumber_, purse.food_, purse.foodlimit_, purse.troops_, purse.spirit_, purse.techefficiency_, purse.totalincome_ }.Min() < 0 ? "less than nothing"
            : report.myplayermonsters_.FirstOrDefault(unit => !kinds.Contains(unit.name_)) is { } foreign ? $"a {foreign.name_} that he can't build"
            : report.myplayermonsters_.Count(unit => data.needMonsterBasic(unit.name_).isHero) > 1 ? "two heroes"
            : report.myplayermonsters_.Any(unit => unit.level_ > (data.needMonsterBasic(unit.name_).isHero ? data.needHeroUpgradeInfo(unit.name_).hps.Length : 1)) ? "a level that doesn't exist"
            : Array.Exists(wood, kind => kind?.isWoodMonster != true) ? "a wood monster that doesn't exist"
            : purse.spirit_ > costs.maxSprites || purse.techefficiency_ > MostTechnology ? "too many lumberjacks or technologies"
            : purse.foodlimit_ > MostFood || FoodFor(purse, report) > Math.Max(purse.foodlimit_, rules.StartFoodLimit) ? $"food for {FoodFor(purse, report)}, with a limit of {purse.foodlimit_}"
            : Gain(purse, report) > Cut(purse, spareMS) + upgrades ? $"{purse.lumber_} lumber and {Gain(purse, report)} more than before, when {Cut(purse, 0)} were cut"
            : purse.totalincome_ > income + BoughtWith(lumber + Cut(purse, spareMS) - purse.lumber_) ? $"an income of {purse.totalincome_}, after {income}"
            : Excess(purse, report) > spareGold
                ? $"{purse.gold_} gold beside an army and works for {now().Gold}, after {gold} beside {invested.Gold}"
            : ArmyNeededFor(purse, report) > most + Tolerance ? $"what needs an army for {ArmyNeededFor(purse, report)}, after {most}"
            : null;
    }

    /// <param name="lateMS">So long ago his build step was over. His lumberjacks have worked since, and the report doesn't tell of it.</param>
    public void Take(SyncPack purse, MonsterSyncReqPack report, double lateMS = 0)
    {
        CountCut();
        var (gain, cut) = (Gain(purse, report), Cut(purse, 0));
        var unheard = Math.Clamp(gain - cut, 0, upgrades);
        var begun = Math.Clamp(counted.Lumber - gain + unheard, 0, CutInMS(purse.spirit_, purse.techefficiency_) * (CutMS + lateMS));
        early = Math.Max(0, purse.totalincome_ - income - Unpaid(report).Sum(static kind => (long)kind.gold));
        if (!double.IsInfinity(pace))
        {
            var workedFor = gain - unheard + (early / incomePerLumber);
            spareMS = Math.Clamp(spareMS + WorkedMS - (workedFor / CutInMS(purse.spirit_, purse.techefficiency_)), 0, MostSpareMS);
        }

        spareGold = Math.Min(Tolerance, spareGold - Math.Max(0, Excess(purse, report)) + ForgivenGold);
        sent += Unpaid(report).Sum(static kind => (long)kind.lumber);
        paid.UnionWith(report.mywoodmonsters_.Select(static monster => (monster.id_, monster.name_)));
        (gold, lumber, income, invested) = (purse.gold_, purse.lumber_ - unheard, Math.Max(income, purse.totalincome_), InvestedIn(purse, report));
        workshop = (purse.spirit_, purse.techefficiency_);
        told = (purse.spirit_, purse.techefficiency_, purse.foodlimit_);
        (upgrades, reported, counted.Lumber) = (0, Clock.Steady, begun);
        LumberCut = int.CreateSaturating(lumber + invested.Lumber + sent);
    }

    /// <summary>For him the battle is over, and nobody will hear what his lumberjacks have cut since. What they have only begun isn't his.</summary>
    public void Close()
    {
        CountCut();
        var cut = CutInMSNow() * CutMS;
        LumberCut = int.CreateSaturating(lumber + invested.Lumber + sent + (long)Math.Round(Math.Floor(counted.Lumber / cut) * cut));
    }

    /// <summary>A report wasn't believed. Whatever the reason was, it must not hold for the rest of the battle.</summary>
    public void Wait()
    {
        spareMS += MostSpareMS;
        spareGold += ForgivenGold;
    }

    /// <summary>For a king's level. What it costs may be given back.</summary>
    public bool Upgrade(int price, int addedIncome)
    {
        var isPaid = Spend(price, addedIncome);
        upgrades += isPaid ? price : 0;
        return isPaid;
    }

    /// <summary>The gold after a fight, of which others may have told too much.</summary>
    /// <param name="killed">What he says that he earned in it.</param>
    /// <param name="bounty">All that anybody could earn.</param>
    public int EndFight(int told, int killed, int earned, int bounty)
    {
        var had = gold + Math.Clamp(killed, 0, bounty);
        var left = Math.Clamp(told, 0, had);

        // Whoever is believed himself has already paid for the lumberjacks whom he hired in the fight. His next report tells of them.
        invested.Gold += had - left;
        gold = Math.Clamp(left + earned, 0, int.MaxValue);
        most = Math.Max(most, gold + invested.Gold);
        paidAt = Clock.Steady;
        return (int)gold;
    }

    private bool Spend(int price, int addedIncome)
    {
        if (lumber + CutByNow() < price)
        {
            return false;
        }

        lumber -= price;
        sent += price;
        income += addedIncome;
        spareGold += Clock.Steady - paidAt < OnTheWay ? addedIncome : 0;
        return true;
    }

    /// <summary>
    /// Income is bought with lumber only. What for doesn't matter: a wood monster may have missed its fight together with its player.
    /// </summary>
    private long BoughtWith(long spent) => (long)Math.Ceiling(Math.Max(0, spent) * incomePerLumber);

    /// <summary>How much more lumber he tells of than he had at his last report, spent or not.</summary>
    private long Gain(SyncPack purse, MonsterSyncReqPack report) =>
        purse.lumber_ + InvestedIn(purse, report).Lumber + Unpaid(report).Sum(static kind => (long)kind.lumber) - lumber - invested.Lumber;

    /// <summary>How much more gold he tells of than he had and has earned, spent or not.</summary>
    private long Excess(SyncPack purse, MonsterSyncReqPack report) =>
        purse.gold_ + InvestedIn(purse, report).Gold - gold - invested.Gold - Math.Max(0, purse.totalincome_ - income);

    /// <summary>The wood monsters whose order hasn't come.</summary>
    private IEnumerable<MonsterBasic> Unpaid(MonsterSyncReqPack report) =>
        report.mywoodmonsters_.Where(monster => !paid.Contains((monster.id_, monster.name_))).Select(monster => data.needMonsterBasic(monster.name_));

    /// <summary>What his lumberjacks can have cut since his last report, had all of them and his technologies been there all the time.</summary>
    private long Cut(SyncPack purse, double moreMS) => (long)(CutInMS(purse.spirit_, purse.techefficiency_) * (WorkedMS + moreMS));

    /// <summary>The same while he plays on, with all the new lumberjacks and technologies that he tells of and had the gold for.</summary>
    private long CutByNow()
    {
        var (lumberjacks, technology, _) = Buy(workshop.Lumberjacks, workshop.Technology, gold + Tolerance);
        return (long)(CutInMS(lumberjacks, technology) * (WorkedMS + Math.Min(spareMS, MostAheadMS)));
    }

    /// <summary>Whoever joins the lumberjacks, or teaches them, changes nothing of what they have cut before.</summary>
    private void CountCut()
    {
        var more = CutInMSNow() * (Clock.Steady - counted.Until).TotalMilliseconds * (double.IsInfinity(pace) ? 1 : pace);
        counted = (counted.Lumber + more, Clock.Steady);
    }

    /// <summary>With those whom he has hired and taught since his last report.</summary>
    private double CutInMSNow()
    {
        var (lumberjacks, technology, _) = Buy(workshop.Lumberjacks, workshop.Technology, gold);
        return CutInMS(lumberjacks, technology);
    }

    /// <summary>The lumberjacks and technologies that he has told of, as far as the gold goes.</summary>
    private (int Lumberjacks, int Technology, long Left) Buy(int lumberjacks, int technology, long left)
    {
        var costs = data.scriptData.spriteInfo;
        for (; lumberjacks < told.Lumberjacks && left >= costs.buildGold && most >= costs.buildSpriteNeedTroop; lumberjacks++)
        {
            left -= costs.buildGold;
        }

        for (; technology < Math.Min(told.Technology, costs.upTechNeedGold.Length) && left >= costs.upTechNeedGold[technology] && most >= costs.upTechNeedTroop[technology]; technology++)
        {
            left -= costs.upTechNeedGold[technology];
        }

        return (lumberjacks, technology, left);
    }

    private double WorkedMS => double.IsInfinity(pace) ? MostWorkMS : (Clock.Steady - reported).TotalMilliseconds * pace;

    /// <summary>Nobody has less than the one lumberjack with whom everybody begins.</summary>
    private double CutInMS(int lumberjacks, int technology)
    {
        var costs = data.scriptData.spriteInfo;
        return Math.Max(1, lumberjacks) * (costs.cutLumber + (costs.upTechAddLumber * technology)) / CutMS;
    }

    /// <summary>Clients cut at the end of a frame.</summary>
    private double CutMS => Math.Ceiling((double)data.scriptData.spriteInfo.cutLumberIntervalMS / ComputeContext.FIX_UPDATE_TIME) * 1000 / FrameManager.kFixedFrameCount;

    private (long Gold, long Lumber) InvestedIn(SyncPack purse, MonsterSyncReqPack report)
    {
        var costs = data.scriptData.spriteInfo;
        var meals = Math.Max(0, purse.foodlimit_ - rules.StartFoodLimit) / costs.upFoodAddFood;
        return (
            WorthOf(report.myplayermonsters_) + ((long)purse.spirit_ * costs.buildGold) + ((long)meals * costs.upFoodNeedGold) + costs.upTechNeedGold.Take(purse.techefficiency_).Sum(static price => price),
            ((long)meals * costs.upFoodNeedLumber) + costs.upTechNeedLumber.Take(purse.techefficiency_).Sum(static price => price));
    }

    /// <summary>What was paid for it.</summary>
    public long WorthOf(IEnumerable<PlayerMonsterPack> army) => army.Sum(unit =>
    {
        var kind = data.needMonsterBasic(unit.name_);
        return kind.isHero ? (long)kind.gold + data.needHeroUpgradeInfo(kind.name).golds.Take(unit.level_).Skip(1).Sum() : kind.destroyGold;
    });

    /// <summary>What army and lumberjacks eat.</summary>
    private int FoodFor(SyncPack purse, MonsterSyncReqPack report) =>
        report.myplayermonsters_.Sum(unit => data.needMonsterBasic(unit.name_).destroyFood) + (purse.spirit_ * data.scriptData.spriteInfo.food);

    /// <summary>Whoever buys technologies, lumberjacks or a hero's levels has to have built for so much before.</summary>
    private int ArmyNeededFor(SyncPack purse, MonsterSyncReqPack report)
    {
        var costs = data.scriptData.spriteInfo;
        return report.myplayermonsters_.Where(unit => data.needMonsterBasic(unit.name_).isHero).SelectMany(hero => data.needHeroUpgradeInfo(hero.name_).troops.Take(hero.level_).Skip(1))
            .Concat(costs.upTechNeedTroop.Take(purse.techefficiency_).Select(static troops => (int)troops)).Append(purse.spirit_ > 1 ? costs.buildSpriteNeedTroop : 0).Max();
    }
}
