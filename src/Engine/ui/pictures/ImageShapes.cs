/*
 * Splits an image's area into quads and pairs each with its piece of the atlas page: up to nine
 * for borders, a grid of repeats for tiles, up to eight wedges around the middle. Positions and
 * page parts both grow upwards, so one share serves for both. Nothing is kept between calls.
 */
namespace Ostrel.Engine;

/// <summary>The quads of images that are more than one.</summary>
internal static class ImageShapes
{
    internal static void Slice(Quads quads, Texture page, in Area area, in Area part, AtlasPicture picture, uint below, uint above)
    {
        // Borders shrink together where the area is smaller than they are.
        var border = picture.Border;
        // At least 1 as divisor, for pictures without borders. Two borders of 10 in a width of 10
        // give 0.5, so each takes 5 before snapping.
        var across = Math.Min(1, area.Width / Math.Max(1, border.X + border.Z));
        var upwards = Math.Min(1, area.Height / Math.Max(1, border.Y + border.W));
        ReadOnlySpan<float> x = [area.Left, area.Left + quads.Snap(border.X * across), area.Right - quads.Snap(border.Z * across), area.Right];
        ReadOnlySpan<float> y = [area.Bottom, area.Bottom + quads.Snap(border.Y * upwards), area.Top - quads.Snap(border.W * upwards), area.Top];
        // Page share for each unit of the picture. The borders below aren't shrunk here, so a
        // narrowed border still shows its whole drawing.
        var (width, height) = (part.Width / picture.Size.X, part.Height / picture.Size.Y);
        ReadOnlySpan<float> u = [part.Left, part.Left + border.X * width, part.Right - border.Z * width, part.Right];
        ReadOnlySpan<float> v = [part.Bottom, part.Bottom + border.Y * height, part.Top - border.W * height, part.Top];
        for (var row = 0; row < 3; row++)
        {
            // Mixed by height within the whole area, so that the gradient runs on across the rows:
            // one from 10 to 90 of 100 goes from 0.1 to 0.9.
            var (foot, head) = (Mix(below, above, (y[row] - y[0]) / (y[3] - y[0])), Mix(below, above, (y[row + 1] - y[0]) / (y[3] - y[0])));
            for (var column = 0; column < 3; column++)
            {
                // Missing borders and a middle without room leave empty strips.
                if (x[column + 1] > x[column] && y[row + 1] > y[row])
                {
                    quads.Add(page, new Area(x[column], y[row], x[column + 1], y[row + 1]), new Area(u[column], v[row], u[column + 1], v[row + 1]), foot, head);
                }
            }
        }
    }

    internal static void Tile(Quads quads, Texture page, in Area area, in Area part, Vector2 size, uint below, uint above)
    {
        // A picture as small as a point would never get to the end.
        size = Vector2.Max(size, new Vector2(4));
        for (var y = area.Bottom; y < area.Top; y += size.Y)
        {
            // The last tile is cut, not squeezed: a height of 25 with tiles of 10 ends with the
            // lower half of one.
            var up = Math.Min(1, (area.Top - y) / size.Y);
            for (var x = area.Left; x < area.Right; x += size.X)
            {
                var right = Math.Min(1, (area.Right - x) / size.X);
                quads.Add(page, new Area(x, y, x + size.X * right, y + size.Y * up),
                    part with { Right = part.Left + part.Width * right, Top = part.Bottom + part.Height * up }, below, above);
            }
        }
    }

    /// <summary>A quad for each eighth of the way around.</summary>
    internal static void Around(Quads quads, Texture page, in Area area, in Area part, float share, bool backwards, uint colour)
    {
        var middle = Corner(area, part, new Vector2(0.5f), colour);
        for (var step = 0; step < 8 && share * 8 > step; step++)
        {
            var from = Corner(area, part, OnEdge(step / 8f, backwards), colour);
            // A share of 0.3 is 2.4 eighths: three wedges, the last ending at 0.3 instead of
            // 0.375. Eighths end at corners or middles of sides, so outer edges stay straight.
            var to = Corner(area, part, OnEdge(Math.Min((step + 1) / 8f, share), backwards), colour);
            quads.Add(page, middle, from, to, middle);
        }
    }

    private static QuadVertex Corner(in Area area, in Area part, Vector2 place, uint colour) => new(
        new Vector2(area.Left + area.Width * place.X, area.Bottom + area.Height * place.Y),
        new Vector2(part.Left + part.Width * place.X, part.Bottom + part.Height * place.Y), colour);

    /// <summary>Where a hand that turned so far from the top meets the edge of the square from 0 to 1.</summary>
    private static Vector2 OnEdge(float turned, bool backwards)
    {
        var (sine, cosine) = MathF.SinCos(turned * MathF.Tau);
        // Brings the longer component to 0.5: an eighth of a turn has 0.707 for both, reach 0.707,
        // and meets the corner (1, 1).
        var reach = 0.5f / Math.Max(Math.Abs(sine), Math.Abs(cosine));
        return new Vector2(0.5f + (backwards ? -sine : sine) * reach, 0.5f + cosine * reach);
    }

    private static uint Mix(uint from, uint to, float share)
    {
        if (from == to)
        {
            return from;
        }

        var mixed = 0u;
        for (var shift = 0; shift < 32; shift += 8)
        {
            var (one, other) = ((from >> shift) & 255, (to >> shift) & 255);
            // Signed, because an unsigned difference would wrap when the colour falls: 200 to 100
            // at 0.25 gives 175. The 0.5 rounds.
            mixed |= (uint)(one + ((int)other - (int)one) * share + 0.5f) << shift;
        }

        return mixed;
    }
}
