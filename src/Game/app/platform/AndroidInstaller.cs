namespace Ostrel.Game;

/// <summary>Hands a new version to the player. What came over the network is never started by the game.</summary>
public static class AndroidInstaller
{
    public static void installUpgrader(string fileName) =>
        UIManager.CreatMessageBox(false, string.Format(Texts.Get("AppUpdate_PackageIsThere"), fileName), null, 1);
}
