namespace Ostrel;

/// <summary>What the local server keeps besides the table: computer players, fighter pools, king skills.</summary>
public partial class ServerHelper
{
    public enum PvcID { Join = 1, Prophesy, BuildFinish, BattleInfo, LvUp, Treatment, SyncKing, KingControl, DestoryMonster }

    /// <summary>Account names that start with a full purse; a developer's setting, empty in a release.</summary>
    public static IReadOnlyCollection<string> testAccounts = [];

    /// <summary>Of the account, so it outlives the battle.</summary>
    private static bool isTester;

    /// <summary>Battles against the computer are written down, so that they can be watched again.</summary>
    public bool recordsBattles = true;

    /// <summary>A fixed computer player; takes the place of the seated ones.</summary>
    public Player? robot;
    public int robotLevel;

    /// <summary>When not zero, the round that the next round end jumps to.</summary>
    public int nextRound;
    public bool constKingSkill;

    /// <summary>Published last, with all its players: the main thread steps it.</summary>
    public volatile OstrelRobotIF? ostrelRobot;
    public OstrelTableIF? lt;

    /// <summary>Apart from the battle's own generator: two devices draw differently. Used from two threads.</summary>
    private readonly Lock drawing = new();
    private Random random = new();

    private Lazy<RobotData> plans = new(RobotData.load);

    public static ServerHelper Instance => Battle.Current.localServer;

    public RobotData robotData => plans.Value;

    public bool isTestAccount { get => isTester; set => isTester = value; }

    public static bool isPK(int round) => round is 10 or 20;

    /// <summary>Makes the draws of this battle repeatable.</summary>
    public void seed(int seed)
    {
        lock (drawing)
        {
            random = new Random(seed);
        }
    }

    public void init()
    {
        plans = new(RobotData.load);
        initBuildMonsters();
    }

    public void reset()
    {
        nextRound = 0;
        ostrelRobot = null;
        lt = null;
        initBuildMonsters();
    }

    /// <summary>One step of the computer players. While a king falls they have nothing left to order.</summary>
    public void robotUpdate()
    {
        var round = ComputeContext.battleManager.table?.roundInfo;
        if (round != null && round.step_ != (byte)CommandLayer.RoundStep.Showdown)
        {
            ostrelRobot?.update(round.curround_, round.step_);
        }
    }

    public void confirmAccount(string account) => isTestAccount = !string.IsNullOrEmpty(account) && testAccounts.Contains(account);

    [NoCaller("for training modes in which one sets the gold")]
    public void changeGold(int gold, int lumber)
    {
        if (BattleMode.pvc)
        {
            PlayerManager.player.changeGold(gold == 0 ? 2000 : gold, true, true);
            PlayerManager.player.changeLumber(lumber == 0 ? 2000 : lumber, true, true);
        }
    }

    private int draw(int below)
    {
        lock (drawing)
        {
            return random.Next(below);
        }
    }
}
