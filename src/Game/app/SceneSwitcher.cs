namespace Ostrel.Game;

/// <summary>Loads and shows the battle scenes.</summary>
public partial class SceneSwitcher
{
    public const int k1V1 = 0;
    public const int k4V4 = 1;

    private static int current_type_ = k1V1;

    /// <summary>The map chosen last; it stays after the battle.</summary>
    public static int currentType => current_type_;
    public static bool is1V1 => current_type_ == k1V1;

    /// <summary>Without a component to wait on, or nobody to tell, only the choice changes.</summary>
    public static void change(int type, Component behaviour, Action<float> onCompleted)
    {
        current_type_ = type;
        if (behaviour == null || onCompleted == null)
        {
            return;
        }
        throw new NotImplementedException();
    }
}
