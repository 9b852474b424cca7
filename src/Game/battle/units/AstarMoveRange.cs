/*
 * Turns the placement of a scene object into a PlaneGridRange and registers it with AstarObstacles
 * on creation. initPgr fills the plane and remembers the placement it used; gridLines calls it
 * again, so a moved or scaled object gets new bounds and new lines when its lines are asked for.
 */
namespace Ostrel.Game;

/// <summary>A piece of walkable ground in the scene. Its object's name tells its kind, position and scale its extent.</summary>
public class AstarMoveRange : Component
{
    public bool m_circle;
    public bool m_showGridLines;

    private AstarDef.PlaneGridRange pgr_;
    private V2 worldFrom_;
    private V2 worldTo_;
    private Vector3 pos_;
    private Vector3 localScale_;
    private List<AstarDraw.DrawLineInfo>? lines_;
    private bool lastDrawCircle_;

    public AstarDef.PlaneGridRange pgr => pgr_;

    protected override void OnCreated()
    {
        // Must come first, since pgr_ is null until initPgr has run.
        initPgr();
        AstarObstacles.registerPlane(pgr_);
    }

    /// <summary>Builds the plane from the object's placement; false when nothing changed.</summary>
    public bool initPgr()
    {
        var position = Object.Position;
        var scale = Object.LocalScale;
        if (pgr_ == null)
        {
            // Made once and refilled later, so the plane keeps its ID and registered object.
            pgr_ = new AstarDef.PlaneGridRange(AstarObstacles.nextPlaneID(), Object.Name);
        }
        else if (position == pos_ && scale == localScale_)
        {
            return false;
        }

        pos_ = position;
        localScale_ = scale;

        var halfX = scale.X * 0.5f;
        var halfZ = scale.Z * 0.5f;
        worldFrom_ = AstarDef.v3ToV2(new Vector3(position.X - halfX, position.Y, position.Z - halfZ));
        worldTo_ = AstarDef.v3ToV2(new Vector3(position.X + halfX, position.Y, position.Z + halfZ));
        var from = AstarDef.pointToGrid(worldFrom_);
        // The lower bound starts one index past the corner's grid index on both axes, while the
        // upper bound takes its corner's index as it is.
        pgr_.fromIndex = new GridIndex(from.x + 1, from.z + 1);
        pgr_.toIndex = AstarDef.pointToGrid(worldTo_);
        pgr_.centerAt = m_circle ? AstarDef.v3ToV2(position) : AstarDef.v2Zero;
        // The smaller half extent counts, in thousandths: a scale of 4 by 6 gives a radius of
        // 2000.
        pgr_.radius = m_circle ? (int)((halfZ < halfX ? halfZ : halfX) * 1000f) : 0;
        return true;
    }

    /// <summary>The lines that show the plane; none while they are switched off.</summary>
    public List<AstarDraw.DrawLineInfo>? gridLines()
    {
        if (!m_showGridLines)
        {
            return null;
        }

        var changed = initPgr();
        if (lines_ == null || changed || lastDrawCircle_ != m_circle)
        {
            lines_ = [];
            lastDrawCircle_ = m_circle;
            if (m_circle)
            {
                AstarDraw.drawCircle(pgr_.centerAt, pgr_.radius, pos_.Y, AstarDraw.GridLineColor, lines_);
            }
            else
            {
                AstarDraw.drawGridLines(pgr_, lines_);
            }
        }

        return lines_;
    }
}
