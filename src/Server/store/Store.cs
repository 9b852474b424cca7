using Microsoft.Data.Sqlite;

namespace Ostrel.Server;

/// <summary>
/// All that lasts, in one SQLite file. The server's command thread owns it. Its first statement opens a transaction, which
/// <see cref="Commit"/> puts on disk and <see cref="Undo"/> takes back.
/// </summary>
public sealed class Store : IDisposable
{
    private const string FileName = "ostrel.db";
    private const string BackupName = "backup.db";

    private readonly SqliteConnection connection;
    private readonly Dictionary<string, SqliteCommand> statements = [];
    private readonly string file, backup;
    private bool isOpen;

    /// <summary>Makes the folder and the file where there are none, and brings an older file up to date.</summary>
    public Store(string folder)
    {
        file = Path.Combine(folder, FileName);
        backup = Path.Combine(folder, BackupName);
        Directory.CreateDirectory(folder);
        if (!File.Exists(file))
        {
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

            var wayOut = File.Exists(backup) ? $" {backup} can take its place." : "";
            throw new InvalidDataException($"{file} can't be used: {failure.Message}{wayOut}", failure);
        }
    }

    /// <summary>Whether the open transaction has changed anything.</summary>
    public bool HasChanged { get; private set; }

    /// <summary>Long ago when there is no backup.</summary>
    public DateTime LastBackup => File.GetLastWriteTimeUtc(backup);

    /// <summary>Runs a statement whose values stand as $1, $2 and so on, and tells how many rows it changed.</summary>
    public int Change(string sql, params ReadOnlySpan<object> values)
    {
        var rows = Prepare(sql, values).ExecuteNonQuery();
        HasChanged |= rows > 0;
        return rows;
    }

    /// <summary>The first column of the first row; 0 when there is none.</summary>
    public long Number(string sql, params ReadOnlySpan<object> values) => Prepare(sql, values).ExecuteScalar() is long number ? number : 0;

    public List<T> List<T>(string sql, Func<SqliteDataReader, T> read, params ReadOnlySpan<object> values)
    {
        using var reader = Prepare(sql, values).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read())
        {
            rows.Add(read(reader));
        }

        return rows;
    }

    /// <summary>After it everything is on disk.</summary>
    public void Commit()
    {
        if (isOpen)
        {
            Prepare("COMMIT", []).ExecuteNonQuery();
            isOpen = HasChanged = false;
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

    /// <summary>Writes a whole copy beside the file, which can be carried away at any time. Any thread may call it.</summary>
    public void BackUp()
    {
        var partial = backup + ".part";
        MakeFile(partial);
        try
        {
            using (var reader = Open(file))
            using (var copy = new SqliteCommand("VACUUM INTO $1", reader))
            {
                copy.Parameters.AddWithValue("$1", partial);
                copy.ExecuteNonQuery();
            }

            File.Move(partial, backup, overwrite: true);
        }
        finally
        {
            // On a full disk the players need the room.
            File.Delete(partial);
        }
    }

    public void Dispose()
    {
        Undo();
        foreach (var statement in statements.Values)
        {
            statement.Dispose();
        }

        connection.Dispose();
    }

    /// <summary>An empty one. Whoever reads it later can speak for everybody in it, so nobody else may.</summary>
    private static void MakeFile(string path)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }

        using var made = new FileStream(path, options);
    }

    private static SqliteConnection Open(string path)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, ForeignKeys = true }.ConnectionString);
        try
        {
            connection.Open();
            using var settings = new SqliteCommand("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA busy_timeout = 5000", connection);
            settings.ExecuteNonQuery();
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    private SqliteCommand Prepare(string sql, ReadOnlySpan<object> values)
    {
        if (!isOpen)
        {
            // Another game of the same user may have the file open too, so nothing that is read here changes before the end.
            isOpen = true;
            Prepare("BEGIN IMMEDIATE", []).ExecuteNonQuery();
        }

        if (!statements.TryGetValue(sql, out var statement))
        {
            statement = new SqliteCommand(sql, connection);
            statements.Add(sql, statement);
        }

        statement.Parameters.Clear();
        for (var i = 0; i < values.Length; i++)
        {
            statement.Parameters.AddWithValue("$" + (i + 1), values[i] ?? DBNull.Value);
        }

        return statement;
    }
}
