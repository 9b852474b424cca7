namespace Ostrel;

/// <summary>The two places of files: what ships with the program, and what the program writes.</summary>
public static class PathManager
{
    public static string kDataPath { get; private set; } = null!;
    public static string kPersistentDataPath { get; private set; } = null!;

    /// <summary>Where logs, records and what else the game keeps lie; the start of the game names it.</summary>
    public static string persistentPath = "";

    /// <summary>The packaged asset folder.</summary>
    public static string PathURL => kDataPath;

    static PathManager() => init();

    public static void init()
    {
        kDataPath = Device.AssetFolder;
        kPersistentDataPath = Device.DataFolder;
    }

    [NoCaller("for tools that look for the game's folders")]
    public static string getStreamingAssetsPath() => PathURL;

    public static string getStreamingAssetsFile(string fileName) => Path.Combine(PathURL, fileName);

    [NoCaller("for tools that look for the game's folders")]
    public static string getPersistentPath() => kPersistentDataPath;

    public static string getPersistentPathName(string fileName) => Path.Combine(kPersistentDataPath, fileName);
}
