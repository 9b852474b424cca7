using System.Collections.Concurrent;
using System.Threading.Tasks;

namespace Ostrel;

public static class Files
{
    /// <summary>Names each packaged file behind its length.</summary>
    public const string AssetList = "packed";

    /// <summary>Packaged files that were read ahead, by their whole paths.</summary>
    private static readonly ConcurrentDictionary<string, byte[]> kept = new();

    /// <summary>Replaces the old file in one step: whoever reads it meanwhile sees the old or the new content, whole.</summary>
    public static void Replace(string path, ReadOnlySpan<byte> content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var partial = $"{path}.{Environment.ProcessId}-{Environment.CurrentManagedThreadId}.part";
        try
        {
            File.WriteAllBytes(partial, content);
            File.Move(partial, path, overwrite: true);
        }
        catch
        {
            File.Delete(partial);
            throw;
        }
    }

    /// <summary>The names of the files that lie in a packaged folder itself.</summary>
    public static IEnumerable<string> AssetNames(string folder, string pattern)
    {
        var path = Path.Combine(Device.AssetFolder, folder);
        return Directory.Exists(path) ? Directory.EnumerateFiles(path, pattern).Select(static file => Path.GetFileName(file)) : [];
    }

    /// <summary>A packaged file; none when there is no such file among them.</summary>
    public static byte[]? ReadAsset(string path)
    {
        var folder = Path.GetFullPath(Device.AssetFolder) + Path.DirectorySeparatorChar;
        var full = Path.GetFullPath(Path.Combine(folder, path));
        return !full.StartsWith(folder, StringComparison.Ordinal) ? null
            : kept.TryGetValue(full, out var content) ? content
            : File.Exists(full) ? File.ReadAllBytes(full) : null;
    }

    /// <summary>The first packaged file that is missing or cut off, as after unpacking onto a full disk; none when all are there.</summary>
    public static string? FindBrokenAsset(string folder)
    {
        var list = Path.Combine(folder, AssetList);
        if (!File.Exists(list))
        {
            return AssetList;
        }

        foreach (var line in File.ReadLines(list))
        {
            var name = line[(line.IndexOf(' ') + 1)..];
            var file = new FileInfo(Path.Combine(folder, name));
            if (!file.Exists || !line.StartsWith($"{file.Length} ", StringComparison.Ordinal))
            {
                return name;
            }
        }

        return null;
    }

    /// <summary>
    /// Reads everything below a packaged folder beside the game and keeps it, so that no frame waits for one of many small files.
    /// Later changes of the files aren't seen.
    /// </summary>
    public static Task KeepAssets(string folder) => Task.Run(() =>
    {
        foreach (var file in Directory.EnumerateFiles(Path.GetFullPath(Path.Combine(Device.AssetFolder, folder)), "*", SearchOption.AllDirectories))
        {
            kept.TryAdd(file, File.ReadAllBytes(file));
        }
    });
}
