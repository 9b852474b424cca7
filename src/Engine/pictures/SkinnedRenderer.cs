namespace Ostrel.Engine;

/// <summary>
/// Draws a mesh that bones move: a vertex stands at the weighted sum of each bone's world matrix times its bind pose. Where
/// the renderer itself stands has no influence. What hangs on a missing bone alone is not seen.
/// </summary>
public sealed class SkinnedRenderer : MeshRenderer
{
    /// <summary>
    /// In the order of the mesh's bind poses. They may belong to many objects. With the bones of several bodies, one body's behind
    /// another's, the mesh is drawn for each of them.
    /// </summary>
    public SceneObject?[] Bones = [];

    /// <summary>The mesh itself is made of several bodies, which may stand far from each other.</summary>
    public bool Merged;

    /// <summary>Around its surface as the bones stand now. That takes a look at every corner.</summary>
    public Bounds PosedBounds
    {
        get
        {
            if (Mesh is not { BindPoses.Length: > 0 } mesh)
            {
                return WorldBounds;
            }

            var bones = mesh.BindPoses.Zip(Bones, static (bind, bone) => bone.Alive() ? bind * bone.WorldMatrix : default).ToArray();
            return Bounds.Around([.. mesh.Positions.Zip(mesh.Weights, (corner, weight) => Vector3.Transform(corner, bones[weight.Bone0]) * weight.Weight0
                + Vector3.Transform(corner, bones[weight.Bone1]) * weight.Weight1 + Vector3.Transform(corner, bones[weight.Bone2]) * weight.Weight2
                + Vector3.Transform(corner, bones[weight.Bone3]) * weight.Weight3)]);
        }
    }

    internal int Bodies => Mesh is { BindPoses.Length: > 0 } mesh ? Math.Max(1, Bones.Length / mesh.BindPoses.Length) : 1;

    /// <summary>Where this frame's bone matrices begin on the graphics card.</summary>
    internal int FirstBone { get; set; }
    internal int BonesOfFrame { get; set; }

    /// <summary>Around the joints of this frame.</summary>
    internal Bounds Joints { get; set; }
}
