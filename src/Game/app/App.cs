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

    private static App? instance_;

    /// <summary>Battles without a scene ask it for their rules, so it is there from the first question on; that one stays inert.</summary>
    public static App Instance => instance_ ??= new App();

    // What the rules of a battle ask for belongs to them; these are its names in the game.
    public static bool _pvc { get => BattleMode.pvc; set => BattleMode.pvc = value; }
    public static bool pvc { get => BattleMode.pvc; set => BattleMode.pvc = value; }
    public static byte pvcDifficulty { get => BattleMode.pvcDifficulty; set => BattleMode.pvcDifficulty = value; }
    public static bool countPaused { get => Battle.Current.isCountPaused; set => Battle.Current.isCountPaused = value; }
    public static bool _editorIsPaused { get => BattleMode.isSuspended; set => BattleMode.isSuspended = value; }
    public static bool _pvcPaused { get => Battle.Current.isPaused; set => Battle.Current.isPaused = value; }
    public static bool _quickRun;
    public static bool allVisible { get => Battle.Current.showsAll; set => Battle.Current.showsAll = value; }
    public static bool robotTest { get => Battle.Current.isAmongComputers; set => Battle.Current.isAmongComputers = value; }

    /// <summary>No network leads to the servers: waiting for their answers is no use.</summary>
    public static bool networkNotReachable { get => LinkIdentity.networkNotReachable; set => LinkIdentity.networkNotReachable = value; }
    public static string persistentPath { get => PathManager.persistentPath; set => PathManager.persistentPath = value; }
    public static string version { get => ClientInfo.version; set => ClientInfo.version = value; }
    public static byte systemLanguage => ClientInfo.language;

    /// <summary>The kind of machine, as the wire numbers it. 8 and 11 are taken for phones.</summary>
    public static byte platform => (byte)(OperatingSystem.IsWindows() ? 22 : 21);
    public QuitStep quitStep_;

    /// <summary>The seats' views of the loaded battle scene, by seat; on the small map west, then east.</summary>
    public PlayerController[] players = [];

    public static bool isHighDifficulty => BattleMode.isHighDifficulty;

    /// <summary>The player is leaving.</summary>
    public bool surrender => quitStep_ != QuitStep.None;

    public int logicVerFromServer { set => BattleMode.logicVerFromServer = value; }

    public int logicVersion => BattleMode.logicVersion;

    public void resetQuitStep() => quitStep_ = QuitStep.None;

    /// <summary>The view of a seat, none without a battle scene. On the small map every seat behind the first is the other side's.</summary>
    public PlayerController? getPlayer(int playerPosition)
    {
        if (players.Length == 0 || playerPosition < 1)
        {
            return null;
        }

        return SceneSwitcher.is1V1 && playerPosition > 1 ? players[^1] : players[(playerPosition - 1) % players.Length];
    }

    public PlayerController? getPlayerWithPlayerID(long playerID) => Array.Find(players, view => view.Data?.playerID == playerID);

    /// <summary>The gateways that this game was built with; none for a game that asks the player, or brings a server of its own.</summary>
    public NetPerference.GatewayInfo[] getGatewayConfig()
    {
        if (NetComManager.Instance.m_gateways is { Length: > 0 } gateways)
        {
            return gateways;
        }

        Logger.Log("Gateway not config");
        return [];
    }

    /// <summary>What another version has downloaded may not fit this one: it is fetched anew.</summary>
    public static void cacheCheck()
    {
        var mark = Path.Combine(Device.DataFolder, ".version");
        try
        {
            if (!File.Exists(mark) || File.ReadAllText(mark) != version)
            {
                ActivitySystem.forgetDownloads();
                UpgraderPackage.forget();
                Files.Replace(mark, System.Text.Encoding.UTF8.GetBytes(version));
            }
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // The next start tries again.
            Logger.LogError($"{mark}: {failure.Message}");
        }
    }

    [NoCaller("for addresses that a table maps to names; gateways come as numbers")]
    public bool tryParse(string addr, out System.Net.IPAddress ip) => NetAddress.tryParse(addr, out ip!);
}
