namespace Ostrel.Game;

/// <summary>The sounds of the interface.</summary>
public partial class UISoundManager
{
    /// <summary>Something was pressed.</summary>
    public static void click()
    {
    }
}
