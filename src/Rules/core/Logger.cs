using System.Runtime.CompilerServices;

namespace Ostrel;

/// <summary>
/// The program's diagnostic log. A call only queues a record; a thread of its own writes the records to a dated
/// file about every 100 ms. Lines carry the battle's logic frame and that frame's time.
/// </summary>
public sealed partial class Logger
{
    /// <summary>One call.</summary>
    public class LogInfo
    {
        public string text = null!;
        public DateTime logTime;
        public string fileName = null!;
        public int fileLine;
        public int frameID;
    }

    /// <summary>Beyond this many waiting records new ones are dropped: nobody may be writing them.</summary>
    private const int MostQueued = 1 << 17;

    private static Logger? logger_instance_;
    private static bool debugBuild_;
    private static int lastDirtyFrameID_;
    private static long frameTicks = DateTime.Now.Ticks;
    private static volatile bool dirty_;

    /// <summary>Logic frames since the battle's last round state; replays count by it, so it is more than a log's detail.</summary>
    public static int frameID_;

    /// <summary>Local time of the current logic frame.</summary>
    public static DateTime frameTime_
    {
        get => new(Volatile.Read(ref frameTicks), DateTimeKind.Local);
        set => Volatile.Write(ref frameTicks, value.Ticks);
    }

    private readonly Lock logger_queue_locker_ = new();
    private List<LogInfo> cache_list_ = new(1024);
    private volatile bool exit_flag_;
    private volatile bool stop_flag_;

    /// <summary>Ends the writer's pause, for whoever waits until it is done.</summary>
    private readonly AutoResetEvent wake = new(false);
    private Thread? logger_thread_;
    private Thread? gzip_thread_;
    private readonly string writePath_;
    private string curLoggerFile_ = "";

    /// <summary>The logger, made and started on first use; needs the application's data folder.</summary>
    public static Logger Instance => logger_instance_ ??= new Logger();
    public static bool isAlive => logger_instance_ != null;

    private Logger()
    {
        writePath_ = Path.Combine(PathManager.persistentPath, "logger");
        Directory.CreateDirectory(writePath_);
        debugBuild_ = true;
        startThread();
        EngineLog.Info("Logger construct done.");
    }

    /// <summary>Hears error lines as they are logged, for whoever has to report or count them.</summary>
    public static event Action<string>? errorLogged;

    /// <summary>Adds a line that names its place in the code. An interpolated text costs nothing where nobody logs.</summary>
    public static void Log(ref LogText text, [CallerFilePath] string file = "", [CallerLineNumber] int line = 0)
    {
        if (text.Wanted)
        {
            logger_instance_?.queue(file, line, text.Finish());
        }
    }

    public static void Log(string text, [CallerFilePath] string file = "", [CallerLineNumber] int line = 0)
    {
        if (debugBuild_)
        {
            logger_instance_?.queue(file, line, text);
        }
    }

    /// <summary>Adds a line about something that should not have happened.</summary>
    public static void LogError(string text, [CallerFilePath] string file = "", [CallerLineNumber] int line = 0)
    {
        Log(text, file, line);
        errorLogged?.Invoke($"{Path.GetFileNameWithoutExtension(file)}: {text}");
    }

    /// <summary>Hears what failed, on the thread where it did, for whoever has to report or count it. Usually nobody listens.</summary>
    public static event Action<object?>? assertionFailed;

    /// <summary>States what should hold. When it doesn't, the game goes on.</summary>
    public static void Assert(bool condition, object? information = null)
    {
        if (!condition)
        {
            assertionFailed?.Invoke(information);
        }
    }

    public static void resetFrame()
    {
        if (logger_instance_ == null)
        {
            // A battle counts by this number also where nothing is logged.
            frameID_ = 0;
            return;
        }

        lock (logger_instance_.logger_queue_locker_)
        {
            dirty_ = true;
            frameID_ = 0;
            lastDirtyFrameID_ = 0;
        }
    }

    /// <summary>Finishes the current file and goes on in a new one.</summary>
    public static void restartLogThread()
    {
        if (logger_instance_ is not { logger_thread_: not null } logger)
        {
            return;
        }

        logger.stop_flag_ = true;
        logger.wake.Set();
        logger.logger_thread_?.Join();
        logger.gzip_thread_?.Join();
        logger.startThread();
    }

    [NoCaller("for tools that read the log")]
    public static string getFileName()
    {
        if (!debugBuild_)
        {
            return "debugBuild_==false";
        }

        return logger_instance_ == null ? "logger_instance_==null" : logger_instance_.writePath_;
    }

    /// <summary>Writes what is queued and ends the log for good; later records are dropped.</summary>
    public void Exit()
    {
        EngineLog.Info("Logger Exit...");
        if (!debugBuild_ || exit_flag_)
        {
            return;
        }

        exit_flag_ = true;
        wake.Set();
        waitFor(logger_thread_);
        logger_thread_ = null;
        waitFor(gzip_thread_);
        gzip_thread_ = null;

        // A program that crashes on one of them ends the log there.
        static void waitFor(Thread? thread)
        {
            if (thread != Thread.CurrentThread)
            {
                thread?.Join();
            }
        }
    }

    public void startThread()
    {
        exit_flag_ = false;
        stop_flag_ = false;
        var now = DateTime.Now;
        frameTime_ = now;
        curLoggerFile_ = $"ostrel-{now.Year}_{now.Month}_{now.Day}_{now.Hour}_{now.Minute}_{now.Second}.log";
        logger_thread_ = new Thread(writeLoop) { Name = "LoggerThread", IsBackground = true };
        logger_thread_.Start();
        gzip_thread_ = new Thread(compressOldFiles) { Name = "zipLogFiles", IsBackground = true };
        gzip_thread_.Start();
    }

    private void queue(string fileName, int fileLine, string text)
    {
        lock (logger_queue_locker_)
        {
            if (exit_flag_ || cache_list_.Count >= MostQueued)
            {
                return;
            }

            cache_list_.Add(new LogInfo
            {
                text = text,
                logTime = frameTime_,
                fileName = fileName,
                fileLine = fileLine,
                frameID = frameID_,
            });
        }
    }
}
