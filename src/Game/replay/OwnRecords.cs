using System.Text.Json;

namespace Ostrel.Game;

/// <summary>
/// The last battles that were fought on this device, the newest first. Their records lie with the downloaded ones, under negative numbers:
/// the server's are positive.
/// </summary>
public static class OwnRecords
{
    private const int Kept = 20;
    private static readonly JsonSerializerOptions format = new() { IncludeFields = true };

    private static string path => Path.Combine(App.persistentPath, "battles.json");

    public static bool isOwn(long recID) => recID < 0;

    /// <summary>A battle without a place for files isn't kept; nor is one for which the others would be forgotten.</summary>
    public static void keep(RecordPack record, byte[] content)
    {
        if (App.persistentPath == "" || read() is not { } before)
        {
            return;
        }

        record.rectime_ = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
        record.id_ = Math.Min(-record.rectime_, (before.FirstOrDefault()?.id_ ?? 0) - 1);
        ReplayFile.writeReplay(record.id_, content);
        try
        {
            Files.Replace(path, JsonSerializer.SerializeToUtf8Bytes(before.Prepend(record).Take(Kept), format));
            foreach (var old in before.Skip(Kept - 1))
            {
                ReplayFile.remove(old.id_);
            }
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Logger.LogError($"the battle isn't kept: {failure.Message}");
        }
    }

    /// <summary>Those whose records are still there.</summary>
    public static List<RecordPack> list() => read() ?? [];

    /// <summary>None while another program holds the list. A damaged one is empty.</summary>
    private static List<RecordPack>? read()
    {
        try
        {
            return File.Exists(path) ? JsonMapper.ToObject<List<RecordPack>>(File.ReadAllText(path)).FindAll(static record => ReplayFile.exists(record.id_)) : [];
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or FormatException)
        {
            Logger.LogError($"the list of battles can't be read: {failure.Message}");
            return failure is FormatException ? [] : null;
        }
    }
}
