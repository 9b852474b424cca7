using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>
/// The table of one battle: nine seats, every live monster by id, the wood monsters that wait in the staging
/// area, and the caches through which the view hands in its orders.
/// </summary>
public sealed partial class Table : LogicObject
{
    public enum IDType
    {
        PlayerCreatedMonster = 0,
        ComputeMonster = 1,
        SummonMonster = 2,
        PKMonster = 3,
    }

    /// <summary>A hero on the table and its seat.</summary>
    public readonly record struct MonsterIDAndPos(int monsterID, byte playerPos);

    internal const int SeatCount = 9;

    /// <summary>What a battle is played by, as servers, records and screens number it. The last one is against the computer.</summary>
    public const int Rule1V1 = 71, Rule2V2 = 72, Rule4V4 = 73, RulePVC = 74;

    /// <summary>
    /// The table lock, one for the whole process. Whatever the view thread can reach is changed under it;
    /// monsters are destroyed after it is released.
    /// </summary>
    public static readonly object _tl = new();

    public int tableID;
    public int roomID;

    /// <summary><see cref="Rule1V1"/> or one of the others.</summary>
    public int ruleID;

    /// <summary>With table and room id it tells a repeated build start from a new battle.</summary>
    public long handSeq;

    /// <summary>The running numbers of monster ids by kind of id, anew in each round.</summary>
    internal int monsterCount, computerMonsterCount, summonMonsterCount, pkMonsterCount;

    /// <summary>Where my own units' numbers begin: above those that I gave in this battle before my game was started again.</summary>
    internal int ordersBefore;

    /// <summary>The record object stays the same; a new round record is copied into it.</summary>
    public RoundInfoPack roundInfo = new();

    /// <summary>The monsters that each side still faces in the current fighting step.</summary>
    public int myMonsterCount, enemyMonsterCount;

    /// <summary>The side opposite to my player's.</summary>
    public KingPos enemyKingPos;

    /// <summary>Round and step of the last round-end payout.</summary>
    public int lastGoldsRound = 1, lastGoldsStep;

    /// <summary>Armour value along the green ground.</summary>
    public int xAlongArmor;

    public long teamGrounpID;
    public long raceTeamID;
    public byte predictionLimit;

    /// <summary>This client records the battle.</summary>
    public bool isNeedRecord;

    /// <summary>It gives the record to the server when its side has won: one seat of each side does.</summary>
    public bool handsRecordIn;

    /// <summary>Takes down what happens; none where nobody records.</summary>
    internal Record? recorder => isNeedRecord ? Record.Instance : null;

    /// <summary>The table plays a recorded battle back.</summary>
    public bool isReplay;

    /// <summary>The seats that the last wood monster of each side was sent to in a battle against the computer.</summary>
    public byte eastSendToPos, westSendToPos;

    /// <summary>The seats by position; an empty one holds nothing.</summary>
    public Player?[] players = new Player[SeatCount];

    /// <summary>Every live monster on the field, the two kings included.</summary>
    internal StableIKeyHash<Monster> monsterDic_ = new(true);

    internal StableIKeyHash<Monster> woodMonstersInStagingArea_ = new(true);

    /// <summary>Orders of the view that the next logic frame commits.</summary>
    internal List<Monster> newBuildMonsters_ = [], newWoodMonsters_ = [];

    /// <summary>Monsters sold or replaced. They stay here after the commit, because the server may bring them back.</summary>
    internal List<Monster> removeMonsters_ = [];

    /// <summary>Seated players by side, counted anew every logic frame.</summary>
    public int eastPlayerCount, westPlayerCount;

    /// <summary>Against the computer: gold that the kings earned from leaked creeps in this round.</summary>
    public int addGoldByKing;

    /// <summary>The notice that a team-mate sent a wood monster comes once a step.</summary>
    public bool isNotifiedSendWoodMonster;

    /// <summary>Holds the computer players.</summary>
    public bool robotStop;

    internal readonly LinkedList<MonsterIDAndPos> allHeros_ = new();

    /// <summary>Wood monsters ordered while the answer to the build-end report is pending.</summary>
    internal List<Monster> hookWoodMonsters_ = [];

    private bool waitingForBuildEndResponse_;

    private readonly List<Monster> toDestroyMonsters_ = [];

    private readonly ScriptDataManager dataManager = ComputeContext.scriptDataManager;

    public Table() => resetRandom();

    /// <summary>The build end was reported; until its answer came, no build order is accepted.</summary>
    public bool waitingForBuildEndResponse => waitingForBuildEndResponse_;

    public bool is1V1 => ruleID == Rule1V1;
    public bool is2V2 => ruleID == Rule2V2;
    public bool is4V4 => ruleID == Rule4V4;
    public bool isPVC => ruleID == RulePVC;
    public bool isTutorial => isPVC && BattleMode.pvcDifficulty == 0;
    public bool isPVC1V1 => isPVC && BattleMode.pvcDifficulty == 1;
    public bool isPVC4V4 => isPVC && BattleMode.pvcDifficulty == 2;
    public bool isEasyTraning => isPVC && BattleMode.pvcDifficulty == 3;
    public bool isDifficultyTrain => isPVC && BattleMode.pvcDifficulty == 4;
    public bool isBreakthrough => isEasyTraning || isDifficultyTrain;

    /// <summary>The battle is fought on the one-against-one map.</summary>
    public bool is1V1Map => is1V1 || isPVC1V1 || isEasyTraning || isTutorial;

    public int addGoldByKingPerPlayer
    {
        get
        {
            if (isPVC1V1)
            {
                return addGoldByKing / 2;
            }

            return isPVC4V4 ? addGoldByKing / 4 : addGoldByKing;
        }
    }
}
