namespace Ostrel.Game;

public partial class SettingsManager
{
    /// <summary>The player came without an account.</summary>
    public static bool guestLogin;
    public static bool officialSiteEnable;
    public static bool realNameEnable;
}
