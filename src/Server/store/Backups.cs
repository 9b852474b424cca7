using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Ostrel.Server;

/// <summary>Whole copies beside the stored data, which can be carried away at any time: the latest one, and the last one of each of some days.</summary>
internal sealed class Backups(string folder)
{
    public const string Latest = "backup.db";
    private const string OfDays = "backup-*.db";
    private const int KeptDays = 7;

    private readonly string latest = Path.Combine(folder, Latest);

    /// <summary>Long ago when there is none.</summary>
    public DateTime LastTime => File.GetLastWriteTimeUtc(latest);

    /// <summary>None without any.</summary>
    public string? Newest => File.Exists(latest) ? Latest : Days().Select(Path.GetFileName).FirstOrDefault();

    /// <summary>Any thread may call it.</summary>
    public void Make(string file)
    {
        var partial = latest + ".part";
        Store.MakeFile(partial);
        try
        {
            using (var reader = Store.Open(file))
            using (var copy = new SqliteCommand("VACUUM INTO $1", reader))
            {
                copy.Parameters.AddWithValue("$1", partial);
                copy.ExecuteNonQuery();
            }

            using (var written = new FileStream(partial, FileMode.Open, FileAccess.ReadWrite))
            {
                written.Flush(flushToDisk: true);
            }

            // Players are never deleted.
            if (CountPlayers(partial) is var now && File.Exists(latest) && CountPlayers(latest) is var before && now < before)
            {
                throw new InvalidDataException($"{latest} knows {before} players and {file} only {now}, so the old one stays. Move it away if that is right.");
            }

            KeepLatest();
            File.Move(partial, latest, overwrite: true);
        }
        finally
        {
            // On a full disk the players need the room.
            File.Delete(partial);
        }
    }

    /// <summary>
    /// Puts a backup in the place of the stored data, which stay beside them as "ostrel.db.replaced". Whenever it is interrupted either
    /// the old or the new data are there, whole.
    /// </summary>
    /// <param name="name">A file in the folder, or anywhere.</param>
    public void Restore(string name)
    {
        var source = Path.Combine(folder, name);
        var file = Path.Combine(folder, Store.FileName);
        if (!File.Exists(source) || CountPlayers(source) < 0)
        {
            throw new InvalidDataException($"{source} is no backup, or damaged.");
        }

        var partial = file + ".part";
        try
        {
            Store.MakeFile(partial);
            using (var from = File.OpenRead(source))
            using (var to = new FileStream(partial, FileMode.Open, FileAccess.Write))
            {
                from.CopyTo(to);
                to.Flush(flushToDisk: true);
            }

            SetAside(file);
            File.Move(partial, file, overwrite: true);
        }
        finally
        {
            File.Delete(partial);
        }

        if (File.Exists(latest) && Path.GetFullPath(source) != Path.GetFullPath(latest))
        {
            // It may know players that the restored data don't, and would never be replaced.
            KeepAsDay();
        }
    }

    /// <summary>Those that the latest day has left, the newest first.</summary>
    private IEnumerable<string> Days() => Directory.Exists(folder) ? Directory.GetFiles(folder, OfDays).OrderDescending(StringComparer.Ordinal) : [];

    private string NameOf(DateTime day) => Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"backup-{day:yyyy-MM-dd}.db"));

    /// <summary>The last one of a day that is over.</summary>
    private void KeepLatest()
    {
        if (File.Exists(latest) && LastTime.Date != DateTime.UtcNow.Date)
        {
            KeepAsDay();
            foreach (var old in Days().Skip(KeptDays))
            {
                File.Delete(old);
            }
        }
    }

    /// <summary>Of two of one day the one that knows more players stays: the other one may come from a copy that was restored by mistake.</summary>
    private void KeepAsDay()
    {
        var day = NameOf(LastTime);
        if (CountPlayers(latest) >= CountPlayers(day))
        {
            File.Move(latest, day, overwrite: true);
        }
        else
        {
            File.Delete(latest);
        }
    }

    /// <summary>What was written last may still stand in a file beside it, and must never be read into other data.</summary>
    private static void SetAside(string file)
    {
        if (File.Exists(file))
        {
            try
            {
                using var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = 1 }.ConnectionString);
                connection.Open();
                using var together = new SqliteCommand("PRAGMA journal_mode = DELETE", connection);
                together.ExecuteNonQuery();
            }
            catch (SqliteException e) when (e.SqliteErrorCode is SQLitePCL.raw.SQLITE_BUSY or SQLitePCL.raw.SQLITE_LOCKED)
            {
                throw new IOException($"A server is using {file}: end it first.", e);
            }
            catch (SqliteException)
            {
                // It is damaged, which may be why it is replaced.
            }

            File.Copy(file, file + ".replaced", overwrite: true);
        }

        foreach (var rest in new[] { "-wal", "-shm" }.Where(rest => File.Exists(file + rest)))
        {
            File.Move(file + rest, $"{file}.replaced{rest}", overwrite: true);
        }
    }

    /// <summary>How many there have ever been; less than none when it is no whole copy.</summary>
    private static long CountPlayers(string backup)
    {
        try
        {
            // Nothing is written beside a copy that may be on its way elsewhere.
            var source = new Uri(Path.GetFullPath(backup)).AbsoluteUri + "?immutable=1";
            using var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = source, Mode = SqliteOpenMode.ReadOnly, Pooling = false }.ConnectionString);
            connection.Open();
            using var check = new SqliteCommand("PRAGMA quick_check(1)", connection);
            using var count = new SqliteCommand("SELECT seq FROM sqlite_sequence WHERE name = 'player'", connection);
            return check.ExecuteScalar() is "ok" && count.ExecuteScalar() is long players ? players : -1;
        }
        catch (SqliteException)
        {
            return -1;
        }
    }
}
