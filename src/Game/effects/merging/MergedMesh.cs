namespace Ostrel.Game;

/// <summary>What a thread has merged, on its way to the renderer.</summary>
internal sealed record MergedMesh(
    Vector3[] Vertices, Vector3[] Normals, Vector2[] TextureCoordinates, Vector4[] Colours, int[] Triangles, BoneWeight[] Weights, Matrix4x4[] BindPoses, SceneObject?[] Bones)
{
    internal void moveTo(Mesh mesh)
    {
        (mesh.Positions, mesh.Normals, mesh.TextureCoordinates, mesh.Colours) = (Vertices, Normals, TextureCoordinates, Colours);
        (mesh.Triangles, mesh.Weights, mesh.BindPoses) = (Triangles, Weights, BindPoses);
    }
}
