namespace Ostrel;

/// <summary>A unit in the view index: where it stands there, who attacks it, and who hears what it sees.</summary>
public class AstarObjInView : AstarDblQueueObj
{
    /// <summary>A place in the index: the row and the column of a cell.</summary>
    public struct PointInView
    {
        public short stripePt;
        public short segmentPt;

        public PointInView(short stripePt, short segmentPt)
        {
            this.stripePt = stripePt;
            this.segmentPt = segmentPt;
        }

        public static PointInView convert(GridIndex index) => new(index.z, index.x);

        public void convert(V2 pt, out GridIndex index)
        {
            index = (pt.x | pt.z) >= 0
                ? new GridIndex(pt.x / AstarDef.GridCellSize, pt.z / AstarDef.GridCellSize)
                : AstarDef.pointToGrid(pt);
            stripePt = index.z;
            segmentPt = index.x;
        }

        public static bool operator ==(PointInView a, PointInView b) => a.stripePt == b.stripePt && a.segmentPt == b.segmentPt;
        public static bool operator !=(PointInView a, PointInView b) => !(a == b);

        public override readonly bool Equals(object? obj)
        {
            Logger.Assert(false, "Use ==");
            return obj is PointInView other && this == other;
        }

        public override readonly int GetHashCode() => ((ushort)stripePt << 16) | (ushort)segmentPt;
    }

    public PointInView ptInView;
    public AstarObjInView? lastFightedByObj;

    /// <summary>Attackers by monster id; made when the first one comes.</summary>
    public SortedList<int, AstarObjInView>? fightedBy;
    public AstarObjInView? next;
    public V2 lastNotifyPos;
    public AstarMonsterSearch.MonsterInView? callback;
    public bool inXAlongPlane;
    public bool inArmorPlane;
    public int nearAttackDistSquare;

    public AstarObjInView(AstarMonsterInGrid mPara) : base(mPara)
    {
        ptInView.convert(mPara.monster.logicPosV2, out var cell);
        inXAlongPlane = AstarObstacles.inXAlongPlane(cell);
        inArmorPlane = inXAlongPlane && AstarObstacles.inArmorPlane(cell);
        var cells = mPara.attackRange < AstarDef.MinAttackRange
            ? AstarDef.DefaultStopDistanceGrids
            : (mPara.attackRange * AstarDef.RangeUnit + 1200) / AstarDef.GridCellSize + 3;
        nearAttackDistSquare = cells * cells * AstarDef.CellSizeSquare;
    }

    public V2 logicPosV2InView => m.monster.logicPosV2;

    /// <summary>Id of the monster that this unit fights; 0 for none.</summary>
    public int imFighting => m.monster.imFighting?.monsterID ?? 0;

    public bool underAttack => fightedBy is { Count: > 0 };

    /// <summary>
    /// The unit walks to the target. One whose prey got away still names it as the one to whom it went last, and has to hear of it
    /// anew, or it stands idle beside its only enemy.
    /// </summary>
    private bool goesFor(AstarObjInView target) =>
        m.targetingMonsterID == target.id && (m.agent == null || m.agent.getTarget()?.monster == target.m.monster);

    /// <summary>Tells the unit of a target, unless it walks to it already.</summary>
    public void saveResult(AstarObjInView result, int line, bool debug)
    {
        var logDetail = debug || AstarPathBehaviour.pathDetailLog;
        if (goesFor(result))
        {
            if (logDetail)
            {
                Logger.Log($"result==targeting, {result.ToString()} for {ToString()} line:{line}");
            }

            return;
        }

        if (logDetail)
        {
            Logger.Log($"saveResult:{result.ToString()} for {ToString()} line:{line}");
        }

        callback!(new AgentAndTransform { monster = result.m.monster, agent = result.m.agent });
        lastNotifyPos = result.logicPosV2InView;
    }

    public override string ToString()
    {
        var position = logicPosV2InView;
        return $"{m.name} {position} {ptInView.stripePt}_{ptInView.segmentPt}";
    }
}
