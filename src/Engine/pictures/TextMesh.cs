using SkiaSharp;

namespace Ostrel.Engine;

/// <summary>A line of text as a thing in space. It lies flat, runs along x and is read from where z is small; its middle is the object's place.</summary>
public sealed class TextMesh : MeshRenderer
{
    /// <summary>Of the letters in their picture. Ground is seen from afar, so more would show nowhere.</summary>
    private const float Pixels = 72, Margin = 4;

    private string text = "";
    private float height = 1, widest;

    [Authored]
    public string Text { get => text; set => Change(ref text, value ?? ""); }

    /// <summary>Of a line, in units.</summary>
    [Authored]
    public float Height { get => height; set => Change(ref height, value); }

    /// <summary>A longer text gets smaller letters; 0 for no limit.</summary>
    [Authored]
    public float Widest { get => widest; set => Change(ref widest, value); }

    private void Change<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            Draw();
        }
    }

    private void Draw()
    {
        // Without a window nobody reads it, and the fonts needn't be found.
        if (text.Length == 0 || Window.Current == null)
        {
            Mesh = null;
            return;
        }

        var glyphs = Fonts.Shape(text, bold: true);
        var (width, rows) = ((int)(glyphs.Sum(static glyph => glyph.Advance) * Pixels + 2 * Margin), (int)(Pixels * 1.4f));
        using var bitmap = new SKBitmap(new SKImageInfo(width, rows, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.Translate(Margin, Pixels * 1.05f);
        foreach (var glyph in glyphs)
        {
            using var outline = glyph.Face?.Outline(glyph.Id, Pixels);
            if (outline != null)
            {
                canvas.DrawPath(outline, paint);
            }

            canvas.Translate(glyph.Advance * Pixels, 0);
        }

        canvas.Flush();
        Material.Texture = new Texture(width, rows, bitmap.GetPixelSpan().ToArray()) { Name = "text" };
        var high = widest > 0 ? Math.Min(height, widest * rows / width) : height;
        var (x, z) = (high * width / rows / 2, high / 2);
        Mesh = new Mesh
        {
            Name = "text",
            Positions = [new(-x, 0, -z), new(-x, 0, z), new(x, 0, z), new(x, 0, -z)],
            Normals = [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitY],
            TextureCoordinates = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
            Triangles = [0, 1, 2, 0, 2, 3],
        };
    }
}
