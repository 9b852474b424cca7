namespace Ostrel.Engine;

/// <summary>
/// How the bones of a model move in one clip: the poses of all bones at even steps of time. Between two steps bones glide.
/// </summary>
public sealed class Motion : Asset
{
    /// <summary>Names of the objects below the one that carries the <see cref="ModelAnimation"/>.</summary>
    public string[] Bones = [];

    /// <summary>Step by step; within a step one for each bone, in the order of <see cref="Bones"/>.</summary>
    public Pose[] Poses = [];

    /// <summary>Steps a second. The first pose stands at time 0, the last one at the clip's end.</summary>
    public float Rate = 30;

    public int Steps => Bones.Length == 0 ? 0 : Poses.Length / Bones.Length;
    public float Length => Math.Max(0, Steps - 1) / Rate;
}
