namespace Ostrel.Server;

/// <summary>
/// What a player can have at most. Clients keep their purses and armies themselves; whoever claims more than he had, has earned
/// and was offered, is not believed.
/// </summary>
internal sealed class Ledger(ScriptDataManager data, Economy.BattleRules rules, IEnumerable<string> heroes)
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

    private int gold = rules.StartGold;
    private int lumber = rules.StartLumber;
    private int income;
    private int army;

    /// <summary>What his lumberjacks bring until his next report.</summary>
    private int work;

    /// <summary>What each round brings him, kings' levels of this fight included.</summary>
    public int Income => income;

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

    /// <summary>Why a report at the end of a build step can't be true; none when it may be.</summary>
    public string Doubt(MonsterSyncReqPack report)
    {
        var purse = report.syncinfo_;
        var wood = report.mywoodmonsters_.Select(monster => data.getMonsterBasic(monster.name_)).ToArray();
        var costs = data.scriptData.spriteInfo;
        return purse == null ? "no purse"
            : report.myplayermonsters_.FirstOrDefault(unit => !kinds.Contains(unit.name_)) is { } foreign ? $"a {foreign.name_} that he can't build"
            : report.myplayermonsters_.Count(unit => data.getMonsterBasic(unit.name_).isHero) > 1 ? "two heroes"
            : Array.Exists(wood, kind => kind?.isWoodMonster != true) ? "a wood monster that doesn't exist"
            : purse.spirit_ > costs.maxSprites || purse.techefficiency_ > costs.maxTechs + 1 ? "too many lumberjacks or technologies"
            : purse.lumber_ + wood.Sum(kind => kind.lumber) > lumber + Work(purse) ? $"{purse.lumber_} lumber, after {lumber}"
            : purse.totalincome_ > income + BoughtWith(lumber + Work(purse) - purse.lumber_) ? $"an income of {purse.totalincome_}, after {income}"
            : purse.gold_ + WorthOf(report) > gold + army + purse.totalincome_ - income + Tolerance
                ? $"{purse.gold_} gold beside an army for {WorthOf(report)}, after {gold} beside {army}"
            : null;
    }

    public void Take(MonsterSyncReqPack report)
    {
        (gold, lumber, income, army) = (report.syncinfo_.gold_, report.syncinfo_.lumber_, report.syncinfo_.totalincome_, WorthOf(report));

        // He may spend what the lumberjacks bring during the fight.
        work = Work(report.syncinfo_);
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
        income += addedIncome;
        return true;
    }

    /// <summary>The gold after a fight, of which others may have told too much.</summary>
    public int EndFight(int told, int killed, int earned)
    {
        gold = Math.Min(told, gold + killed) + earned;
        return gold;
    }

    /// <summary>
    /// Income is bought with lumber only. What for doesn't matter: a wood monster may have missed its fight together with its player.
    /// </summary>
    private int BoughtWith(int spent) => (int)Math.Ceiling(spent * incomePerLumber);

    private int Work(SyncPack purse)
    {
        var costs = data.scriptData.spriteInfo;
        return purse.spirit_ * (costs.cutLumber + (costs.upTechAddLumber * purse.techefficiency_)) * (MostWorkMS / costs.cutLumberIntervalMS);
    }

    /// <summary>What selling it all would bring at most.</summary>
    private int WorthOf(MonsterSyncReqPack report) => report.myplayermonsters_.Sum(unit =>
    {
        var kind = data.getMonsterBasic(unit.name_);
        return kind.isHero ? kind.gold + data.getHeroUpgradeInfo(kind.name).golds.Take(unit.level_).Skip(1).Sum() : kind.destroyGold;
    });
}
