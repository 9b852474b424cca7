namespace Ostrel.Game;

/// <summary>Finds a free place for a fighter's footprint of two by two blocks, as near as it goes to the middle of an area.</summary>
public sealed class BlockFinder(Barrack[] barracks)
{
    /// <summary>Searches the area that holds the point first. The zero point stands for none.</summary>
    /// <param name="findResultInvoker">Gets the footprint's centre, the corner that its blocks share.</param>
    public bool find(V2 baseV2, Action<V2> findResultInvoker)
    {
        if (barracks == null || findResultInvoker == null)
        {
            return false;
        }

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
            if (area.isBlockUsed(w, h) || area.isBlockUsed(w + 1, h) || area.isBlockUsed(w, h + 1) || area.isBlockUsed(w + 1, h + 1))
            {
                continue;
            }

            found(area.getBlockCenter(w, h) + new V2(BarrackLogic.kBlockHalfWidth, BarrackLogic.kBlockHalfWidth));
            return true;
        }

        return false;
    }
}
