/*
 * Gathers textured quads in one stream of corners, cut into runs that share a texture array, and
 * draws each run with one call. A frame goes from Begin through any number of Draw calls to
 * IsRepetition, which compares the corners with those kept from before, and then to Flush, or to
 * Forget if the old picture can stay. A full stream makes Draw flush early, which sets begun and
 * rules out a repetition for that frame. Begin does not empty the stream, so one of Flush and
 * Forget has to end each frame that has quads.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrel.Engine;

/// <summary>
/// Collects the quads of a frame. They are drawn when all are there, so that a picture which would look like the last one can be left
/// out.
/// </summary>
internal sealed class QuadCanvas : IQuadCanvas
{
    /// <summary>More are drawn in several goes.</summary>
    private const int MostQuads = 16384;

    private readonly ShaderProgram program = new("quads.vert", "quads.frag");
    private readonly StreamBuffer<Corner> corners = new(BufferTargetARB.ArrayBuffer);
    private readonly uint layout;
    private readonly List<Run> runs = new();
    private readonly List<Run> runsBefore = new();
    private byte[] cornersBefore = [];
    /// <summary>
    /// Only so many bytes of cornersBefore count, since the array is made larger than needed and is
    /// kept when fewer corners come.
    /// </summary>
    private int lengthBefore;
    private (int Left, int Width, int Height) areaBefore;
    private int uploadsBefore;
    private int left;
    private Action? ground;
    private bool remembers;
    /// <summary>
    /// True once a Flush has happened since Begin. By then the ground is drawn and the stream no
    /// longer holds the whole frame.
    /// </summary>
    private bool begun;

    public int Width { get; private set; }
    public int Height { get; private set; }

    internal unsafe QuadCanvas()
    {
        var gl = GraphicsCard.Gl;
        layout = gl.GenVertexArray();
        gl.BindVertexArray(layout);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, corners.Name);
        var size = (uint)sizeof(Corner);
        // The offsets follow the fields of Corner: 8 bytes of position, 8 of texture, 4 of colour,
        // 8 for the clip edges and 4 for the layer, 32 in all. A change to that struct must be
        // repeated here.
        gl.VertexAttribPointer(0, 2, VertexAttribPointerType.Float, false, size, (void*)0);
        gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, size, (void*)8);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)16);
        gl.VertexAttribPointer(3, 4, VertexAttribPointerType.Short, false, size, (void*)20);
        gl.VertexAttribPointer(4, 1, VertexAttribPointerType.Float, false, size, (void*)28);
        for (uint place = 0; place < 5; place++)
        {
            gl.EnableVertexAttribArray(place);
        }

        // Indices are 16 bits wide, which is what limits MostQuads: 16384 quads have 65536
        // corners, and the last one has the index 65535.
        var indices = new ushort[MostQuads * 6];
        for (var quad = 0; quad < MostQuads; quad++)
        {
            ReadOnlySpan<int> corner = [0, 1, 2, 0, 2, 3];
            for (var i = 0; i < 6; i++)
            {
                indices[quad * 6 + i] = (ushort)(quad * 4 + corner[i]);
            }
        }

        // The layout remembers this binding, so it must be made while the layout is bound. Flush
        // then needs no more than the layout to find the indices.
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, gl.GenBuffer());
        gl.BufferData<ushort>(BufferTargetARB.ElementArrayBuffer, indices, BufferUsageARB.StaticDraw);
        gl.BindVertexArray(0);
    }

    /// <param name="ground">Brings what lies below the first quad, unless it is there already.</param>
    /// <param name="remembers">What else is in the picture may stay as it is, so the quads are worth comparing with the next ones.</param>
    internal void Begin(int left, int width, int height, Action? ground, bool remembers)
    {
        (this.left, Width, Height) = (left, width, height);
        (this.ground, this.remembers, begun) = (ground, remembers, false);
    }

    /// <summary>
    /// Vertices must come in fours, one group for each quad, in order around its edge, since the
    /// indices join corners 0, 1, 2 and 0, 2, 3. Something fully transparent or with an empty clip
    /// area leaves no trace, not even a run.
    /// </summary>
    public void Draw(Texture? picture, ReadOnlySpan<QuadVertex> vertices, in Matrix3x2 place, float alpha, in ClipArea clip, bool grey = false)
    {
        if (alpha <= 0 || clip.Right <= clip.Left || clip.Top <= clip.Bottom)
        {
            return;
        }

        var card = CardTexture.Of(picture);
        while (vertices.Length > 0)
        {
            if (corners.Count >= MostQuads * 4)
            {
                Flush();
            }

            // A run ends only where the texture array changes. Pictures on different layers of one
            // array share a run, because the layer travels with each corner. After an early Flush
            // the list is empty, so a new run starts at corner 0.
            if (runs.Count == 0 || runs[^1].Texture != card.Array)
            {
                runs.Add(new Run(card.Array, corners.Count));
            }

            // Takes what still fits, and the loop brings the rest after a Flush. The limit is a
            // multiple of four, so no quad is torn apart as long as the vertices come in fours.
            var fitting = Math.Min(vertices.Length, MostQuads * 4 - corners.Count);
            // A layer below zero tells the shader that its quad is grey.
            Add(vertices[..fitting], grey ? -1 - card.Layer : card.Layer, place, alpha, clip);
            vertices = vertices[fitting..];
        }
    }

    private void Add(ReadOnlySpan<QuadVertex> vertices, int layer, in Matrix3x2 place, float alpha, in ClipArea clip)
    {
        // Opacity is in steps of 1/256, so that a shift can replace the division. An alpha of 0.5
        // gives 128 and turns a colour's top byte from 200 into 100, while 1 gives 256 and leaves
        // the colour as it is.
        var opacity = (uint)(Math.Min(alpha, 1) * 256);
        var (left, bottom, right, top) = (Whole(clip.Left), Whole(clip.Bottom), Whole(clip.Right), Whole(clip.Top));
        var added = corners.Add(vertices.Length);
        for (var i = 0; i < vertices.Length; i++)
        {
            ref readonly var vertex = ref vertices[i];
            var colour = vertex.Colour;
            if (opacity < 256)
            {
                colour = colour & 0xffffff | ((colour >> 24) * opacity >> 8) << 24;
            }

            added[i] = new Corner
            {
                Position = Vector2.Transform(vertex.Position, place),
                Texture = vertex.Texture,
                Colour = colour,
                Left = left,
                Bottom = bottom,
                Right = right,
                Top = top,
                Layer = layer,
            };
        }
    }

    /// <summary>Whether the quads would be the last ones again. Asked once a frame, since it remembers the picture for the next time.</summary>
    internal bool IsRepetition()
    {
        // Clearing the area makes the next comparison fail too, since the kept corners would be
        // those of an older picture.
        if (!remembers)
        {
            areaBefore = default;
            return false;
        }

        var now = MemoryMarshal.AsBytes(corners.All);
        var area = (left, Width, Height);
        // Equal corners alone are not enough. The same bytes look different in another area, after
        // an upload has changed a texture, or with runs that name other arrays. The cheap checks
        // come first, and the bytes are compared only if those hold.
        if (!begun && area == areaBefore && uploadsBefore == TextureArray.Uploads && now.SequenceEqual(cornersBefore.AsSpan(0, lengthBefore)) && runs.SequenceEqual(runsBefore))
        {
            return true;
        }

        if (cornersBefore.Length < now.Length)
        {
            // Twice the size needed, so that a slowly growing number of quads doesn't bring a new
            // array each frame.
            cornersBefore = new byte[now.Length * 2];
        }

        // What was drawn in several goes is only known in part.
        now.CopyTo(cornersBefore);
        (lengthBefore, areaBefore, uploadsBefore) = (now.Length, begun ? default : area, TextureArray.Uploads);
        runsBefore.Clear();
        runsBefore.AddRange(runs);
        return false;
    }

    /// <summary>
    /// Draws what has been collected and empties the stream. It can run several times in a frame,
    /// but the ground comes only before the first, even when there are no quads at all. The ground
    /// is free to change the card's state, as everything the quads need is set after it.
    /// </summary>
    internal unsafe void Flush()
    {
        if (!begun)
        {
            ground?.Invoke();
        }

        begun = true;
        if (corners.Count == 0)
        {
            return;
        }

        var gl = GraphicsCard.Gl;
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        program.Use();
        program.Set("screenSize", new Vector2(Width, Height));
        program.Set("origin", new Vector2(left, 0));
        gl.BindVertexArray(layout);
        corners.Upload();
        for (var i = 0; i < runs.Count; i++)
        {
            // A run reaches to the start of the next one, or to the last corner. One from corner 8
            // to 20 has 3 quads, so 18 indices are drawn, starting 12 indices or 24 bytes into the
            // buffer.
            var (first, end) = (runs[i].First, i + 1 < runs.Count ? runs[i + 1].First : corners.Count);
            runs[i].Texture.Bind(0);
            gl.DrawElements(PrimitiveType.Triangles, (uint)((end - first) / 4 * 6), DrawElementsType.UnsignedShort, (void*)(first / 4 * 6 * sizeof(ushort)));
            GraphicsCard.DrawCalls++;
        }

        gl.BindVertexArray(0);
        Forget();
    }

    internal void Forget()
    {
        corners.Clear();
        runs.Clear();
    }

    /// <summary>
    /// Clip edges are sent as 16 bit numbers. The clamp keeps huge or infinite edges, as of an area
    /// without limits, from wrapping round in the cast.
    /// </summary>
    private static short Whole(float edge) => (short)Math.Clamp(MathF.Round(edge), -32000, 32000);

    [StructLayout(LayoutKind.Sequential)]
    private struct Corner
    {
        internal Vector2 Position;
        internal Vector2 Texture;
        internal uint Colour;
        internal short Left, Bottom, Right, Top;
        internal float Layer;
    }

    /// <summary>Corners from one on that show the same texture.</summary>
    private readonly record struct Run(TextureArray Texture, int First);
}
