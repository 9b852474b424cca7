namespace Ostrel.Game;

/// <summary>The portal at a lane's end.</summary>
public sealed partial class PortalMonitor : Component
{
    /// <summary>Where fighters come out: the middle of the ground before their king. Its yaw is how they stand there.</summary>
    public SceneObject teleporter;

    /// <summary>Shown where a fighter goes through; may be missing.</summary>
    public SceneObject effect;

    /// <summary>Where fighters from the bar between the lanes turn to first; may be missing.</summary>
    public SceneObject waypoint;

    public PortalMonitorLogic setPlayer(Player player)
    {
        Logger.Log($"player set, id:{player.playerID}");
        Enabled = true;
        PortalMonitorLogic logic = new();
        logic.setPlayer(player, waypoint.Alive() ? targetAt(waypoint) : null, targetAt(Object), teleporter.Name,
            AstarDef.v3ToV2(teleporter.Position), (int)teleporter.Yaw);
        return logic;
    }

    private static AgentAndTransform targetAt(SceneObject place) => new() { transformName = place.Name, posV2 = AstarDef.v3ToV2(place.Position) };
}
