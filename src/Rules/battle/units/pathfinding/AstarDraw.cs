/*
 * Turns circles, ground planes, cells, paths and target points into coloured line segments and
 * appends them to a list that the caller owns. The ends are kept in logic units on the ground
 * plane, while the height is already in world units; drawGizmos converts the ends when it hands
 * the lines out. Nothing is remembered between calls, so their order decides only the order of the
 * list. AstarObjAdmin.tracePaths fills such a list for the units.
 */
namespace Ostrel;

/// <summary>Lines that show planes, paths and target circles in a debug view. The battle doesn't need them.</summary>
public static class AstarDraw
{
    /// <summary>
    /// Degrees between neighbouring points of a circle. It must divide 180 without remainder, or
    /// the two halves that drawCircle builds would not meet; 180 / 9 gives 20 steps.
    /// </summary>
    private const int DrawStepAngle = 9;
    private const float DrawY = 2.0f;
    private const int CircleSteps = 180 / DrawStepAngle;
    private const int HatchStep = 120;

    public static readonly Vector4 GridLineColor = new(0.64444447f, 0.74509805f, 0.9843137f, 1);
    private static readonly Vector4 Red = new(1, 0, 0, 1);
    public static readonly Vector4 Green = new(0, 1, 0, 1);
    public static readonly Vector4 Yellow = new(1, 0.92156863f, 0.015686275f, 1);

    public struct DrawLineInfo
    {
        public Vector4 color;
        public V2 v1;
        public V2 v2;

        /// <summary>World height.</summary>
        public float y;

        public DrawLineInfo(Vector4 color, V2 v1, V2 v2)
        {
            this.color = color;
            this.v1 = v1;
            this.v2 = v2;
            y = 0;
        }
    }

    public static void drawCircle(V2 centerPos, int radiusLen, float y, Vector4 color, List<DrawLineInfo> lines)
    {
        // Starts at the +z end and turns toward -x, so 20 steps of 900 hundredths of a degree end
        // at -z. Each step also adds its mirror image in x, which makes 40 lines for the whole
        // circle.
        var last = new V2(0, radiusLen);
        for (var i = 0; i < CircleSteps; i++)
        {
            var next = AstarMath.rotate(last, DrawStepAngle * AstarMath.AngleScale);
            lines.Add(new DrawLineInfo(color, centerPos + last, centerPos + next) { y = y });
            lines.Add(new DrawLineInfo(color, centerPos + new V2(-last.x, last.z), centerPos + new V2(-next.x, next.z)) { y = y });
            last = next;
        }
    }

    public static void drawCylinderInGrid(AstarObjInPath obj, Vector4 color, List<DrawLineInfo> lines) =>
        drawCircle(obj.m.monster.logicPosV2, obj.m.radiusLen, obj.m.monster.logicPosY / (float)AstarDef.Scale, color, lines);

    public static void drawGridLines(AstarDef.PlaneGridRange plane, List<DrawLineInfo> lines)
    {
        var fromX = plane.fromIndex.x * AstarDef.GridCellSize;
        var toX = plane.toIndex.x * AstarDef.GridCellSize;
        var fromZ = plane.fromIndex.z * AstarDef.GridCellSize;
        var toZ = plane.toIndex.z * AstarDef.GridCellSize;
        // The end is included because it is the far edge of the last cell: columns 2 to 5 are
        // three cells and get four lines.
        for (var x = fromX; x <= toX; x += AstarDef.GridCellSize)
        {
            lines.Add(new DrawLineInfo(GridLineColor, new V2(x, fromZ), new V2(x, toZ)));
        }

        for (var z = fromZ; z <= toZ; z += AstarDef.GridCellSize)
        {
            lines.Add(new DrawLineInfo(GridLineColor, new V2(fromX, z), new V2(toX, z)));
        }
    }

    public static void drawOneGrid(GridIndex gridIndex, List<DrawLineInfo> lines)
    {
        var c = AstarDef.getCenterPointPos(gridIndex);
        const int half = AstarDef.GridCellExtend;
        // Five shifts, from 0 to 480, move one line to each side of the diagonal; at shift 0 both
        // lie on it. The ends stay in the cell only while 480 is not above twice the half size.
        for (var shift = 0; shift <= 4 * HatchStep; shift += HatchStep)
        {
            lines.Add(new DrawLineInfo(Red, new V2(c.x - half, c.z - half + shift), new V2(c.x + half - shift, c.z + half)));
            lines.Add(new DrawLineInfo(Red, new V2(c.x - half + shift, c.z - half), new V2(c.x + half, c.z + half - shift)));
        }
    }

    [NoCaller("for pictures of the field while one looks for a fault")]
    public static void drawTriangle(GridIndex corner1, GridIndex corner2, GridIndex corner3, List<DrawLineInfo> lines)
    {
        var a = AstarDef.getCenterPointPos(corner1);
        var b = AstarDef.getCenterPointPos(corner2);
        var c = AstarDef.getCenterPointPos(corner3);
        lines.Add(new DrawLineInfo(Red, a, b));
        lines.Add(new DrawLineInfo(Red, b, c));
        lines.Add(new DrawLineInfo(Red, c, a));
    }

    /// <summary>The direction to the target and the positions still ahead in this step.</summary>
    public static void drawPath(AstarObjInPath obj, List<DrawLineInfo> lines)
    {
        lines.Add(new DrawLineInfo(Yellow, obj.m.monster.logicPosV2, obj.way.targetCenter));
        // Starts one past the next position to be taken, as each line needs two: with frameArrI 3
        // and frameArrCount 6 it joins 3 to 4 and 4 to 5. A single position left gives no line.
        for (var i = obj.move.frameArrI + 1; i < obj.move.frameArrCount; i++)
        {
            lines.Add(new DrawLineInfo(Green, obj.move.framePosArr[i - 1], obj.move.framePosArr[i]));
        }
    }

    public static void drawTargetPoints(AstarTargetAdmin.TargetCirclePoints ti, List<DrawLineInfo> lines)
    {
        if (ti == null || ti.ptLen == 0)
        {
            return;
        }

        // The first point has only its spoke to the centre; each later one adds a spoke and a line
        // from its predecessor. The last is not joined to the first, so 4 points give 7 lines.
        lines.Add(new DrawLineInfo(Red, ti.pointBuf[0].worldPos, ti.centerPt));
        for (var i = 1; i < ti.ptLen; i++)
        {
            lines.Add(new DrawLineInfo(Red, ti.pointBuf[i - 1].worldPos, ti.pointBuf[i].worldPos));
            lines.Add(new DrawLineInfo(Red, ti.pointBuf[i].worldPos, ti.centerPt));
        }
    }

    /// <summary>Hands the lines to a debug view in world units, the latest first, with the colour only where it changes.</summary>
    public static void drawGizmos(List<DrawLineInfo> lines, Action<Vector4> setColor, Action<Vector3, Vector3> drawLine)
    {
        var color = new Vector4(0, 0, 0, 1);
        for (var i = lines.Count - 1; i >= 0; i--)
        {
            var line = lines[i];
            // Neighbours in the list that share a colour cost one setColor call, so lines are best
            // added in runs of one colour.
            if (line.color != color)
            {
                color = line.color;
                setColor(color);
            }

            drawLine(AstarDef.v2ToV3(line.v1, line.y + DrawY), AstarDef.v2ToV3(line.v2, line.y + DrawY));
        }
    }
}
