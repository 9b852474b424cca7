using System.Diagnostics;
using Silk.NET.OpenGL;

namespace Ostrel.Engine;

/// <summary>Draws a frame: what the cameras see, then the interface, into the middle of the window.</summary>
internal sealed class FrameDrawer(bool adapts) : IDisposable
{
    /// <summary>
    /// Seconds. To know how long a picture takes one must wait for the card, which costs a little itself. Counted in frames, a machine
    /// would be relieved the later the slower it is.
    /// </summary>
    private const float MeasuredEvery = 0.5f;

    private readonly Effort effort = new();
    private readonly QuadCanvas canvas = new();
    private readonly CameraDrawer drawer = new();
    private readonly ImageDrawer images = new();
    private readonly List<ImageEffect> effects = new();
    private readonly List<Camera> cameras = new();
    private readonly Dictionary<(int Width, int Height), DrawTarget> targets = new();
    private (int Width, int Height, int Samples, bool Sharp) drawn;
    private DrawTarget? windowTarget;
    private bool drawsToWindow;

    /// <summary>The cameras' picture stays in this frame.</summary>
    private bool rests;

    /// <summary>Whether the cameras rested already when they last drew.</summary>
    private bool keeps;

    /// <summary>What they then drew to the window: the interface may change before it.</summary>
    private DrawTarget? kept;
    private long begun;
    private float measured;
    private int left;

