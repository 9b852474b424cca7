using Microsoft.Data.Sqlite;

namespace Ostrel.Server;

/// <summary>
/// All that lasts, in one SQLite file. The server's command thread owns it. Its first statement opens a transaction, which
/// <see cref="Commit"/> makes last and <see cref="Undo"/> takes back.
/// </summary>
public sealed class Store : IDisposable
{
    internal const string FileName = "ostrel.db";

    /// <summary>Of rankings and lists, however many there are.</summary>
    public const int LastPlace = 10_000;

    private readonly SqliteConnection connection;
    private readonly Dictionary<string, SqliteCommand> statements = [];
    private readonly string file;
    private readonly Backups backups;
    private readonly WriteAheadLog log;
    private bool isOpen;

    /// <summary>Makes the folder and the file where there are none, and brings an older file up to date.</summary>
    public Store(string folder)
    {
        file = Path.Combine(folder, FileName);
        backups = new Backups(folder);
        log = new WriteAheadLog(file);
        Directory.CreateDirectory(folder);
        if (IsMissing(file))
        {
            if (backups.Newest is { } backup)
            {
                throw new InvalidDataException($"{file} is missing. Start once with \"--restore {backup}\" to go on from the backup, or move the backups away to begin anew.");
            }

            MakeFile(file);
        }

        try
        {
            connection = Open(file);
            Migration.Run(connection);
        }
        catch (Exception failure)
        {
            connection?.Dispose();
            if (failure is not SqliteException)
            {
                throw;
            }

            var wayOut = backups.Newest is { } backup ? $" Start once with \"--restore {backup}\" to go on from the backup." : "";
            throw new InvalidDataException($"{file} can't be used: {failure.Message}{wayOut}", failure);
        }
    }

    /// <summary>A file that holds nothing is none: even the first change leaves more.</summary>
    internal static bool IsMissing(string file) => !File.Exists(file) || new FileInfo(file).Length == 0;

    /// <summary>Whether a file couldn't be used for what stands in it, and never will be.</summary>
    internal static bool IsDamage(InvalidDataException failure) =>
        failure.InnerException is SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB };

    /// <summary>Whether the open transaction has changed anything.</summary>
    public bool HasChanged { get; private set; }

    /// <summary>Long ago when there is no backup.</summary>
    public DateTime LastBackup => backups.LastTime;

    /// <summary>Runs a statement whose values stand as $1, $2 and so on, and tells how many rows it changed.</summary>
    public int Change(string sql, params ReadOnlySpan<object?> values)
    {
        var rows = Prepare(sql, values).ExecuteNonQuery();
        HasChanged |= rows > 0;
        return rows;
    }

    /// <summary>The first column of the first row; 0 when there is none.</summary>
    public long Number(string sql, params ReadOnlySpan<object?> values) => Prepare(sql, values).ExecuteScalar() is long number ? number : 0;

    /// <summary>
    /// How many rows a SELECT finds, up to the last place of rankings. Whoever stands behind it has none, and lists end there: counting a
    /// million rows would keep everybody waiting.
    /// </summary>
    public int Count(string rows, params ReadOnlySpan<object?> values) => (int)Number($"SELECT count(*) FROM ({rows} LIMIT {LastPlace})", values);

    /// <summary>The place of somebody with so many rows ahead of him; 0 for none.</summary>
    public int Place(string ahead, params ReadOnlySpan<object?> values) => Count(ahead, values) is var count && count < LastPlace ? count + 1 : 0;

    public List<T> List<T>(string sql, Func<SqliteDataReader, T> read, params ReadOnlySpan<object?> values)
    {
        using var reader = Prepare(sql, values).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
        {
            rows.Add(read(reader));
        }

        return rows;
    }

    /// <summary>After it nothing is undone any more, whatever happens to this process. <see cref="Sync"/> makes it safe from a power cut, too.</summary>
    public void Commit()
    {
        if (isOpen)
        {
            Prepare("COMMIT", []).ExecuteNonQuery();
            isOpen = HasChanged = false;
        }
    }

    /// <summary>Comes back when all that was committed before is on disk. One thread may call it while the owner goes on.</summary>
    public void Sync() => log.Sync();

    /// <summary>Moves changes into the file where they belong. Most of it is done beside the owner, who finishes it.</summary>
    /// <param name="finish">Runs something on the owner's thread.</param>
    public void Tidy(Action<Action> finish)
    {
        if (log.IsLarge)
        {
            log.Empty();
            finish(() =>
            {
                using var rest = new SqliteCommand("PRAGMA wal_checkpoint(PASSIVE)", connection);
                rest.ExecuteNonQuery();
            });
        }
    }

    public void Undo()
    {
        if (isOpen)
        {
            isOpen = HasChanged = false;

            // Some failures have ended the transaction already.
            if (SQLitePCL.raw.sqlite3_get_autocommit(connection.Handle) == 0)
            {
                using var undo = new SqliteCommand("ROLLBACK", connection);
                undo.ExecuteNonQuery();
            }
        }
    }

    /// <summary>Any thread may call it.</summary>
    public void BackUp() => backups.Make(file);

    public void Dispose()
    {
        Undo();
        foreach (var statement in statements.Values)
        {
            statement.Dispose();
        }

        connection.Dispose();
        log.Dispose();
    }

    /// <summary>An empty one. Whoever reads it later can speak for everybody in it, so nobody else may.</summary>
    internal static void MakeFile(string path)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }

        using var made = new FileStream(path, options);
    }

    internal static SqliteConnection Open(string path)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, ForeignKeys = true }.ConnectionString);
        try
        {
            connection.Open();

            // Whenever the file grows, SQLite looks through its whole cache: with 64 MB everybody waited up to 30 ms for that, many times a minute.
            // The system keeps the file in memory anyway.
            using var settings = new SqliteCommand("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA wal_autocheckpoint = 0; PRAGMA journal_size_limit = 67108864; PRAGMA busy_timeout = 5000; PRAGMA cache_size = -8192", connection);
            settings.ExecuteNonQuery();
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    private SqliteCommand Prepare(string sql, ReadOnlySpan<object?> values)
    {
        if (!isOpen)
        {
            // No other server works with the file, but whoever runs this one may change it with a tool, so nothing that is read here changes before the end.
            isOpen = true;
            Prepare("BEGIN IMMEDIATE", []).ExecuteNonQuery();
        }

        if (!statements.TryGetValue(sql, out var statement))
        {
            statement = new SqliteCommand(sql, connection);
            statements.Add(sql, statement);
        }

        var parameters = statement.Parameters;
        for (var i = 0; i < values.Length; i++)
        {
            var value = values[i] ?? DBNull.Value;
            if (i < parameters.Count)
            {
                parameters[i].Value = value;
            }
            else
            {
                parameters.AddWithValue("$" + (i + 1), value);
            }
        }

        return statement;
    }
}
