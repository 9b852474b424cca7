namespace Ostrel;

/// <summary>Lines of one unit's path, left by the logic thread for a drawing one.</summary>
public partial class AstarObjAdmin
{
    private readonly Lock pllock_ = new();
    private List<AstarDraw.DrawLineInfo> pathLines_;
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
