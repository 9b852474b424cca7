namespace Ostrel.Game;

/// <summary>Message boxes, error windows and the battle screen's operations.</summary>
public partial class UIManager
{
    public static bool appShareEnabled;
    public static void Logout(bool forAppUpdate, bool platformLogout) => throw new NotImplementedException();

    /// <summary>Who chose no portrait gets the default one.</summary>
    public static void SetNullAvataToDefault(ref string avataName)
    {
        if (string.IsNullOrEmpty(avataName))
        {
            avataName = "default:h_yueguangnvjisi";
        }
    }

    public static void SetCatchKingControlNotice(bool visible) => throw new NotImplementedException();
    public static string formatLocalDataTimeContext(string context) => throw new NotImplementedException();
}
