using System.Globalization;

namespace Ostrel.Game;

/// <summary>Downloaded records on the device, one file each.</summary>
public static class ReplayFile
{
    private const string replayFilePrefix = "Rec-";
    private const string replayFileSuffix = ".td";

    /// <summary>With more files than this an old record goes before a new one comes.</summary>
    private const int KeptFiles = 50;

    private static string folder => Path.Combine(App.persistentPath, "replay");

    public static string getFileName(long recID) => string.Create(CultureInfo.InvariantCulture, $"{replayFilePrefix}{recID}{replayFileSuffix}");

    public static bool exists(long recID) => File.Exists(pathOf(recID));

    /// <summary>None when the record isn't kept or its file is damaged.</summary>
    public static byte[]? readReplay(long recID)
    {
        var path = pathOf(recID);
        try
        {
            return File.Exists(path) ? ZipHelper.ungzipBytes(File.ReadAllBytes(path)) : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Logger.LogError($"gzip failed:{failure.Message}");
            return null;
        }
    }

    public static void writeReplay(long recID, byte[] replayContent)
    {
        try
        {
            if (makeRoom())
            {
                Files.Replace(pathOf(recID), ZipHelper.gzipBytes(replayContent, 1));
            }
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Logger.LogError($"gzip failed:{failure.Message}");
        }
    }

    public static void remove(long recID)
    {
        try
        {
            File.Delete(pathOf(recID));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Logger.LogError($"the record stays: {failure.Message}");
        }
    }

    /// <summary>
    /// Deletes the oldest record when there are too many files; downloaded ones first, since they can be had again. False when strange
    /// files fill the folder.
    /// </summary>
    private static bool makeRoom()
    {
        var files = Directory.Exists(folder) ? Directory.GetFiles(folder) : [];
        if (files.Length <= KeptFiles)
        {
            return true;
        }

        var old = files.Where(isRecord).MinBy(static file => (isOwn(file), File.GetLastWriteTimeUtc(file)));
        if (old != null)
        {
            File.Delete(old);
        }

        return old != null && files.Length - 1 <= KeptFiles;
    }

    private static bool isRecord(string path)
    {
        var name = Path.GetFileName(path);
        return name.StartsWith(replayFilePrefix, StringComparison.Ordinal) && name.EndsWith(replayFileSuffix, StringComparison.Ordinal);
    }

    private static bool isOwn(string path) => Path.GetFileName(path).StartsWith(replayFilePrefix + '-', StringComparison.Ordinal);

    private static string pathOf(long recID) => Path.Combine(folder, getFileName(recID));
}
