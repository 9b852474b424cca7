/*
 * Draws one square picture for each added figure, in each pixel size of the atlas, and hands them
 * to an AtlasDrawer. Add only collects; the work starts in Finish, where each icon gets a callback
 * that the atlas calls while it draws its pages. The first such call for an icon fetches its
 * packed pixels from the store under a key of figure and colour, and unpacks all sizes at once.
 * Packing, unpacking and the choice of a bitmap all rely on the order of the same size list.
 */
using System.IO.Compression;
using SkiaSharp;

namespace Ostrel.Pack;

/// <summary>The atlas with an icon for each kind of unit: its figure before a soft light in its own colour.</summary>
public sealed class IconDrawer
{
    public const string AtlasName = "MonsterIcon";

    /// <summary>In units of the interface.</summary>
    private const float Size = 96, Margin = 5, Glow = 2.4f;

    private static readonly int[] sizes = AtlasDrawer.PixelsOf(Size);

    private readonly List<(string Kind, Figure Figure, Vector4 Colour)> icons = [];

    public void Add(string kind, Figure figure, Vector4 colour) => icons.Add((kind, figure, colour));

    public void Finish(Workshop shop)
    {
        // Gives the portraits its rotation and colours. They are built as late as the drawing of
        // the pages, so it must live until the atlas is finished.
        var light = new SceneObject("light") { Active = false, LocalRotation = Space.Turn(40, 32, 0) }.Add<Daylight>();
        var drawer = new AtlasDrawer(AtlasName);
        foreach (var (kind, figure, colour) in icons)
        {
            var source = $"icon {figure.Hash} {colour}";
            // Pages are drawn in parallel; Lazy lets them share one unpacked set.
            var pictures = new Lazy<SKBitmap[]>(() => Unpack(shop.Store.Get(source, () => Draw(new Portrait(figure.Model, light), colour))));
            drawer.Add(kind, new Vector2(Size), Vector4.Zero, source, canvas =>
            {
                // Made for these very pixels.
                var place = canvas.DeviceClipBounds;
                // The atlas has moved and scaled the canvas to interface units. The bitmap is
                // already in pixels, so it would be scaled twice without this.
                canvas.ResetMatrix();
                canvas.DrawBitmap(pictures.Value[Array.IndexOf(sizes, place.Width)], place.Left, place.Top, SKSamplingOptions.Default);
            });
        }

        drawer.Finish(shop);
        light.Object.ReleaseNow();
    }

    /// <summary>In all sizes, one behind the other.</summary>
    private static byte[] Draw(Portrait portrait, Vector4 colour)
    {
        var packed = new MemoryStream();
        using (var packer = new DeflateStream(packed, CompressionLevel.Fastest))
        {
            foreach (var pixels in sizes)
            {
                packer.Write(Draw(portrait, pixels, colour));
            }
        }

        return packed.ToArray();
    }

    private static SKBitmap[] Unpack(byte[] packed)
    {
        using var content = new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress);
        return Array.ConvertAll(sizes, pixels =>
        {
            var bitmap = new SKBitmap(new SKImageInfo(pixels, pixels, SKColorType.Rgba8888, SKAlphaType.Premul));
            content.ReadExactly(bitmap.GetPixelSpan());
            return bitmap;
        });
    }

    private static byte[] Draw(Portrait portrait, int pixels, Vector4 colour)
    {
        var picture = portrait.Draw(pixels, Margin * pixels / Size);
        var glow = Soften([.. picture.Select(pixel => pixel.W)], pixels, Glow * pixels / Size);
        var content = new byte[picture.Length * 4];
        for (var i = 0; i < picture.Length; i++)
        {
            // The glow fills only what the figure leaves uncovered: with own 0.5 and glow 0.6,
            // behind is 0.9 * 0.5 = 0.45 and alpha 0.95. Colours are multiplied by their shares,
            // as the premultiplied bitmap expects.
            var (own, behind) = (picture[i].W, Math.Min(1, glow[i] * 1.5f) * (1 - picture[i].W));
            content[i * 4] = Byte(picture[i].X * own + colour.X * behind);
            content[i * 4 + 1] = Byte(picture[i].Y * own + colour.Y * behind);
            content[i * 4 + 2] = Byte(picture[i].Z * own + colour.Z * behind);
            content[i * 4 + 3] = Byte(own + behind);
        }

        return content;
    }

    /// <summary>Three means over neighbours, one after the other, come close to a bell.</summary>
    private static float[] Soften(float[] values, int size, float radius)
    {
        var reach = Math.Max(1, (int)MathF.Round(radius));
        for (var pass = 0; pass < 3; pass++)
        {
            // First along the rows, then down the columns.
            values = Mean(Mean(values, size, reach, 1, size), size, reach, size, 1);
        }

        return values;
    }

    /// <summary>
    /// Keeps a running sum, so the cost does not grow with reach. Values beyond the edge count as
    /// 0. With reach 2, j = 5 adds value 5, drops value 0 and writes the mean of 1 to 5 at 3.
    /// </summary>
    private static float[] Mean(float[] values, int size, int reach, int step, int line)
    {
        var means = new float[values.Length];
        for (var i = 0; i < size; i++)
        {
            var sum = 0f;
            for (var j = 0; j < size + reach; j++)
            {
                sum += j < size ? values[i * line + j * step] : 0;
                if (j > 2 * reach)
                {
                    sum -= values[i * line + (j - 2 * reach - 1) * step];
                }

                if (j >= reach)
                {
                    means[i * line + (j - reach) * step] = sum / (2 * reach + 1);
                }
            }
        }

        return means;
    }

    private static byte Byte(float share) => (byte)MathF.Round(Math.Clamp(share, 0, 1) * 255);
}
