/*
 * Draws the picture of one camera at a time into a target. BeginFrame empties the shared palette
 * and the collectors and has to come before the frame's first Draw. Draw collects what the camera
 * sees, fits and fills the shadow map from it, then draws meshes, sky and see-through things in
 * that order. PrepareNext works apart from this and gets shader programs ready ahead of their use.
 */
using Silk.NET.OpenGL;

namespace Ostrel.Engine;

/// <summary>Draws what a camera sees: shadows first, then solid things, the sky, and what is see-through.</summary>
internal sealed class CameraDrawer
{
    private readonly BonePalette palette = new();
    private readonly MeshCollector seen;
    /// <summary>
    /// Separate from the other collector, whose batches are still needed for the picture after the
    /// shadows are drawn.
    /// </summary>
    private readonly MeshCollector casting;
    private readonly MeshDrawer meshes;
    private readonly SheerDrawer sheer;
    private readonly ShadowMap shadows = new();
    private readonly ShaderProgram sky = new("sky.vert", "sky.frag", "LIT");
    private readonly uint skyLayout = GraphicsCard.Gl.GenVertexArray();
    private bool withShadows;

    internal CameraDrawer()
    {
        seen = new MeshCollector(palette);
        casting = new MeshCollector(palette);
        meshes = new MeshDrawer(palette);
        sheer = new SheerDrawer(seen, meshes);
    }

    internal void BeginFrame(bool withShadows)
    {
        palette.Clear();

        // Where no camera draws any more, a whole battlefield would otherwise stay in memory.
        seen.Clear();
        casting.Clear();
        sheer.Clear();
        this.withShadows = withShadows;
    }

    /// <summary>One program a frame is not noticed; one that is missing when something first fades or glows would be.</summary>
    internal void PrepareNext()
    {
        if (!meshes.PrepareNext())
        {
            sheer.PrepareNext();
        }
    }

    internal void Draw(Camera camera, DrawTarget target)
    {
        var gl = GraphicsCard.Gl;
        var light = Daylight.Current;
        var matrix = camera.ViewMatrix * camera.Projection;
        seen.Collect(new Sight(matrix), camera.Object.Position, camera.Layers, castersOnly: false);

        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.FrontFace(FrontFaceDirection.CW);
        // Fit comes last because it needs the collected things and is only worth its work when the
        // other conditions hold.
        var shaded = withShadows && light.Shadow > 0 && seen.Highest > seen.Lowest && shadows.Fit(camera, light, seen);
        if (shaded)
        {
            DrawShadows(camera);
        }

        target.Bind();
        // Part holds left, bottom, width and height as fractions of the target: (0.5, 0, 0.5, 1)
        // on 1920 by 1080 gives a view 960 wide that starts 960 from the target's left edge.
        var (left, bottom) = (target.Left + (int)(camera.Part.X * target.Width), (int)(camera.Part.Y * target.Height));
        var (width, height) = ((uint)(camera.Part.Z * target.Width), (uint)(camera.Part.W * target.Height));
        gl.Viewport(left, bottom, width, height);
        gl.Scissor(left, bottom, width, height);
        // Clearing ignores the viewport but keeps to the scissor, so without it one camera would
        // wipe the parts of the others. It also obeys the depth mask, which therefore has to be
        // on.
        gl.Enable(EnableCap.ScissorTest);
        gl.DepthMask(true);
        gl.ClearColor(camera.Background.X, camera.Background.Y, camera.Background.Z, camera.Background.W);
        gl.Clear(camera.KeepsPicture ? ClearBufferMask.DepthBufferBit : ClearBufferMask.DepthBufferBit | ClearBufferMask.ColorBufferBit);

        var view = new View(camera, light, shaded ? shadows : null);
        seen.Instances.Upload();
        meshes.Begin();

        // Bodies hide much of what they stand on, which then costs nothing.
        foreach (var batch in seen.Batches)
        {
            if (batch.Batch.Skinned)
            {
                meshes.Draw(batch, seen.Instances, view);
            }
        }

        foreach (var batch in seen.Batches)
        {
            if (!batch.Batch.Skinned)
            {
                meshes.Draw(batch, seen.Instances, view);
            }
        }

        // The sky follows the solid things so that the depth test can reject what they hide. Over
        // a kept picture it would cover what is already there.
        if (light.ShowsSky && !camera.KeepsPicture && camera.Target == null)
        {
            DrawSky(view);
        }

        sheer.Draw(seen.Sheer, view);
        gl.Disable(EnableCap.ScissorTest);
        gl.Disable(EnableCap.CullFace);
    }

    private void DrawShadows(Camera camera)
    {
        // Collected anew with the map's own matrix, since things outside the camera's view can
        // throw shadows into it. The matrix comes from the Fit that has just succeeded.
        casting.Collect(new Sight(shadows.ToClip), default, camera.Layers, castersOnly: true);
        casting.Instances.Upload();
        shadows.Begin();
        meshes.DrawDepth(casting.Batches, casting.Instances, shadows.ToClip);
    }

    private void DrawSky(in View view)
    {
        var gl = GraphicsCard.Gl;
        gl.Disable(EnableCap.Blend);
        gl.Disable(EnableCap.CullFace);
        // The sky leaves no depth behind. The mask goes on again afterwards for whatever is drawn
        // or cleared next.
        gl.DepthMask(false);
        gl.BindVertexArray(skyLayout);
        view.DrawSky(sky);
        gl.DepthMask(true);
    }
}
