namespace Ostrel;

/// <summary>A build area in logic units: a grid of square blocks. A fighter covers two by two of them.</summary>
public sealed class BarrackLogic
{
    public const int kInvalidIndex = -1;

    /// <summary>The edge of a block.</summary>
    public const int kSegmentLength = 1500;
    public const int kBlockHalfWidth = 750;

    private readonly BarrackBlock range_;

    /// <summary>By column (along x) and row (along z).</summary>
    private readonly BarrackBlock[,] blocks_;

    public readonly int width_segment, height_segment;

    /// <summary>Set when a player takes the seat.</summary>
    public BarrackDir direction = new(BarrackDir.Type.kUnk);

    /// <param name="bounds">Gives the rectangle, in world units.</param>
    /// <param name="localScale">Gives the number of blocks.</param>
    public BarrackLogic(Bounds bounds, Vector3 localScale)
    {
        range_ = new BarrackBlock(AstarDef.v3ToV2(bounds.Centre), AstarDef.v3ToV2(bounds.Size));
        var scale = AstarDef.v3ToV2(localScale);
        width_segment = (scale.x + kSegmentLength - 1) / kSegmentLength;
        height_segment = (scale.z + kSegmentLength - 1) / kSegmentLength;
        blocks_ = new BarrackBlock[width_segment, height_segment];
        for (var w = 0; w < width_segment; w++)
        {
            for (var h = 0; h < height_segment; h++)
            {
                V2 center = new(range_.min.x + kBlockHalfWidth + w * kSegmentLength, range_.min.z + kBlockHalfWidth + h * kSegmentLength);
                blocks_[w, h] = new BarrackBlock(center, new V2(kSegmentLength, kSegmentLength));
            }
        }
    }

    /// <summary>Where the first fighter stands that is built for an idle player.</summary>
    public V2 autoBuildPos => getBlockCenter(1, height_segment / 2 - 1);

    /// <summary>Edges included.</summary>
    public bool isInside(int x, int z) => range_.contains(x, z);

    public bool isInside(V2 point) => range_.contains(point.x, point.z);

    /// <returns>False, with invalid indexes, for a point on no block.</returns>
    public bool getBlockIndex(int x, int z, out int wIndex, out int hIndex)
    {
        wIndex = hIndex = kInvalidIndex;
        int dx = x - range_.min.x, dz = z - range_.min.z;
        if (dx < 0 || dz < 0 || dx / kSegmentLength >= width_segment || dz / kSegmentLength >= height_segment)
        {
            return false;
        }

        wIndex = dx / kSegmentLength;
        hIndex = dz / kSegmentLength;
        return true;
    }

    /// <returns>The zero point off the grid.</returns>
    public V2 getBlockCenter(int w, int h)
    {
        if (isBlock(w, h))
        {
            return blocks_[w, h].center;
        }

        Logger.Assert(false, "no block:" + w + "_" + h);
        return AstarDef.v2Zero;
    }

    public void setBlockUsed(int w, int h, int monsterID)
    {
        if (isBlock(w, h))
        {
            blocks_[w, h].setUsed(monsterID);
        }
    }

    public void resetBlock(int w, int h, int monsterID)
    {
        if (isBlock(w, h))
        {
            blocks_[w, h].Reset(monsterID);
        }
    }

    /// <summary>Off the grid nothing is free.</summary>
    public bool isBlockUsed(int w, int h) => !isBlock(w, h) || blocks_[w, h].used;

    public int blockUsedBy(int wIndex, int hIndex) => isBlock(wIndex, hIndex) ? blocks_[wIndex, hIndex].usedBy : 0;

    private bool isBlock(int w, int h) => w >= 0 && w < width_segment && h >= 0 && h < height_segment;
}
