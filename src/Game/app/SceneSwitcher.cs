namespace Ostrel.Game;

/// <summary>Loads and shows the battle scenes.</summary>
public partial class SceneSwitcher
{
    public static bool is1V1 => throw new NotImplementedException();
}
