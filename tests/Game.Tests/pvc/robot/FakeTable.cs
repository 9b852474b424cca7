/*
 * Implements OstrelTableIF with plain fields, so that a test decides what a computer player reads
 * and sees what it orders. Most getters return a field or constant and ignore the player id, so
 * all players of one table share the same gold, king and choices. Orders go through the private
 * order method, which logs a text, takes gold and returns a new id, or 0 for a refusal. Only gold
 * is taken: lumber, food and troops stay as the test set them.
 */
namespace Ostrel.Game.Tests;

/// <summary>A battle of a few numbers: what a computer player reads is set by the test, what it orders is written down.</summary>
public sealed class FakeTable : OstrelTableIF
{
    private const byte PKBuilding = 6;

    private readonly Dictionary<string, OstrelDef.MonsterBasic> kinds = [];
    /// <summary>
    /// Counted up before use, so the first id is 1 and 0 stays free to mean a refusal.
    /// </summary>
    private int lastID;

    public readonly List<string> orders = [];

    /// <summary>The first second in which each player counted its gold.</summary>
    public readonly Dictionary<long, int> awakeSince = [];
    public OstrelDef.OstrelKing king = new();
    public string[] choices = [];
    public int gold = 1000, lumber, freeFood = 100, troops = 400, fellers = 7, tech;
    public int left = 20, second, ms, leakRound, kingUpRound, averageLumber, staged;
    /// <summary>
    /// When set, upgradeMonster passes a price of -1, which order logs but refuses.
    /// </summary>
    public bool refusesUpgrades;

    public FakeTable()
    {
        JsonManager.init();
        robotData = RobotData.load();
    }

    public RobotData robotData { get; }

    /// <summary>A kind that costs 10 gold, 1 food or 30 lumber, unless the test changes it.</summary>
    public OstrelDef.MonsterBasic kind(string name)
    {
        // An unknown name creates a kind and later calls return the same object, so a test can
        // change its values before or after a fighter refers to it.
        if (!kinds.TryGetValue(name, out var kind))
        {
            kind = new OstrelDef.MonsterBasic { name = name, food = 1, gold = 10, lumber = 30, hp = 100, averageAttack = 10, attackRate = 1000, attackRange = 100 };
            kinds.Add(name, kind);
        }

        return kind;
    }

    /// <summary>
    /// The seat number is passed for both of the first two arguments, so tests can tell players
    /// apart by seat.
    /// </summary>
    public OstrelDef.RobotPlayer player(byte seat, OstrelDef.DifficultyLevel level = OstrelDef.DifficultyLevel.Normal, int rule = OstrelTable.OneAgainstOne) =>
        new(seat, seat, App.Instance.logicVersion, rule, this, level);

    public OstrelDef.MonsterBasic getMonsterBasic(int type, string name) => kind(name);

    /// <summary>
    /// The log holds the name alone, such as "build knight"; the position is not recorded.
    /// </summary>
    public int buildMonster(long playerID, string monsterName, int posX, int posZ) => order("build " + monsterName, kind(monsterName).gold);

    public int upgradeMonster(long playerID, string toMonsterName, int fromMonsterID, string fromMonsterName) =>
        order(fromMonsterName + " to " + toMonsterName, refusesUpgrades ? -1 : kind(toMonsterName).gold);

    /// <summary>
    /// A price of 0 is not refused, so the result is true; no gold comes back for the sale.
    /// </summary>
    public bool sell(long playerID, int monsterID) => order("sell", 0) != 0;

    /// <summary>
    /// Logs the bare name and leaves gold and lumber alone, although the kind has a lumber price.
    /// </summary>
    public int createWoodMonster(long playerID, string monsterName) => order(monsterName, 0);

    public void upgradeKing(long playerID, int upgradeType) => order("king " + upgradeType, 0);

    public int upgradeTech(long playerID) => order("technology", 0);

    public int buildFeller(long playerID) => order("lumberjack", 0);

    /// <summary>
    /// Fails without a log entry, unlike a refused fighter upgrade, which appears in orders.
    /// </summary>
    public int upgradeFood(long playerID) => -1;

    public void changeCanBuildMonsters(long playerID) => order("other choices", 0);

    public string[] getCanBuildMonsters(long playerID) => choices;

    public OstrelDef.OstrelKing? getMyKing(long playerID) => king;

