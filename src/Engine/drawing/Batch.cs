namespace Ostrel.Engine;

/// <summary>Things that one draw call shows: the same mesh, drawn in the same way with textures of one array.</summary>
internal sealed class Batch(Mesh mesh, Surface surface, TextureArray? texture, bool skinned)
{
    private Instance[] instances = new Instance[4];

    internal Mesh Mesh => mesh;
    internal Surface Surface => surface;

    /// <summary>None for plain colours.</summary>
    internal TextureArray? Texture => texture;
    internal bool Skinned => skinned;

    /// <summary>How many were found so far for the picture that is being prepared.</summary>
    internal int Count { get; private set; }

    internal Span<Instance> Add(int count)
    {
        if (Count + count > instances.Length)
        {
            Array.Resize(ref instances, Math.Max(Count + count, instances.Length * 2));
        }

        Count += count;
        return instances.AsSpan(Count - count, count);
    }

    /// <summary>Puts them behind those of the other batches and is empty again.</summary>
    internal BatchPart MoveTo(StreamBuffer<Instance> all)
    {
        var part = new BatchPart(this, all.Count, Count);
        instances.AsSpan(0, Count).CopyTo(all.Add(Count));
        Count = 0;
        return part;
    }
}
