namespace Ostrel.Game;

/// <summary>A seat's forest. It must stand below the seat's <see cref="PlayerController"/>.</summary>
public sealed partial class FellerSpawner : Component
{
    /// <summary>Its children are the trees, one for each lumberjack, in this order.</summary>
    public SceneObject the_forest;
}
