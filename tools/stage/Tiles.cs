/*
 * Joins pictures into one texture, row by row, each halved by averaging its pixels; at least one
 * picture is needed, as the size comes from the largest row.
 */
namespace Ostrel.Stage;

/// <summary>Sets pictures side by side at half their size.</summary>
internal static class Tiles
{
    private const int Gap = 8;

    internal static Texture Join(List<Texture> pictures, int columns)
    {
        var rows = pictures.Chunk(columns).ToArray();
        // Each picture brings a gap and the last is taken off again: widths of 1280, 960 and 1680
        // give 640 + 480 + 840 + 16 = 1976.
        var joined = new Texture(
            rows.Max(static row => row.Sum(static picture => picture.Width / 2 + Gap)) - Gap,
            rows.Sum(static row => row.Max(static picture => picture.Height / 2) + Gap) - Gap);
        var y = 0;
        foreach (var row in rows)
        {
            var x = 0;
            foreach (var picture in row)
            {
                joined.Write(x, y, picture.Width / 2, picture.Height / 2, Half(picture));
                x += picture.Width / 2 + Gap;
            }

            y += row.Max(static picture => picture.Height / 2) + Gap;
        }

        return joined;
    }

    private static byte[] Half(Texture picture)
    {
        // An odd last column or row is dropped, which keeps the reads below inside the picture.
        var (width, height) = (picture.Width / 2, picture.Height / 2);
        var pixels = picture.Pixels;
        var half = new byte[width * height * 4];
        for (var i = 0; i < half.Length; i++)
        {
            var (x, y, part) = (i / 4 % width, i / 4 / width, i % 4);
            var from = (y * 2 * picture.Width + x * 2) * 4 + part;
            var below = from + picture.Width * 4;
            // Adding 2 rounds to the nearest instead of down: a sum of 11 gives 3, not 2.
            half[i] = (byte)((pixels[from] + pixels[from + 4] + pixels[below] + pixels[below + 4] + 2) / 4);
        }

        return half;
    }
}
