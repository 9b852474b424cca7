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
    private readonly Dictionary<(int Scale, int Page), Texture?> pages = new();

    static Atlas() => Register(Find);

    public Atlas(string name, float[] scales, Dictionary<string, AtlasPicture> pictures) =>
        (Name, this.scales, this.pictures) = (name, scales, pictures);

    public static Atlas? Common => Find(CommonName);
    public IEnumerable<string> Names => pictures.Keys;

    /// <summary>The packaged atlas of that name, read when it is first asked for.</summary>
    public static Atlas? Find(string name)
    {
        if (!loaded.TryGetValue(name, out var atlas))
        {
            loaded.Add(name, atlas = Files.ReadAsset($"ui/{name}.atlas") is { } content ? Read(name, content) : null);
        }

        return atlas;
    }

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
        InterfaceRoot.DrawAnew();
    }

    public static string PageFile(string atlas, int scale, int page) => $"ui/{atlas}-{scale}-{page}.png";

    public bool Has(string picture) => pictures.ContainsKey(picture);
    public AtlasPicture? Get(string picture) => pictures.GetValueOrDefault(picture);

    /// <summary>The page and the part of it, from 0 to 1, that fit a screen with so many pixels in a unit.</summary>
    internal (Texture? Page, Area Part) Find(AtlasPicture picture, float pixelsPerUnit)
    {
        var scale = Array.FindIndex(scales, scale => scale >= pixelsPerUnit * 0.97f);
        if (scale < 0)
        {
            scale = scales.Length - 1;
        }

        if (scale < 0 || picture.Places.Length <= scale)
        {
            return default;
        }

        if (picture.Places[scale] is not [var page, var left, var top, var width, var height])
        {
            return default;
        }

        const float size = Texture.PageSize;
        return (Page(scale, page), new Area(left / size, 1 - (top + height) / size, (left + width) / size, 1 - top / size));
    }

    private Texture? Page(int scale, int page)
    {
        if (pages.TryGetValue((scale, page), out var known))
        {
            return known;
        }

        var path = PageFile(Name, scale, page);
        var drawn = Files.ReadAsset(path) is { } content ? PictureFiles.Read(content) : null;
        if (drawn is not { Width: <= Texture.PageSize, Height: <= Texture.PageSize })
        {
            EngineLog.Error($"{path} is no page of an atlas");
            return pages[(scale, page)] = null;
        }

        // The file is cut where nothing more follows; only whole pages share their draw calls.
        var whole = new Texture(Texture.PageSize, Texture.PageSize) { Name = path };
        whole.Write(0, 0, drawn.Width, drawn.Height, drawn.Pixels);
        return pages[(scale, page)] = whole;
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
