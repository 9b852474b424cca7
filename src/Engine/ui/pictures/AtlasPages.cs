using System.Threading.Tasks;

namespace Ostrel.Engine;

/// <summary>
/// The pages of an atlas, read beside the main thread so that no frame waits for a file. Whoever draws without being watched
/// gets them at once.
/// </summary>
internal sealed class AtlasPages(string atlas)
{
    /// <summary>Blank rows above and below a picture that was cut out, so that it doesn't blend with its new neighbours.</summary>
    private const int Edge = 1;

    private static readonly List<(Task<Texture?> File, Action<Texture?> TakeOver)> reading = new();

    /// <summary>
    /// Most files fill only a part of a page, so several share one: that saves memory, and whatever lies together is drawn together.
    /// </summary>
    private static readonly List<(Texture Page, int UsedRows)> shared = new();

    /// <summary>
    /// The page with what the file showed, and the file's first row there; none for a file that is no page. By the rows that were
    /// asked for, or none for all.
    /// </summary>
    private readonly Dictionary<(int Scale, int Page, (int First, int Count)? Rows), (Texture? Page, int Row)> pages = new();
    private readonly HashSet<(int Scale, int Page, (int First, int Count)? Rows)> asked = new();

    /// <summary>One for each frame: bringing a page to the graphics card takes a while, too.</summary>
    static AtlasPages() => Frame.Interface += static () =>
    {
        var next = reading.FindIndex(static page => page.File.IsCompleted);
        if (next >= 0)
        {
            TakeOver(next);
        }
    };

    /// <summary>For moments in which nothing moves on the screen anyway.</summary>
    internal static void WaitForAll()
    {
        while (reading.Count > 0)
        {
            TakeOver(0);
        }
    }

    /// <summary>What is read from now on stands on new pages; the old ones go with their atlases.</summary>
    internal static void Forget() => shared.Clear();

    /// <summary>None as long as it isn't there.</summary>
    internal (Texture? Page, int Row) Find(int scale, int page, int first, int count) =>
        pages.TryGetValue((scale, page, null), out var whole) ? whole : pages.GetValueOrDefault((scale, page, (first, count)));

    /// <param name="rows">Only these of the file; none for all.</param>
    internal void Read(int scale, int page, (int First, int Count)? rows = null)
    {
        if (asked.Contains((scale, page, null)) || !asked.Add((scale, page, rows)))
        {
            return;
        }

        if (Window.Current is { Hidden: false })
        {
            reading.Add((Task.Run(() => ReadFile(scale, page, rows)), drawn => pages[(scale, page, rows)] = Place(drawn, rows)));
        }
        else
        {
            pages[(scale, page, rows)] = Place(ReadFile(scale, page, rows), rows);
        }
    }

    private static void TakeOver(int next)
    {
        var (file, takeOver) = reading[next];
        reading.RemoveAt(next);
        takeOver(file.GetAwaiter().GetResult());
        InterfaceRoot.DrawAnew();
    }

    private Texture? ReadFile(int scale, int page, (int First, int Count)? rows)
    {
        var path = Atlas.PageFile(atlas, scale, page);
        var drawn = Texture.OfFile(path, atlas, rows is var (_, count) ? (BeginOf(rows), count + 2 * Edge) : null);
        if (drawn is not { Width: <= Texture.PageSize, Height: <= Texture.PageSize })
        {
            EngineLog.Error($"{path} is no page of an atlas");
            return null;
        }

        // Whoever takes it over doesn't want to wait.
        _ = drawn.Pixels;
        return drawn;
    }

    private static int BeginOf((int First, int Count)? rows) => Math.Max(0, (rows?.First ?? 0) - Edge);

    private static (Texture? Page, int Row) Place(Texture? drawn, (int First, int Count)? rows)
    {
        if (drawn == null)
        {
            return default;
        }

        var found = shared.FindIndex(page => page.UsedRows + drawn.Height <= Texture.PageSize);
        if (found < 0)
        {
            found = shared.Count;
            shared.Add((Texture.OfStrips(Texture.PageSize, Texture.PageSize, "atlases"), 0));
        }

        var (page, row) = shared[found];
        page.Add(drawn, row);
        shared[found] = (page, row + drawn.Height);
        return (page, row - BeginOf(rows));
    }
}
