/*
 * Sets the boundary between the plans of the computer players and the running battle: questions,
 * orders, round steps, the clock and collections all pass through it. Players are named by
 * playerID and round steps by plain bytes, so a plan needs none of the battle's own types for
 * them. Orders that return a number report failure in it instead of throwing, as 0 or -1 depending
 * on the order.
 */
namespace Ostrel;

/// <summary>All that the computer opponent sees of a battle and all that it can order.</summary>
public interface OstrelTableIF
{
    RobotData robotData { get; }

    int getRoomID();
    int getTableID();
    /// <summary>
    /// This and upgradeMonster return the fighter's number, with 0 for none, while
    /// createWoodMonster uses -1 for that.
    /// </summary>
    int buildMonster(long playerID, string monsterName, int posX, int posZ);
    int upgradeMonster(long playerID, string toMonsterName, int fromMonsterID, string fromMonsterName);
    int createWoodMonster(long playerID, string monsterName);
    OstrelDef.OstrelKing? getMyKing(long playerID);

    // Here "our" side is that of the people who play, wherever the asking player sits.
    OstrelDef.OstrelKing? getEnemyKing(long playerID);

    void upgradeKing(long playerID, int upgradeType);
    /// <summary>
    /// With isEnemy false this asks about the king on the asking player's own side.
    /// </summary>
    bool isImmoKing(long playerID, bool isEnemy, int round);
    int enemyWoodlumbersInStagingArea(long playerID);
    int ourWoodlumbersInStagingArea(long playerID);
    int getLeakMonsters(long playerID);

    /// <summary>Human players of the player's side.</summary>
    int getPlayers(long playerID);
    int getLastUPKingRound(long playerID);
    void changeCanBuildMonsters(long playerID);
    string[] getCanBuildMonsters(long playerID);
    /// <summary>
    /// Returns the level reached, or -1 when nothing was raised.
    /// </summary>
    int upgradeTech(long playerID);
    /// <summary>
    /// Returns how many lumberjacks the player now has, or -1.
    /// </summary>
    int buildFeller(long playerID);
    /// <summary>
    /// Returns the free food after the raise, which is the maximum less what is used, or -1.
    /// </summary>
    int upgradeFood(long playerID);
    OstrelDef.MonsterBasic? getMonsterBasic(int type, string name);

    /// <summary>The same for kinds that the plans name.</summary>
    OstrelDef.MonsterBasic needMonsterBasic(int type, string name) => getMonsterBasic(type, name) ?? throw new InvalidDataException($"{name} isn't in the game data.");
    int[] getHeroTroopsCondition();
    int upFoodNeedLumber();
    int getCurrentFeller(long playerID);
    int getCurrentTech(long playerID);
    int getCurrentFreeFood(long playerID);
    int getCurrentGold(long playerID);
    int getCurrentLumber(long playerID);
    int getCurrentTroops(long playerID);
    /// <summary>
    /// Here enemy is meant from the asking player's own seat, unlike in getEnemyKing and the
    /// staging area questions.
    /// </summary>
    int getAverageLumber(long playerID, bool enemy);
    int getMyLastLeakRound(long playerID);
    void healKingIfNeed();
    /// <summary>
    /// A step should be judged through these four tests rather than by comparing bytes, since each
    /// test also accepts the closing step of its phase. The three value methods below give only the
    /// main step.
    /// </summary>
    bool buildingStep(byte step);
    bool pkBuildingStep(byte step);
    bool battleStep(byte step);
    bool pkStep(byte step);
    byte battleStepValue();
    byte pkStepValue();
    byte buildingStepValue();
    int buildingLeftSec();
    bool heroHasEquipement(long playerID);
    OstrelDef.SpriteInfo getSpriteInfo();
    OstrelDef.KingInfo getKingInfo();
    void check(bool condition);
    /// <summary>
    /// Plans get their collections from these three, so they depend on the OstrelDef interfaces and
    /// not on the classes behind them.
    /// </summary>
    OstrelDef.HashIF<Key, Value> newHash<Key, Value>() where Key : notnull;
    OstrelDef.ListIF<Value> newList<Value>();
    OstrelDef.SortedIF<Key, Value> newSorted<Key, Value>() where Key : notnull;
    long nowMS();
    int nowSec();
    void log(long playerID, byte position, string msg);
    bool sell(long playerID, int monsterID);
    bool isTutorial();
}
