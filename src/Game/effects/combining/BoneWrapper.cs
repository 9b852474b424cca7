namespace Ostrel.Game;

/// <summary>A unit that its kind's manager shows.</summary>
public sealed class BoneWrapper(SkinnedRenderer renderer)
{
    public readonly SkinnedRenderer owner = renderer;

    /// <summary>None once it has left: the combiner's thread may still hold the unit.</summary>
    public volatile SceneObject?[] bones = renderer.Bones;
}
