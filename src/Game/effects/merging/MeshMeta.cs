namespace Ostrel.Game;

/// <summary>A renderer's mesh as it was when it came, for the thread that merges: later changes don't reach it.</summary>
public sealed class MeshMeta
{
    public readonly Vector3[] vertices, normals;
    public readonly Vector2[] uvs;
    public readonly Vector4[] colours;
    public readonly int[] triangles;
    public readonly BoneWeight[] boneWeights;
    public readonly Matrix4x4[] bindposes;
    public readonly SceneObject?[] bones;

    /// <summary>The renderer's id.</summary>
    public int Index { get; }
    public string Name { get; }

    public MeshMeta(SkinnedRenderer renderer)
    {
        (Index, Name) = (renderer.Id, renderer.Object.Name);
        var mesh = renderer.Mesh ?? new Mesh();
        (vertices, normals, uvs, colours) = ([.. mesh.Positions], [.. mesh.Normals], [.. mesh.TextureCoordinates], [.. mesh.Colours]);
        (triangles, boneWeights, bindposes, bones) = ([.. mesh.Triangles], [.. mesh.Weights], [.. mesh.BindPoses], [.. renderer.Bones]);
    }

    public override string ToString() => Name;
}
