/*
 * Draws the toy field with raylib, through one model that is posed and drawn anew for each toy.
 * The constructor opens the window first, because shaders and meshes need its graphics context,
 * and then has MakeToy and MakeWalk copy mesh and walk into memory from the library's allocator.
 * Their pointers go into the library's own structs, so counts and layouts must match what it
 * reads. Its space is right-handed: points are mirrored in Z, and turns and the order of corners
 * are reversed to suit.
 */
using Ostrel.Stage;
using Raylib_cs;
using Model = Raylib_cs.Model;
using ModelAnimation = Raylib_cs.ModelAnimation;

namespace Ostrel.Bench;

/// <summary>One model that takes each toy's pose in turn and is drawn there, which is that library's way.</summary>
internal sealed unsafe class RaylibPainter : IFieldPainter
{
    // The light that this engine's surfaces stand in, where most of a frame goes into the pixels.
    private const string Vertex = """
        #version 330
        in vec3 vertexPosition; in vec3 vertexNormal; in vec4 vertexColor;
        uniform mat4 mvp; uniform mat4 matModel; uniform vec4 colDiffuse;
        out vec3 surface; out vec3 ambient; out float towardsSun;
        void main() {
            vec3 facing = normalize(mat3(matModel) * vertexNormal);
            towardsSun = dot(facing, vec3(-0.38, 0.74, -0.55));
            float up = facing.y * 0.5 + 0.5;
            ambient = mix(vec3(0.194, 0.16, 0.13), vec3(0.314, 0.41, 0.608), up);
            vec3 mixed = vertexColor.rgb * colDiffuse.rgb;
            surface = mixed * mixed;
            gl_Position = mvp * vec4(vertexPosition, 1.0);
        }
        """;
    /// <summary>
    /// A face seen from behind takes the sun from its other side. The root roughly undoes the
    /// squaring of colours in Vertex and flattens bright light: 1 becomes about 0.97. The 1e-6
    /// keeps black from dividing by zero.
    /// </summary>
    private const string Fragment = """
        #version 330
        in vec3 surface; in vec3 ambient; in float towardsSun; out vec4 colour;
        void main() {
            float sun = max(gl_FrontFacing ? towardsSun : -towardsSun, 0.0);
            vec3 light = surface * (vec3(1.124, 0.96, 0.706) * sun + ambient);
            colour = vec4(light * inversesqrt(light * (0.72 + 0.35 * light) + 1e-6), 1.0);
        }
        """;

    private readonly Model toy;
    private readonly Model ground;
    private readonly ModelAnimation walk;
    private int frame;

    internal RaylibPainter()
    {
        // Set before the window opens, so that the messages of its start are held back too.
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.InitWindow(ToyField.Width, ToyField.Height, "Field");
        var shader = Raylib.LoadShaderFromMemory(Vertex, Fragment);
        ground = Raylib.LoadModelFromMesh(Raylib.GenMeshCube(400, 1, 400));
        ground.Materials[0].Shader = shader;
        toy = MakeToy();
        toy.Materials[0].Shader = shader;
        walk = MakeWalk();
    }

    public void DrawFrame()
    {
        frame++;
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Color.SkyBlue);
        // That library's space is right-handed.
        Raylib.BeginMode3D(new Camera3D(Turn(ToyField.Eye), Turn(ToyField.LookedAt), Vector3.UnitY, ToyField.FieldOfView, CameraProjection.Perspective));
        // The green of the other painters in bytes, as 0.55 * 255 is about 140. The box is 1 high
        // with its middle at -0.5, so its top lies at 0, where the toys stand.
        Raylib.DrawModel(ground, new Vector3(0, -0.5f, 0), 1, new Color(140, 184, 97, 255));
        for (var i = 0; i < ToyField.Count; i++)
        {
            var (position, yaw) = ToyField.PlaceOf(i);
            // Vertex knows no bones, so the library works the pose into the mesh's corners here.
            // All toys share that mesh, and each update must therefore stand right before the draw
            // that needs it.
            Raylib.UpdateModelAnimation(toy, walk, (frame + i) % walk.FrameCount);
            // The angle is in degrees, and the mirror reverses its sense.
            Raylib.DrawModelEx(toy, Turn(position), Vector3.UnitY, -yaw, Vector3.One, Color.White);
        }

