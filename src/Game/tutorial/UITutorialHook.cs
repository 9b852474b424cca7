namespace Ostrel.Game;

/// <summary>Lets the guided first battle have a say in what the player does on the battle screen.</summary>
public static partial class UITutorialHook
{
    /// <summary>False refuses the build.</summary>
    public static Func<string, bool> build;

    public static bool preUIActionBuildAction(string monsterName) => build?.Invoke(monsterName) ?? true;
}
