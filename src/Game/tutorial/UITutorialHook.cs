namespace Ostrel.Game;

/// <summary>Lets the guided first battle have a say in what the player does on the battle screen.</summary>
public static partial class UITutorialHook
{
    /// <summary>False refuses the build.</summary>
    public static Func<string, bool> build;

    public static bool preUIActionBuildAction(string monsterName) => build?.Invoke(monsterName) ?? true;

    /// <summary>Gives the build seconds of a round; 0 leaves the round's own.</summary>
    public static Func<int, int> buildSeconds;

    public static int preRoundBuildSecondAction(int level) => buildSeconds?.Invoke(level) ?? 0;
}
