using System.Diagnostics.CodeAnalysis;

namespace Ostrel.Game;

/// <summary>Small files that the game keeps on the device, each one a map in its wire form.</summary>
public static class PerferenceIO
{
    private const string Folder = "perf";

    public static string getFullName(string fileName) => Path.Combine(App.persistentPath, Folder, fileName);

    /// <summary>False without a map for a file that can't be read or holds no map. A file that doesn't exist counts as an empty map.</summary>
    public static bool read(string fileName, [NotNullWhen(true)] out NetBeanKVMap? kvMap)
    {
        kvMap = null;
        try
        {
            var content = File.Exists(getFullName(fileName)) ? File.ReadAllBytes(getFullName(fileName)) : null;
            kvMap = content is { Length: > 0 } ? NetBeanKVMap.unpack(NetBuf.wrap(content)) : new NetBeanKVMap();
            return kvMap != null && content is not { Length: 0 };
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Logger.LogError($"read exc:{failure.Message}");
            return false;
        }
    }

    /// <summary>The old file stays whole until the new one is.</summary>
    public static bool write(string fileName, NetBeanKVMap kvMap)
    {
        var buffer = new NetBuf();
        kvMap.pack(buffer);
        try
        {
            Files.Replace(getFullName(fileName), buffer.copy());
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Logger.LogError($"write exc:{failure.Message}");
            return false;
        }
    }

    public static void delete(string fileName)
    {
        try
        {
            File.Delete(getFullName(fileName));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Logger.LogError($"delete exc:{failure.Message}");
        }
    }
}
