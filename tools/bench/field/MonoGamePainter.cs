/*
 * Draws the toy field with MonoGame. The first DrawFrame makes the library call LoadContent, which
 * turns the toy's mesh, colours and walk into buffers, a palette and the matrices in steps; each
 * frame then runs Draw, which paints the ground and after it the toys, one draw call for each. The
 * source's space is left-handed, so points pass through Turn and bone matrices through the same
 * mirror in Z. The frame counter, raised in Draw, picks the poses.
 */
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Ostrel.Stage;
using MathHelper = Microsoft.Xna.Framework.MathHelper;
using Matrix = Microsoft.Xna.Framework.Matrix;
using Vector3 = Microsoft.Xna.Framework.Vector3;

namespace Ostrel.Bench;

/// <summary>One effect that gets each toy's bones in turn before its mesh is drawn, which is that library's way.</summary>
internal sealed class MonoGamePainter : Microsoft.Xna.Framework.Game, IFieldPainter
{
    private readonly Matrix[] bones = new Matrix[BodyPoses.Bones];
    private SkinnedEffect effect = null!;
    private BasicEffect plain = null!;
    private VertexBuffer vertices = null!;
    private VertexBuffer square = null!;
    private IndexBuffer triangles = null!;
    private Matrix[][] steps = null!;
    private int frame;

    internal MonoGamePainter()
    {
        // Nothing needs to keep the manager: it registers itself with the game that it is given,
        // and the graphics device comes from it.
        _ = new GraphicsDeviceManager(this)
        {
            PreferredBackBufferWidth = ToyField.Width,
            PreferredBackBufferHeight = ToyField.Height,
            SynchronizeWithVerticalRetrace = false,
            GraphicsProfile = GraphicsProfile.HiDef,
        };
        // With a fixed step the library would sleep until the next tick, and that wait would count
        // as drawing time.
        IsFixedTimeStep = false;
    }

    public void DrawFrame()
    {
        RunOneFrame();
        // Draw has already raised the counter, so 1 means that the first frame is done.
        if (frame == 1)
        {
            // Only its own loop shows the window, and a picture that isn't shown costs less.
            SDL_ShowWindow(Window.Handle);
        }
    }

    protected override void LoadContent()
    {
        var source = WalkingToy.Mesh;
        // SkinnedEffect takes no colours from the corners, so they go into a texture one pixel
        // high. A corner points at the middle of its pixel: with four colours the second is at (1
        // + 0.5) / 4 = 0.375.
        var colours = source.Colours.Distinct().ToArray();
        var corners = new SkinnedCorner[source.Positions.Length];
        for (var i = 0; i < corners.Length; i++)
        {
            // A corner follows a single bone with full weight. On a little-endian machine the uint
            // puts the bone's number into the first of four index bytes and leaves the others 0.
            corners[i] = new SkinnedCorner
            {
                Position = Turn(source.Positions[i]),
                Normal = Turn(source.Normals[i]),
                Texture = new Microsoft.Xna.Framework.Vector2((Array.IndexOf(colours, source.Colours[i]) + 0.5f) / colours.Length, 0.5f),
                Bone = (uint)source.Weights[i].Bone0,
                Weights = new Microsoft.Xna.Framework.Vector4(1, 0, 0, 0),
            };
        }

        vertices = new VertexBuffer(GraphicsDevice, SkinnedCorner.Declaration, corners.Length, BufferUsage.WriteOnly);
        vertices.SetData(corners);
        // Sixteen bits reach corners 0 to 65535; the cast below would wrap a larger number round
        // without an error.
        triangles = new IndexBuffer(GraphicsDevice, IndexElementSize.SixteenBits, source.Triangles.Length, BufferUsage.WriteOnly);
        triangles.SetData(Array.ConvertAll(source.Triangles, static corner => (ushort)corner));
        var palette = new Texture2D(GraphicsDevice, colours.Length, 1);
        palette.SetData(Array.ConvertAll(colours, static colour => new Color(colour.X, colour.Y, colour.Z)));

        // Its space is right-handed: everything is mirrored, and the bones move what has been in rest.
        var mirror = Matrix.CreateScale(1, 1, -1);
        // Read from left to right, as row vectors are multiplied: a mirrored corner goes back into
        // the source's space, from there into its bone's, on to where the bone stands in this
        // step, and is mirrored again.
        steps = Array.ConvertAll(BodyPoses.Steps, step => step.Select((bone, i) => mirror * (Matrix)(source.BindPoses[i] * bone) * mirror).ToArray());
        effect = new SkinnedEffect(GraphicsDevice) { WeightsPerVertex = 1, Texture = palette };
        effect.AmbientLightColor = new Vector3(0.4f);
        effect.DirectionalLight0.Enabled = true;
        effect.DirectionalLight0.Direction = new Vector3(0.38f, -0.74f, 0.55f);
        effect.DirectionalLight0.DiffuseColor = new Vector3(0.7f);
        effect.SpecularColor = Vector3.Zero;
        effect.View = Matrix.CreateLookAt(Turn(ToyField.Eye), Turn(ToyField.LookedAt), Vector3.Up);
        effect.Projection = Matrix.CreatePerspectiveFieldOfView(Microsoft.Xna.Framework.MathHelper.ToRadians(ToyField.FieldOfView), (float)ToyField.Width / ToyField.Height, 0.3f, 1000);

        plain = new BasicEffect(GraphicsDevice) { View = effect.View, Projection = effect.Projection, DiffuseColor = new Vector3(0.55f, 0.72f, 0.38f) };
        square = new VertexBuffer(GraphicsDevice, VertexPositionNormalTexture.VertexDeclaration, 4, BufferUsage.WriteOnly);
        // The order of a triangle strip: the first three corners make one triangle, the last three
        // the other.
        square.SetData(new[] { (-200, -200), (200, -200), (-200, 200), (200, 200) }
            .Select(static corner => new VertexPositionNormalTexture(new Vector3(corner.Item1, 0, corner.Item2), Vector3.Up, default)).ToArray());
    }

