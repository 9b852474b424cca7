namespace Ostrel.Game;

/// <summary>Finds a free place for a fighter's footprint of two by two blocks, from the middle row of an area on.</summary>
public sealed class BlockFinder(Barrack[] barracks)
{
    /// <summary>Searches the area that holds the point first. The zero point stands for none.</summary>
    /// <param name="findResultInvoker">Gets the footprint's centre, the corner that its blocks share.</param>
    public bool find(V2 baseV2, Action<V2> findResultInvoker)
    {
        if (baseV2 != AstarDef.v2Zero)
        {
            var first = Array.Find(barracks, barrack =>
                barrack.logic.isInside(baseV2) && barrack.logic.getBlockIndex(baseV2.x, baseV2.z, out _, out _));
            if (first != null && findIn(first.logic, findResultInvoker))
            {
                return true;
            }
        }

        return Array.Exists(barracks, barrack => findIn(barrack.logic, findResultInvoker));
    }

    /// <summary>The free place that lies nearest to a point.</summary>
    /// <param name="apart">So many blocks stay free between it and the others.</param>
    /// <param name="suits">Asked of nearer and nearer places; may be none.</param>
    /// <returns>None when all is taken.</returns>
    public V2? findNearest(V2 point, int apart, Func<V2, bool>? suits = null)
    {
        V2? nearest = null;
        var least = long.MaxValue;
        foreach (var area in barracks)
        {
            for (var w = 0; w < area.logic.width_segment; w++)
            {
                for (var h = 0; h < area.logic.height_segment; h++)
                {
                    if (isFree(area.logic, w, h) && isAlone(area.logic, w, h) && footprint(area.logic, w, h) is var place && distance(place) is var way && way < least
                        && suits?.Invoke(place) != false)
                    {
                        (nearest, least) = (place, way);
                    }
                }
            }
        }

        return nearest;

        bool isAlone(BarrackLogic area, int w, int h)
        {
            for (var column = w - apart; column < w + 2 + apart; column++)
            {
                for (var row = h - apart; row < h + 2 + apart; row++)
                {
                    if (area.blockUsedBy(column, row) != 0)
                    {
                        return false;
                    }
                }
            }

            return true;
        }

        long distance(V2 place) => (long)(place.x - point.x) * (place.x - point.x) + (long)(place.z - point.z) * (place.z - point.z);
    }

    /// <summary>From the middle row forwards, then backwards; in an aisle area by columns instead.</summary>
    private static bool findIn(BarrackLogic area, Action<V2> found)
    {
        var byColumns = area.direction.type is not (BarrackDir.Type.kUp or BarrackDir.Type.kDown);
        var lines = byColumns ? area.width_segment : area.height_segment;
        for (var line = lines / 2; line < lines; line++)
        {
            if (findInLine(area, byColumns, line, found))
            {
                return true;
            }
        }

        for (var line = lines / 2; line >= 1; line--)
        {
            if (findInLine(area, byColumns, line, found))
            {
                return true;
            }
        }

        return false;
    }

    private static bool findInLine(BarrackLogic area, bool byColumns, int line, Action<V2> found)
    {
        var length = byColumns ? area.height_segment : area.width_segment;
        for (var i = 0; i < length; i++)
        {
            var (w, h) = byColumns ? (line, i) : (i, line);
            if (isFree(area, w, h))
            {
                found(footprint(area, w, h));
                return true;
            }
        }

        return false;
    }

    private static bool isFree(BarrackLogic area, int w, int h) =>
        !(area.isBlockUsed(w, h) || area.isBlockUsed(w + 1, h) || area.isBlockUsed(w, h + 1) || area.isBlockUsed(w + 1, h + 1));

    private static V2 footprint(BarrackLogic area, int w, int h) =>
        area.getBlockCenter(w, h) + new V2(BarrackLogic.kBlockHalfWidth, BarrackLogic.kBlockHalfWidth);
}
