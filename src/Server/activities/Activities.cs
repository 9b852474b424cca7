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

    /// <summary>Faulty files are read again each minute, and their faults told once.</summary>
    private readonly HashSet<(string File, DateTime Written)> reported = [];
    private (string File, DateTime Written)[] loaded = [];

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

    /// <summary>Reads all files again when one has changed. One that can't be read is left out, and the log says why.</summary>
    public void Load()
    {
        var files = new[] { Path.Combine(Device.AssetFolder, "server", Folder), own }.Where(Directory.Exists)
            .SelectMany(folder => Directory.GetFiles(folder, "*.json").Order()).Select(file => (File: file, Written: File.GetLastWriteTimeUtc(file))).ToArray();
        if (files.SequenceEqual(loaded))
        {
            return;
        }

        loaded = files;
        var found = new SortedDictionary<int, Activity>();
        foreach (var (file, written) in files)
        {
            try
            {
                var activity = RuleFile.Parse<Activity>(File.ReadAllBytes(file));
                activity.Check(book);
                if (found.Values.FirstOrDefault(other => other.ID != activity.ID && other.ProductPacks.IntersectBy(activity.ProductPacks.Select(IdOf), IdOf).Any()) is { } rival)
                {
                    throw new InvalidDataException($"Activity {activity.ID} offers a product with the id of one of activity {rival.ID}. Who buys it would get the other one.");
                }

                found[activity.ID] = activity;
            }
            catch (Exception e) when (e is JsonException or InvalidDataException or IOException or UnauthorizedAccessException)
            {
                loaded = [];
                if (reported.Add((file, written)))
                {
                    Console.Error.WriteLine($"{file}: {e.Message}");
                }
            }
        }

        All = [.. found.Values];
    }

    private static int IdOf(ProductPack product) => product.id_;
}
