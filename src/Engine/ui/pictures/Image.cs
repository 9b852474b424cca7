using System.Diagnostics.CodeAnalysis;

namespace Ostrel.Engine;

/// <summary>A picture of an atlas. An unknown name draws nothing.</summary>
public class Image : Widget, INamesThings
{
    private Atlas? atlas;
    private string picture = "";
    private ImageForm form;
    private float share = 1;
    private bool inverted;
    private Vector4 lower = Vector4.One;

    /// <summary>Where the picture is looked up first; any other atlas that holds it will do. The common one without another.</summary>
    [Authored]
    public Atlas? Atlas
    {
        get => atlas ?? Engine.Atlas.Common;
        set => Change(ref atlas, value);
    }

    [Authored, AllowNull] public string Picture { get => picture; set => Change(ref picture, value ?? ""); }
    [Authored] public ImageForm Form { get => form; set => Change(ref form, value); }

    /// <summary>How much of a filled form shows, from 0 to 1.</summary>
    [Authored] public float Share { get => share; set => Change(ref share, Math.Clamp(value, 0, 1)); }

    /// <summary>Filled forms start at the other side.</summary>
    [Authored] public bool Inverted { get => inverted; set => Change(ref inverted, value); }

    /// <summary>Multiplies the colour towards the foot.</summary>
    [Authored] public Vector4 LowerColour { get => lower; set => Change(ref lower, value); }

    string? INamesThings.Fault(string member, string name) =>
        member != nameof(Picture) || name.Length == 0 || HolderOf(name) != null ? null : $"no atlas has a picture '{name}'";

    /// <summary>What is shown much larger or smaller than it was made for comes from the pages of another scale, so that it stays clear.</summary>
    internal static float DetailFor(float enlarged) => enlarged is > 0.55f and < 1.5f ? 1 : enlarged;

    private Atlas? HolderOf(string name) => Atlas is { } own && own.Has(name) ? own : AtlasIndex.Holding(name);

    protected override void Fill(Quads quads)
    {
        if (HolderOf(picture) is not { } source || source.Get(picture) is not { } found)
        {
            return;
        }

        var all = Area;
        var enlarged = form is ImageForm.Sliced or ImageForm.Tiled ? 1 : DetailFor(all.Width / found.Size.X);
        var (page, part) = source.Find(found, quads.PixelsPerUnit * enlarged);
        if (page == null)
        {
            return;
        }

        var area = new Area(quads.Snap(all.Left), quads.Snap(all.Bottom), quads.Snap(all.Right), quads.Snap(all.Top));
        var (above, below) = (Tint, TintBy(lower));
        switch (form)
        {
            case ImageForm.Sliced:
                ImageShapes.Slice(quads, page, area, part, found, below, above);
                break;
            case ImageForm.Tiled:
                ImageShapes.Tile(quads, page, area, part, found.Size, below, above);
                break;
            case ImageForm.FilledAround:
                ImageShapes.Around(quads, page, area, part, share, inverted, above);
                break;
            case ImageForm.FilledRight or ImageForm.FilledUp:
                if (share > 0)
                {
                    quads.Add(page, Cut(area), Cut(part), below, above);
                }

                break;
            default:
                quads.Add(page, area, part, below, above);
                break;
        }
    }

    private Area Cut(in Area whole) => (form, inverted) switch
    {
        (ImageForm.FilledRight, false) => whole with { Right = whole.Left + whole.Width * share },
        (ImageForm.FilledRight, true) => whole with { Left = whole.Right - whole.Width * share },
        (_, false) => whole with { Top = whole.Bottom + whole.Height * share },
        _ => whole with { Bottom = whole.Top - whole.Height * share },
    };

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
        {
            return;
        }

        field = value;
        Refill();
    }
}
