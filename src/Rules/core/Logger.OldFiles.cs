/*
 * Packs the logs that earlier runs left in the log folder, then thins out the archives.
 * startThread runs compressOldFiles on its own thread beside the writer, and deleteOldFiles
 * follows it because it works from the archives present by then. A plain log that isBeingWritten
 * reports as in use stays, and attempt confines a failure to one file.
 */
namespace Ostrel;

// The thread that compresses the files of earlier runs and keeps the newest ones.
public sealed partial class Logger
{
    private const int RemainFiles = 10;
    private const string GzExt = ".gz";

    private void compressOldFiles()
    {
        var current = curLoggerFile_;
        try
        {
            foreach (var path in Directory.GetFiles(writePath_, "ostrel-*.log"))
            {
                // Exit and restartLogThread may be waiting for this thread, so packing ends after
                // the file at hand; the deletion below still runs.
                if (exit_flag_ || stop_flag_)
                {
                    break;
                }

                if (!path.Contains(current) && !File.Exists(path + GzExt) && !isBeingWritten(path))
                {
                    attempt(() => ZipHelper.gzipFile(path, GzExt));
                }
            }

            deleteOldFiles(writePath_, current);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // Without a listing there is nothing to tidy; the next start tries again.
        }
    }

    private static void deleteOldFiles(string folder, string current)
    {
        var compressed = Directory.GetFiles(folder, "ostrel-*.log" + GzExt);
        // A plain log goes only once its archive exists.
        foreach (var path in compressed.Select(path => path[..^GzExt.Length]).Where(path => !isBeingWritten(path)))
        {
            attempt(() => File.Delete(path));
        }

        // With 13 archives the three oldest go; with ten or fewer none does.
        var tooMany = compressed.Length - RemainFiles;
        if (tooMany <= 0)
        {
            return;
        }

        // Numbers in the names have no leading zeros, so "_10_" sorts before "_9_"; names
        // therefore only break ties between equal creation times.
        var oldest = compressed
            .Where(path => !path.Contains(current))
            .OrderBy(File.GetCreationTimeUtc)
            .ThenBy(path => path, StringComparer.Ordinal)
            .Take(tooMany);
        foreach (var path in oldest)
        {
            attempt(() =>
            {
                File.Delete(path);
                EngineLog.Info("Deleted log file:" + path);
            });
        }
    }

    /// <summary>Another game may run beside this one and write its log here, too.</summary>
    private static bool isBeingWritten(string path)
    {
        try
        {
            using var alone = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.None);
            return false;
        }
        catch (FileNotFoundException)
        {
            // FileNotFoundException is an IOException too, so this catch must stay ahead of the
            // next one.
            return false;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return true;
        }
    }

    /// <summary>One file that resists must not keep the others.</summary>
    private static void attempt(Action action)
    {
        try
        {
            action();
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
        }
    }
}
