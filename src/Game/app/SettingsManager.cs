namespace Ostrel.Game;

public partial class SettingsManager
{
    public static bool officialSiteEnable;
    public static bool realNameEnable;
}
