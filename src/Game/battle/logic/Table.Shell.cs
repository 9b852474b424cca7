/*
 * Declares the table's operations on seats, rounds, randomness, monsters, orders from the view and
 * statistics, and supplies the walk over the live monsters. Only that walk does work here:
 * monsters takes an enumerator from monsterDic_ and wraps it in a MonsterWalk, which hands out the
 * values and drops the keys. The other bodies throw NotImplementedException, on property reads
 * too, and change nothing on the table. Player ids are long, monster ids int and seats byte, and
 * since the smaller types widen silently, the compiler does not catch each mix-up.
 */
using KingPos = Ostrel.Game.KingBattle.KingPos;

namespace Ostrel.Game;

public sealed partial class Table
{
    // seats
    public int PlayerCount => throw new NotImplementedException();
    public void addPlayer(Player player) => throw new NotImplementedException();
    public void removePlayer(long playerID, bool destroyFlag, int caller) => throw new NotImplementedException();
    /// <summary>
    /// Takes a long, so a monster id or a seat passed by mistake compiles as well. Only the name
    /// tells this lookup from getPlayerByPos and getPlayerByMonsterID.
    /// </summary>
    public Player getPlayer(long playerID) => throw new NotImplementedException();
    public Player getPlayerByPos(byte pos) => throw new NotImplementedException();
    public Player getPlayerByMonsterID(int monsterID) => throw new NotImplementedException();
    public byte getPos(int monsterID) => throw new NotImplementedException();
    public bool isExists(long playerID) => throw new NotImplementedException();
    public bool isEnemy(long playerID) => throw new NotImplementedException();
    public bool isEast(byte pos) => throw new NotImplementedException();
    public bool hasPlayer(KingPos pos) => throw new NotImplementedException();
    /// <summary>
    /// The enemy comes first and the friend second. Both are Player, so swapped out arguments
    /// compile without a warning.
    /// </summary>
    public int comparePlayers(out Player enemyPlayer, out Player friendPlayer) => throw new NotImplementedException();
    public void destory() => throw new NotImplementedException();

    // frame, rounds, steps
    public override void fixedUpdate() => throw new NotImplementedException();
    public bool isFighting() => throw new NotImplementedException();
    public RoundInfoPack createRoundInfo() => throw new NotImplementedException();
    public bool setRoundInfo(RoundInfoPack info, int caller) => throw new NotImplementedException();
    public void stepChangeHandler() => throw new NotImplementedException();
    public void countMonster(Monster monster) => throw new NotImplementedException();
    public void roundEnd() => throw new NotImplementedException();
    public void doRoundStartCompute() => throw new NotImplementedException();
    public void resetCount() => throw new NotImplementedException();
    public int lastDispatchFrame => throw new NotImplementedException();

    // randomness
    public static int getRandom(int monsterID, int targetMonsterID, byte sendToPlayerPos, int caller) => throw new NotImplementedException();
    /// <summary>
    /// Private and static: only code inside Table can call it, and it needs no table instance.
    /// </summary>
    private static void resetRandom() => throw new NotImplementedException();

    // registry
    public Monster createMonster_i(Player player, PlayerMonsterPack monsterPack, MonsterBasic basic, AstarDef.V2 posV2) => throw new NotImplementedException();
    public Monster createWoodMonsterInStagingArea_i(int monsterID, string monsterName, Player player, byte battletowhompos) => throw new NotImplementedException();
    public void createWoodMonsterInField_i(int monsterID, string monsterName, Player player, byte battletowhompos) => throw new NotImplementedException();
    public King addKing_i(string monsterName, KingPos pos) => throw new NotImplementedException();
    public Monster addSummonMonster_i(Monster parent, string monsterName) => throw new NotImplementedException();
    public void createPKMonster_i(Player player, string monsterName, int count) => throw new NotImplementedException();
    public void createComputerMonsters_i(Player player, LevelInfo levelInfo) => throw new NotImplementedException();
    public void addMonster_p(int monsterID, Monster monster, bool isSaveRecord) => throw new NotImplementedException();
    public void addWoodMonster_p(int monsterID, Monster monster, bool isSave) => throw new NotImplementedException();
    public void addHero(int monsterID, byte playerPos) => throw new NotImplementedException();
    public void removeHero(int monsterID) => throw new NotImplementedException();
    public bool hasHero(byte playerPos) => throw new NotImplementedException();
    public Monster removeMonster_i(Monster monster, int monsterID, bool woodMonsterToStagingArea, string desc, bool isSave) => throw new NotImplementedException();
    /// <summary>
    /// By ref, so the caller must have assigned its list variable beforehand, and the method is
    /// allowed to put another list, or null, in its place.
    /// </summary>
    public void removeMonsters(ref List<Monster> destoryMonsters) => throw new NotImplementedException();
    public void monsterIsDead(Monster monster) => throw new NotImplementedException();
    public void removeMonster_p(int monsterID) => throw new NotImplementedException();
    public void removeWoodMonster_p(int monsterID, bool isSave) => throw new NotImplementedException();
    public void swapCacheMonster() => throw new NotImplementedException();
    public Monster getMonster_i(int monsterID) => throw new NotImplementedException();
    public Monster getMonsterFromLogic(int monsterID) => throw new NotImplementedException();
    public Monster getMonsterFromUI(int monsterID) => throw new NotImplementedException();
    public List<Monster> getPlayerMonsters(bool mine, bool woodMonster) => throw new NotImplementedException();
    public int monsterDicCount => throw new NotImplementedException();
    public int enemyWoodlumbersInStagingArea => throw new NotImplementedException();
    public int ourWoodlumbersInStagingArea => throw new NotImplementedException();
    public void addSprites() => throw new NotImplementedException();

