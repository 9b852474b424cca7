using SkiaSharp;

namespace Ostrel.Engine;

/// <summary>Textures from PNG, JPEG and WebP files, and back to PNG.</summary>
public static class PictureFiles
{
    /// <summary>A small file can claim any size, and the memory for it would be taken before it is read.</summary>
    private const int LargestSide = 8192;

    /// <summary>None when the content is no picture, or a larger one than graphics cards take.</summary>
    public static Texture? Read(ReadOnlySpan<byte> content)
    {
        using var data = SKData.CreateCopy(content);
        using var codec = SKCodec.Create(data);
        if (codec == null || codec.Info.Width is <= 0 or > LargestSide || codec.Info.Height is <= 0 or > LargestSide)
        {
            return null;
        }

        var form = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = new byte[form.BytesSize];
        unsafe
        {
            fixed (byte* first = pixels)
            {
                if (codec.GetPixels(form, (nint)first) is not (SKCodecResult.Success or SKCodecResult.IncompleteInput))
                {
                    return null;
                }
            }
        }

        return new Texture(form.Width, form.Height, pixels);
    }

    public static byte[] WritePng(Texture texture)
    {
        var form = new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var image = SKImage.FromPixelCopy(form, texture.Pixels);
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
