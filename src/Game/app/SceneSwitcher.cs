namespace Ostrel.Game;

/// <summary>Loads and shows the battle scenes.</summary>
public partial class SceneSwitcher
{
    public const int k1V1 = 0;
    public const int k4V4 = 1;

    private static int current_type_ = k1V1;

    /// <summary>The map that was chosen last.</summary>
    public static int currentType => current_type_;
    public static bool is1V1 => current_type_ == k1V1;
}
