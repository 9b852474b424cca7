using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Game;

/// <summary>
/// Heights of the small map. Each side's team object carries one, with points along that side's way:
/// the ground between two consecutive points slopes from one to the other.
/// </summary>
public class AstartYRef : Component
{
    private const int MaxPoints = 20;
    private const byte FirstEastSeat = 5;

    private class RefInfo
    {
        public V2 pt;
        public float y;

        /// <summary>The height changes along x from the point before to this one, otherwise along z.</summary>
        public bool xExtend;
    }

    public SceneObject[] m_refPoints;
    public SceneObject m_stagingArea;

    private readonly RefInfo[] points_ = new RefInfo[MaxPoints];
    private int ptCount_;
    private float stagingAreaY_;
    private int kingPlaneY_;

    /// <summary>Height of the ground on which the kings stand, in logic units.</summary>
    public static int kingPlaneY => (slopesOf(KingPos.East) ?? slopesOf(KingPos.West))?.kingPlaneY_ ?? 0;

    protected override void OnStarted()
    {
        if (m_refPoints == null || m_refPoints.Length == 0)
        {
            EngineLog.Error("m_refPoints == null");
            return;
        }

        if (m_refPoints.Length > MaxPoints)
        {
            EngineLog.Error($"m_refPoints.Length:{m_refPoints.Length} > points_.Length:{MaxPoints}");
            return;
        }

        if (!m_stagingArea.Alive())
        {
            EngineLog.Error("m_stagingArea == null");
            return;
        }

        if (ptCount_ > 0)
        {
            return;
        }

        stagingAreaY_ = m_stagingArea.Position.Y;
        m_stagingArea.Active = false;
        float highest = 0;
        for (var i = 0; i < m_refPoints.Length; i++)
        {
            var point = m_refPoints[i];
            points_[i] = new RefInfo { pt = AstarDef.v3ToV2(point.Position), y = point.Position.Y, xExtend = point.Name.StartsWith('x') };
            highest = Math.Max(highest, point.Position.Y);
            point.Active = false;
        }

        kingPlaneY_ = (int)(highest * 1000f);
        ptCount_ = m_refPoints.Length;

        switch (Object.Parent?.Parent?.Name)
        {
            case "WestTeam":
                Battle.Current.side(KingPos.West).slopes = this;
                break;
            case "EastTeam":
                Battle.Current.side(KingPos.East).slopes = this;
                break;
            default:
                EngineLog.Error("transform.parent.parent error");
                break;
        }
    }

    /// <summary>World height at a point for a unit on a seat's lane; 0 off the slopes.</summary>
    public static float yFor1v1(byte sendToPlayerPos, bool inStagingArea, V2 pos)
    {
        float y = 0;
        var found = false;
        if (sendToPlayerPos is 0 or >= FirstEastSeat && slopesOf(KingPos.East) is { } east)
        {
            found = east.heightAt(inStagingArea, pos, out y);
        }

        if (!found && sendToPlayerPos < FirstEastSeat && slopesOf(KingPos.West) is { } west)
        {
            west.heightAt(inStagingArea, pos, out y);
        }

        return y;
    }

    private static AstartYRef slopesOf(KingPos side) => Battle.Current.side(side).slopes;

    private bool heightAt(bool inStagingArea, V2 pos, out float y)
    {
        y = stagingAreaY_;
        if (inStagingArea)
        {
            return true;
        }

        for (var i = 0; i + 1 < ptCount_; i++)
        {
            var a = points_[i];
            var b = points_[i + 1];
            if (!isBetween(pos.x, a.pt.x, b.pt.x) || !isBetween(pos.z, a.pt.z, b.pt.z))
            {
                continue;
            }

            y = b.xExtend ? slope(a.pt.x, a.y, b.pt.x, b.y, pos.x) : slope(a.pt.z, a.y, b.pt.z, b.y, pos.z);
            return true;
        }

        y = 0;
        return false;
    }

    private static bool isBetween(int value, int end1, int end2) => value >= Math.Min(end1, end2) && value <= Math.Max(end1, end2);

    /// <summary>Two heights over one coordinate make a step: the first counts.</summary>
    private static float slope(int from, float fromY, int to, float toY, int at) =>
        fromY == toY || from == to ? fromY : (toY - fromY) / (to - from) * (at - from) + fromY;
}
