using System.Text.Json;

namespace Ostrel.Server;

/// <summary>All activities: those of the game, and those that whoever runs the server has written. A file of his with the same id takes the place of one.</summary>
internal sealed class Activities
{
    private const string Folder = "activities";

    /// <summary>Clients say that the gift is gone.</summary>
    private const int Gone = 483;

    private readonly GoodsBook book;
    private readonly string own;

    /// <summary>Files are read each minute, and their faults told once.</summary>
    private readonly HashSet<(string File, DateTime Written)> reported = [];

    public Activities(string dataFolder, GoodsBook book)
    {
        this.book = book;
        own = Path.Combine(dataFolder, Folder);
        Load();
    }

    public IReadOnlyList<Activity> All { get; private set; } = [];

    public IEnumerable<Activity> Running => All.Where(activity => activity.IsRunning);

    public Activity Find(int id, params ReadOnlySpan<Activity.Kind> kinds)
    {
        var found = Running.FirstOrDefault(activity => activity.ID == id);
        return found != null && kinds.Contains(found.Type) ? found : throw new Refusal(Gone, "That activity is over.");
    }

    /// <summary>Reads all files again. One that can't be read is left out, and the log says why.</summary>
    public void Load()
    {
        var found = new SortedDictionary<int, Activity>();
        foreach (var file in new[] { Path.Combine(Device.AssetFolder, "server", Folder), own }.Where(Directory.Exists).SelectMany(folder => Directory.GetFiles(folder, "*.json").Order()))
        {
            try
            {
                var activity = RuleFile.Parse<Activity>(File.ReadAllBytes(file));
                activity.Check(book);
                found[activity.ID] = activity;
            }
            catch (Exception e) when (e is JsonException or InvalidDataException or IOException or UnauthorizedAccessException)
            {
                if (reported.Add((file, File.GetLastWriteTimeUtc(file))))
                {
                    Console.Error.WriteLine($"{file}: {e.Message}");
                }
            }
        }

        All = [.. found.Values];
    }
}
