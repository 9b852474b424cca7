namespace Ostrel;

/// <summary>What is played next or now: against whom, on which map, by which version of the rules. It is chosen before there is a battle.</summary>
public static class BattleMode
{
    private const int LatestLogicVersion = 11;

    /// <summary>A version that was never played; servers that name it mean the one before.</summary>
    private const int SkippedLogicVersion = 10;

    private const byte HighDifficulty = 4;

    /// <summary>Against the computer: the server within the program answers.</summary>
    public static bool pvc;

    /// <summary>
    /// Which battle against the computer, more than how hard it is: 0 the guided first one, 1 one against one, 2 four against four, 3 the easy
    /// training on the small map, 4 the hard one on the large map.
    /// </summary>
    public static byte pvcDifficulty;

    /// <summary>The small map with one lane a side. It stays chosen after the battle.</summary>
    public static bool is1V1 = true;

    /// <summary>The program is suspended, and with it every battle that waits for nobody.</summary>
    public static bool isSuspended;

    /// <summary>The version of the battle rules that the server announced; 0 for none.</summary>
    public static int logicVerFromServer { get; set => field = value == SkippedLogicVersion ? value - 1 : value; }

    public static bool isHighDifficulty => pvc && pvcDifficulty == HighDifficulty;

    public static int logicVersion => logicVerFromServer is > 0 and <= LatestLogicVersion ? logicVerFromServer : LatestLogicVersion;
}
