using System.Globalization;

namespace Ostrel.Game;

// What is known of the player before and after a login: files of older clients, his last visit, and what partners are told.
public partial class UI_LoginController
{
    /// <summary>Lines of the remembered account: a tag, a colon, the value.</summary>
    public const string NameKey = "0a744893951e0d1706ff74a7afccf561", PwdKey = "9003d1df22eb4d3820015070385194c8", NickKey = "e2e42a07550863f8b67f5eb252581f6d";

    private const string _pwdFileName = "avata.png", _platformTecent = "TecentPlatform.png", PlatformKey = "_platformTecent";

    /// <summary>The partner of those who have never chosen.</summary>
    private const int UsualPlatform = 2;

    private const float ButtonX = 100, ButtonY = 50;

    /// <summary>The account of the last login, or the one that an older client remembers.</summary>
    private string _accountNameLoad = "";

    /// <summary>Remembers which of two partners the player came from.</summary>
    public static void SavedTecentPlatformInfo(string value) =>
        tryFile(() => Files.Replace(pathOf(_platformTecent), System.Text.Encoding.UTF8.GetBytes($"{PlatformKey}:{value}\n")));

    /// <summary>Tells partners under what the game runs now: after a login, and when the name, the picture or the level has changed.</summary>
    public static void SavedPwdInfo()
    {
        if (UI_PrefabMgr.getCurState() != UISTATE.BATTLE)
        {
            PlatformSupporter.showButton(ButtonX, ButtonY);
            Logger.Log("SHOW UC BTN");
        }

        var player = PlayerManager.player;
        PlatformSupporter.submitPlayer(new PlayerWapper
        {
            playerID = $"{player.playerID}",
            playerName = player.playerName,
            playerLevel = $"{player.level}",
            createTime = player.registeTime,
            zoneID = NetResolution.Instance.getOKGateway() ?? "defaultGateway",
            zoneName = Texts.Get("MyGameName"),
            partyName = PlayerManager.Instance.group?.name_ ?? Texts.Get("NoOstrelPart"),
        });
    }

    /// <summary>Answers whether an older client has left a nickname. Its line with a password is never read.</summary>
    public bool LoadOldSavedPwdInfo()
    {
        var found = false;
        foreach (var line in linesOf(_pwdFileName))
        {
            var value = line[(line.IndexOf(':') + 1)..];
            if (line.StartsWith(NameKey, StringComparison.Ordinal))
            {
                _accountNameLoad = value;
            }
            else if (line.StartsWith(NickKey, StringComparison.Ordinal) && value != "")
            {
                found = goRememberDlgUserName.Active = true;
                _rememberDlgLbl.Text = Markup.Literal(value);
            }
        }

        return found;
    }

    /// <summary>Guests come back by themselves as soon as they have a name. Until then they may have an account, and pressed the wrong button.</summary>
    internal static void rememberWayIn(bool hasName) => Preferences.SetNumber(ComesAsGuest, SettingsManager.guestLogin && hasName ? 1 : 0);

    public int LoadTecentPlatformInfo()
    {
        var line = linesOf(_platformTecent).FirstOrDefault(static line => line.Contains(PlatformKey)) ?? "";
        return int.TryParse(line[(line.IndexOf(':') + 1)..], NumberStyles.Integer, CultureInfo.InvariantCulture, out var platform) ? platform : UsualPlatform;
    }

    private static void SaveAccountInfo(string currentAccount) =>
        UI_TolvManager._instance.createOrWriteTimeFile(DateTime.Now.ToString(CultureInfo.InvariantCulture), currentAccount);

    private static string pathOf(string file) => Path.Combine(Device.DataFolder, file);

    private static string[] linesOf(string file)
    {
        string[] lines = [];
        if (File.Exists(pathOf(file)))
        {
            tryFile(() => lines = File.ReadAllLines(pathOf(file)));
        }

        return lines;
    }

    /// <summary>Nothing of the login hangs on these files.</summary>
    private static void tryFile(Action access)
    {
        try
        {
            access();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"What the login remembers is out of reach: {failure.Message}");
        }
    }
}
