namespace Ostrel.Game;

/// <summary>What all units of a kind have in common, taken from the first one.</summary>
public sealed class RenderContext(Mesh mesh)
{
    public readonly Mesh mesh = mesh;

    /// <summary>Of one unit.</summary>
    public readonly int bonesLength = mesh.BindPoses.Length;

    /// <summary>What has another body must not turn into this kind.</summary>
    public bool fits(SkinnedRenderer renderer) => bonesLength > 0 && renderer.Mesh == mesh && renderer.Bones.Length == bonesLength;
}
