namespace Ostrel.Game;

/// <summary>Where a dragged fighter was dropped.</summary>
public sealed class MoveDoneHandler
{
    public required SceneObject gameObject;
    public required Chassis chassis;
    public Vector3 position;
    public required string monsterName;

    /// <summary>True when the footprint does NOT fit.</summary>
    public bool valid;
    public required AgentMoveController moveController;
}
