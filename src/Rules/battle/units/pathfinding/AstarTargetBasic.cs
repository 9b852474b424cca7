namespace Ostrel;

/// <summary>The cells of a ring around a unit, the points of a circle around a target, and the order in which to try them.</summary>
public class AstarTargetBasic
{
    private const int RingLen = 16;

    /// <summary>An offset of a circle's point from its centre.</summary>
    public struct VAndAngle
    {
        public V2 v;
        public int angle;
    }

    /// <summary>A place to which a unit may step: a point of a target's circle, or a cell of the ring around the unit.</summary>
    public class PointOnCircle
    {
        public V2 localPos;
        public V2 worldPos;
        public GridIndex localIndex;
        public GridIndex worldIndex;
        public int angle;

        /// <summary>The unit that stopped here; 0 while the point is free.</summary>
        public int existedOid;
        public bool outOfPlane;

        public bool free => existedOid == 0 && !outOfPlane;
    }

    // Distances of the ring cells in the first quarter; the last one closes the quarter.
    private static readonly GridIndex[] moveDist1_ = [new(2, 0), new(2, 1), new(2, 2), new(1, 2), new(0, 2)];
    private static readonly GridIndex[] moveDist2_ = [new(3, 0), new(3, 1), new(2, 2), new(1, 3), new(0, 3)];
    private static readonly PointOnCircle[] moveOff1_ = makeRing(moveDist1_);
    private static readonly PointOnCircle[] moveOff2_ = makeRing(moveDist2_);

    private int[] optionIndexOrder_ = new int[128];

    private static PointOnCircle[] makeRing(GridIndex[] quarter)
    {
        var ring = new PointOnCircle[RingLen];
        for (var i = 0; i < 4; i++)
        {
            var position = new V2(quarter[i].x * AstarDef.GridCellSize, quarter[i].z * AstarDef.GridCellSize);
            ring[i] = new PointOnCircle { localPos = position, localIndex = quarter[i], angle = AstarMath.angle(position) };
        }

        for (var i = 4; i < RingLen; i++)
        {
            var before = ring[i - 4];
            var position = new V2(-before.localPos.z, before.localPos.x);
            ring[i] = new PointOnCircle
            {
                localPos = position,
                localIndex = new GridIndex(position.x / AstarDef.GridCellSize, position.z / AstarDef.GridCellSize),
                angle = before.angle + AstarMath.Angle90,
            };
        }

        return ring;
    }

    [NoCaller("for units of other sizes")]
    public GridIndex[]? getMoveDistanceOptions(int r) => r >= 3 ? moveDist2_ : supported(r) ? moveDist1_ : null;

    /// <summary>The 16 cells around a unit to which it may step, by ascending angle.</summary>
    public PointOnCircle[]? getMoveOffsetOptions(int r) => r >= 3 ? moveOff2_ : supported(r) ? moveOff1_ : null;

    private static bool supported(int r)
    {
        if (r == 1)
        {
            Logger.Assert(false, "Do not support r1");
        }

        return r != 1;
    }

    /// <summary>Whether a unit may reach a circle point that many cells away in one step.</summary>
    public static bool inOneStep(int r, int dx, int dz)
    {
        var x = Math.Abs(dx);
        var z = Math.Abs(dz);
        return r switch
        {
            < 2 => false,
            2 => x <= 2 && z <= 2,
            _ => x <= 3 && z <= 3 && x + z <= 4,
        };
    }

    /// <summary>Spreads units of a body radius evenly over a circle.</summary>
    public static VAndAngle[] computePointOnCircle(int circleR, long radiusLenKey)
    {
        var between = AstarMath.angleOfPointsOnCircle(2 * radiusLenKey, circleR);
        var count = AstarMath.Angle360 / between;
        if (count > 9 && count * between < AstarMath.Angle360)
        {
            count++;
        }

        var step = AstarMath.Angle360 / count;
        var points = new VAndAngle[count];
        for (var i = 0; i < count; i++)
        {
            points[i] = new VAndAngle { v = AstarMath.rotate(new V2(circleR, 0), i * step), angle = i * step };
        }

        return points;
    }

    /// <summary>The point whose direction is closest to a vector's.</summary>
    public int getCloseIOnCircle(PointOnCircle[] options, int ptLen, V2 targetPointToCircleCenter, out int angleToTarget)
    {
        angleToTarget = AstarMath.angle(targetPointToCircleCenter);
        var after = lower_bound(options, angleToTarget, ptLen);
        if (after == ptLen)
        {
            after = 0;
        }

        var before = after == 0 ? ptLen - 1 : after - 1;
        return AstarMath.angleDistance(angleToTarget, options[before].angle) < AstarMath.angleDistance(angleToTarget, options[after].angle)
            ? before
            : after;
    }

    /// <summary>First index below <paramref name="count"/> whose angle is not below the given one, or the count.</summary>
    public static int lower_bound(PointOnCircle[] values, int angle, int count)
    {
        var first = 0;
        while (count > 0)
        {
            var half = count / 2;
            if (values[first + half].angle < angle)
            {
                first += half + 1;
                count -= half + 1;
            }
            else
            {
                count = half;
            }
        }

        return first;
    }

    /// <summary>
    /// The free points from the closest one outward, one step to this side and one to that. A side ends where the ground
    /// does, and with <paramref name="distAngleLimit"/> at a quarter turn from the target's direction.
    /// </summary>
    /// <returns>A buffer that the next call reuses.</returns>
    public int[] getOptionIndexOrder(PointOnCircle[] options, int ptLen, int closeI, int angleToTarget, bool distAngleLimit, out int orderLen)
    {
        if (optionIndexOrder_.Length < ptLen)
        {
            optionIndexOrder_ = new int[ptLen / 32 * 32 + 32];
        }

        var order = optionIndexOrder_;
        orderLen = 0;
        if (options[closeI].free)
        {
            order[orderLen++] = closeI;
        }

        var below = closeI == 0 ? ptLen - 1 : closeI - 1;
        var above = closeI == ptLen - 1 ? 0 : closeI + 1;
        var downFirst = AstarMath.angleDistance(options[below].angle, angleToTarget) < AstarMath.angleDistance(options[above].angle, angleToTarget);
        var downActive = true;
        var upActive = true;
        var down = downFirst;
        for (var turn = 1; turn < ptLen && (downActive || upActive); turn++)
        {
            var i = down ? below : above;
            var point = options[i];
            if (point.outOfPlane || (distAngleLimit && AstarMath.angleDistance(point.angle, angleToTarget) > AstarMath.Angle90))
            {
                if (down)
                {
                    downActive = false;
                }
                else
                {
                    upActive = false;
                }
            }
            else if (point.existedOid == 0)
            {
                order[orderLen++] = i;
            }

            if (down)
            {
                below = below == 0 ? ptLen - 1 : below - 1;
            }
            else
            {
                above = above == ptLen - 1 ? 0 : above + 1;
            }

            if (down ? upActive : downActive)
            {
                down = !down;
            }
        }

        return order;
    }
}
