namespace Ostrel.Engine;

// Brings the bones to where the playing clips want them.
public sealed partial class ModelAnimation
{
    /// <summary>For each motion the objects that its bones are; a bone that the model lacks is none.</summary>
    private readonly Dictionary<Motion, SceneObject?[]> bones = new();
    private Renderer? shown;

    /// <summary>Each frame does so by itself. Whoever measures a body in a pose that has just begun can't wait for it.</summary>
    public void MoveBones()
    {
        // Each clip pulls the bones from where the ones before have put them, so that the shares come out as the weights.
        var soFar = 0f;
        foreach (var state in Clips)
        {
            if (state is not { Playing: true, Weight: > 0, Motion: { Steps: > 0 } motion })
            {
                continue;
            }

            soFar += state.Weight;
            Apply(motion, BonesOf(motion), state.Time, state.Weight / soFar);
        }
    }

    private bool Seen => shown is { Working: true } || (shown = WorkingRenderer(Object)) != null;

    private static Renderer? WorkingRenderer(SceneObject thing)
    {
        for (var i = 0; i < thing.Components.Count; i++)
        {
            if (thing.Components[i] is Renderer { Working: true } renderer)
            {
                return renderer;
            }
        }

        for (var i = 0; i < thing.Children.Count; i++)
        {
            if (WorkingRenderer(thing.Children[i]) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    private static void Apply(Motion motion, SceneObject?[] bones, float time, float share)
    {
        var exact = Math.Clamp(time * motion.Rate, 0, motion.Steps - 1);
        var step = (int)exact;
        var between = exact - step;
        var from = motion.Poses.AsSpan(step * bones.Length, bones.Length);
        var to = step + 1 < motion.Steps ? motion.Poses.AsSpan((step + 1) * bones.Length, bones.Length) : from;
        for (var i = 0; i < bones.Length; i++)
        {
            if (bones[i] is not { } bone)
            {
                continue;
            }

            var pose = Mix(from[i], to[i], between);
            bone.LocalPose = share >= 1 ? pose : Mix(bone.LocalPose, pose, share);
        }
    }

    private static Pose Mix(in Pose a, in Pose b, float share) => new(
        Vector3.Lerp(a.Position, b.Position, share),
        Quaternion.Lerp(a.Rotation, b.Rotation, share),
        Vector3.Lerp(a.Scale, b.Scale, share));

    private SceneObject?[] BonesOf(Motion motion)
    {
        if (!bones.TryGetValue(motion, out var found))
        {
            bones.Add(motion, found = Array.ConvertAll(motion.Bones, name => Object.Below(name)));
        }

        return found;
    }
}
