using SkiaSharp;

namespace Ostrel.Engine;

/// <summary>Textures from PNG, JPEG and WebP files, and back to PNG.</summary>
public static class PictureFiles
{
    /// <summary>A small file can claim any size, and the memory for it would be taken before it is read.</summary>
    private const int LargestSide = 8192;

    /// <summary>None when the content is no picture, or a larger one than graphics cards take.</summary>
    public static (int Width, int Height)? SizeOf(ReadOnlySpan<byte> content)
    {
        using var codec = Open(content);
        return codec == null ? null : (codec.Info.Width, codec.Info.Height);
    }

    /// <summary>None when the content is no picture, or a larger one than graphics cards take.</summary>
    public static Texture? Read(ReadOnlySpan<byte> content)
    {
        using var codec = Open(content);
        if (codec == null)
        {
            return null;
        }

        var pixels = new byte[codec.Info.Width * codec.Info.Height * 4];
        return Read(codec, pixels) ? new Texture(codec.Info.Width, codec.Info.Height, pixels) : null;
    }

    /// <summary>False when the content is no picture of that size.</summary>
    internal static bool Read(ReadOnlySpan<byte> content, int width, int height, Span<byte> pixels)
    {
        using var codec = Open(content);
        return codec != null && (codec.Info.Width, codec.Info.Height) == (width, height) && Read(codec, pixels);
    }

    private static unsafe bool Read(SKCodec codec, Span<byte> pixels)
    {
        var form = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        fixed (byte* first = pixels)
        {
            return codec.GetPixels(form, (nint)first) is SKCodecResult.Success or SKCodecResult.IncompleteInput;
        }
    }

    public static byte[] WritePng(Texture texture)
    {
        var form = new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var image = SKImage.FromPixelCopy(form, texture.Pixels);
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    private static SKCodec? Open(ReadOnlySpan<byte> content)
    {
        using var data = SKData.CreateCopy(content);
        var codec = SKCodec.Create(data);
        if (codec is { Info: { Width: > 0 and <= LargestSide, Height: > 0 and <= LargestSide } })
        {
            return codec;
        }

        codec?.Dispose();
        return null;
    }
}
