/*
 * Holds the buffers and the vertex layout that the graphics card needs for one mesh. Of is the way
 * in: it makes the object, replaces it when the graphics session has changed, and uploads again
 * when the mesh has a new version. BatchFor then gives callers a shared batch for each way of
 * drawing, and Draw shows a run of instances with one call. Draw relies on the corner count and
 * index width that the last upload left behind.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrel.Engine;

/// <summary>A mesh on the graphics card.</summary>
internal sealed class CardMesh
{
    /// <summary>Attributes from here on belong to each thing that is drawn, not to each vertex.</summary>
    private const uint FirstOfInstance = 6;

    /// <summary>
    /// One for each combination of surface, texture and skinning asked for so far; a search finds
    /// it again, so equal things gather in one batch.
    /// </summary>
    private readonly List<Batch> batches = new();
    /// <summary>
    /// Names of card objects mean something only in the session that made them, so this is compared
    /// in Of and passed along when they are given up.
    /// </summary>
    private readonly int session = GraphicsCard.Session;
    private readonly Mesh mesh;
    private readonly uint layout;
    private readonly uint vertices;
    private readonly uint triangles;
    /// <summary>
    /// Stands for nothing uploaded yet.
    /// </summary>
    private int version = -1;
    private bool wide;

    internal int Corners { get; private set; }

    /// <summary>Every vertex follows one bone only, as with most toys: that takes a quarter of the work.</summary>
    internal bool OneBoneEach { get; private set; }

    private CardMesh(Mesh mesh)
    {
        this.mesh = mesh;
        var gl = GraphicsCard.Gl;
        layout = gl.GenVertexArray();
        vertices = gl.GenBuffer();
        triangles = gl.GenBuffer();
        // The layout remembers which index buffer was bound while it was active, so Draw needs to
        // bind only the layout. It is unbound again so that later index bindings don't change it.
        gl.BindVertexArray(layout);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, triangles);
        gl.BindVertexArray(0);
    }

    /// <summary>
    /// Finalizers run on a thread of their own, where no graphics context is current, so the names
    /// are handed over instead of being deleted here.
    /// </summary>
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

    /// <summary>Nothing that happened to the mesh until now has to come to the card.</summary>
    internal void IsCurrent() => version = mesh.Version;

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
        // An instance reaches the shader as rows of four floats, so its size has to be a multiple
        // of 16 bytes. If it were 64 bytes, it would fill attributes 6 to 9, and row 1 of instance
        // 10 would start at byte 656. The pointers are set for each draw because they carry the
        // first instance.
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
        var surface = new Vertex[count];
        // Given normals count only if there is one for each vertex; otherwise all are worked out
        // from the triangles.
        var normals = mesh.Normals.Length >= count ? mesh.Normals : SmoothNormals(mesh);
        for (var i = 0; i < count; i++)
        {
            // A vertex without a colour gets all bits set, which is opaque white.
            surface[i] = new Vertex(mesh.Positions[i], PackNormal(normals[i]), i < mesh.Colours.Length ? QuadVertex.Pack(mesh.Colours[i]) : ~0u);
        }

        // Most of what one sees is ground, which has neither texture nor bones.
        var coordinates = mesh.TextureCoordinates;
        // Resizing fills this local variable with a new array and leaves the mesh's own one as it
        // is. Missing coordinates become zero.
        if (coordinates.Length > 0)
        {
            Array.Resize(ref coordinates, count);
        }

        // Set anew for each upload; PackWeights turns it off at the first vertex that really needs
        // a second bone.
        OneBoneEach = true;
        var joints = new Joint[mesh.BindPoses.Length > 0 ? count : 0];
        for (var i = 0; i < Math.Min(joints.Length, mesh.Weights.Length); i++)
        {
            joints[i] = PackWeights(mesh.Weights[i], mesh.BindPoses.Length);
        }

        // Corners that name no vertex would read beyond the mesh.
        var corners = mesh.Triangles.Length / 3 * 3;
        Corners = corners;
        wide = count > ushort.MaxValue;
        var gl = GraphicsCard.Gl;
        gl.BindVertexArray(layout);
        Upload(surface, coordinates, joints);
        // The cast to uint lets one comparison catch negative corners too, since -1 turns into
        // 4294967295. Bad corners point to vertex 0.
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

    /// <summary>One after the other in one buffer; what the mesh doesn't have takes no room there.</summary>
    private unsafe void Upload(Vertex[] surface, Vector2[] coordinates, Joint[] joints)
    {
        var gl = GraphicsCard.Gl;
        // A vertex takes 20 bytes, a coordinate 8 and a joint 12. With 100 vertices that have all
        // three, coordinates start at byte 2000, joints at 2800, and the buffer ends at 4000.
        var (coordinatesAt, jointsAt) = (surface.Length * sizeof(Vertex), surface.Length * sizeof(Vertex) + coordinates.Length * sizeof(Vector2));
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(jointsAt + joints.Length * sizeof(Joint)), null, BufferUsageARB.StaticDraw);
        gl.BufferSubData<Vertex>(BufferTargetARB.ArrayBuffer, 0, surface);
        gl.BufferSubData<Vector2>(BufferTargetARB.ArrayBuffer, coordinatesAt, coordinates);
        gl.BufferSubData<Joint>(BufferTargetARB.ArrayBuffer, jointsAt, joints);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, (uint)sizeof(Vertex), (void*)0);
        gl.VertexAttribPointer(1, 4, VertexAttribPointerType.Byte, true, (uint)sizeof(Vertex), (void*)12);
        gl.VertexAttribPointer(2, 2, VertexAttribPointerType.Float, false, (uint)sizeof(Vector2), (void*)coordinatesAt);
        gl.VertexAttribPointer(3, 4, VertexAttribPointerType.UnsignedByte, true, (uint)sizeof(Vertex), (void*)16);
        // The integer variant keeps bone numbers whole in the shader, while the weights behind
        // them are scaled from 0..255 to 0..1.
        gl.VertexAttribIPointer(4, 4, VertexAttribIType.UnsignedShort, (uint)sizeof(Joint), (void*)jointsAt);
        gl.VertexAttribPointer(5, 4, VertexAttribPointerType.UnsignedByte, true, (uint)sizeof(Joint), (void*)(jointsAt + 8));
        for (uint place = 0; place < FirstOfInstance; place++)
        {
            // Attributes 0, 1 and 3 are in each mesh, 2 needs coordinates, 4 and 5 need joints.
            // The others are switched off because the layout outlives an upload and may have had
            // them before.
            if (place == 2 ? coordinates.Length > 0 : place < 4 || joints.Length > 0)
            {
                gl.EnableVertexAttribArray(place);
            }
            else
            {
                gl.DisableVertexAttribArray(place);
            }
        }
    }

    /// <summary>
    /// Packs four weights into bytes that add up to 255, with the strongest bone first. There must
    /// be at least one bone, or the clamp below has no valid range.
    /// </summary>
    private Joint PackWeights(in BoneWeight weight, int bones)
    {
        Joint joint = default;
        Span<float> shares = [weight.Weight0, weight.Weight1, weight.Weight2, weight.Weight3];
        Span<int> names = [weight.Bone0, weight.Bone1, weight.Bone2, weight.Bone3];
        var sum = 0f;
        for (var i = 0; i < 4; i++)
        {
            // Written as a negation so that NaN is dropped as well as zero and negative weights.
            // Bone numbers outside the mesh lose their share, and the division by the sum spreads
            // it over the rest.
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

        // One pass brings the largest share to the front; the other three stay in no special
        // order.
        for (var i = 1; i < 4; i++)
        {
            if (shares[i] > shares[0])
            {
                (shares[0], names[0], shares[i], names[i]) = (shares[i], names[i], shares[0], names[0]);
            }
        }

        // The first bone gets what the others leave. Weights 0.2, 0.6, 0.2 and 0 are swapped to
        // 0.6, 0.2, 0.2 and 0, which gives 51 twice and leaves 153.
        var rest = 255;
        for (var i = 3; i > 0; i--)
        {
            var share = (int)MathF.Round(shares[i] / sum * 255);
            rest -= share;
            joint.Weights |= (uint)share << (i * 8);
            // Tested after rounding, so a second weight of 0.001 counts as none.
            OneBoneEach &= share == 0;
        }

        joint.Weights |= (uint)rest;
        (joint.Bone0, joint.Bone1, joint.Bone2, joint.Bone3) = ((ushort)names[0], (ushort)names[1], (ushort)names[2], (ushort)names[3]);
        return joint;
    }

    /// <summary>
    /// Packs each axis into a signed byte, x lowest: 1 becomes 127, and -1 becomes -127, stored as
    /// 129. A normal of length zero stays zero instead of being divided.
    /// </summary>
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

            // The cross product is twice as long as the triangle's area, so large triangles pull
            // more on a shared corner. The sums keep their length, as PackNormal brings them to 1.
            var across = Vector3.Cross(mesh.Positions[b] - mesh.Positions[a], mesh.Positions[c] - mesh.Positions[a]);
            normals[a] += across;
            normals[b] += across;
            normals[c] += across;
        }

        return normals;
    }

    /// <summary>
    /// The attribute pointers count on this order: the normal at byte 12 and the colour at byte 16.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private readonly record struct Vertex(Vector3 Position, uint Normal, uint Colour);

    /// <summary>
    /// Four bone numbers take the first 8 bytes, which is why the weights are read from there on.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct Joint
    {
        internal ushort Bone0, Bone1, Bone2, Bone3;
        internal uint Weights;
    }
}
