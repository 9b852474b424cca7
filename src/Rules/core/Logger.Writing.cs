using System.Globalization;
using System.Text;

namespace Ostrel;

// The thread that writes the file.
public sealed partial class Logger
{
    private const int PassLength = 100;

    /// <summary>Until the first battle's logic has run for so long records wait for a round state, later each pass writes them.</summary>
    private const int QuietFrames = 320;

    private bool hasBegun;

    /// <summary>What is being written; empty otherwise, and swapped with the queue.</summary>
    private List<LogInfo> batch = new(1024);
    private string? lastFailure;

    private void writeLoop()
    {
        FileStream file;
        try
        {
            // Games that start within one second share a file: each writes behind what is there.
            file = new FileStream(Path.Combine(writePath_, curLoggerFile_), FileMode.OpenOrCreate, FileAccess.ReadWrite,
                FileShare.ReadWrite, bufferSize: 0);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            reportFailure(failure);
            return;
        }

        using (file)
        {
            var text = new StringBuilder("******* Ostrel TD start *******\n");
            while (!exit_flag_ && !stop_flag_)
            {
                // Each battle counts its frames anew.
                hasBegun |= LogicTime.frameCount > lastDirtyFrameID_ + QuietFrames;
                if (dirty_ || hasBegun)
                {
                    writeQueue(file, text);
                }

                wake.WaitOne(PassLength);
            }

            writeQueue(file, text);
        }
    }

    /// <summary>Writes what is queued. Records that could not be written go back to the queue, for the next pass or the next file.</summary>
    private void writeQueue(FileStream file, StringBuilder text)
    {
        lock (logger_queue_locker_)
        {
            (batch, cache_list_) = (cache_list_, batch);
            dirty_ = false;
        }

        var kept = text.Length;
        var end = file.Seek(0, SeekOrigin.End);
        try
        {
            foreach (var record in batch)
            {
                appendLine(text, record);
            }

            if (text.Length > 0)
            {
                file.Write(Encoding.UTF8.GetBytes(text.ToString()));
            }

            text.Clear();
            lastFailure = null;
        }
        catch (IOException failure)
        {
            text.Length = kept;
            cutBack(file, end);
            lock (logger_queue_locker_)
            {
                cache_list_.InsertRange(0, batch);
            }

            reportFailure(failure);
        }

        batch.Clear();
    }

    private static void cutBack(FileStream file, long end)
    {
        try
        {
            file.SetLength(end);
            file.Seek(end, SeekOrigin.Begin);
        }
        catch (IOException)
        {
            // The disk refuses this too; the next pass tries again.
        }
    }

    /// <summary>Each report makes a crash file, so a full disk is reported once and not with every pass.</summary>
    private void reportFailure(Exception failure)
    {
        if (failure.Message == lastFailure)
        {
            return;
        }

        lastFailure = failure.Message;
        EngineLog.Error("logger writeRecordToFile error" + failure.Message);
    }

    private static void appendLine(StringBuilder text, LogInfo record)
    {
        var time = record.logTime;
        text.Append(CultureInfo.InvariantCulture,
            $"[{time.Hour}:{time.Minute}:{time.Second}.{time.Millisecond}]{record.frameID}[{Path.GetFileNameWithoutExtension(record.fileName)}:{record.fileLine}] ");
        text.Append(record.text).Append('\n');
    }
}
