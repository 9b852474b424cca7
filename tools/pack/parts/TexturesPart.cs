using SkiaSharp;
using Svg.Skia;

namespace Ostrel.Pack;

/// <summary>
/// Large pictures that stand alone, in "ui/textures": backgrounds, maps, title pictures. PNG files ship as they are, SVG files are drawn;
/// their width and height are units of the interface.
/// </summary>
public sealed class TexturesPart : AssetPart
{
    private const string Folder = "ui/textures/";

    /// <summary>Sharp on a screen with so many lines.</summary>
    private const float ScreenHeight = 1440;

    /// <summary>Templates are checked against the pictures.</summary>
    public override int Order => -10;

    public override void Run(Workshop shop)
    {
        foreach (var file in shop.ListBelow("*.*g").Where(static file => file.StartsWith(Folder, StringComparison.Ordinal)))
        {
            var content = shop.ReadBytes(file);
            var texture = Path.GetExtension(file) == ".svg" ? Draw(content) : PictureFiles.Read(content);
            if (texture == null)
            {
                shop.Fault(file, "", "", "shows nothing");
                continue;
            }

            shop.Output[Path.ChangeExtension(file, ".png")] = Path.GetExtension(file) == ".svg" ? PictureFiles.WritePng(texture) : content;
            Texture.Keep(Path.GetFileNameWithoutExtension(file), texture);
        }
    }

    private static Texture? Draw(byte[] content)
    {
        var picture = new SKSvg();
        if (picture.Load(new MemoryStream(content)) is not { } drawing || drawing.CullRect.IsEmpty)
        {
            return null;
        }

        const float scale = ScreenHeight / InterfaceRoot.DesignHeight;
        var (width, height) = ((int)(drawing.CullRect.Width * scale), (int)(drawing.CullRect.Height * scale));
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Scale(scale);
            canvas.DrawPicture(drawing);
        }

        return new Texture(width, height, bitmap.GetPixelSpan().ToArray());
    }
}
