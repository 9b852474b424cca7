using SkiaSharp;

namespace Ostrel.Engine;

/// <summary>Letters drawn at the size in which they show, on pages that share their draw calls with the atlases.</summary>
internal static class GlyphPages
{
    private const int MostPages = 6;
    private const int Gap = 1;

    /// <summary>By font, size and stroke, then by letter and shift: the letters of a text have the first in common.</summary>
    private static readonly Dictionary<Style, Dictionary<int, GlyphPicture>> pictures = new();
    private static readonly List<Texture> pages = new();
    private static (Style Style, Dictionary<int, GlyphPicture>? Pictures) latest;
    private static int left, bottom, rowTop;

    /// <summary>
    /// A stroke above 0 makes the letter thicker on all sides, for outlines. The shift to the right is a share of a pixel, in quarters.
    /// </summary>
    internal static GlyphPicture Find(in Glyph glyph, float pixels, float shift, float stroke)
    {
        var style = new Style(glyph.Face!, pixels, stroke);
        if (latest.Pictures == null || latest.Style != style)
        {
            if (!pictures.TryGetValue(style, out var found))
            {
                pictures.Add(style, found = new Dictionary<int, GlyphPicture>());
            }

            latest = (style, found);
        }

        var key = glyph.Id << 2 | (int)(shift * 4);
        if (!latest.Pictures.TryGetValue(key, out var picture))
        {
            // Where the pages are full all letters begin anew, and there is no latest style any more.
            var own = latest.Pictures;
            own[key] = picture = Draw(glyph, pixels, shift, stroke);
        }

        return picture;
    }

    private static GlyphPicture Draw(in Glyph glyph, float pixels, float shift, float stroke)
    {
        using var outline = glyph.Face!.Outline(glyph.Id, pixels);
        var font = glyph.Face.SizeOf(pixels);
        var bounds = outline?.TightBounds ?? default;

        // Some characters are coloured pictures without an outline.
        var isPicture = bounds.IsEmpty;
        if (isPicture)
        {
            bounds = BoundsOf(font, glyph.Id);
        }

        if (bounds.IsEmpty)
        {
            return default;
        }

        var (x, y) = ((int)MathF.Floor(bounds.Left - stroke), (int)MathF.Floor(bounds.Top - stroke));
        var (width, height) = ((int)MathF.Ceiling(bounds.Right + stroke + shift) - x + 1, (int)MathF.Ceiling(bounds.Bottom + stroke) - y + 1);
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        if (stroke > 0)
        {
            (paint.Style, paint.StrokeWidth, paint.StrokeJoin) = (SKPaintStyle.StrokeAndFill, stroke * 2, SKStrokeJoin.Round);
        }

        canvas.Translate(shift - x, -y);
        if (isPicture)
        {
            using var text = SKTextBlob.Create(BitConverter.GetBytes(glyph.Id), SKTextEncoding.GlyphId, font);
            canvas.DrawText(text, 0, 0, paint);
        }
        else
        {
            canvas.DrawPath(outline, paint);
        }

        canvas.Flush();

        var (page, column, row) = Place(width, height);
        page.Write(column, row, width, height, bitmap.GetPixelSpan());
        const float size = Texture.PageSize;
        var part = new Area(column / size, 1 - (row + height) / size, (column + width) / size, 1 - row / size);
        return new GlyphPicture(page, part, x, -(y + height), width, height);
    }

    private static SKRect BoundsOf(SKFont font, ushort glyph)
    {
        var bounds = new SKRect[1];
        font.GetGlyphWidths([glyph], default, bounds);
        return bounds[0];
    }

    private static (Texture Page, int X, int Y) Place(int width, int height)
    {
        if (left + width > Texture.PageSize)
        {
            (left, bottom) = (0, rowTop);
        }

        if (pages.Count == 0 || bottom + height > Texture.PageSize)
        {
            if (pages.Count >= MostPages)
            {
                // What is on the screen keeps its old pages until it is drawn anew.
                pages.Clear();
                pictures.Clear();
                latest = default;
                InterfaceRoot.DrawAnew();
            }

            pages.Add(Texture.OfParts(Texture.PageSize, Texture.PageSize, "letters"));
            (left, bottom, rowTop) = (0, 0, 0);
        }

        var place = (pages[^1], left, bottom);
        left += width + Gap;
        rowTop = Math.Max(rowTop, bottom + height + Gap);
        return place;
    }

    private readonly record struct Style(FontFace Face, float Pixels, float Stroke);
}
