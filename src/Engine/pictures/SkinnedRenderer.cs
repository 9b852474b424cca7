namespace Ostrel.Engine;

/// <summary>
/// Draws a mesh that bones move: a vertex stands at the weighted sum of each bone's world matrix times its bind pose. Where
/// the renderer itself stands has no influence. Missing bones leave their vertices where the mesh has them.
/// </summary>
public sealed class SkinnedRenderer : MeshRenderer
{
    /// <summary>In the order of the mesh's bind poses. They may belong to many objects.</summary>
    public SceneObject?[] Bones = [];
}