    public OstrelDef.OstrelKing? getEnemyKing(long playerID) => king;

    /// <summary>
    /// TryAdd keeps the earliest value: a player that reads its gold in seconds 3 and 5 stays
    /// listed with 3.
    /// </summary>
    public int getCurrentGold(long playerID)
    {
        awakeSince.TryAdd(playerID, second);
        return gold;
    }

    public int getCurrentFreeFood(long playerID) => freeFood;

    public int getCurrentLumber(long playerID) => lumber;

    public int getCurrentTroops(long playerID) => troops;

    public int getCurrentFeller(long playerID) => fellers;

    public int getCurrentTech(long playerID) => tech;

    public int getAverageLumber(long playerID, bool enemy) => averageLumber;

    public int enemyWoodlumbersInStagingArea(long playerID) => staged;

    public int ourWoodlumbersInStagingArea(long playerID) => staged;

    public int getMyLastLeakRound(long playerID) => leakRound;

    public int getLastUPKingRound(long playerID) => kingUpRound;

    public int buildingLeftSec() => left;

    public long nowMS() => ms;

    public int nowSec() => second;

    /// <summary>
    /// The price lists have 16 entries, indices 0 to 15, to cover maxTechs of 15. Each technology
    /// step needs 50 lumber but no gold or troops; the food price must match upFoodNeedLumber().
    /// </summary>
    public OstrelDef.SpriteInfo getSpriteInfo() => new()
    {
        buildGold = 10,
        maxSprites = 7,
        maxTechs = 15,
        buildSpriteNeedTroop = 100,
        upTechNeedLumber = [.. Enumerable.Repeat(50, 16)],
        upTechNeedGold = new int[16],
        upTechNeedTroop = new int[16],
        upFoodNeedLumber = 80,
    };

    public OstrelDef.KingInfo getKingInfo() => new()
    {
        maxUPAttackCount = 20,
        maxUPHPCount = 20,
        maxUPHPRecoverCount = 20,
        upAttackNeedLumber = 300,
        upHPNeedLumber = 100,
        upHPRecoverNeedLumber = 200,
    };

    public int[] getHeroTroopsCondition() => [0, 500];

    public int getRoomID() => 1;

    public int getTableID() => 1;

    public bool isImmoKing(long playerID, bool isEnemy, int round) => false;

    public int getLeakMonsters(long playerID) => 0;

    public int getPlayers(long playerID) => 0;

    public int upFoodNeedLumber() => 80;

    public void healKingIfNeed()
    {
    }

    /// <summary>
    /// The step after the build step counts as building too; pkBuildingStep does the same with 6
    /// and 7.
    /// </summary>
    public bool buildingStep(byte step) => step is TestBattle.BuildStep or TestBattle.BuildStep + 1;

    public bool pkBuildingStep(byte step) => step is PKBuilding or PKBuilding + 1;

    public bool battleStep(byte step) => step == TestBattle.FightStep;

    public bool pkStep(byte step) => step == TestBattle.PKStep;

    public byte battleStepValue() => TestBattle.FightStep;

    public byte pkStepValue() => TestBattle.PKStep;

    public byte buildingStepValue() => TestBattle.BuildStep;

    public bool heroHasEquipement(long playerID) => true;

    /// <summary>
    /// A false condition passes silently here, so a test has to assert what it cares about itself.
    /// </summary>
    public void check(bool condition)
    {
    }

    public OstrelDef.HashIF<Key, Value> newHash<Key, Value>()
        where Key : notnull => new OstrelTableHash<Key, Value>();

    public OstrelDef.ListIF<Value> newList<Value>() => new OstrelTableList<Value>();

    public OstrelDef.SortedIF<Key, Value> newSorted<Key, Value>()
        where Key : notnull => new OstrelTableSorted<Key, Value>();

    public void log(long playerID, byte position, string msg)
    {
    }

    public bool isTutorial() => false;

    /// <summary>Writes an order down and takes its price; a negative price refuses it.</summary>
    private int order(string what, int price)
    {
        // Logged before the price is looked at, so refused orders appear in the list as well.
        orders.Add(what);
        // A price of 10 takes 1000 down to 990; Math.Max keeps a refusal's -1 from adding gold.
        // The balance is not checked and may fall below zero.
        gold -= Math.Max(price, 0);
        return price < 0 ? 0 : ++lastID;
    }
}
