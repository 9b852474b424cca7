using Silk.NET.OpenGL;

namespace Ostrel.Engine;

/// <summary>
/// Room for textures of one size on the graphics card. All textures are layers of such an array, so that one program draws
/// them all.
/// </summary>
internal sealed class TextureArray
{
    private readonly bool mipmaps;
    private bool mipmapsDue;

    internal uint Name { get; }
    internal int Session { get; } = GraphicsCard.Session;
    internal int Layers { get; }

    internal unsafe TextureArray(int width, int height, int layers, bool smooth, bool repeats, bool mipmaps)
    {
        this.mipmaps = mipmaps;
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

    ~TextureArray() => GraphicsCard.Forget(Name, Session, static (gl, name) => gl.DeleteTexture(name));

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
}
