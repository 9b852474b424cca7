using Microsoft.Data.Sqlite;

namespace Ostrel.Server;

/// <summary>
/// The layout of the stored data. Each file of the folder "layout" leads from one version to the next; what has been released
/// never changes.
/// </summary>
internal static class Migration
{
    public static void Run(SqliteConnection connection)
    {
        connection.CreateFunction<string, string>("digest", Digest.Of, isDeterministic: true);
        connection.CreateFunction<byte[]?, byte[]?>("content_of", frame => frame == null ? null : ServerFrame.ContentOf(frame), isDeterministic: true);
        using var transaction = connection.BeginTransaction(deferred: false);
        using var command = new SqliteCommand("PRAGMA user_version", connection, transaction);
        var version = (long)command.ExecuteScalar()!;
        while (typeof(Migration).Assembly.GetManifestResourceStream($"layout.{version + 1}.sql") is { } stream)
        {
            using var reader = new StreamReader(stream);
            command.CommandText = $"{reader.ReadToEnd()}; PRAGMA user_version = {++version}";
            command.ExecuteNonQuery();
        }

        if (typeof(Migration).Assembly.GetManifestResourceStream($"layout.{version}.sql") is not { } last)
        {
            throw new InvalidDataException($"The stored data have version {version}: they belong to a newer server.");
        }

        last.Dispose();
        transaction.Commit();
    }
}
