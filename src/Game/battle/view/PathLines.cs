namespace Ostrel.Game;

/// <summary>
/// What a developer wants to see of path finding: the planes that units may enter, their bodies and ways, and while players build how
/// the first fighter of each seat would cross the build areas to their far corner.
/// </summary>
public sealed class PathLines : IDisposable
{
    /// <summary>Fighters seldom come and go while players build.</summary>
    private const int WalksEvery = FrameManager.kFixedFrameCount;

    private readonly List<AstarDraw.DrawLineInfo> planes_ = [], walks = [];
    private List<AstarDraw.DrawLineInfo> paths = [];
    private int nextWalks;

    /// <param name="scene">A loaded battle scene, or the top object of one.</param>
    public PathLines(SceneObject scene)
    {
        AstarObjAdmin.showsPaths = true;
        foreach (var plane in scene.GetAllInTree<AstarMoveRange>(true))
        {
            plane.m_showGridLines = true;
            planes_.AddRange(plane.gridLines() ?? []);
        }
    }

    public void Dispose() => AstarObjAdmin.showsPaths = false;

    /// <summary>As they are in this frame. The last are drawn first, so the planes lie below.</summary>
    public List<AstarDraw.DrawLineInfo> now(Table table)
    {
        AstarPathBehaviour.objAdmin_.getDrawLines(ref paths);
        if (!table.isBuilding())
        {
            walks.Clear();
            nextWalks = 0;
        }
        else if (LogicTime.frameCount >= nextWalks)
        {
            nextWalks = LogicTime.frameCount + WalksEvery;
            walks.Clear();
            Array.ForEach(App.Instance.players, seat => addWalk(table, seat));
        }

        return [.. paths, .. walks, .. planes_];
    }

    private void addWalk(Table table, PlayerController seat)
    {
        if (seat.getMyBarracks().LastOrDefault()?.logic is { } area && fighterOf(table, seat) is { } fighter)
        {
            var corner = area.getBlockCenter(area.width_segment - 1, area.height_segment - 1);
            AstarBuildWalk.Instance.findPath(seat, fighter.monsterID, fighter.logicPosV2, corner, out _, walks);
        }
    }

    private static Monster? fighterOf(Table table, PlayerController seat)
    {
        lock (Table._tl)
        {
            foreach (var monster in table.monsters)
            {
                if (monster.isPlayerMonster && !monster.isDead && seat.isMyMonster(monster) && Array.Exists(seat.getMyBarracks(), area => area.logic.isInside(monster.logicPosV2)))
                {
                    return monster;
                }
            }
        }

        return null;
    }
}