        Raylib.EndMode3D();
        Raylib.EndDrawing();
    }

    public void Dispose() => Raylib.CloseWindow();

    private static Vector3 Turn(Vector3 point) => point with { Z = -point.Z };

    private static Model MakeToy()
    {
        var source = WalkingToy.Mesh;
        var count = source.Positions.Length;
        // The library works each pose out from Vertices and writes it to AnimVertices, and
        // likewise with the normals. So both need memory of their own, and the rest shape stays
        // whole.
        var mesh = new Raylib_cs.Mesh
        {
            VertexCount = count,
            TriangleCount = source.Triangles.Length / 3,
            Vertices = Floats(source.Positions.SelectMany(point => new[] { point.X, point.Y, -point.Z })),
            Normals = Floats(source.Normals.SelectMany(normal => new[] { normal.X, normal.Y, -normal.Z })),
            AnimVertices = Floats(source.Positions.SelectMany(point => new[] { point.X, point.Y, -point.Z })),
            AnimNormals = Floats(source.Normals.SelectMany(normal => new[] { normal.X, normal.Y, -normal.Z })),
            BoneWeights = Floats(source.Weights.SelectMany(static _ => new[] { 1f, 0, 0, 0 })),
            Colors = Room<byte>(count * 4),
            BoneIds = Room<byte>(count * 4),
            Indices = Room<ushort>(source.Triangles.Length),
            BoneCount = BodyPoses.Bones,
            BoneMatrices = Room<Matrix4x4>(BodyPoses.Bones),
        };
        // Colours from 0 to 1 become bytes, cut off and not rounded: 0.5 gives 127. Only the first
        // of a corner's four bone places is set, as the other three weigh 0.
        for (var i = 0; i < count; i++)
        {
            var colour = source.Colours[i] * 255;
            (mesh.Colors[i * 4], mesh.Colors[i * 4 + 1], mesh.Colors[i * 4 + 2], mesh.Colors[i * 4 + 3]) = ((byte)colour.X, (byte)colour.Y, (byte)colour.Z, 255);
            mesh.BoneIds[i * 4] = (byte)source.Weights[i].Bone0;
        }
        // Its faces go around the other way.
        for (var i = 0; i < source.Triangles.Length; i++)
        {
            // Swaps the first and last corner of each triangle: places 0, 1, 2 take 2, 1, 0 and
            // places 3, 4, 5 take 5, 4, 3.
            mesh.Indices[i] = (ushort)source.Triangles[i / 3 * 3 + 2 - i % 3];
        }

        for (var i = 0; i < BodyPoses.Bones; i++)
        {
            mesh.BoneMatrices[i] = Matrix4x4.Identity;
        }

        // True asks for buffers that are often rewritten, as happens here for each toy. The upload
        // writes the buffers' ids into mesh, so the model is made from it only afterwards.
        Raylib.UploadMesh(ref mesh, true);
        var model = Raylib.LoadModelFromMesh(mesh);
        model.BoneCount = BodyPoses.Bones;
        model.Bones = Room<BoneInfo>(BodyPoses.Bones);
        model.BindPose = Room<Transform>(BodyPoses.Bones);
        for (var i = 0; i < BodyPoses.Bones; i++)
        {
            // A bind pose leads from the mesh into the bone, so its negated translation is the
            // bone's place: (0, -1, 0) means a bone at height 1. This holds only for bind poses
            // without rotation or scale.
            model.BindPose[i] = new Transform { Translation = Turn(-source.BindPoses[i].Translation), Rotation = Quaternion.Identity, Scale = Vector3.One };
        }

        return model;
    }

    private static ModelAnimation MakeWalk()
    {
        var steps = BodyPoses.Steps;
        // The binding offers no way to make one, only to load it: this is its memory.
        var room = Room<byte>(sizeof(ModelAnimation));
        ((int*)room)[0] = BodyPoses.Bones;
        ((int*)room)[1] = steps.Length;
        ((void**)room)[1] = Room<BoneInfo>(BodyPoses.Bones);
        ((void**)room)[2] = Raylib.MemAlloc((uint)(steps.Length * sizeof(Transform*)));
        // With pointers of eight bytes, the writes above put the bone count at byte 0, the step
        // count at 4, the bones at 8 and the poses at 16, which has to match the struct. The copy
        // holds the same pointers, so the loop fills that memory.
        var walk = *(ModelAnimation*)room;
        for (var step = 0; step < steps.Length; step++)
        {
            walk.FramePoses[step] = Room<Transform>(BodyPoses.Bones);
            for (var bone = 0; bone < BodyPoses.Bones; bone++)
            {
                var turn = Quaternion.CreateFromRotationMatrix(steps[step][bone]);
                // The mirror in Z keeps turns about Z and reverses those about X and Y: (0, 0.6,
                // 0, 0.8) becomes (0, -0.6, 0, 0.8).
                walk.FramePoses[step][bone] = new Transform
                {
                    Translation = Turn(steps[step][bone].Translation),
                    Rotation = new Quaternion(-turn.X, -turn.Y, turn.Z, turn.W),
                    Scale = Vector3.One,
                };
            }
        }

        return walk;
    }

    /// <summary>
    /// Counts items and not bytes: four matrices take 256 bytes. The garbage collector neither
    /// moves nor frees this memory, so the library can keep the pointer.
    /// </summary>
    private static T* Room<T>(int count) where T : unmanaged => (T*)Raylib.MemAlloc((uint)(count * sizeof(T)));

    private static float* Floats(IEnumerable<float> values)
    {
        var array = values.ToArray();
        var room = Room<float>(array.Length);
        array.CopyTo(new Span<float>(room, array.Length));
        return room;
    }
}
