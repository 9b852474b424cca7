using System.Reflection;

namespace Ostrel.Stage;

/// <summary>Where the files lie that people edit.</summary>
public static class Sources
{
    public static readonly string Folder = Find("AssetSources");
    public static readonly string PackTool = Find("PackTool");

    /// <summary>What other templates are made of, wholly or in part: these say what is in it, and alone it stays empty.</summary>
    private static readonly Lazy<HashSet<string>> bases = new(static () => Directory.GetFiles(Path.Combine(Folder, "ui"), "*.template", SearchOption.AllDirectories)
        .SelectMany(File.ReadLines)
        .Select(static line => line.TrimStart())
        .Where(static line => line.StartsWith("use ", StringComparison.Ordinal))
        .Select(static line => line.Split(' ')[1])
        .ToHashSet());

    /// <summary>The paths of all templates whose names hold the word; without one, all windows, and what else has a sample.</summary>
    public static string[] Windows(string? word) => Directory.GetFiles(Path.Combine(Folder, "ui"), "*.template", SearchOption.AllDirectories)
        .Select(static file => Path.ChangeExtension(Path.GetRelativePath(Folder, file), null).Replace('\\', '/'))
        .Where(path => word == null ? !path.StartsWith("ui/parts/") && IsWindow(Path.Combine(Folder, path)) : path.Contains(word, StringComparison.OrdinalIgnoreCase))
        .Order(StringComparer.Ordinal)
        .ToArray();

    /// <summary>Rows and pages show nothing by themselves: their windows fill them.</summary>
    private static bool IsWindow(string path) =>
        File.Exists(path + Sample.Ending) || (!bases.Value.Contains(Path.GetRelativePath(Folder, path).Replace('\\', '/')) && File.ReadLines(path + ".template").Any(static line =>
            line == "        IsWindow yes" || line.StartsWith("use ui/parts/window", StringComparison.Ordinal) || line.StartsWith("use ui/parts/side_", StringComparison.Ordinal)));

    /// <summary>What the file beside a window's template says; a window without one has its only state.</summary>
    public static Sample SampleOf(string window)
    {
        var file = window + Sample.Ending;
        var path = Path.Combine(Folder, file);
        return Sample.Parse(File.Exists(path) ? File.ReadAllText(path) : "", file);
    }

    private static string Find(string name) => typeof(Sources).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().First(entry => entry.Key == name).Value!;
}
