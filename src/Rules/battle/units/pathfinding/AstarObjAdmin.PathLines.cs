namespace Ostrel;

/// <summary>Lines of the units' paths, left by the logic thread for a drawing one.</summary>
public partial class AstarObjAdmin
{
    /// <summary>Somebody wants to see how the units find their ways. They go no other way for it.</summary>
    public static bool showsPaths;

    private static readonly Vector4 body = new(1, 1, 1, 1);

    private readonly Lock pllock_ = new();
    private List<AstarDraw.DrawLineInfo>? pathLines_;
    private int pathLineMonsterID_;

    public void savePathLines(List<AstarDraw.DrawLineInfo> lines, int monsterID)
    {
        if (lines == null || lines.Count == 0)
        {
            return;
        }

        lock (pllock_)
        {
            pathLines_ = lines;
            pathLineMonsterID_ = monsterID;
        }
    }

    public void getDrawLines(ref List<AstarDraw.DrawLineInfo> lines)
    {
        lock (pllock_)
        {
            lines.Clear();
            if (pathLines_ != null)
            {
                lines.AddRange(pathLines_);
            }
        }
    }

    /// <summary>Of everyone: the body, the way ahead, the next cell and the places around the target.</summary>
    private void tracePaths()
    {
        List<AstarDraw.DrawLineInfo> lines = [];
        HashSet<AstarTargetAdmin.TargetCirclePoints> circles = [];
        foreach (var pair in objs_)
        {
            var obj = pair.Value;
            AstarDraw.drawCylinderInGrid(obj, body, lines);
            if (obj.path == null || obj.target == null || obj.m.reachState != AstarDef.ReachState.Going)
            {
                continue;
            }

            AstarDraw.drawPath(obj, lines);
            AstarDraw.drawOneGrid(obj.move.nextCenterAt, lines);
            if (targetAdmin_.getTargetCirclePoints(obj.path.targetKey) is { } circle && circles.Add(circle))
            {
                AstarDraw.drawTargetPoints(circle, lines);
            }
        }

        savePathLines(lines, 0);
    }

    private void forgetPathLines(int monsterID)
    {
        if (pathLines_ == null || pathLineMonsterID_ != monsterID)
        {
            return;
        }

        lock (pllock_)
        {
            pathLines_.Clear();
        }
    }
}
