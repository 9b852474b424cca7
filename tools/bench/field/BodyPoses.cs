using Ostrel.Stage;

namespace Ostrel.Bench;

/// <summary>The toy's walk as other libraries take it: where each bone stands in the whole body, step by step.</summary>
internal static class BodyPoses
{
    internal static int Bones => WalkingToy.Walk.Bones.Length;
    internal static Matrix4x4[][] Steps { get; } = Make();

    private static Matrix4x4[][] Make()
    {
        // One toy that takes each pose shows where the bones come to stand.
        var toy = WalkingToy.Make(Vector3.Zero, 0);
        var skin = toy.Get<SkinnedRenderer>()!;
        var walk = WalkingToy.Walk;
        var steps = new Matrix4x4[walk.Steps][];
        for (var step = 0; step < steps.Length; step++)
        {
            for (var bone = 0; bone < Bones; bone++)
            {
                var pose = walk.Poses[step * Bones + bone];
                (skin.Bones[bone]!.LocalPosition, skin.Bones[bone]!.LocalRotation) = (pose.Position, pose.Rotation);
            }

            steps[step] = Array.ConvertAll(skin.Bones, static bone => bone!.WorldMatrix);
        }

        toy.ReleaseNow();
        return steps;
    }
}
