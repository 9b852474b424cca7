using Microsoft.Data.Sqlite;
using Microsoft.Win32.SafeHandles;

namespace Ostrel.Server;

/// <summary>
/// The file into which SQLite writes each change first. It is put on disk from here, beside the command thread: a change that was committed
/// survives the server's end at once, and the machine's from the next <see cref="Sync"/> on.
/// </summary>
/// <param name="file">The stored data.</param>
internal sealed class WriteAheadLog(string file) : IDisposable
{
    /// <summary>Then its content is moved into the data.</summary>
    private const long LargeBytes = 4 << 20;

    private static readonly TimeSpan tryAgainAfter = TimeSpan.FromSeconds(1);

    private readonly string path = file + "-wal";
    private SafeFileHandle? handle;

    public bool IsLarge => new FileInfo(path) is { Exists: true, Length: > LargeBytes };

    /// <summary>Comes back when everything that was committed before is safe.</summary>
    public void Sync()
    {
        try
        {
            handle ??= File.OpenHandle(path, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
            RandomAccess.FlushToDisk(handle);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A system that failed to write once may call the next sync a success. Only the data themselves tell.
            Console.Error.WriteLine($"{path} can't be put on disk: {e.Message} Nobody hears of the latest changes until they are safe.");
            while (!TryMove())
            {
                Thread.Sleep(tryAgainAfter);
            }
        }
    }

    /// <summary>Moves what nobody is using out of the log into the data. Any thread may call it; the others go on.</summary>
    public void Empty()
    {
        using var connection = Store.Open(file);
        using var move = new SqliteCommand("PRAGMA wal_checkpoint(PASSIVE)", connection);
        move.ExecuteNonQuery();
    }

    public void Dispose() => handle?.Dispose();

    private bool TryMove()
    {
        try
        {
            using var connection = Store.Open(file);
            using var move = new SqliteCommand("PRAGMA wal_checkpoint(FULL)", connection);
            using var result = move.ExecuteReader();
            return result.Read() && result.GetInt32(0) == 0;
        }
        catch (SqliteException)
        {
            return false;
        }
    }
}
