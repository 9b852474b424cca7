using System.Text;

namespace Ostrel;

public sealed class CrashHookerImpl : IDisposable
{
    private const string putty_split_line_ = "\r\n\r\n-------------------------------------------\r\n\r\n";

    private const int RemainFiles = 20;

    /// <summary>Messages with a number that changes are all new ones.</summary>
    private const int MostRemembered = 1000;

    private readonly string crash_save_path_ = Path.Combine(PathManager.persistentPath, "crash/");
    private readonly Lock savingLock = new();

    /// <summary>What this run has reported. Something that fails in every frame would fill the disk.</summary>
    private readonly HashSet<(string message, string stack)> saved = [];

    [ThreadStatic]
    private static bool saving_;

    public CrashHookerImpl()
    {
        Directory.CreateDirectory(crash_save_path_);
        // The main thread's reports are among these, so its own notification would save them twice.
        EngineLog.OnAnyThread += logHandler;
        AppDomain.CurrentDomain.UnhandledException += _domainExceptionHandler;
    }

    [NoCaller("for tools that collect what went wrong")]
    public string getPath() => crash_save_path_;

    public void Dispose()
    {
        EngineLog.OnAnyThread -= logHandler;
        AppDomain.CurrentDomain.UnhandledException -= _domainExceptionHandler;
    }

    private void logHandler(string message, string stack, LogKind kind)
    {
        if (kind is LogKind.Error or LogKind.Exception)
        {
            saveCrashContext(message, stack);
        }
    }

    private void _domainExceptionHandler(object sender, UnhandledExceptionEventArgs data) =>
        saveCrashContext($"sender={sender}",
            $"Domain exception, msg={data}, sender={sender}, ExceptionObject={data.ExceptionObject}, IsTerminating={data.IsTerminating}");

    private void saveCrashContext(string message, string stack)
    {
        // Whoever only reported an error must not get another one from here, nor an endless chain of them.
        if (saving_)
        {
            return;
        }

        saving_ = true;
        try
        {
            var now = DateTime.Now;
            var file = $"crash_{now.Year}-{now.Month}-{now.Day}_{now.Hour}-{now.Minute}-{now.Second}-{now.Millisecond:000}.log";

            // Reports of the same millisecond share a file, one behind the other.
            lock (savingLock)
            {
                if (saved.Count == MostRemembered)
                {
                    saved.Clear();
                }

                if (saved.Add((message, stack)))
                {
                    File.AppendAllText(Path.Combine(crash_save_path_, file), message + putty_split_line_ + stack, new UTF8Encoding(false));
                    deleteOldFiles();
                }
            }
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
        }
        finally
        {
            saving_ = false;
        }
    }

    private void deleteOldFiles()
    {
        foreach (var file in new DirectoryInfo(crash_save_path_).GetFiles("crash_*.log").OrderByDescending(file => file.LastWriteTimeUtc).Skip(RemainFiles))
        {
            file.Delete();
        }
    }
}
