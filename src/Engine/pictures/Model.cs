/*
 * Reads and writes skinned models in a binary form, keeps them by name in one shared table and
 * builds scene objects from them. Load takes a single model through Read on the spot, while
 * LoadAll goes through Prepare, which splits the slow reading from the entry into the table. Make,
 * or Dress for an object that exists already, turns a model into a figure. Write and Read go
 * through the same fields in the same order, so a change of layout has to be made in both, with a
 * new format number.
 */
using System.Text;

namespace Ostrel.Engine;

/// <summary>A figure as the pack tool makes it: a mesh on bones, with the clips that move them. All copies share both.</summary>
public sealed class Model : Asset
{
    /// <summary>
    /// The parent is an index into the same array, negative for a bone that hangs from the figure
    /// itself. Parents must come before their children, because Dress and BindPosesOf go through
    /// the array once and use what they already made for the parent. The rest pose is relative to
    /// that parent.
    /// </summary>
    public readonly record struct Bone(string Name, int Parent, Pose Rest);

    public sealed record Clip(string Name, bool Loop, Motion Motion);

    private const int Format = 1;

    /// <summary>
    /// A plain dictionary, which can't be changed by one thread while another uses it; that is why
    /// Prepare returns the step that adds to it instead of taking it.
    /// </summary>
    private static readonly Dictionary<string, Model> loaded = new();

    public required Mesh Mesh { get; init; }
    public required Bone[] Bones { get; init; }
    public required Clip[] Clips { get; init; }

    static Model() => Register(Load);

    /// <summary>Reads "models/NAME.model" once; none as long as there is no such file.</summary>
    public static Model? Load(string name)
    {
        // A missing file isn't remembered: the next call for that name looks again.
        if (!loaded.TryGetValue(name, out var model) && Files.ReadAsset($"models/{name}.model") is { } content)
        {
            loaded[name] = model = Read(name, content);
        }

        return model;
    }

    /// <summary>Reads the packaged model on any thread; what it gives makes the model known, on the main one.</summary>
    internal static Action? Prepare(string name)
    {
        var model = Files.ReadAsset($"models/{name}.model") is { } content ? Read(name, content) : null;
        // If the name became known in the meantime, the earlier model stays, so that figures made
        // before and after share one mesh. Add replaces it instead.
        return model == null ? null : () => loaded.TryAdd(name, model);
    }

    /// <summary>Reads all packaged models beside the game, so that no frame waits for one when its kind first appears.</summary>
    public static Request<Model[]> LoadAll()
    {
        // Copied before the request begins, so that the reading step needn't touch the shared
        // table.
        var known = loaded.Keys.ToHashSet();
        var read = new List<Action?>();
        return new Request<Model[]>(
            () => read.AddRange(Files.AssetNames("models", "*.model").Select(Path.GetFileNameWithoutExtension).Where(name => !known.Contains(name!)).Select(name => Prepare(name!))),
            () =>
            {
                // Files that gave no model left a null here. The result holds every known model,
                // also those that were known before.
                read.ForEach(static take => take?.Invoke());
                return [.. loaded.Values];
            });
    }

    /// <summary>Makes a model known that is no packaged file.</summary>
    public static void Add(Model model) => loaded[model.Name] = model;

    /// <summary>A figure that stands at its rest until a clip plays.</summary>
    public SceneObject Make(string name, SceneObject? parent = null, Material? material = null)
    {
        var figure = new SceneObject(name, parent);
        Dress(figure, material);
        return figure;
    }

    /// <summary>Gives an object the model's bones, skin and clips.</summary>
    internal void Dress(SceneObject figure, Material? material)
    {
        var bones = new SceneObject[Bones.Length];
        for (var i = 0; i < bones.Length; i++)
        {
            var (title, above, rest) = Bones[i];
            // The transforms are local to the parent, whose object was made in an earlier round of
            // this loop.
            bones[i] = new SceneObject(title, above < 0 ? figure : bones[above]) { LocalPosition = rest.Position, LocalRotation = rest.Rotation, LocalScale = rest.Scale };
        }

        var skin = figure.Add<SkinnedRenderer>();
        (skin.Mesh, skin.Bones, skin.SharedMaterial) = (Mesh, bones, material);
        var animation = figure.Add<ModelAnimation>();
        foreach (var clip in Clips)
        {
            // Each figure gets its own state, since time, weight and speed differ between figures;
            // the motion behind it is shared.
            animation.Clips.Add(new ClipState { Name = clip.Name, Loop = clip.Loop, Motion = clip.Motion });
        }
    }

    /// <summary>
    /// Normals, colours and weights must be at least as long as the positions, or the loop over
    /// vertices fails. Bind poses aren't written, because Read works them out from the bones. The
    /// stream stays open for the caller.
    /// </summary>
    public void Write(Stream stream)
    {
        using var writer = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        writer.Write(Format);
        writer.Write(Bones.Length);
        foreach (var bone in Bones)
        {
            writer.Write(bone.Name);
            writer.Write(bone.Parent);
            Write(writer, bone.Rest);
        }

        writer.Write(Mesh.Positions.Length);
        for (var i = 0; i < Mesh.Positions.Length; i++)
        {
            Write(writer, Mesh.Positions[i]);
            Write(writer, Mesh.Normals[i]);
            writer.Write(Pack(Mesh.Colours[i]));
            // One bone moves each vertex in this format: its index must fit a byte, 0 to 255, and
            // Read gives it the full weight of 1.
            writer.Write((byte)Mesh.Weights[i].Bone0);
        }

        writer.Write(Mesh.Triangles.Length);
        foreach (var corner in Mesh.Triangles)
        {
            // Two bytes a corner, so triangles can refer to vertices 0 to 65535.
            writer.Write((ushort)corner);
        }

        writer.Write(Clips.Length);
        foreach (var clip in Clips)
        {
            writer.Write(clip.Name);
            writer.Write(clip.Loop);
            writer.Write(clip.Motion.Rate);
            writer.Write(clip.Motion.Poses.Length);
            foreach (var pose in clip.Motion.Poses)
            {
                Write(writer, pose);
            }
        }
    }

