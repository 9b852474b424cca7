namespace Ostrel;

/// <summary>A rectangle of a build area, in logic units, and who stands on it.</summary>
public sealed class BarrackBlock(V2 center, V2 size)
{
    /// <summary>An occupant that anybody's reset removes.</summary>
    private const int Reserved = -1;

    public readonly V2 center = center, size = size, min = new(center.x - size.x / 2, center.z - size.z / 2);

    /// <summary>The monster whose footprint covers the block, 0 for none. The view writes it, both threads read it.</summary>
    private volatile int usedBy_;

    public int usedBy => usedBy_;
    public bool used => usedBy_ != 0;

    /// <summary>Edges included.</summary>
    public bool contains(int x, int z) => x >= min.x && x <= min.x + size.x && z >= min.z && z <= min.z + size.z;

    /// <summary>Replaces whoever was there.</summary>
    public void setUsed(int monsterID)
    {
        if (monsterID != 0)
        {
            usedBy_ = monsterID;
        }
    }

    /// <summary>Frees the block unless another monster holds it.</summary>
    public void Reset(int monsterID)
    {
        var occupant = usedBy_;
        if (occupant == monsterID || occupant == Reserved)
        {
            Interlocked.CompareExchange(ref usedBy_, 0, occupant);
        }
    }
}
