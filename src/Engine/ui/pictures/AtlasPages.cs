namespace Ostrel.Engine;

/// <summary>The pages of an atlas, read when something on them is first asked for.</summary>
internal sealed class AtlasPages(string atlas)
{
    /// <summary>
    /// Most files fill only a part of a page, so several share one: that saves memory, and whatever lies together is drawn together.
    /// </summary>
    private static readonly List<(Texture Page, int UsedRows)> shared = new();

    /// <summary>The page with what the file showed, and its first row there; none for a file that is no page.</summary>
    private readonly Dictionary<(int Scale, int Page), (Texture? Page, int Row)> pages = new();
    private readonly HashSet<(int Scale, int Page)> asked = new();

    /// <summary>What is read from now on stands on new pages; the old ones go with their atlases.</summary>
    internal static void Forget() => shared.Clear();

    /// <summary>None as long as it isn't there.</summary>
    internal (Texture? Page, int Row) Find(int scale, int page) => pages.GetValueOrDefault((scale, page));

    internal void Read(int scale, int page)
    {
        if (asked.Add((scale, page)))
        {
            ComingPictures.Add(() => ReadFile(scale, page), drawn => pages[(scale, page)] = Place(drawn));
        }
    }

    private Texture? ReadFile(int scale, int page)
    {
        var path = Atlas.PageFile(atlas, scale, page);
        var drawn = Files.ReadAsset(path) is { } content ? PictureFiles.Read(content) : null;
        if (drawn is not { Width: <= Texture.PageSize, Height: <= Texture.PageSize })
        {
            EngineLog.Error($"{path} is no page of an atlas");
            return null;
        }

        return drawn;
    }

    private static (Texture? Page, int Row) Place(Texture? drawn)
    {
        if (drawn == null)
        {
            return default;
        }

        var found = shared.FindIndex(page => page.UsedRows + drawn.Height <= Texture.PageSize);
        if (found < 0)
        {
            found = shared.Count;
            shared.Add((new Texture(Texture.PageSize, Texture.PageSize) { Name = "atlases" }, 0));
        }

        var (page, row) = shared[found];
        page.Write(0, row, drawn.Width, drawn.Height, drawn.Pixels);
        shared[found] = (page, row + drawn.Height);
        return (page, row);
    }
}
