namespace Ostrel.Game;

/// <summary>Where a seat's creeps come into its lane.</summary>
public sealed class CreepSpawner : Component
{
    /// <summary>The lane's waypoints in walking order.</summary>
    public SceneObject[] waypoints = [];
}
