namespace Ostrel.Engine;

public static class Files
{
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

    /// <summary>Where below a packaged folder a file of that name lies; none when it doesn't.</summary>
    public static string? FindAsset(string folder, string name)
    {
        var below = Path.Combine(Device.AssetFolder, folder);
        return Directory.Exists(below) && Directory.EnumerateFiles(below, name, SearchOption.AllDirectories).FirstOrDefault() is { } found
            ? Path.GetRelativePath(Device.AssetFolder, found).Replace(Path.DirectorySeparatorChar, '/')
            : null;
    }

    /// <summary>A packaged file; none when there is no such file among them.</summary>
    public static byte[]? ReadAsset(string path)
    {
        var folder = Path.GetFullPath(Device.AssetFolder) + Path.DirectorySeparatorChar;
        var full = Path.GetFullPath(Path.Combine(folder, path));
        return full.StartsWith(folder, StringComparison.Ordinal) && File.Exists(full) ? File.ReadAllBytes(full) : null;
    }
}
