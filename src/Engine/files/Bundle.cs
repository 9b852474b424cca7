using System.IO.Compression;
using System.Text;

namespace Ostrel.Engine;

/// <summary>
/// A zip file with named assets that belong together. How an asset is read follows from its ending: ".template" gives an
/// object to copy from, ".clip" a <see cref="SoundClip"/>, ".model" a <see cref="Model"/>, a registered ending what its reader
/// makes, and anything else a <see cref="TextAsset"/>. A ".link" holds the path of a packaged file, so that several bundles and
/// the rest of the program share one asset. Templates use others of their bundle before packaged ones of the same name.
/// </summary>
public sealed class Bundle
{
    private const string Template = ".template";

    private static readonly Dictionary<string, Func<string, byte[], object>> readers = new()
    {
        [SoundFiles.Ending] = static (name, content) => SoundFiles.Read(name, content),
        [".model"] = static (name, content) => Model.Read(Path.GetFileNameWithoutExtension(name), content),
        [".link"] = static (name, content) => Follow(Encoding.UTF8.GetString(content)) ?? throw new FileNotFoundException($"{name} leads nowhere"),
    };

    private readonly Dictionary<string, byte[]> contents = new();
    private readonly Dictionary<string, object> assets = new();

    /// <summary>Whole names by those without their endings.</summary>
    private Dictionary<string, string[]> endings = new();

    public string Name { get; }

    /// <summary>In the order in which they were packed.</summary>
    public IReadOnlyList<string> AssetNames { get; private set; } = [];

    /// <summary>
    /// Which of the game's component classes and packaged templates its templates may name, for a bundle that came from elsewhere. Those
    /// templates themselves are free.
    /// </summary>
    internal Func<string, bool>? Allows { get; private init; }

    private Bundle(string name) => Name = name;

    /// <summary>Tells how assets with an ending are made out of their name and content.</summary>
    public static void Register(string ending, Func<string, byte[], object> reader) => readers[ending] = reader;

    /// <summary>Reads a packaged bundle within the call.</summary>
    public static Bundle Load(string path)
    {
        var bundle = new Bundle(path);
        bundle.Read(Files.ReadAsset(path) ?? throw new FileNotFoundException($"There is no bundle {path}"));
        return bundle;
    }

    /// <summary>Reads a packaged bundle beside the game.</summary>
    public static Request<Bundle> LoadLater(string path)
    {
        Bundle? bundle = null;
        return new Request<Bundle>(() => bundle = Load(path), () => bundle!);
    }

    /// <summary>Reads a bundle that came from elsewhere.</summary>
    public static Bundle From(string name, byte[] content, Func<string, bool>? allows = null)
    {
        var bundle = new Bundle(name) { Allows = allows };
        bundle.Read(content);
        return bundle;
    }

    /// <summary>
    /// The same object with each call, by its name with or without the ending; none when the bundle has no such asset of that kind.
    /// </summary>
    public T? Get<T>(string name) where T : class
    {
        if (Find(name) is T whole)
        {
            return whole;
        }

        foreach (var entry in endings.GetValueOrDefault(name, []))
        {
            if (Find(entry) is T found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>The same in a later frame, the file behind it read beside the game.</summary>
    public Request<T> GetLater<T>(string name) where T : class
    {
        // What is there already needs no file.
        var path = endings.GetValueOrDefault(name, []).Append(name).Where(entry => !assets.ContainsKey(entry) && entry.EndsWith(".link", StringComparison.Ordinal))
            .Select(entry => contents.TryGetValue(entry, out var content) ? Encoding.UTF8.GetString(content) : "").FirstOrDefault("");
        Action? takeOver = null;
        return new Request<T>(
            () => takeOver = Path.GetExtension(path) switch
            {
                SoundFiles.Ending => SoundClip.Prepare(Path.ChangeExtension(path, null)),
                ".model" => Model.Prepare(Path.GetFileNameWithoutExtension(path)),
                _ => null,
            },
            () =>
            {
                takeOver?.Invoke();
                return Get<T>(name)!;
            });
    }

    /// <summary>Forgets all assets. Who uses one keeps it; nobody gets any more.</summary>
    public void Unload()
    {
        contents.Clear();
        assets.Clear();
    }

    private object? Find(string name)
    {
        if (!assets.TryGetValue(name, out var asset))
        {
            // What is being read is out of reach: it can't be a part of itself.
            if (!contents.Remove(name, out var content))
            {
                return null;
            }

            asset = Path.GetExtension(name) == Template ? Templates.Parse(Encoding.UTF8.GetString(content), name, this)
                : readers.TryGetValue(Path.GetExtension(name), out var reader) ? reader(name, content)
                : new TextAsset { Name = name, Bytes = content };
            assets.Add(name, asset);
        }

        return asset;
    }

    private static object? Follow(string path) => Path.GetExtension(path) switch
    {
        ".template" => Templates.Load(Path.ChangeExtension(path, null)),
        SoundFiles.Ending => SoundClip.Find(Path.ChangeExtension(path, null)),
        ".model" => Model.Load(Path.GetFileNameWithoutExtension(path)),
        _ => Files.ReadAsset(path) is { } content ? new TextAsset { Name = path, Bytes = content } : null,
    };

    private void Read(byte[] content)
    {
        using var zip = new ZipArchive(new MemoryStream(content));
        foreach (var entry in zip.Entries)
        {
            // Folders have no name of their own.
            if (entry.Name.Length == 0)
            {
                continue;
            }

            using var stream = entry.Open();
            var unpacked = new MemoryStream();
            stream.CopyTo(unpacked);
            contents[entry.FullName] = unpacked.ToArray();
        }

        AssetNames = contents.Keys.ToArray();
        endings = AssetNames.GroupBy(static name => Path.ChangeExtension(name, null)).ToDictionary(static group => group.Key, static group => group.ToArray());
    }
}
