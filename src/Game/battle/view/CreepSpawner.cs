namespace Ostrel.Game;

/// <summary>Where a seat's creeps come into its lane.</summary>
public sealed class CreepSpawner : Component
{
    /// <summary>The lane's waypoints in walking order.</summary>
    public SceneObject[] waypoints = [];

    public CreepSpawnerLogic setPlayer(Player player)
    {
        CreepSpawnerLogic logic = new();
        logic.init(Object.Position, Array.ConvertAll(waypoints, waypoint =>
            new AgentAndTransform { transformName = waypoint.Name, posV2 = AstarDef.v3ToV2(waypoint.Position) }));
        return logic;
    }
}
