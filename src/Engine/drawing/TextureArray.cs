using Silk.NET.OpenGL;

namespace Ostrel.Engine;

/// <summary>
/// Room for textures of one size on the graphics card. All textures are layers of such an array, so that one program draws
/// them all.
/// </summary>
internal sealed class TextureArray
{
    private readonly bool mipmaps;
    private readonly int width, height;
    private bool mipmapsDue;

    /// <summary>Grows whenever any texture shows something else.</summary>
    internal static int Uploads { get; private set; }

    internal uint Name { get; }
    internal int Session { get; } = GraphicsCard.Session;
    internal int Layers { get; }

    internal unsafe TextureArray(int width, int height, int layers, bool smooth, bool repeats, bool mipmaps)
    {
        (this.mipmaps, this.width, this.height) = (mipmaps, width, height);
        Layers = layers;
        var gl = GraphicsCard.Gl;
        Name = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2DArray, Name);
        gl.TexImage3D(TextureTarget.Texture2DArray, 0, InternalFormat.Rgba8, (uint)width, (uint)height, (uint)layers, 0,
            PixelFormat.Rgba, PixelType.UnsignedByte, null);
        Set(TextureParameterName.TextureWrapS, repeats ? GLEnum.Repeat : GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, repeats ? GLEnum.Repeat : GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureMagFilter, smooth ? GLEnum.Linear : GLEnum.Nearest);
        Set(TextureParameterName.TextureMinFilter, mipmaps ? GLEnum.LinearMipmapLinear : smooth ? GLEnum.Linear : GLEnum.Nearest);
        if (!mipmaps)
        {
            gl.TexParameter(TextureTarget.Texture2DArray, TextureParameterName.TextureMaxLevel, 0);
        }

        static void Set(TextureParameterName name, GLEnum value) =>
            GraphicsCard.Gl.TexParameter(TextureTarget.Texture2DArray, name, (int)value);
    }

    ~TextureArray() => Delete();

    /// <summary>Rows count from the bottom, as the card does.</summary>
    internal unsafe void Upload(int layer, int row, int width, int height, ReadOnlySpan<byte> pixels)
    {
        var gl = GraphicsCard.Gl;
        gl.BindTexture(TextureTarget.Texture2DArray, Name);
        fixed (byte* first = pixels)
        {
            gl.TexSubImage3D(TextureTarget.Texture2DArray, 0, 0, row, layer, (uint)width, (uint)height, 1, PixelFormat.Rgba, PixelType.UnsignedByte, first);
        }

        mipmapsDue = mipmaps;
        Uploads++;
    }

    /// <summary>Takes the layers of a smaller one, which is quicker on the card than bringing them there again. That one is gone with the next frame.</summary>
    internal void TakeOver(TextureArray smaller)
    {
        var gl = GraphicsCard.Gl;
        gl.GetInteger(GetPName.DrawFramebufferBinding, out var drawnTo);
        var cut = gl.IsEnabled(EnableCap.ScissorTest);
        var (from, to) = (gl.GenFramebuffer(), gl.GenFramebuffer());
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        gl.Disable(EnableCap.ScissorTest);
        for (var layer = 0; layer < smaller.Layers; layer++)
        {
            gl.FramebufferTextureLayer(FramebufferTarget.ReadFramebuffer, FramebufferAttachment.ColorAttachment0, smaller.Name, 0, layer);
            gl.FramebufferTextureLayer(FramebufferTarget.DrawFramebuffer, FramebufferAttachment.ColorAttachment0, Name, 0, layer);
            gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        }

        // This can happen in the middle of a picture.
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, (uint)drawnTo);
        if (cut)
        {
            gl.Enable(EnableCap.ScissorTest);
        }

        gl.DeleteFramebuffer(from);
        gl.DeleteFramebuffer(to);
        mipmapsDue = mipmaps;
        smaller.Delete();
    }

    internal void Bind(int unit)
    {
        var gl = GraphicsCard.Gl;
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        gl.BindTexture(TextureTarget.Texture2DArray, Name);
        if (mipmapsDue)
        {
            gl.GenerateMipmap(TextureTarget.Texture2DArray);
        }

        mipmapsDue = false;
    }

    /// <summary>With the next frame; what was to be drawn from it in this one still is.</summary>
    internal void Delete()
    {
        GC.SuppressFinalize(this);
        GraphicsCard.Forget(Name, Session, static (gl, name) => gl.DeleteTexture(name));
    }
}
