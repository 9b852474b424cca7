/*
 * Builds a jointed figure of boxes that walks on the spot. One table of parts feeds all of it: the
 * mesh's weights and bind poses, the bone objects and the walk's poses count bones by its row
 * number, so they agree as long as they all go through the table in order. Mesh and walk are made
 * once, with the class, and Make hangs them on a fresh set of bones for each figure and starts the
 * clip.
 */
using Ostrel.Engine;

namespace Ostrel.Stage;

/// <summary>A small walking figure made of boxes, for looking at what moves. All copies share one mesh.</summary>
public static class WalkingToy
{
    /// <summary>Name, parent, joint, and the box that hangs on it: its middle as seen from the joint, its size and colour.</summary>
    private static readonly (string Name, int Parent, Vector3 Joint, Vector3 Middle, Vector3 Size, Vector4 Colour)[] parts =
    [
        ("Hips", -1, new(0, 0.8f, 0), new(0, 0, 0), new(0.5f, 0.25f, 0.3f), new(0.35f, 0.28f, 0.25f, 1)),
        ("Chest", 0, new(0, 0.1f, 0), new(0, 0.3f, 0), new(0.65f, 0.55f, 0.4f), new(0.8f, 0.3f, 0.2f, 1)),
        ("Head", 1, new(0, 0.6f, 0), new(0, 0.28f, 0.02f), new(0.5f, 0.5f, 0.5f), new(0.95f, 0.75f, 0.6f, 1)),
        ("Hat", 2, new(0, 0.55f, 0), new(0, 0.05f, 0), new(0.6f, 0.16f, 0.6f), new(0.9f, 0.7f, 0.25f, 1)),
        ("LeftArm", 1, new(-0.42f, 0.5f, 0), new(0, -0.25f, 0), new(0.18f, 0.55f, 0.2f), new(0.75f, 0.27f, 0.18f, 1)),
        ("RightArm", 1, new(0.42f, 0.5f, 0), new(0, -0.25f, 0), new(0.18f, 0.55f, 0.2f), new(0.75f, 0.27f, 0.18f, 1)),
        ("Club", 5, new(0, -0.5f, 0.05f), new(0, 0, 0.3f), new(0.14f, 0.14f, 0.8f), new(0.5f, 0.36f, 0.24f, 1)),
        ("LeftLeg", 0, new(-0.15f, -0.1f, 0), new(0, -0.33f, 0), new(0.2f, 0.66f, 0.24f), new(0.3f, 0.34f, 0.45f, 1)),
        ("RightLeg", 0, new(0.15f, -0.1f, 0), new(0, -0.33f, 0), new(0.2f, 0.66f, 0.24f), new(0.3f, 0.34f, 0.45f, 1)),
    ];

    /// <summary>
    /// Static initialisers run from top to bottom, so this and Walk must stay below the table they
    /// read. Above it they would find null.
    /// </summary>
    public static Mesh Mesh { get; } = MakeMesh();
    public static Motion Walk { get; } = MakeWalk();

    public static SceneObject Make(Vector3 position, float yaw, Material? material = null)
    {
        var toy = new SceneObject("Toy") { Position = position, Yaw = yaw };
        var bones = new SceneObject[parts.Length];
        for (var i = 0; i < bones.Length; i++)
        {
            // A parent's row must stand before its children's, because bones[Parent] is read while
            // the array is still being filled. A parent of -1 hangs the bone on the toy itself.
            bones[i] = new SceneObject(parts[i].Name, parts[i].Parent < 0 ? toy : bones[parts[i].Parent]) { LocalPosition = parts[i].Joint };
        }

        var skin = toy.Add<SkinnedRenderer>();
        (skin.Mesh, skin.Bones, skin.SharedMaterial) = (Mesh, bones, material);
        var animation = toy.Add<ModelAnimation>();
        animation.Clips.Add(new ClipState { Name = "walk", Length = Walk.Length, Loop = true, Motion = Walk });
        animation.Play("walk");
        return toy;
    }

    /// <summary>
    /// Adds up the joints from the part to the root, which is enough because no part is turned at
    /// rest. Head: 0.6 + 0.1 + 0.8 = 1.5 above the ground.
    /// </summary>
    private static Vector3 RestOf(int part) => parts[part].Joint + (parts[part].Parent < 0 ? Vector3.Zero : RestOf(parts[part].Parent));

    private static Mesh MakeMesh()
    {
        var (positions, normals, colours, triangles, weights) = (new List<Vector3>(), new List<Vector3>(), new List<Vector4>(), new List<int>(), new List<BoneWeight>());
        for (var i = 0; i < parts.Length; i++)
        {
            // Each box counts its corners from 0, so they are shifted by the corners already in
            // the list. This has to come before the next line makes that list longer.
            triangles.AddRange(Mesh.Box.Triangles.Select(corner => corner + positions.Count).ToArray());
            positions.AddRange(Mesh.Box.Positions.Select(corner => RestOf(i) + parts[i].Middle + corner * parts[i].Size));
            normals.AddRange(Mesh.Box.Normals);
            foreach (var _ in Mesh.Box.Positions)
            {
                colours.Add(parts[i].Colour);
                // A corner follows a single bone with full weight, so the boxes stay stiff and
                // don't bend at the joints.
                weights.Add(new BoneWeight { Bone0 = i, Weight0 = 1 });
            }
        }

        // A bind pose takes a corner from the figure's space to that of its bone. As the bones
        // rest unturned, moving back by RestOf is the whole inverse.
        return new Mesh
        {
            Name = "toy",
            Positions = positions.ToArray(),
            Normals = normals.ToArray(),
            Colours = colours.ToArray(),
            Triangles = triangles.ToArray(),
            Weights = weights.ToArray(),
            BindPoses = parts.Select((_, i) => Matrix4x4.CreateTranslation(-RestOf(i))).ToArray(),
        };
    }

    private static Motion MakeWalk()
    {
        const int steps = 24;
        var poses = new List<Pose>();
        // Runs to 24 inclusive: the 25th pose repeats the first, so the loop closes without a
        // jump.
        for (var step = 0; step <= steps; step++)
        {
            // At step 0 and 12 the legs pass each other and the hips are 0.06 up; at step 6 and 18
            // the legs are 35 degrees out and the hips at their lowest. Through Math.Abs the hips
            // bob twice in a round.
            var (swing, lift) = MathF.SinCos(step * MathF.Tau / steps);
            foreach (var part in parts)
            {
                var pitch = part.Name switch
                {
                    "LeftLeg" or "RightArm" => swing * 35,
                    "RightLeg" or "LeftArm" => -swing * 35,
                    "Head" => lift * 3,
                    _ => 0,
                };
                var bob = part.Name == "Hips" ? new Vector3(0, Math.Abs(lift) * 0.06f, 0) : Vector3.Zero;
                // Poses lie step by step and, within a step, in the table's order, which is also
                // the order of the names in Bones below.
                poses.Add(new Pose(part.Joint + bob, Space.Turn(pitch, part.Name == "Chest" ? swing * 6 : 0, 0), Vector3.One));
            }
        }

        return new Motion { Name = "walk", Bones = parts.Select(part => part.Name).ToArray(), Poses = poses.ToArray(), Rate = steps };
    }
}
