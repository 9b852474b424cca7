namespace Ostrel.Game;

/// <summary>Where a dragged fighter was dropped.</summary>
public sealed class MoveDoneHandler
{
    public SceneObject gameObject;
    public Chassis chassis;
    public Vector3 position;
    public string monsterName;

    /// <summary>True when the footprint does NOT fit.</summary>
    public bool valid;
    public AgentMoveController moveController;
}
