using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>Heights of one side of the small map: the ground between two consecutive points slopes from one to the other.</summary>
/// <param name="stagingAreaY">The height on which bought creeps wait.</param>
public sealed class LaneSlopes(IReadOnlyList<LaneSlopes.Point> points, float stagingAreaY)
{
    private const byte FirstEastSeat = 5;
    private const float Unit = 1000f;

    /// <param name="xExtend">The height changes along x from the point before to this one, otherwise along z.</param>
    public readonly record struct Point(V2 pt, float y, bool xExtend);

    internal IReadOnlyList<Point> points => points_;
    internal float stagingHeight => stagingAreaY;

    private readonly IReadOnlyList<Point> points_ = points;
    private readonly int kingPlaneY_ = (int)(points.Select(static point => point.y).Append(0).Max() * Unit);

    /// <summary>Height of the ground on which the kings stand, in logic units.</summary>
    public static int kingPlaneY => (of(KingPos.East) ?? of(KingPos.West))?.kingPlaneY_ ?? 0;

    /// <summary>World height at a point for a unit on a seat's lane; 0 off the slopes.</summary>
    public static float yFor1v1(byte sendToPlayerPos, bool inStagingArea, V2 pos)
    {
        float y = 0;
        var found = false;
        if (sendToPlayerPos is 0 or >= FirstEastSeat && of(KingPos.East) is { } east)
        {
            found = east.heightAt(inStagingArea, pos, out y);
        }

        if (!found && sendToPlayerPos < FirstEastSeat && of(KingPos.West) is { } west)
        {
            west.heightAt(inStagingArea, pos, out y);
        }

        return y;
    }

    private static LaneSlopes? of(KingPos side) => Battle.Current.side(side).slopes;

    private bool heightAt(bool inStagingArea, V2 pos, out float y)
    {
        y = stagingAreaY;
        if (inStagingArea)
        {
            return true;
        }

        for (var i = 0; i + 1 < points.Count; i++)
        {
            var a = points[i];
            var b = points[i + 1];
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
