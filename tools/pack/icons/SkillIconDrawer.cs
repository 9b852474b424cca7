/*
 * Paints skill icons onto one atlas. Add only records a picture with the closure that paints it;
 * the painting happens when the atlas is finished, the plate first and then one or two symbols on
 * top, so Finish has to come after the last Add. Coordinates are units on a square of 64, whatever
 * the size in pixels, as the atlas scales the canvas.
 */
using SkiaSharp;
using Svg.Skia;

namespace Ostrel.Pack;

/// <summary>Draws the icons of skills: a plate in two colours, a ring on it for those that work all around, a symbol and a small second one.</summary>
public sealed class SkillIconDrawer
{
    private const float Size = 64, Line = 2.2f;

    private static readonly SKColor edge = SKColor.Parse("#3a2418");
    /// <summary>
    /// SrcIn keeps the coverage of what is drawn and swaps its colour for the edge's, so a symbol
    /// of many colours becomes a plain dark silhouette.
    /// </summary>
    private static readonly SKPaint dark = new() { ColorFilter = SKColorFilter.CreateBlendMode(edge, SKBlendMode.SrcIn) };

    private readonly AtlasDrawer atlas = new("Icon_Skill");

    public void Add(string skill, byte[][] symbols, string colour, string deep, bool allAround)
    {
        // An SVG is parsed when it is first painted and then kept, because the closure runs again
        // for each height of a screen. At least one symbol is needed, and only the first two are
        // painted.
        var pictures = Array.ConvertAll(symbols, static content => new Lazy<SKPicture>(() => new SKSvg().Load(new MemoryStream(content))!));
        var source = string.Join(' ', symbols.Select(static content => Store.HashOf(content)).Append(colour).Append(deep).Append(allAround.ToString()));
        atlas.Add(skill, new Vector2(Size), Vector4.Zero, source, canvas =>
        {
            DrawPlate(canvas, SKColor.Parse(colour), SKColor.Parse(deep), allAround);
            DrawSymbol(canvas, pictures[0].Value, new SKPoint(32, 32), pictures.Length > 1 ? 0.66f : 0.7f);
            if (pictures.Length > 1)
            {
                DrawSymbol(canvas, pictures[1].Value, new SKPoint(47, 47), 0.36f);
            }
        });
    }

    public void Finish(Workshop shop) => atlas.Finish(shop);

    private static void DrawPlate(SKCanvas canvas, SKColor colour, SKColor deep, bool allAround)
    {
        Fill(canvas, edge, 2, 14);
        Fill(canvas, deep, 5, 15);
        // The upper left half of the octagon filled just before: its corners lie at 5, 15, 49 and
        // 59 too, and the cut runs through the middle at 32.
        using var lit = Path([new(15, 5), new(49, 5), new(59, 15), new(32, 32), new(5, 49), new(5, 15)]);
        using var light = new SKPaint { IsAntialias = true, Color = Mix(colour, deep, 0.45f) };
        canvas.DrawPath(lit, light);
        if (!allAround)
        {
            return;
        }

        using var ring = new SKPaint { IsAntialias = true, Color = Mix(colour, SKColors.White, 0.5f), Style = SKPaintStyle.Stroke, StrokeWidth = 2.5f };
        using var path = Octagon(8, 17);
        canvas.DrawPath(path, ring);
    }

    /// <summary>With a dark line around it, because plates can be as bright as the symbols.</summary>
    private static void DrawSymbol(SKCanvas canvas, SKPicture symbol, SKPoint middle, float scale)
    {
        canvas.Save();
        // Puts the symbol's own middle, 32 of 64, on the given one: for 47 and scale 0.36 the
        // offset is 35.48, so the symbol spans 35.48 to 58.52.
        canvas.Translate(middle.X - 32 * scale, middle.Y - 32 * scale);
        canvas.Scale(scale);
        for (var i = 0; i < 12; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / 12);
            // The canvas multiplies by the scale again, so the line stays 2.2 units wide around
            // large and small symbols alike.
            canvas.DrawPicture(symbol, new SKPoint(cosine * Line / scale, sine * Line / scale), dark);
        }

        canvas.DrawPicture(symbol);
        canvas.Restore();
    }

    private static void Fill(SKCanvas canvas, SKColor colour, float from, float corner)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        using var path = Octagon(from, corner);
        canvas.DrawPath(path, paint);
    }

    private static SKPath Octagon(float from, float corner)
    {
        var (to, other) = (Size - from, Size - corner);
        return Path([new(corner, from), new(other, from), new(to, corner), new(to, other), new(other, to), new(corner, to), new(from, other), new(from, corner)]);
    }

    private static SKPath Path(SKPoint[] corners)
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly(corners, close: true);
        return builder.Detach();
    }

    private static SKColor Mix(SKColor from, SKColor to, float share) => new(Mix(from.Red, to.Red, share), Mix(from.Green, to.Green, share), Mix(from.Blue, to.Blue, share));

    /// <summary>
    /// Cuts off the fraction: from 200 to 255 with share 0.5 gives 227. The share has to lie
    /// between 0 and 1 for the result to fit a byte.
    /// </summary>
    private static byte Mix(byte from, byte to, float share) => (byte)(from + (to - from) * share);
}