    /// <summary>Every live monster in the order that all clients share: foreach, or MoveNext and Current.</summary>
    public MonsterWalk monsters => new(monsterDic_.GetEnumerator());

    /// <summary>
    /// Each read of monsters starts a new walk, so keep the walk in a local variable when stepping
    /// by hand. With while (table.monsters.MoveNext()) the loop would ask a new walk for its first
    /// monster at each pass and would not get to the second. foreach reads the property once and
    /// has no such trouble.
    /// </summary>
    public struct MonsterWalk
    {
        /// <summary>
        /// Not readonly, so that MoveNext advances this very field. On a readonly field of a struct
        /// type the call would advance a temporary copy, and the walk would stay where it is.
        /// </summary>
        private StableTable<int, Monster, StableIPair<Monster>>.Enumerator pairs;
        /// <summary>
        /// Internal, so code outside the assembly gets a filled walk through monsters. A default
        /// MonsterWalk has had no table's enumerator put into it.
        /// </summary>
        internal MonsterWalk(StableTable<int, Monster, StableIPair<Monster>>.Enumerator pairs) => this.pairs = pairs;
        /// <summary>
        /// Has a value to give only after MoveNext returned true, as with other enumerators. The
        /// key is dropped; a caller that needs the id takes it from the monster.
        /// </summary>
        public readonly Monster Current => pairs.Current.Value;
        /// <summary>
        /// Not marked readonly because it moves the position. Called on a walk that is held in a
        /// readonly field, it would work on a copy of the struct.
        /// </summary>
        public bool MoveNext() => pairs.MoveNext();
        /// <summary>
        /// Lets foreach accept the walk without an interface, and so without boxing the struct. It
        /// returns the walk as it stands and does not rewind: after one MoveNext by hand, a
        /// following foreach begins with the second monster.
        /// </summary>
        public readonly MonsterWalk GetEnumerator() => this;
    }

    // orders from the view
    public Monster addMonsterFromUI(Player player, MonsterBasic basic, AstarDef.V2 posV2, int heroLevel) => throw new NotImplementedException();
    public Monster addHeroFromUI(Player player, MonsterBasic basic, AstarDef.V2 posV2, int heroLevel) => throw new NotImplementedException();
    /// <summary>
    /// posV2 goes by ref, unlike in addMonsterFromUI, so the caller's position may be written to
    /// and has to be a variable.
    /// </summary>
    public Monster upgradeMonsterFromUI(Player player, int fromMonsterID, MonsterBasic basic, ref AstarDef.V2 posV2) => throw new NotImplementedException();
    public Monster removeMonsterFromUI(int monsterID) => throw new NotImplementedException();
    public Monster createWoodMonsterFromUI(Player player, MonsterBasic basic, AstarDef.V2 posV2, out bool notifyServerNow) => throw new NotImplementedException();
    public bool playerMonsterBuild(byte position) => throw new NotImplementedException();
    public int getMonsterCountIgnoreState(bool mine, string monsterName) => throw new NotImplementedException();
    public List<Monster> getOtherPlayerMonstersFromUI() => throw new NotImplementedException();
    public void saveBattleToPos(LinkedList<WoodMonsterPack> monsters) => throw new NotImplementedException();
    public void savePvcBattleToPos(WoodMonsterPack monsterPack) => throw new NotImplementedException();

    // build end, synchronisation, statistics
    public void reportBuildEnd() => throw new NotImplementedException();
    public void dispatchToBattleField() => throw new NotImplementedException();
    public void sendHookWoodMonsters() => throw new NotImplementedException();
    /// <summary>
    /// Ids and counts are both short, so neither can go above 32767.
    /// </summary>
    public Dictionary<short, short> getIDAndCounts() => throw new NotImplementedException();
    public void sendSyncRequest() => throw new NotImplementedException();
    public void computeLumberAndKingHP(int intervalSec) => throw new NotImplementedException();
    public void computePlayerExploit(LevelInfo levelInfo, int round, bool isShowdown, KingPos pos) => throw new NotImplementedException();
    public int getMaxLumber(KingPos pos) => throw new NotImplementedException();
    public int getLumberCount(KingPos pos, int maxLumber) => throw new NotImplementedException();
}
