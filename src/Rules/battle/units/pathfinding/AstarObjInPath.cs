namespace Ostrel;

/// <summary>A unit in path finding: its target, its way there and the step it is taking.</summary>
public partial class AstarObjInPath : AstarDblQueueObj
{
    private string? logStr;
    private V2 logPos;
    private GridIndex logNext;
    private AstarDef.ReachState logState;
    private AstarDef.TargetType logType;

    /// <summary>Told when the unit arrives or gives up.</summary>
    public AstarDef.PositionChangeDelegate? callback;

    /// <summary>None while it stands for its own sake.</summary>
    public AstarTargetInfo? target;
    public AstarMoveInfo move = new();

    /// <summary>Made with the first target and dropped by a stop.</summary>
    public AstarPathInfo? path;

    public AstarObjInPath(AstarMonsterInGrid m) : base(m)
    {
    }

    /// <summary>For what only concerns units on their way.</summary>
    public AstarPathInfo way => path ?? throw new InvalidOperationException($"{m.name} stands, and has no way.");

    /// <summary>For what only concerns units on their way.</summary>
    public AstarTargetInfo goal => target ?? throw new InvalidOperationException($"{m.name} stands, and wants nowhere.");

    /// <summary>The unit walks, stands on a cell and has no next one yet. Without a path it only waits to hear that it has arrived.</summary>
    public bool needFindPath =>
        target != null && path != null && m.reachState == AstarDef.ReachState.Going && move.nextCenterAt == move.curCenterAt &&
        m.moveSpeed >= AstarDef.MinMoveSpeed;

    public override string ToString()
    {
        if (move == null || target == null)
        {
            logStr = null;
            return m.name;
        }

        var position = m.monster.logicPosV2;
        if (logStr == null || logPos != position || logNext != move.nextCenterAt || logState != m.reachState ||
            logType != target.targetType)
        {
            logPos = position;
            logNext = move.nextCenterAt;
            logState = m.reachState;
            logType = target.targetType;
            logStr = $"{m.name} radius:{m.attackRadius} reachState:{m.reachState} target:{target.targetTransform.transformName}" +
                $" curCenterAt:{move.curCenterAt} nextCenterAt:{move.nextCenterAt} position:{position}";
        }

        return logStr;
    }
}
