/*
 * Collects pictures as drawing actions and lays them out on pages, anew for each height of a
 * screen. Add only records; Finish, called once after the last Add, runs DrawPages for each scale,
 * which paints through Draw and hands full pages to Save. Save encodes them in background tasks,
 * and Finish waits for these before it writes the description with the sizes, borders and places.
 */
using System.Runtime.InteropServices;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using SkiaSharp;

namespace Ostrel.Pack;

/// <summary>Draws pictures onto the pages of an atlas, once for each common height of a screen, so that they are sharp on all of them.</summary>
public sealed class AtlasDrawer(string name)
{
    /// <summary>
    /// Pixels between pictures and along the edge of a page. Draw repeats the outermost pixels one
    /// further on each side, so two neighbours need both.
    /// </summary>
    private const int Gap = 2;

    /// <summary>
    /// The position in this list is the number of the scale in the names of page files.
    /// </summary>
    private static readonly int[] screens = [720, 1080, 1440, 2160];

    /// <summary>
    /// Names have to be unique, as Finish makes them the keys of dictionaries.
    /// </summary>
    private readonly List<(string Name, Vector2 Size, Vector4 Border, Action<SKCanvas> Draw)> pictures = [];

    /// <summary>Most of the time goes into packing the pages, so this happens beside the drawing.</summary>
    private readonly List<(string File, Task<byte[]> Content)> pages = [];

    /// <summary>How many pixels so much of the interface takes on each of the screens.</summary>
    public static int[] PixelsOf(float units) => [.. screens.Select(height => (int)MathF.Ceiling(units * (height / InterfaceRoot.DesignHeight)))];

    /// <summary>The size and borders are in units of the interface, and so is what gets drawn, from the upper left corner.</summary>
    public void Add(string picture, Vector2 size, Vector4 border, Action<SKCanvas> draw) => pictures.Add((picture, size, border, draw));

    public void Finish(Workshop shop)
    {
        shop.Shared<PictureNames>().Add(name, [.. pictures.Select(picture => picture.Name)]);
        var scales = screens.Select(height => height / InterfaceRoot.DesignHeight).ToArray();
        var places = pictures.ToDictionary(picture => picture.Name, _ => new JsonArray());
        for (var scale = 0; scale < scales.Length; scale++)
        {
            DrawPages(shop, scale, scales[scale], places);
        }

        // Waits for each task, and a failure while encoding surfaces here. Only this thread writes
        // to the output.
        foreach (var (file, content) in pages)
        {
            shop.Output[file] = content.Result;
        }

        var entries = new JsonObject();
        foreach (var (picture, size, border, _) in pictures)
        {
            entries[picture] = new JsonObject
            {
                ["size"] = new JsonArray(size.X, size.Y),
                ["border"] = new JsonArray(border.X, border.Y, border.Z, border.W),
                ["places"] = places[picture],
            };
        }

        shop.Write($"ui/{name}.atlas", new JsonObject { ["scales"] = new JsonArray(scales.Select(scale => (JsonNode)scale).ToArray()), ["pictures"] = entries }.ToJsonString());
        // Makes the atlas known within this process as well, with sizes and borders but without
        // places.
        Atlas.Add(new Atlas(name, scales, pictures.ToDictionary(picture => picture.Name, picture => new AtlasPicture(picture.Size, picture.Border, []))));
    }

    /// <summary>The highest pictures first, in rows.</summary>
    private void DrawPages(Workshop shop, int scale, float factor, Dictionary<string, JsonArray> places)
    {
        var page = 0;
        // The corner for the next picture, and the greatest height in the row so far. Two pictures
        // 40 pixels wide start at 2 and 44.
        var (x, y, rowHeight) = (Gap, Gap, 0);
        var bitmap = Blank();
        // Similar heights side by side waste little space. The ordinal order of names settles
        // ties, so the layout does not hang on the language of the machine.
        foreach (var (picture, size, _, draw) in pictures.OrderByDescending(picture => picture.Size.Y).ThenBy(picture => picture.Name, StringComparer.Ordinal))
        {
            var (width, height) = ((int)MathF.Ceiling(size.X * factor), (int)MathF.Ceiling(size.Y * factor));
            if (width > Texture.PageSize - 2 * Gap || height > Texture.PageSize - 2 * Gap)
            {
                shop.Fault($"ui/{name}", picture, "", "is larger than a page");
                continue;
            }

            if (x + width + Gap > Texture.PageSize)
            {
                (x, y, rowHeight) = (Gap, y + rowHeight + Gap, 0);
            }

            // Comes after the change of row, which may have moved y. As heights only fall, a page
            // can run out only at the start of a row, so y is then just below the last full one
            // and tells Save how much is used.
            if (y + height + Gap > Texture.PageSize)
            {
                Save(bitmap, scale, page++, y);
                bitmap = Blank();
                (x, y, rowHeight) = (Gap, Gap, 0);
            }

            Draw(bitmap, x, y, width, height, size, draw);
            places[picture].Add(new JsonArray(page, x, y, width, height));
            x += width + Gap;
            rowHeight = Math.Max(rowHeight, height);
        }

        // The last row is still open here, so its height is added.
        Save(bitmap, scale, page, y + rowHeight + Gap);
    }

    private static SKBitmap Blank()
    {
        var bitmap = new SKBitmap(new SKImageInfo(Texture.PageSize, Texture.PageSize, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        return bitmap;
    }

    private static void Draw(SKBitmap bitmap, int x, int y, int width, int height, Vector2 size, Action<SKCanvas> draw)
    {
        using var canvas = new SKCanvas(bitmap);
        canvas.ClipRect(new SKRect(x, y, x + width, y + height));
        canvas.Translate(x, y);
        // Uses the rounded size instead of the plain factor, so that the picture fills its pixels
        // to the edge: 21 units at 1.5 are 31.5, drawn 32 wide.
        canvas.Scale(width / size.X, height / size.Y);
        draw(canvas);
        canvas.Flush();

        // Stretched edges take a little from beside them.
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        // Works on whole pixels, as each has four bytes. The gap around the picture keeps the
        // columns beside it within the page.
        for (var row = y; row < y + height; row++)
        {
            var line = pixels.Slice(row * Texture.PageSize + x, width);
            pixels[row * Texture.PageSize + x - 1] = line[0];
            pixels[row * Texture.PageSize + x + width] = line[^1];
        }

        // Both rows start one pixel to the left and are two wider, so the corners get filled too.
        // That needs the side columns from the loop above.
        var (top, bottom) = (y * Texture.PageSize + x - 1, (y + height - 1) * Texture.PageSize + x - 1);
        pixels.Slice(top, width + 2).CopyTo(pixels[(top - Texture.PageSize)..]);
        pixels.Slice(bottom, width + 2).CopyTo(pixels[(bottom + Texture.PageSize)..]);
    }

    /// <summary>
    /// Takes over the bitmap: the task disposes of it, so the caller must not touch it afterwards.
    /// The subset shares its pixels, which is why the whole one lives until the encoding is done.
    /// </summary>
    private void Save(SKBitmap bitmap, int scale, int page, int used) => pages.Add((Atlas.PageFile(name, scale, page), Task.Run(() =>
    {
        using var whole = bitmap;
        using var part = new SKBitmap();
        whole.ExtractSubset(part, new SKRectI(0, 0, Texture.PageSize, Math.Min(used, Texture.PageSize)));
        using var data = part.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    })));
}