    protected override void Draw(GameTime gameTime)
    {
        frame++;
        GraphicsDevice.Clear(Color.CornflowerBlue);
        GraphicsDevice.DepthStencilState = DepthStencilState.Default;
        GraphicsDevice.RasterizerState = RasterizerState.CullNone;
        GraphicsDevice.SetVertexBuffer(square);
        plain.CurrentTechnique.Passes[0].Apply();
        GraphicsDevice.DrawPrimitives(PrimitiveType.TriangleStrip, 0, 2);

        // Mirroring turns the faces round while the triangles keep the source's order. The side to
        // cull follows from both, so a change to either needs a change here.
        GraphicsDevice.RasterizerState = RasterizerState.CullCounterClockwise;
        GraphicsDevice.SetVertexBuffer(vertices);
        GraphicsDevice.Indices = triangles;
        for (var i = 0; i < ToyField.Count; i++)
        {
            var (position, yaw) = ToyField.PlaceOf(i);
            // Toys with neighbouring numbers are one step apart in the walk: in frame 5 toy 3
            // takes step 8, counted round from the start when the walk is shorter.
            steps[(frame + i) % steps.Length].CopyTo(bones, 0);
            effect.SetBoneTransforms(bones);
            // The mirror reverses turns about the upright axis, hence the minus. The rotation
            // comes first, or a toy would swing around the middle of the field.
            effect.World = Matrix.CreateRotationY(-Microsoft.Xna.Framework.MathHelper.ToRadians(yaw)) * Matrix.CreateTranslation(Turn(position));
            // Apply hands bones and world to the device, so it must follow both and come before
            // the draw call.
            effect.CurrentTechnique.Passes[0].Apply();
            GraphicsDevice.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, 0, WalkingToy.Mesh.Triangles.Length / 3);
        }

        base.Draw(gameTime);
    }

    [DllImport("libSDL2-2.0.so.0")]
    private static extern void SDL_ShowWindow(nint window);

    private static Vector3 Turn(System.Numerics.Vector3 point) => new(point.X, point.Y, -point.Z);

    /// <summary>
    /// One corner as the graphics card reads it. The offsets in Declaration must match the order
    /// and sizes of the fields: 12 + 12 + 8 + 4 + 16 = 52 bytes.
    /// </summary>
    private struct SkinnedCorner : IVertexType
    {
        internal static readonly VertexDeclaration Declaration = new(
            new VertexElement(0, VertexElementFormat.Vector3, VertexElementUsage.Position, 0),
            new VertexElement(12, VertexElementFormat.Vector3, VertexElementUsage.Normal, 0),
            new VertexElement(24, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0),
            new VertexElement(32, VertexElementFormat.Byte4, VertexElementUsage.BlendIndices, 0),
            new VertexElement(36, VertexElementFormat.Vector4, VertexElementUsage.BlendWeight, 0));

        internal Vector3 Position, Normal;
        internal Microsoft.Xna.Framework.Vector2 Texture;
        internal uint Bone;
        internal Microsoft.Xna.Framework.Vector4 Weights;

        readonly VertexDeclaration IVertexType.VertexDeclaration => Declaration;
    }
}
