namespace Ostrel.Game;

/// <summary>One of the four cells of a footprint, and the block below it.</summary>
public sealed class Chunk(Vector3 center)
{
    /// <summary>From the middle of the footprint.</summary>
    public readonly Vector3 center = center;

    public int widthIndex = BarrackLogic.kInvalidIndex, heightIndex = BarrackLogic.kInvalidIndex;

    /// <summary>None beside all build areas.</summary>
    public BarrackLogic? barrack;

    /// <summary>A fighter may stand here.</summary>
    public bool isValid = true;

    /// <summary>Who stands on the block; 0 for nobody.</summary>
    public int usedBy => barrack?.blockUsedBy(widthIndex, heightIndex) ?? 0;

    /// <summary>Finds the block below the cell.</summary>
    /// <param name="basePosition">The middle of the footprint.</param>
    /// <param name="first">An area to look in before all others; may be none.</param>
    public bool locate(Vector3 basePosition, Barrack[] barracks, BarrackLogic? first = null)
    {
        var point = AstarDef.v3ToV2(basePosition + center);
        var area = first?.getBlockIndex(point.x, point.z, out _, out _) == true
            ? first
            : Array.Find(barracks, barrack => barrack.logic.getBlockIndex(point.x, point.z, out _, out _))?.logic;
        if (area == null)
        {
            return false;
        }

        area.getBlockIndex(point.x, point.z, out widthIndex, out heightIndex);
        barrack = area;
        return true;
    }

    public void leave()
    {
        barrack = null;
        widthIndex = heightIndex = BarrackLogic.kInvalidIndex;
    }

    /// <summary>The middle of the footprint, if this cell lies on its block: the corner that the four blocks share.</summary>
    public V2 getBlockCenter()
    {
        if (barrack == null)
        {
            Logger.Assert(false, "a cell beside all build areas");
            return AstarDef.v2Zero;
        }

        return barrack.getBlockCenter(widthIndex, heightIndex) + new V2(towardsMiddle(center.X), towardsMiddle(center.Z));
    }

    public void setDone(int monsterID) => barrack?.setBlockUsed(widthIndex, heightIndex, monsterID);

    public void reset(int monsterID)
    {
        if (isValid)
        {
            barrack?.resetBlock(widthIndex, heightIndex, monsterID);
        }
    }

    private static int towardsMiddle(float from) => from > 0 ? -BarrackLogic.kBlockHalfWidth : BarrackLogic.kBlockHalfWidth;
}