    /// <summary>Draws nothing but a picture, cut to the window's shape. It needs no program, so it shows before anything is compiled.</summary>
    internal static void Fill(Texture picture, int width, int height)
    {
        var gl = GraphicsCard.Gl;
        var card = CardTexture.Of(picture);
        var source = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, source);
        gl.FramebufferTextureLayer(FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0, card.Array.Name, 0, card.Layer);
        var scale = Math.Max((float)width / picture.Width, (float)height / picture.Height);
        var (left, bottom) = ((int)((picture.Width - width / scale) / 2), (int)((picture.Height - height / scale) / 2));
        gl.BlitFramebuffer(left, bottom, picture.Width - left, picture.Height - bottom, 0, 0, width, height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Linear);
        gl.DeleteFramebuffer(source);
    }

    /// <param name="anew">What the window shows is lost.</param>
    internal void Draw(int left, int windowWidth, int windowHeight, bool anew)
    {
        this.left = left;
        CardTexture.DeleteUnseenPhotos();
        GraphicsCard.DeleteUnneeded();
        GraphicsCard.DrawCalls = 0;
        var still = Camera.AllRest;
        var resized = (drawn.Width, drawn.Height) != (Screen.Width, Screen.Height);
        rests = still && keeps && !anew && !resized;
        if (!rests)
        {
            // What depends on the window's shape follows it with the next update.
            keeps = still && !resized;
            DrawScene(windowWidth);
        }

        var alone = cameras.Count == 0;
        canvas.Begin(left, Screen.Width, Screen.Height, rests || alone ? BringKept : null, remembers: still || alone);
        Drawing.Canvas = canvas;
        Drawing.DrawInterface(canvas);
    }

    /// <summary>
    /// Nothing more comes into this frame's picture. False when it would look like the last one, which then stays; not where somebody has
    /// to see it <paramref name="anew"/>.
    /// </summary>
    internal bool Finish(bool anew)
    {
        Drawing.Canvas = null;
        if (canvas.IsRepetition() && !anew && (rests || cameras.Count == 0))
        {
            canvas.Forget();
            return false;
        }

        canvas.Flush();
        if (begun != 0)
        {
            GraphicsCard.Gl.Finish();
            effort.Judge(Stopwatch.GetElapsedTime(begun).TotalMilliseconds);
            begun = 0;
        }

        GraphicsCard.Check();
        return true;
    }

    internal unsafe Texture Capture()
    {
        canvas.Flush();
        var (width, height) = (Screen.Width, Screen.Height);
        var upwards = new byte[width * height * 4];
        var gl = GraphicsCard.Gl;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, 0);
        fixed (byte* first = upwards)
        {
            gl.ReadPixels(left, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, first);
        }

        var pixels = new byte[upwards.Length];
        var stride = width * 4;
        for (var row = 0; row < height; row++)
        {
            upwards.AsSpan((height - 1 - row) * stride, stride).CopyTo(pixels.AsSpan(row * stride));
        }

        for (var alpha = 3; alpha < pixels.Length; alpha += 4)
        {
            pixels[alpha] = 255;
        }

        return new Texture(width, height, pixels);
    }

    public void Dispose()
    {
        Drawing.Canvas = null;
        DisposeTargets();
    }

    private static void Clear()
    {
        GraphicsCard.Gl.ClearColor(0, 0, 0, 1);
        GraphicsCard.Gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    /// <summary>What lies behind the interface where cameras draw nothing in this frame.</summary>
    private void BringKept()
    {
        var gl = GraphicsCard.Gl;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        Clear();
        kept?.CopyToWindow(left, Screen.Width, Screen.Height);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.Viewport(left, 0, (uint)Screen.Width, (uint)Screen.Height);
    }

    private void DisposeTargets()
    {
        foreach (var target in targets.Values)
        {
            target.Dispose();
        }

        targets.Clear();
    }

    /// <summary>What the cameras see, and the window around it.</summary>
    private void DrawScene(int windowWidth)
    {
        var gl = GraphicsCard.Gl;
        var drawing = (Screen.Width, Screen.Height, effort.Samples, effort.Sharp);
        if (drawn != drawing)
        {
            // A window that is being resized would leave targets of every size behind, and a slow machine those with smooth edges.
            DisposeTargets();
            drawn = drawing;
        }

        Camera.Collect(cameras);
        var onScreen = cameras.Exists(static camera => camera.Target == null);
        if (adapts && onScreen && Frame.RealTime - measured >= MeasuredEvery)
        {
            measured = Frame.RealTime;
            gl.Finish();
            begun = Stopwatch.GetTimestamp();
        }

        if (cameras.Count > 0 && (!onScreen || windowWidth > Screen.Width))
        {
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
            Clear();
        }

        Screen.Seen = effort.Sharp ? (Screen.Width, Screen.Height) : Screen.Less(Screen.Width, Screen.Height);
        drawsToWindow = !keeps && effort.Samples <= 1 && Screen.Seen == (Screen.Width, Screen.Height) && !cameras.Exists(static camera => EffectOn(camera));
        if (drawsToWindow && (windowTarget?.Width, windowTarget?.Height, windowTarget?.Left) != (Screen.Width, Screen.Height, left))
        {
            windowTarget = DrawTarget.InWindow(left, Screen.Width, Screen.Height);
        }

        drawer.BeginFrame(effort.Shadows);
        foreach (var camera in cameras)
        {
            Draw(camera);
        }

        if (adapts)
        {
            drawer.PrepareNext();
        }

        images.EndFrame();
        var target = onScreen && !drawsToWindow ? TargetOf(Screen.Seen.Width, Screen.Seen.Height) : null;
        target?.CopyToWindow(left, Screen.Width, Screen.Height);
        kept = keeps ? target : null;

        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.Viewport(left, 0, (uint)Screen.Width, (uint)Screen.Height);
    }

    private void Draw(Camera camera)
    {
        var (width, height) = (camera.Target?.Width ?? Screen.Seen.Width, camera.Target?.Height ?? Screen.Seen.Height);
        var target = drawsToWindow && camera.Target == null ? windowTarget! : TargetOf(width, height);
        drawer.Draw(camera, target);
        effects.Clear();
        var components = camera.Object.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is ImageEffect { Working: true } effect)
            {
                effects.Add(effect);
            }
        }

        if (effects.Count > 0)
        {
            images.Apply(effects, target);
        }

        if (camera.Target != null)
        {
            target.CopyTo(CardTexture.Of(camera.Target));
        }
    }

    private static bool EffectOn(Camera camera)
    {
        // An enumerator of a list that is known by its interface would be an object of its own, every frame.
        var components = camera.Object.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is ImageEffect { Working: true })
            {
                return true;
            }
        }

        return false;
    }

    private DrawTarget TargetOf(int width, int height)
    {
        if (targets.TryGetValue((width, height), out var target) && target.Samples == effort.Samples)
        {
            return target;
        }

        target?.Dispose();
        return targets[(width, height)] = new DrawTarget(width, height, effort.Samples);
    }
}
