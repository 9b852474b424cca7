namespace Ostrel.Game;

/// <summary>The guided first battle.</summary>
public static partial class TuMain
{
    /// <summary>The guide wants no king to fall yet.</summary>
    public static bool needHealKing;

    /// <summary>Guides through the first battle.</summary>
    public static void startTutorial(UITutorialHook hook, UITutorialEffect effect)
    {
    }

    /// <summary>Ends the guide, if one is running.</summary>
    public static void endTutorial()
    {
    }
}
