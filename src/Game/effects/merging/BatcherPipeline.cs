namespace Ostrel.Game;

/// <summary>Merges its members' meshes on one thread and hands the result over on another.</summary>
public sealed class BatcherPipeline
{
    private readonly Lock metas_locker_ = new();
    private readonly Dictionary<int, MeshMeta> meta_container_ = [];

    // Only the thread that merges touches these. They keep their room from one time to the next.
    private readonly List<MeshMeta> meta_swapper_ = [];
    private readonly List<Vector3> vertices_ = [], normals = [];
    private readonly List<Vector2> uvs_ = [];
    private readonly List<Vector4> colours = [];
    private readonly List<int> triangles_ = [];
    private readonly List<BoneWeight> bone_weights_ = [];
    private readonly List<Matrix4x4> bind_poses_ = [];
    private readonly List<SceneObject?> bones_ = [];

    /// <summary>Waits for the main thread; a later one takes its place.</summary>
    private MergedMesh? result_;

    /// <summary>Of all members, merged or not.</summary>
    public int vertices { get; private set; }
    public bool isAvailable => meta_container_.Count > 0;
    [NoCaller("for a screen that waits for its figures")]
    public bool isDone => Volatile.Read(ref result_) != null;

    public void addPending(MeshMeta meta)
    {
        lock (metas_locker_)
        {
            if (meta_container_.TryAdd(meta.Index, meta))
            {
                vertices += meta.vertices.Length;
            }
        }
    }

    public void removePending(int index)
    {
        lock (metas_locker_)
        {
            if (meta_container_.Remove(index, out var meta))
            {
                vertices -= meta.vertices.Length;
            }
        }
    }

    /// <summary>On the thread that merges.</summary>
    public void onMeshUpdateHandler()
    {
        _cleanupBuffer();
        lock (metas_locker_)
        {
            meta_swapper_.AddRange(meta_container_.Values);
        }

        meta_swapper_.ForEach(_combineToBuffer);
        _postCommand();
    }

    /// <summary>On the main thread: shows the latest result, if there is a new one.</summary>
    public void onCommandHandler(Mesh mesh, SkinnedRenderer renderer)
    {
        if (Interlocked.Exchange(ref result_, null) is { } merged)
        {
            merged.moveTo(mesh);
            renderer.Bones = merged.Bones;
            renderer.Enabled = merged.Vertices.Length > 0;
        }
    }

    private void _cleanupBuffer()
    {
        meta_swapper_.Clear();
        vertices_.Clear();
        normals.Clear();
        uvs_.Clear();
        colours.Clear();
        triangles_.Clear();
        bone_weights_.Clear();
        bind_poses_.Clear();
        bones_.Clear();
    }

    private void _combineToBuffer(MeshMeta meta)
    {
        var (firstVertex, firstBone) = (vertices_.Count, bones_.Count);
        vertices_.AddRange(meta.vertices);

        // What some meshes lack must not shift what others have.
        var count = vertices_.Count;
        append(normals, meta.normals, count, Vector3.UnitY);
        append(uvs_, meta.uvs, count, default);
        append(colours, meta.colours, count, Vector4.One);
        append(bone_weights_, meta.boneWeights, count, default);
        for (var i = firstVertex; i < count; i++)
        {
            var weight = bone_weights_[i];
            weight.Bone0 += firstBone;
            weight.Bone1 += firstBone;
            weight.Bone2 += firstBone;
            weight.Bone3 += firstBone;
            bone_weights_[i] = weight;
        }

        foreach (var corner in meta.triangles)
        {
            triangles_.Add(corner + firstVertex);
        }

        bind_poses_.AddRange(meta.bindposes);
        append(bones_, meta.bones, bind_poses_.Count, null);
    }

    private void _postCommand() => Interlocked.Exchange(ref result_, new MergedMesh(
        [.. vertices_], [.. normals], [.. uvs_], [.. colours], [.. triangles_], [.. bone_weights_], [.. bind_poses_], [.. bones_]));

    /// <summary>Fills up or cuts off, so that the list is as long as the others.</summary>
    private static void append<T>(List<T> list, T[] values, int count, T otherwise)
    {
        list.AddRange(values.AsSpan(0, Math.Min(values.Length, count - list.Count)));
        while (list.Count < count)
        {
            list.Add(otherwise);
        }
    }
}
