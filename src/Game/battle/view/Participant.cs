namespace Ostrel.Game;

/// <summary>The root of a battle scene: names the seats' views and the two sides' wood stages.</summary>
public sealed partial class Participant : Component
{
    /// <summary>By seat: index = seat - 1; on the small map west, then east.</summary>
    public PlayerController[] players = [];
    public SceneObject eastWoodStage;
    public SceneObject westWoodStage;

    /// <summary>The scenery effect in the environment bundle; none when empty.</summary>
    public string environment = "";
    public Vector3 evn_effect_location;
}
