/*
 * Joins the shapes of a model source into one mesh and samples its clips into poses at even steps.
 * Make places each shape at the joint of its bone, found by JointOf, and ties its corners wholly
 * to that bone, so shapes move rigidly. MakeClip then asks Sample for the value of each channel at
 * each step. Bones are referred to by their index in the source's list, which vertices and poses
 * share.
 */
namespace Ostrel.Pack;

/// <summary>Turns a model file into a skinned mesh with clips.</summary>
public static class ModelMaker
{
    public const int MostVertices = 500;

    /// <summary>Poses a second; between them bones glide.</summary>
    private const int Rate = 15;

    public static Model Make(string name, ModelSource source, IReadOnlyDictionary<string, Vector4>? colours = null)
    {
        var titles = source.Bones.Select(bone => bone.Name).ToList();
        // A bone without a parent has an empty name there, which IndexOf turns into -1. The joint
        // is relative to the parent.
        var bones = source.Bones.Select(bone => new Model.Bone(bone.Name, titles.IndexOf(bone.Parent), new Pose(bone.Joint * source.Scale, Quaternion.Identity, Vector3.One))).ToArray();
        var (positions, normals, paint, triangles, weights) = (new List<Vector3>(), new List<Vector3>(), new List<Vector4>(), new List<int>(), new List<BoneWeight>());
        foreach (var shape in source.Shapes)
        {
            var form = Forms.Make(shape.Form, shape.Top);
            var bone = titles.IndexOf(shape.Bone);
            var joint = JointOf(source, shape.Bone);
            var turn = Space.Turn(shape.Turn.X, shape.Turn.Y, shape.Turn.Z);
            // A name missing from the given colours yields a zero vector, so the test for W above
            // 0 lets the model's own colour through. A given colour with alpha 0 is passed over
            // likewise.
            var colour = colours?.GetValueOrDefault(shape.Colour) is { W: > 0 } changed ? changed
                : source.Colours.TryGetValue(shape.Colour, out var own) ? own
                : throw new InvalidDataException($"models/{name}.model: no colour is called {shape.Colour}");
            // Has to come before the positions are added, while their count is still the index of
            // this shape's first corner: after a box with 24 corners, corner 3 becomes 27.
            triangles.AddRange(form.Triangles.Select(corner => corner + positions.Count).ToArray());
            for (var i = 0; i < form.Positions.Count; i++)
            {
                positions.Add((joint + shape.Middle + Space.Rotate(turn, form.Positions[i] * shape.Size)) * source.Scale);
                // Normals are divided by the size where positions are multiplied, or they would
                // lean off stretched faces. No part of the size may therefore be 0.
                normals.Add(Forms.Unit(Space.Rotate(turn, form.Normals[i] / shape.Size)));
                paint.Add(colour);
                weights.Add(new BoneWeight { Bone0 = bone, Weight0 = 1 });
            }
        }

        return new Model
        {
            Name = name,
            Bones = bones,
            Clips = [.. source.Clips.Values.Select(clip => MakeClip(clip, bones, source.Scale))],
            Mesh = new Mesh
            {
                Name = name,
                Positions = [.. positions],
                Normals = [.. normals],
                Colours = [.. paint],
                Triangles = [.. triangles],
                Weights = [.. weights],
                BindPoses = Model.BindPosesOf(bones),
            },
        };
    }

    /// <summary>
    /// Adds up the joints from the bone to its root. Plain sums suffice because bones have no
    /// rotation at rest.
    /// </summary>
    private static Vector3 JointOf(ModelSource source, string name)
    {
        var bone = source.Bones.Find(known => known.Name == name)!;
        return bone.Joint + (bone.Parent == "" ? Vector3.Zero : JointOf(source, bone.Parent));
    }

    private static Model.Clip MakeClip(ModelSource.Clip clip, Model.Bone[] bones, float scale)
    {
        // Both ends get a pose: 2 seconds make 31 steps, with times from 0 to 1 in thirtieths. At
        // least two are needed, since the time is divided by their number less one.
        var steps = Math.Max(2, (int)MathF.Round(clip.Seconds * Rate) + 1);
        var poses = new Pose[steps * bones.Length];
        for (var step = 0; step < steps; step++)
        {
            var time = step / (steps - 1f);
            for (var i = 0; i < bones.Length; i++)
            {
                var rest = bones[i].Rest;
                // A bone without a track for the channel keeps its rest: 0 for moves and turns, 1
                // for the size.
                float value(string channel, float otherwise = 0) =>
                    clip.Tracks.Find(track => track.Bone == bones[i].Name && track.Channel == channel) is { } track ? Sample(track.Values, time, clip.Loop) : otherwise;
                poses[step * bones.Length + i] = new Pose(
                    rest.Position + new Vector3(value("x"), value("y"), value("z")) * scale,
                    Space.Turn(value("pitch"), value("yaw"), value("roll")),
                    new Vector3(value("size", 1)));
            }
        }

        // The rate is worked out again from the rounded steps, so that the clip lasts exactly its
        // seconds: half a second has 9 poses and a rate of 16.
        return new Model.Clip(clip.Name, clip.Loop, new Motion { Name = clip.Name, Bones = [.. bones.Select(bone => bone.Name)], Poses = poses, Rate = (steps - 1) / clip.Seconds });
    }

    /// <summary>Eases from value to value; a loop comes back to its first one.</summary>
    private static float Sample(float[] values, float time, bool loop)
    {
        // First and last value show the same direction here, so easing back to the first would
        // unwind the whole turn. Instead it runs evenly, and values in between are ignored.
        if (loop && MathF.Abs(values[^1] - values[0]) == 360)
        {
            // A wheel.
            return values[0] + (values[^1] - values[0]) * time;
        }

        // A loop has one stretch more, from the last value back to the first. Looping 0 and 10 at
        // time 0.75 gives place 1.5, halfway from 10 back to 0, so 5.
        var place = time * (loop ? values.Length : values.Length - 1);
        var before = Math.Min((int)place, values.Length - 1);
        var after = loop ? (before + 1) % values.Length : Math.Min(before + 1, values.Length - 1);
        var part = place - before;
        // At time 1 a loop lands one past its last value; this returns the first exactly, without
        // rounding, so the end meets the start.
        if (loop && before == values.Length - 1 && place >= values.Length)
        {
            return values[0];
        }

        return values[before] + (values[after] - values[before]) * part * part * (3 - 2 * part);
    }
}
