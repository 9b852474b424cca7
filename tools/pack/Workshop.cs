using System.IO.Compression;
using System.Reflection;
using System.Text;
using System.Text.Json;

namespace Ostrel.Pack;

/// <summary>One run of the tool: the sources, the output so far and the faults found.</summary>
public sealed class Workshop(string sources)
{
    private static readonly JsonDocumentOptions options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private readonly Dictionary<Type, object> shared = [];

    /// <summary>Another folder can be named, to try changes without touching the sources.</summary>
    public static string SourcesOfThisRepository => Environment.GetEnvironmentVariable("OSTREL_ASSETS") ?? typeof(Workshop).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
        .First(entry => entry.Key == "AssetSources").Value!;

    /// <summary>What the game reads, by path below its asset folder.</summary>
    public SortedDictionary<string, byte[]> Output { get; } = new(StringComparer.Ordinal);

    public List<string> Faults { get; } = [];

    public Store Store => Store.OfThisRepository;

    public void Run(bool check)
    {
        var parts = typeof(AssetPart).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(AssetPart)) && !type.IsAbstract)
            .OrderBy(type => type.Name, StringComparer.Ordinal)
            .Select(type => (AssetPart)Activator.CreateInstance(type)!)
            .Where(part => check || !part.OnlyChecks)
            .OrderBy(part => part.Order)
            .ToArray();
        foreach (var part in parts)
        {
            try
            {
                part.Run(this);
            }
            catch (AggregateException several)
            {
                foreach (var exception in several.Flatten().InnerExceptions)
                {
                    Fault(part.GetType().Name, "", "", exception.GetBaseException().Message);
                }
            }
            catch (Exception exception)
            {
                Fault(part.GetType().Name, "", "", exception.GetBaseException().Message);
            }
        }
    }

    /// <summary>Names the file, the entry in it and the field.</summary>
    public void Fault(string file, string entry, string field, string message) =>
        Faults.Add(string.Join(": ", new[] { file, entry, field, message }.Where(word => word != "")));

    /// <summary>What several parts need is made once; <typeparamref name="T"/> has a constructor that takes the workshop.</summary>
    public T Shared<T>() where T : class
    {
        if (!shared.TryGetValue(typeof(T), out var made))
        {
            shared[typeof(T)] = made = Activator.CreateInstance(typeof(T), this)!;
        }

        return (T)made;
    }

    public bool Exists(string file) => File.Exists(Path.Combine(sources, file));

    public string[] ReadLines(string file) => Exists(file) ? File.ReadAllLines(Path.Combine(sources, file)) : throw new InvalidDataException("there is no " + file);

    public byte[] ReadBytes(string file) => File.ReadAllBytes(Path.Combine(sources, file));

    /// <summary>None when there is no such file.</summary>
    public string? ReadText(string file) => File.Exists(Path.Combine(sources, file)) ? File.ReadAllText(Path.Combine(sources, file)) : null;

    public JsonObject Read(string file)
    {
        try
        {
            return JsonNode.Parse(File.ReadAllText(Path.Combine(sources, file)), null, options)!.AsObject();
        }
        catch (Exception exception) when (exception is JsonException or InvalidOperationException or ArgumentException)
        {
            throw new InvalidDataException(file + ": " + exception.Message);
        }
    }

    /// <summary>Source files of a folder by name.</summary>
    public IEnumerable<string> List(string folder, string pattern) =>
        Directory.GetFiles(Path.Combine(sources, folder), pattern).Select(path => folder + "/" + Path.GetFileName(path)).Order(StringComparer.Ordinal);

    /// <summary>Source files in any folder by name.</summary>
    public IEnumerable<string> ListBelow(string pattern) => Directory.GetFiles(sources, pattern, SearchOption.AllDirectories)
        .Select(path => Path.GetRelativePath(sources, path).Replace('\\', '/')).Order(StringComparer.Ordinal);

    public void Write(string name, string text) => Output[name] = Encoding.UTF8.GetBytes(text);

    /// <summary>Packs and enciphers a table as the game's configuration loader expects it.</summary>
    public void WriteTable(string name, JsonNode table) => Output[name] = PackTable(table);

    public static byte[] PackTable(JsonNode table)
    {
        var bytes = ZipHelper.gzipBytes(Encoding.UTF8.GetBytes(table.ToJsonString()), 9);
        RC4Engine.RC4(ref bytes, Encoding.UTF8.GetBytes(RC4Engine.kJosnKey ?? throw new InvalidDataException("the settings name no key for configuration files")));
        return bytes;
    }

    /// <summary>The same entries always give the same bytes.</summary>
    public void WriteBundle(string name, IEnumerable<(string Name, string Content)> entries) =>
        WriteBundle(name, entries.Select(static entry => (entry.Name, Encoding.UTF8.GetBytes(entry.Content))));

    public void WriteBundle(string name, IEnumerable<(string Name, byte[] Content)> entries)
    {
        var bundle = new MemoryStream();
        using (var zip = new ZipArchive(bundle, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (title, bytes) in entries)
            {
                var entry = zip.CreateEntry(title);
                entry.LastWriteTime = new DateTimeOffset(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
                using var content = entry.Open();
                content.Write(bytes);
            }
        }

        Output[name] = bundle.ToArray();
    }

    /// <summary>
    /// Writes what differs, and a list of it all, by which the build also knows when the folder was last brought up to date.
    /// A folder with such a list was made by this tool and is its own: whatever else lies in there goes.
    /// </summary>
    public void Save(string folder)
    {
        var list = Path.Combine(folder, Files.AssetList);
        if (File.Exists(list))
        {
            var known = Output.Keys.Append(Files.AssetList).Select(name => Path.GetFullPath(Path.Combine(folder, name))).ToHashSet();
            foreach (var file in Directory.EnumerateFiles(Path.GetFullPath(folder), "*", SearchOption.AllDirectories).Where(file => !known.Contains(file)).ToArray())
            {
                File.Delete(file);
            }
        }

        foreach (var (name, content) in Output)
        {
            var path = Path.Combine(folder, name);
            if (File.Exists(path) && File.ReadAllBytes(path).AsSpan().SequenceEqual(content))
            {
                continue;
            }

            Files.Replace(path, content);
        }

        File.WriteAllLines(list, Output.Select(static file => $"{file.Value.Length} {file.Key}"));
    }
}