    /// <summary>From the content of a model file.</summary>
    public static Model Read(string name, byte[] content)
    {
        using var reader = new BinaryReader(new MemoryStream(content), Encoding.UTF8);
        // Checked before anything else, because the counts that follow would be nonsense in
        // another layout and decide how large the arrays become.
        if (reader.ReadInt32() != Format)
        {
            throw new InvalidDataException($"models/{name}.model is of another format");
        }

        var bones = new Bone[reader.ReadInt32()];
        for (var i = 0; i < bones.Length; i++)
        {
            bones[i] = new Bone(reader.ReadString(), reader.ReadInt32(), ReadPose(reader));
        }

        var count = reader.ReadInt32();
        var (positions, normals, colours, weights) = (new Vector3[count], new Vector3[count], new Vector4[count], new BoneWeight[count]);
        for (var i = 0; i < count; i++)
        {
            positions[i] = ReadVector(reader);
            normals[i] = ReadVector(reader);
            colours[i] = Unpack(reader.ReadUInt32());
            weights[i] = new BoneWeight { Bone0 = reader.ReadByte(), Weight0 = 1 };
        }

        var triangles = new int[reader.ReadInt32()];
        for (var i = 0; i < triangles.Length; i++)
        {
            triangles[i] = reader.ReadUInt16();
        }

        var clips = new Clip[reader.ReadInt32()];
        // One array of names serves the motions of all clips.
        var titles = bones.Select(bone => bone.Name).ToArray();
        for (var i = 0; i < clips.Length; i++)
        {
            var (title, loop, rate) = (reader.ReadString(), reader.ReadBoolean(), reader.ReadSingle());
            var poses = new Pose[reader.ReadInt32()];
            for (var step = 0; step < poses.Length; step++)
            {
                poses[step] = ReadPose(reader);
            }

            clips[i] = new Clip(title, loop, new Motion { Name = title, Bones = titles, Poses = SharedPoses.Of(poses), Rate = rate });
        }

        return new Model
        {
            Name = name,
            Bones = bones,
            Clips = clips,
            Mesh = new Mesh
            {
                Name = name,
                Positions = positions,
                Normals = normals,
                Colours = colours,
                Triangles = triangles,
                Weights = weights,
                BindPoses = BindPosesOf(bones),
            },
        };
    }

    /// <summary>Vertices stand as the model rests.</summary>
    public static Matrix4x4[] BindPosesOf(Bone[] bones)
    {
        // Gathers each bone's transform from the figure down, then inverts it, which takes a
        // vertex from the model's space into the bone's. With a root at height 1 and its child 2
        // above it, both unturned and unscaled, the child rests at 3, and a vertex at 3.5 comes
        // out at 0.5.
        var worlds = new Matrix4x4[bones.Length];
        var binds = new Matrix4x4[bones.Length];
        for (var i = 0; i < bones.Length; i++)
        {
            var rest = bones[i].Rest;
            worlds[i] = Matrix4x4.CreateScale(rest.Scale) * Matrix4x4.CreateFromQuaternion(rest.Rotation) * Matrix4x4.CreateTranslation(rest.Position);
            if (bones[i].Parent >= 0)
            {
                // Vectors are rows here, so the bone's own transform stands left and applies
                // first, then the parent's, which already includes everything above it.
                worlds[i] *= worlds[bones[i].Parent];
            }

            Matrix4x4.Invert(worlds[i], out binds[i]);
        }

        return binds;
    }

    private static void Write(BinaryWriter writer, Vector3 vector)
    {
        writer.Write(vector.X);
        writer.Write(vector.Y);
        writer.Write(vector.Z);
    }

    private static void Write(BinaryWriter writer, Pose pose)
    {
        Write(writer, pose.Position);
        writer.Write(pose.Rotation.X);
        writer.Write(pose.Rotation.Y);
        writer.Write(pose.Rotation.Z);
        writer.Write(pose.Rotation.W);
        Write(writer, pose.Scale);
    }

    private static Vector3 ReadVector(BinaryReader reader) => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());

    /// <summary>
    /// Ten floats: position, rotation as X, Y, Z, W, then scale. This relies on C# evaluating
    /// arguments from left to right, so their order is the order in the file.
    /// </summary>
    private static Pose ReadPose(BinaryReader reader) =>
        new(ReadVector(reader), new Quaternion(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle()), ReadVector(reader));

    /// <summary>
    /// Red lies in the lowest byte and alpha in the highest. Components must be from 0 to 1, since
    /// a larger one would spill into the next byte. For example (1, 0.5, 0, 1) gives the bytes 255,
    /// 128, 0, 255, and Unpack returns the 0.5 as 128 / 255, about 0.502.
    /// </summary>
    private static uint Pack(Vector4 colour) =>
        (uint)MathF.Round(colour.X * 255) | (uint)MathF.Round(colour.Y * 255) << 8 | (uint)MathF.Round(colour.Z * 255) << 16 | (uint)MathF.Round(colour.W * 255) << 24;

    private static Vector4 Unpack(uint colour) => new Vector4(colour & 255, colour >> 8 & 255, colour >> 16 & 255, colour >> 24) / 255;
}
