using System.Text.Json.Nodes;

namespace Ostrel.Engine;

/// <summary>
/// Pictures for images on few pages. Each exists in several scales, drawn for common screens, so that edges stay sharp; what
/// shows nearest to its own size is used.
/// </summary>
public sealed class Atlas : Asset
{
    /// <summary>What images use that name no other.</summary>
    public const string CommonName = "common";

    private static readonly Dictionary<string, Atlas?> loaded = new();

    private readonly Dictionary<string, AtlasPicture> pictures;
    private readonly float[] scales;
    private readonly AtlasPages pages;

    static Atlas() => Register(Find);

    public Atlas(string name, float[] scales, Dictionary<string, AtlasPicture> pictures) =>
        (Name, this.scales, this.pictures, pages) = (name, scales, pictures, new AtlasPages(name));

    public static Atlas? Common => Find(CommonName);
    public IEnumerable<string> Names => pictures.Keys;

    /// <summary>
    /// The packaged atlas of that name, read when it is first asked for. What asks for it will soon be seen, so its pages are read
    /// as well, beside the main thread.
    /// </summary>
    public static Atlas? Find(string name)
    {
        if (!loaded.TryGetValue(name, out var atlas))
        {
            loaded.Add(name, atlas = Files.ReadAsset($"ui/{name}.atlas") is { } content ? Read(name, content) : null);
            if (Window.Current is { Hidden: false })
            {
                atlas?.ReadPages();
            }
        }

        return atlas;
    }

    /// <summary>Waits for all pages that are being read; before a first picture, for instance.</summary>
    public static void WaitForPages() => AtlasPages.WaitForAll();

    /// <summary>Makes an atlas known that is no packaged file.</summary>
    public static void Add(Atlas atlas)
    {
        loaded[atlas.Name] = atlas;
        AtlasIndex.Add(atlas);
    }

    /// <summary>Reads changed files again.</summary>
    public static void Forget()
    {
        loaded.Clear();
        AtlasIndex.Forget();
        AtlasPages.Forget();
        InterfaceRoot.DrawAnew();
    }

    public static string PageFile(string atlas, int scale, int page) => $"ui/{atlas}-{scale}-{page}.webp";

    public bool Has(string picture) => pictures.ContainsKey(picture);
    public AtlasPicture? Get(string picture) => pictures.GetValueOrDefault(picture);

    /// <summary>
    /// The page and the part of it, from 0 to 1, that fit a screen with so many pixels in a unit. As long as that page is being
    /// read the picture shows in another scale, if one is there.
    /// </summary>
    internal (Texture? Page, Area Part) Find(AtlasPicture picture, float pixelsPerUnit)
    {
        var best = ScaleFor(pixelsPerUnit);
        if (best < picture.Places.Length && picture.Places[best] is [var wanted, _, var first, _, var rows])
        {
            // Few pictures show much larger or smaller than all others, and their neighbours would take megabytes.
            pages.Read(best, wanted, best == ScaleFor(InterfaceRoot.PixelsPerUnit) ? null : (first, rows));
        }

        for (var i = 0; i < picture.Places.Length; i++)
        {
            var scale = (best + i) % picture.Places.Length;
            if (picture.Places[scale] is [var number, var left, var top, var width, var height] && pages.Find(scale, number, top, height) is ({ } page, var row))
            {
                const float size = Texture.PageSize;
                top += row;
                return (page, new Area(left / size, 1 - (top + height) / size, (left + width) / size, 1 - top / size));
            }
        }

        return default;
    }

    private int ScaleFor(float pixelsPerUnit)
    {
        var scale = Array.FindIndex(scales, scale => scale >= pixelsPerUnit * 0.97f);
        return scale < 0 ? Math.Max(0, scales.Length - 1) : scale;
    }

    private void ReadPages()
    {
        var scale = ScaleFor(InterfaceRoot.PixelsPerUnit);
        foreach (var page in pictures.Values.Where(picture => scale < picture.Places.Length).Select(picture => picture.Places[scale][0]).Distinct())
        {
            pages.Read(scale, page);
        }
    }

    private static Atlas Read(string name, byte[] content)
    {
        var file = JsonNode.Parse(content)!;
        var pictures = file["pictures"]!.AsObject().ToDictionary(entry => entry.Key, entry =>
        {
            var (size, border) = (Numbers(entry.Value!["size"]), Numbers(entry.Value!["border"]));
            return new AtlasPicture(new Vector2(size), new Vector4(border),
                entry.Value!["places"]!.AsArray().Select(place => place!.AsArray().Select(number => (int)number!).ToArray()).ToArray());
        });
        return new Atlas(name, Numbers(file["scales"]), pictures);
    }

    private static float[] Numbers(JsonNode? list) => list!.AsArray().Select(number => (float)number!).ToArray();
}
