/*
 * Reads the reference points and the staging area once at the start, deactivates their objects and
 * hands their positions and heights to one side of the battle as LaneSlopes. A failed check logs
 * an error and leaves that side's slopes unassigned.
 */
using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Game;

/// <summary>
/// Brings the rules the heights of the small map. Each side's team object carries one, with points along that side's way.
/// </summary>
public class AstartYRef : Component
{
    private const int MaxPoints = 20;

    public SceneObject[]? m_refPoints;
    public SceneObject m_stagingArea;

    private bool isRead;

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

        if (isRead)
        {
            return;
        }

        // Set before the side is known, so a wrong parent name isn't tried again.
        isRead = true;
        m_stagingArea.Active = false;
        // Keeps the array's order. A name that begins with a lower-case x sets the point's last
        // value.
        var points = Array.ConvertAll(m_refPoints, static point => new LaneSlopes.Point(AstarDef.v3ToV2(point.Position), point.Position.Y, point.Name.StartsWith('x')));
        foreach (var point in m_refPoints)
        {
            point.Active = false;
        }

        // The side comes from the name of the object two levels up, so renaming or regrouping the
        // team objects breaks it.
        var side = Object.Parent?.Parent?.Name switch
        {
            "WestTeam" => KingPos.West,
            "EastTeam" => KingPos.East,
            _ => KingPos.Unk,
        };
        if (side == KingPos.Unk)
        {
            EngineLog.Error("transform.parent.parent error");
            return;
        }

        Battle.Current.side(side).slopes = new LaneSlopes(points, m_stagingArea.Position.Y);
    }
}
