namespace Ostrel.Server;

/// <summary>
/// What a player can have at most. Clients keep their purses and armies themselves; whoever claims more than he had, has earned
/// and was offered, is not believed.
/// </summary>
internal sealed class Ledger(ScriptDataManager data, Economy.BattleRules rules, int ruleID, IEnumerable<string> heroes)
{
    /// <summary>The longest that lumberjacks work between two reports.</summary>
    private const int MostWorkMS = 480_000;

    /// <summary>Gold that may have come while the last reports were on their way.</summary>
    private const int Tolerance = 100;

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

    /// <summary>All that he ever had at once. No army of his was worth more.</summary>
    private long most = rules.StartGold;

    /// <summary>What his lumberjacks bring until his next report.</summary>
    private long work;

    public int MostFood { get; } = data.scriptData.spriteInfo.maxFoodsOf(ruleID);

    /// <summary>What his lumberjacks have cut by his latest report, with what he began with. Spent or saved makes no difference.</summary>
    public int LumberCut { get; private set; } = rules.StartLumber;

    /// <summary>What each round brings him, kings' levels of this fight included.</summary>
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

    /// <summary>His lumberjacks may have brought as much by now.</summary>
    public bool CanPayLumber(int price) => price <= lumber;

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
            : purse.spirit_ > costs.maxSprites || purse.techefficiency_ > costs.maxTechs + 1 ? "too many lumberjacks or technologies"
            : purse.foodlimit_ > MostFood || FoodFor(purse, report) > Math.Max(purse.foodlimit_, rules.StartFoodLimit) ? $"food for {FoodFor(purse, report)}, with a limit of {purse.foodlimit_}"
            : purse.lumber_ + now().Lumber + wood.Sum(kind => (long)(kind?.lumber ?? 0)) > lumber + invested.Lumber + Work(purse)
                ? $"{purse.lumber_} lumber beside works for {now().Lumber}, after {lumber} beside {invested.Lumber}"
            : purse.totalincome_ > income + BoughtWith(lumber + Work(purse) - purse.lumber_) ? $"an income of {purse.totalincome_}, after {income}"
            : purse.gold_ + now().Gold > gold + invested.Gold + purse.totalincome_ - income + Tolerance
                ? $"{purse.gold_} gold beside an army and works for {now().Gold}, after {gold} beside {invested.Gold}"
            : ArmyNeededFor(purse, report) > most + Tolerance ? $"what needs an army for {ArmyNeededFor(purse, report)}, after {most}"
            : null;
    }

    public void Take(SyncPack purse, MonsterSyncReqPack report)
    {
        (gold, lumber, income, invested) = (purse.gold_, purse.lumber_, purse.totalincome_, InvestedIn(purse, report));
        sent += report.mywoodmonsters_.Sum(monster => (long)data.needMonsterBasic(monster.name_).lumber);
        LumberCut = int.CreateSaturating(lumber + invested.Lumber + sent);

        // He may spend what the lumberjacks bring during the fight.
        work = Work(purse);
        lumber += work;
    }

    /// <summary>A report wasn't believed. His lumberjacks work on, so that one doubt doesn't bring the next.</summary>
    public void Wait() => lumber += work;

    /// <summary>For a king's upgrade.</summary>
    public bool Spend(int price, int addedIncome)
    {
        if (lumber < price)
        {
            return false;
        }

        lumber -= price;
        sent += price;
        income += addedIncome;
        return true;
    }

    /// <summary>The gold after a fight, of which others may have told too much.</summary>
    /// <param name="killed">What he says that he earned in it.</param>
    /// <param name="bounty">All that anybody could earn.</param>
    public int EndFight(int told, int killed, int earned, int bounty)
    {
        gold = Math.Clamp(Math.Min(told, gold + Math.Clamp(killed, 0, bounty)) + earned, 0, int.MaxValue);
        most = Math.Max(most, gold + invested.Gold);
        return (int)gold;
    }

    /// <summary>
    /// Income is bought with lumber only. What for doesn't matter: a wood monster may have missed its fight together with its player.
    /// </summary>
    private long BoughtWith(long spent) => (long)Math.Ceiling(spent * incomePerLumber);

    private long Work(SyncPack purse)
    {
        var costs = data.scriptData.spriteInfo;
        return (long)purse.spirit_ * (costs.cutLumber + (costs.upTechAddLumber * purse.techefficiency_)) * (MostWorkMS / costs.cutLumberIntervalMS);
    }

    private (long Gold, long Lumber) InvestedIn(SyncPack purse, MonsterSyncReqPack report)
    {
        var costs = data.scriptData.spriteInfo;
        var meals = Math.Max(0, purse.foodlimit_ - rules.StartFoodLimit) / costs.upFoodAddFood;
        return (
            WorthOf(report.myplayermonsters_) + ((long)purse.spirit_ * costs.buildGold) + ((long)meals * costs.upFoodNeedGold) + costs.upTechNeedGold.Take(purse.techefficiency_).Sum(static price => price),
            ((long)meals * costs.upFoodNeedLumber) + costs.upTechNeedLumber.Take(purse.techefficiency_).Sum(static price => price));
    }

    /// <summary>What was paid for it.</summary>
    private long WorthOf(IEnumerable<PlayerMonsterPack> army) => army.Sum(unit =>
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
