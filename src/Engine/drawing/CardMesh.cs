using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrel.Engine;

/// <summary>A mesh on the graphics card.</summary>
internal sealed class CardMesh
{
    /// <summary>Attributes from here on belong to each thing that is drawn, not to each vertex.</summary>
    private const uint FirstOfInstance = 6;

    private readonly List<Batch> batches = new();
    private readonly int session = GraphicsCard.Session;
    private readonly Mesh mesh;
    private readonly uint layout;
    private readonly uint vertices;
    private readonly uint triangles;
    private int version = -1;
    private bool wide;

    internal int Corners { get; private set; }

    /// <summary>Every vertex follows one bone only, as with most toys: that takes a quarter of the work.</summary>
    internal bool OneBoneEach { get; private set; }

    private unsafe CardMesh(Mesh mesh)
    {
        this.mesh = mesh;
        var gl = GraphicsCard.Gl;
        layout = gl.GenVertexArray();
        vertices = gl.GenBuffer();
        triangles = gl.GenBuffer();
        gl.BindVertexArray(layout);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, triangles);
        var size = (uint)sizeof(Vertex);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, size, (void*)0);
        gl.VertexAttribPointer(1, 4, VertexAttribPointerType.Byte, true, size, (void*)12);
        gl.VertexAttribPointer(2, 2, VertexAttribPointerType.Float, false, size, (void*)16);
        gl.VertexAttribPointer(3, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)24);
        gl.VertexAttribIPointer(4, 4, VertexAttribIType.UnsignedShort, size, (void*)28);
        gl.VertexAttribPointer(5, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)36);
        for (uint place = 0; place < FirstOfInstance; place++)
        {
            gl.EnableVertexAttribArray(place);
        }

        gl.BindVertexArray(0);
    }

    ~CardMesh()
    {
        GraphicsCard.Forget(layout, session, static (gl, name) => gl.DeleteVertexArray(name));
        GraphicsCard.Forget(vertices, session, static (gl, name) => gl.DeleteBuffer(name));
        GraphicsCard.Forget(triangles, session, static (gl, name) => gl.DeleteBuffer(name));
    }

    /// <summary>With its latest content.</summary>
    internal static CardMesh Of(Mesh mesh)
    {
        var card = mesh.OnCard;
        if (card == null || card.session != GraphicsCard.Session)
        {
            mesh.OnCard = card = new CardMesh(mesh);
        }

        if (card.version != mesh.Version)
        {
            card.Upload();
        }

        return card;
    }

    /// <summary>What draws the mesh in one way.</summary>
    internal Batch BatchFor(Surface surface, TextureArray? texture, bool skinned)
    {
        foreach (var known in batches)
        {
            if (known.Surface == surface && known.Texture == texture && known.Skinned == skinned)
            {
                return known;
            }
        }

        var batch = new Batch(mesh, surface, texture, skinned);
        batches.Add(batch);
        return batch;
    }

    /// <summary>Draws the mesh as often as there are records from <paramref name="first"/> on in the buffer of instances.</summary>
    internal unsafe void Draw(StreamBuffer<Instance> instances, int first, int count)
    {
        var gl = GraphicsCard.Gl;
        gl.BindVertexArray(layout);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, instances.Name);
        var size = (uint)sizeof(Instance);
        for (uint row = 0; row < size / 16; row++)
        {
            gl.EnableVertexAttribArray(FirstOfInstance + row);
            gl.VertexAttribPointer(FirstOfInstance + row, 4, VertexAttribPointerType.Float, false, size, (void*)(first * size + row * 16));
            gl.VertexAttribDivisor(FirstOfInstance + row, 1);
        }

        gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)Corners, wide ? DrawElementsType.UnsignedInt : DrawElementsType.UnsignedShort, null, (uint)count);
        GraphicsCard.DrawCalls++;
    }

    private void Upload()
    {
        version = mesh.Version;
        var count = mesh.Positions.Length;
        var content = new Vertex[count];
        var normals = mesh.Normals.Length >= count ? mesh.Normals : SmoothNormals(mesh);
        var bones = Math.Max(1, mesh.BindPoses.Length);
        OneBoneEach = true;
        for (var i = 0; i < count; i++)
        {
            ref var vertex = ref content[i];
            vertex.Position = mesh.Positions[i];
            vertex.Normal = PackNormal(normals[i]);
            vertex.Texture = i < mesh.TextureCoordinates.Length ? mesh.TextureCoordinates[i] : default;
            vertex.Colour = i < mesh.Colours.Length ? QuadVertex.Pack(mesh.Colours[i]) : ~0u;
            if (i < mesh.Weights.Length)
            {
                PackWeights(ref vertex, mesh.Weights[i], bones);
            }
        }

        // Corners that name no vertex would read beyond the mesh.
        var corners = mesh.Triangles.Length / 3 * 3;
        Corners = corners;
        wide = count > ushort.MaxValue;
        var gl = GraphicsCard.Gl;
        gl.BindVertexArray(layout);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        gl.BufferData<Vertex>(BufferTargetARB.ArrayBuffer, content, BufferUsageARB.StaticDraw);
        if (wide)
        {
            gl.BufferData<uint>(BufferTargetARB.ElementArrayBuffer, Array.ConvertAll(mesh.Triangles, corner => (uint)corner < count ? (uint)corner : 0), BufferUsageARB.StaticDraw);
        }
        else
        {
            gl.BufferData<ushort>(BufferTargetARB.ElementArrayBuffer, Array.ConvertAll(mesh.Triangles, corner => (uint)corner < count ? (ushort)corner : (ushort)0), BufferUsageARB.StaticDraw);
        }

        gl.BindVertexArray(0);
    }

    private void PackWeights(ref Vertex vertex, in BoneWeight weight, int bones)
    {
        Span<float> shares = [weight.Weight0, weight.Weight1, weight.Weight2, weight.Weight3];
        Span<int> names = [weight.Bone0, weight.Bone1, weight.Bone2, weight.Bone3];
        var sum = 0f;
        for (var i = 0; i < 4; i++)
        {
            if (!(shares[i] > 0) || (uint)names[i] >= bones)
            {
                (shares[i], names[i]) = (0, 0);
            }

            sum += shares[i];
        }

        // A vertex without any weight follows its first bone. Rounding errors go to the strongest bone, which stands first.
        if (sum <= 0)
        {
            (shares[0], names[0], sum) = (1, Math.Clamp(weight.Bone0, 0, bones - 1), 1);
        }

        for (var i = 1; i < 4; i++)
        {
            if (shares[i] > shares[0])
            {
                (shares[0], names[0], shares[i], names[i]) = (shares[i], names[i], shares[0], names[0]);
            }
        }

        var rest = 255;
        for (var i = 3; i > 0; i--)
        {
            var share = (int)MathF.Round(shares[i] / sum * 255);
            rest -= share;
            vertex.Weights |= (uint)share << (i * 8);
            OneBoneEach &= share == 0;
        }

        vertex.Weights |= (uint)rest;
        (vertex.Bone0, vertex.Bone1, vertex.Bone2, vertex.Bone3) = ((ushort)names[0], (ushort)names[1], (ushort)names[2], (ushort)names[3]);
    }

    private static uint PackNormal(Vector3 normal)
    {
        var length = normal.Length();
        if (length > 0)
        {
            normal /= length;
        }

        return (byte)(sbyte)(normal.X * 127) | (uint)(byte)(sbyte)(normal.Y * 127) << 8 | (uint)(byte)(sbyte)(normal.Z * 127) << 16;
    }

    private static Vector3[] SmoothNormals(Mesh mesh)
    {
        var normals = new Vector3[mesh.Positions.Length];
        for (var i = 0; i + 2 < mesh.Triangles.Length; i += 3)
        {
            var (a, b, c) = (mesh.Triangles[i], mesh.Triangles[i + 1], mesh.Triangles[i + 2]);
            if ((uint)a >= normals.Length || (uint)b >= normals.Length || (uint)c >= normals.Length)
            {
                continue;
            }

            var across = Vector3.Cross(mesh.Positions[b] - mesh.Positions[a], mesh.Positions[c] - mesh.Positions[a]);
            normals[a] += across;
            normals[b] += across;
            normals[c] += across;
        }

        return normals;
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct Vertex
    {
        internal Vector3 Position;
        internal uint Normal;
        internal Vector2 Texture;
        internal uint Colour;
        internal ushort Bone0, Bone1, Bone2, Bone3;
        internal uint Weights;
    }
}
