using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Ostrel.Engine;

/// <summary>Collects quads and draws them when the texture changes.</summary>
internal sealed class QuadCanvas : IQuadCanvas
{
    private const int MostQuads = 16384;

    private readonly ShaderProgram program = new("quads.vert", "quads.frag");
    private readonly StreamBuffer<Corner> corners = new(BufferTargetARB.ArrayBuffer);
    private readonly uint layout;
    private TextureArray? texture;
    private int left;

    public int Width { get; private set; }
    public int Height { get; private set; }

    internal unsafe QuadCanvas()
    {
        var gl = GraphicsCard.Gl;
        layout = gl.GenVertexArray();
        gl.BindVertexArray(layout);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, corners.Name);
        var size = (uint)sizeof(Corner);
        gl.VertexAttribPointer(0, 2, VertexAttribPointerType.Float, false, size, (void*)0);
        gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, size, (void*)8);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)16);
        gl.VertexAttribPointer(3, 4, VertexAttribPointerType.Short, false, size, (void*)20);
        gl.VertexAttribPointer(4, 1, VertexAttribPointerType.Float, false, size, (void*)28);
        for (uint place = 0; place < 5; place++)
        {
            gl.EnableVertexAttribArray(place);
        }

        var indices = new ushort[MostQuads * 6];
        for (var quad = 0; quad < MostQuads; quad++)
        {
            ReadOnlySpan<int> corner = [0, 1, 2, 0, 2, 3];
            for (var i = 0; i < 6; i++)
            {
                indices[quad * 6 + i] = (ushort)(quad * 4 + corner[i]);
            }
        }

        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, gl.GenBuffer());
        gl.BufferData<ushort>(BufferTargetARB.ElementArrayBuffer, indices, BufferUsageARB.StaticDraw);
        gl.BindVertexArray(0);
    }

    internal void Begin(int left, int width, int height) => (this.left, Width, Height) = (left, width, height);

    public void Draw(Texture? picture, ReadOnlySpan<QuadVertex> vertices, in Matrix3x2 place, float alpha, in ClipArea clip, bool grey = false)
    {
        if (alpha <= 0 || clip.Right <= clip.Left || clip.Top <= clip.Bottom)
        {
            return;
        }

        var card = CardTexture.Of(picture);
        while (vertices.Length > 0)
        {
            if (texture != card.Array || corners.Count >= MostQuads * 4)
            {
                Flush();
            }

            texture = card.Array;
            var fitting = Math.Min(vertices.Length, MostQuads * 4 - corners.Count);
            // A layer below zero tells the shader that its quad is grey.
            Add(vertices[..fitting], grey ? -1 - card.Layer : card.Layer, place, alpha, clip);
            vertices = vertices[fitting..];
        }
    }

    private void Add(ReadOnlySpan<QuadVertex> vertices, int layer, in Matrix3x2 place, float alpha, in ClipArea clip)
    {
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

    internal unsafe void Flush()
    {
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
        texture!.Bind(0);
        gl.BindVertexArray(layout);
        corners.Upload();
        gl.DrawElements(PrimitiveType.Triangles, (uint)(corners.Count / 4 * 6), DrawElementsType.UnsignedShort, null);
        gl.BindVertexArray(0);
        GraphicsCard.DrawCalls++;
        corners.Clear();
    }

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
}
