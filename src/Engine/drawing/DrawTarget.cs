/*
 * Holds a framebuffer to draw into, with colour and depth, and copies its colour to a texture or
 * the window. Drawing starts with Bind; CopyTo or CopyToWindow then resolve the samples through
 * Copy. A target made by InWindow owns nothing on the card and stands for the window's own
 * framebuffer, so what is drawn to it needs no copy.
 */
using Silk.NET.OpenGL;

namespace Ostrel.Engine;

/// <summary>Room to draw a picture with depth and smooth edges, which then goes into a texture.</summary>
internal sealed class DrawTarget : IDisposable
{
    private readonly GL gl = GraphicsCard.Gl;
    /// <summary>
    /// 0 is the window's framebuffer in OpenGL. InWindow leaves it at that, which lets Bind work
    /// unchanged and tells Dispose that there is nothing to delete.
    /// </summary>
    private readonly uint smooth;
    private readonly int left;
    private readonly uint colour;
    private readonly uint depth;
    private readonly uint result;

    internal int Width { get; }
    internal int Height { get; }
    internal int Samples { get; }

    internal DrawTarget(int width, int height, int samples)
    {
        gl.GetInteger((GetPName)GLEnum.MaxSamples, out var most);
        (Width, Height, Samples) = (width, height, samples);
        // The card may allow fewer samples than asked for. Samples keeps the number that was asked
        // for, so FrameDrawer, which compares it with the wanted one, doesn't make a new target
        // for each picture.
        var used = (uint)Math.Min(samples, most);
        smooth = gl.GenFramebuffer();
        result = gl.GenFramebuffer();
        // Make reads Width and Height, so they have to be set before. Colour and depth need the
        // same number of samples, or the framebuffer isn't complete.
        colour = Make(used, InternalFormat.Rgba8);
        depth = Make(used, InternalFormat.DepthComponent24);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, smooth);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, RenderbufferTarget.Renderbuffer, colour);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, RenderbufferTarget.Renderbuffer, depth);
        var state = gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer);
        if (state != GLEnum.FramebufferComplete)
        {
            throw new InvalidOperationException($"The graphics card can't draw {width} x {height} pixels with {samples} samples: {state}");
        }
    }

    /// <summary>The window itself, for pictures that need nothing else.</summary>
    internal static DrawTarget InWindow(int left, int width, int height) => new(left, (width, height));

    internal int Left => left;

    internal void Bind() => gl.BindFramebuffer(FramebufferTarget.Framebuffer, smooth);

    /// <summary>Copies the finished picture.</summary>
    internal void CopyTo(CardTexture texture)
    {
        // The result framebuffer has no storage of its own: it borrows the texture's layer for the
        // copy. The texture has to be as large as this target, since the picture isn't stretched
        // here.
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, result);
        gl.FramebufferTextureLayer(FramebufferTarget.DrawFramebuffer, FramebufferAttachment.ColorAttachment0, texture.Array.Name, 0, texture.Layer);
        Copy(0, Width, Height);
    }

    /// <summary>Stretches it where the window is larger.</summary>
    internal void CopyToWindow(int left, int width, int height)
    {
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        Copy(left, width, height);
    }

    public void Dispose()
    {
        // The window itself belongs to nobody here.
        if (smooth == 0)
        {
            return;
        }

        gl.DeleteFramebuffer(smooth);
        gl.DeleteFramebuffer(result);
        gl.DeleteRenderbuffer(colour);
        gl.DeleteRenderbuffer(depth);
    }

    private DrawTarget(int windowLeft, (int Width, int Height) size) => (left, Width, Height, Samples) = (windowLeft, size.Width, size.Height, 1);

    private void Copy(int left, int width, int height)
    {
        // Bind sets the framebuffer for reading and drawing alike, so the source is named again
        // here, after the caller has chosen where the copy goes.
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, smooth);
        // A picture of 640 x 360 for a window part of 1280 x 720 at left 100 fills x from 100 to
        // 1380 and is smoothed. At equal size each pixel is taken as it is.
        gl.BlitFramebuffer(0, 0, Width, Height, left, 0, left + width, height, ClearBufferMask.ColorBufferBit,
            (width, height) == (Width, Height) ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear);
    }

    private uint Make(uint samples, InternalFormat format)
    {
        var made = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, made);
        if (samples > 1)
        {
            gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, samples, format, (uint)Width, (uint)Height);
        }
        else
        {
            gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, format, (uint)Width, (uint)Height);
        }

        return made;
    }
}
