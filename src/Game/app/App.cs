namespace Ostrel.Game;

/// <summary>The application: owns every manager, runs the frame loop and begins and ends battles.</summary>
public partial class App : Component
{
    /// <summary>How far the player is on his way out.</summary>
    public enum QuitStep
    {
        None = 0,
        PressedInBattle = 1,
        PressedInUI = 2,
        PromptedInBattle = 3,
        PromptedInUI = 4,
        Leaving = 5,
        ProcessQuit = 6,
    }

    private const int LatestLogicVersion = 11;

    /// <summary>A version that was never played; servers that name it mean the one before.</summary>
    private const int SkippedLogicVersion = 10;

    private static App instance_;

    /// <summary>Battles without a scene ask it for their rules, so it is there from the first question on; that one stays inert.</summary>
    public static App Instance => instance_ ??= new App();

    /// <summary>The version of the battle rules that the server announced; 0 for none.</summary>
    public int logicVerFromServer_;
    public static bool _pvc;
    public static bool pvc { get => _pvc; set => _pvc = value; }
    public static byte pvcDifficulty;
    public static bool countPaused { get => Battle.Current.isCountPaused; set => Battle.Current.isCountPaused = value; }
    public static bool _editorIsPaused;
    public static bool _pvcPaused { get => Battle.Current.isPaused; set => Battle.Current.isPaused = value; }
    public static bool _quickRun;
    public static bool allVisible { get => Battle.Current.showsAll; set => Battle.Current.showsAll = value; }
    public static bool robotTest { get => Battle.Current.isAmongComputers; set => Battle.Current.isAmongComputers = value; }

    /// <summary>No network leads to the servers: waiting for their answers is no use.</summary>
    public static bool networkNotReachable;
    public static string persistentPath = "";
    public static string version = typeof(App).Assembly.GetName().Version.ToString(3);

    /// <summary>The languages as the wire numbers them.</summary>
    public const byte Chinese = 40, English = 10;

    public static byte systemLanguage => Texts.Language == UIManager.CnLang ? Chinese : English;

    /// <summary>The kind of machine, as the wire numbers it. 8 and 11 are taken for phones.</summary>
    public static byte platform => (byte)(OperatingSystem.IsWindows() ? 22 : 21);
    public QuitStep quitStep_;

    /// <summary>The seats' views of the loaded battle scene, by seat; on the small map west, then east.</summary>
    public PlayerController[] players;

    public static bool isHighDifficulty => pvc && pvcDifficulty == 4;

    /// <summary>The player is leaving.</summary>
    public bool surrender => quitStep_ != QuitStep.None;

    public int logicVerFromServer { set => logicVerFromServer_ = value == SkippedLogicVersion ? value - 1 : value; }

    public int logicVersion => logicVerFromServer_ is > 0 and <= LatestLogicVersion ? logicVerFromServer_ : LatestLogicVersion;

    public void resetQuitStep() => quitStep_ = QuitStep.None;

    /// <summary>The view of a seat, none without a battle scene. On the small map every seat behind the first is the other side's.</summary>
    public PlayerController getPlayer(int playerPosition)
    {
        if (players is not { Length: > 0 } || playerPosition < 1)
        {
            return null;
        }

        return SceneSwitcher.is1V1 && playerPosition > 1 ? players[^1] : players[(playerPosition - 1) % players.Length];
    }

    public PlayerController getPlayerWithPlayerID(long playerID) => Array.Find(players ?? [], view => view.Data?.playerID == playerID);

    public bool tryParse(string addr, out System.Net.IPAddress ip) => NetAddress.tryParse(addr, out ip);
}
