namespace Ostrel.Engine;

// A picture before the first letter. Picture and text lie together where the text alone would.
public partial class Label
{
    private const float IconGap = 0.32f;

    private string icon = "";
    private float iconSize;

    /// <summary>A picture of any atlas; none without a name.</summary>
    [Authored] public string Icon { get => icon; set => Change(ref icon, value ?? ""); }

    /// <summary>Its height; 0 for one that suits the letters.</summary>
    [Authored] public float IconSize { get => iconSize > 0 ? iconSize : fontSize * 1.4f; set => Change(ref iconSize, value); }

    private AtlasPicture? IconPicture => icon.Length > 0 ? AtlasIndex.Holding(icon)?.Get(icon) : null;

    /// <summary>How far the letters give way.</summary>
    private float IconRoom => IconPicture is { } picture ? WidthOf(picture) + (text.Length > 0 ? fontSize * IconGap : 0) : 0;

    private float WidthOf(AtlasPicture picture) => IconSize * picture.Size.X / picture.Size.Y;

    private void AddIcon(Quads quads)
    {
        if (IconPicture is not { } picture || AtlasIndex.Holding(icon)!.Find(picture, quads.PixelsPerUnit * Image.DetailFor(IconSize / picture.Size.Y)) is not { Page: { } page } found)
        {
            return;
        }

        var left = float.MaxValue;
        for (var line = 0; line < lines.Count; line++)
        {
            left = Math.Min(left, StartOf(line).X);
        }

        var start = StartOf(0);
        var (x, y) = (quads.Snap(left - IconRoom), quads.Snap(start.Y - (printed.Y + IconSize) / 2));
        quads.Add(page, new Area(x, y, x + WidthOf(picture), y + IconSize), found.Part, QuadVertex.Pack(Light with { W = 1 }));
    }
}
