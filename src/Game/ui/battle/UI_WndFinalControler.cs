namespace Ostrel.Game;

/// <summary>The result of a battle.</summary>
public partial class UI_WndFinalControler : UI_Window
{
    /// <summary>The battle is against the computer; set by whoever starts it.</summary>
    public static bool pvc;

    /// <summary>A record was played; set by the battle screen.</summary>
    public static bool replay;
}
