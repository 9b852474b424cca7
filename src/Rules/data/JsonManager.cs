/*
 * Reads the packaged index file into a list, one entry per line, and hands out copies of it as
 * arrays. The flag lets init read only once until fini clears it. A failure is logged and not
 * thrown, so callers of getFiles see a shorter or empty array.
 */
namespace Ostrel;

/// <summary>The list of shipped configuration files, read once at start-up.</summary>
public static class JsonManager
{
    public const string kIndexFileName = "idx.bin";

    private static List<string>? files_;
    private static bool initialized_;

    public static void init()
    {
        if (initialized_)
        {
            return;
        }

        // Set before the read, so a failed read isn't repeated by the next init; only fini allows
        // another.
        initialized_ = true;
        files_ = [];
        try
        {
            var content = Files.ReadAsset(PathManager.getStreamingAssetsFile(kIndexFileName))
                ?? throw new FileNotFoundException("no list of configuration files: " + kIndexFileName);
            using var reader = new StreamReader(new MemoryStream(content));
            while (reader.ReadLine() is { } line)
            {
                files_.Add(line);
            }
        }
        catch (Exception exception)
        {
            EngineLog.Error(exception.Message);
        }
    }

    [NoCaller("for programs that read the tables anew")]
    public static void fini()
    {
        initialized_ = false;
        files_?.Clear();
        files_ = null;
    }

    /// <summary>None before <see cref="init"/>.</summary>
    public static string[] getFiles() => files_?.ToArray() ?? [];
}
