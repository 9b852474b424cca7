using System.Runtime.InteropServices;
using System.Text;
using System.Threading.Tasks;
using SkiaSharp;

namespace Ostrel.Pack;

/// <summary>
/// Draws pictures onto the pages of an atlas, once for each common height of a screen, so that they are sharp on all of them. The
/// smallest are for what is shown much smaller than it was made.
/// </summary>
public sealed class AtlasDrawer(string name)
{
    private const int Gap = 2;

    private static readonly int[] screens = [360, 720, 1080, 1440, 2160];

    private readonly List<Picture> pictures = [];

    private sealed record Picture(string Name, Vector2 Size, Vector4 Border, string Source, Action<SKCanvas> Draw);

    /// <summary>Where a picture stands on a page, in pixels.</summary>
    private sealed record Place(Picture Picture, int X, int Y, int Width, int Height);

    private sealed record Page(int Scale, int Number, List<Place> Places);

    /// <summary>How many pixels so much of the interface takes on each of the screens.</summary>
    public static int[] PixelsOf(float units) => [.. screens.Select(height => (int)MathF.Ceiling(units * (height / InterfaceRoot.DesignHeight)))];

    /// <summary>The size and borders are in units of the interface, and so is what gets drawn, from the upper left corner.</summary>
    /// <param name="source">Changes with what the picture shows; only then it is drawn again.</param>
    /// <param name="draw">May be called from several threads.</param>
    public void Add(string picture, Vector2 size, Vector4 border, string source, Action<SKCanvas> draw) => pictures.Add(new Picture(picture, size, border, source, draw));

    public void Finish(Workshop shop)
    {
        shop.Shared<PictureNames>().Add(name, [.. pictures.Select(picture => picture.Name)]);
        var scales = screens.Select(height => height / InterfaceRoot.DesignHeight).ToArray();
        var pages = new List<Page>();
        for (var scale = 0; scale < scales.Length; scale++)
        {
            Arrange(shop, scale, scales[scale], pages);
        }

        var contents = new byte[pages.Count][];
        Parallel.For(0, contents.Length, i => contents[i] = shop.Store.Get(Describe(pages[i]), () => Draw(pages[i])));
        for (var i = 0; i < contents.Length; i++)
        {
            shop.Output[Atlas.PageFile(name, pages[i].Scale, pages[i].Number)] = contents[i];
        }

        // Pages stand in the order of the scales.
        var places = pages.SelectMany(page => page.Places.Select(place => (place.Picture, Entry: new JsonArray(page.Number, place.X, place.Y, place.Width, place.Height))))
            .ToLookup(place => place.Picture, place => (JsonNode)place.Entry);
        var entries = new JsonObject();
        foreach (var picture in pictures)
        {
            entries[picture.Name] = new JsonObject
            {
                ["size"] = new JsonArray(picture.Size.X, picture.Size.Y),
                ["border"] = new JsonArray(picture.Border.X, picture.Border.Y, picture.Border.Z, picture.Border.W),
                ["places"] = new JsonArray([.. places[picture]]),
            };
        }

        shop.Write($"ui/{name}.atlas", new JsonObject { ["scales"] = new JsonArray(scales.Select(scale => (JsonNode)scale).ToArray()), ["pictures"] = entries }.ToJsonString());
        Atlas.Add(new Atlas(name, scales, pictures.ToDictionary(picture => picture.Name, picture => new AtlasPicture(picture.Size, picture.Border, []))));
    }

    /// <summary>The highest pictures first, in rows.</summary>
    private void Arrange(Workshop shop, int scale, float factor, List<Page> pages)
    {
        var page = new Page(scale, 0, []);
        pages.Add(page);
        var (x, y, rowHeight) = (Gap, Gap, 0);
        foreach (var picture in pictures.OrderByDescending(picture => picture.Size.Y).ThenBy(picture => picture.Name, StringComparer.Ordinal))
        {
            var (width, height) = ((int)MathF.Ceiling(picture.Size.X * factor), (int)MathF.Ceiling(picture.Size.Y * factor));
            if (width > Texture.PageSize - 2 * Gap || height > Texture.PageSize - 2 * Gap)
            {
                shop.Fault($"ui/{name}", picture.Name, "", "is larger than a page");
                continue;
            }

            if (x + width + Gap > Texture.PageSize)
            {
                (x, y, rowHeight) = (Gap, y + rowHeight + Gap, 0);
            }

            if (y + height + Gap > Texture.PageSize)
            {
                pages.Add(page = new Page(scale, page.Number + 1, []));
                (x, y, rowHeight) = (Gap, Gap, 0);
            }

            page.Places.Add(new Place(picture, x, y, width, height));
            x += width + Gap;
            rowHeight = Math.Max(rowHeight, height);
        }
    }

    private static string Describe(Page page)
    {
        var text = new StringBuilder("page\n");
        foreach (var (picture, x, y, width, height) in page.Places)
        {
            text.Append(FormattableString.Invariant($"{picture.Source} {picture.Size} {x} {y} {width} {height}\n"));
        }

        return text.ToString();
    }

    /// <summary>The file is cut where nothing more follows.</summary>
    private static byte[] Draw(Page page)
    {
        var used = page.Places.Select(place => place.Y + place.Height + Gap).DefaultIfEmpty(Gap).Max();
        using var bitmap = new SKBitmap(new SKImageInfo(Texture.PageSize, Math.Min(used, Texture.PageSize), SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        foreach (var place in page.Places)
        {
            Draw(bitmap, place);
        }

        return Encode(bitmap);
    }

    /// <summary>
    /// Portraits and soft gradients take half as much room when their finest shades are rounded, which nobody sees even in three times the
    /// size. Lines and flat colours would gain little, so they stay exact.
    /// </summary>
    private static byte[] Encode(SKBitmap bitmap)
    {
        const float roundedQuality = 90, worthIt = 0.6f, exactEffort = 50;
        using var pixels = bitmap.PeekPixels();
        using var rounded = pixels.Encode(new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, roundedQuality))!;
        using var exact = pixels.Encode(new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossless, exactEffort))!;
        return (rounded.Size < exact.Size * worthIt ? rounded : exact).ToArray();
    }

    private static void Draw(SKBitmap bitmap, Place place)
    {
        var (picture, x, y, width, height) = place;
        using var canvas = new SKCanvas(bitmap);
        canvas.ClipRect(new SKRect(x, y, x + width, y + height));
        canvas.Translate(x, y);
        canvas.Scale(width / picture.Size.X, height / picture.Size.Y);
        picture.Draw(canvas);
        canvas.Flush();

        // Stretched edges take a little from beside them.
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        for (var row = y; row < y + height; row++)
        {
            var line = pixels.Slice(row * Texture.PageSize + x, width);
            pixels[row * Texture.PageSize + x - 1] = line[0];
            pixels[row * Texture.PageSize + x + width] = line[^1];
        }

        var (top, bottom) = (y * Texture.PageSize + x - 1, (y + height - 1) * Texture.PageSize + x - 1);
        pixels.Slice(top, width + 2).CopyTo(pixels[(top - Texture.PageSize)..]);
        pixels.Slice(bottom, width + 2).CopyTo(pixels[(bottom + Texture.PageSize)..]);
    }
}
