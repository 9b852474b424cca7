namespace Ostrel;

/// <summary>A unit's way to its target: where it leads, how near is near enough, and the next cells of a searched route.</summary>
public class AstarPathInfo
{
    private const int RadiusBits = AstarDef.ORBytes;
    private const int CentreBits = 26;
    private const long DistanceMask = ((1L << AstarDef.TCBytes) - 1) << RadiusBits;

    /// <summary>Where the target stood when the way was set.</summary>
    public V2 targetCenter;

    /// <summary>The stop distance in use, in cells; a wider one than the target's own after a fallback.</summary>
    public int targetRadiusCells;

    /// <summary>Names the circle of stop points that the unit shares with others; 0 for none.</summary>
    public long targetKey;
    public long targetDistSquare;

    /// <summary>Below this squared distance arrival is tested in every frame.</summary>
    public long targetNearbyDistSquare;
    public GridIndex[]? routePoints;
    public int routeI;
    public int routePointCount;
    public int totalRouteLen;

    /// <summary>Wider stop distances already tried for this target.</summary>
    public readonly List<int> changeRadiusHis = [];
    public LastCloseI? closeI;

    /// <summary>Attempts to wait before another search for a way around friends.</summary>
    public byte detourPause;

    public void clear()
    {
        routeI = 0;
        routePointCount = 0;
        totalRouteLen = 0;
        closeI = null;
        detourPause = 0;
    }

    public void resetAll(AstarObjAdmin objAdmin, int monsterID, int attackRadius, AstarTargetInfo target)
    {
        clear();
        targetCenter = target.targetMovedTo;
        targetRadiusCells = target.stopDistCells;
        targetDistSquare = target.stopDistSquare;
        targetNearbyDistSquare = target.nearbyDistSquare;
        changeRadiusHis.Clear();
        if (targetKey != 0)
        {
            objAdmin.targetAdmin_.removeTargetInfo(targetKey, monsterID);
        }

        targetKey = makeKey(targetCenter, targetRadiusCells, attackRadius);
    }

    /// <summary>Takes another stop distance; false when it is in use or was tried before in vain.</summary>
    public bool changeRadius(AstarTargetAdmin targetAdmin, int monsterID, AstarTargetInfo target, int stopDistCells,
        long stopDistSquare, long nearbyDistSquare)
    {
        if (stopDistCells == targetRadiusCells)
        {
            return false;
        }

        if (stopDistCells != target.stopDistCells)
        {
            if (changeRadiusHis.Contains(stopDistCells))
            {
                return false;
            }

            changeRadiusHis.Insert(0, stopDistCells);
        }

        clear();
        if (targetKey != 0)
        {
            targetAdmin.removeTargetInfo(targetKey, monsterID);
        }

        targetRadiusCells = stopDistCells;
        targetDistSquare = stopDistSquare;
        targetNearbyDistSquare = nearbyDistSquare;
        targetKey = (targetKey & ~DistanceMask) | (((long)stopDistCells << RadiusBits) & DistanceMask);
        return true;
    }

    /// <summary>From the lowest bit: radius value (4), stop distance in cells (8), z (26) and x (26) of the centre.</summary>
    internal static long makeKey(V2 center, int stopDistCells, int attackRadius)
    {
        const int limit = 1 << CentreBits;
        if ((uint)center.x >= limit)
        {
            Logger.Assert(false, "Invalid targetCenter.x:" + center.x);
        }

        if ((uint)center.z >= limit)
        {
            Logger.Assert(false, "Invalid targetCenter.z:" + center.z);
        }

        if ((uint)stopDistCells >= 1 << AstarDef.TCBytes)
        {
            Logger.Assert(false, "Invalid radius:" + stopDistCells);
        }

        if ((uint)attackRadius >= 1 << RadiusBits)
        {
            Logger.Assert(false, "Invalid attackRadius:" + attackRadius);
        }

        return ((long)center.x << (AstarDef.RBytes + CentreBits)) | ((long)center.z << AstarDef.RBytes) |
            ((long)stopDistCells << RadiusBits) | (long)attackRadius;
    }
}
