using System.Text.Json;

namespace Ostrel.Server;

/// <summary>What whoever runs the server writes beside the stored data, in JSON. A change needs no restart.</summary>
internal sealed class OperatorFile<T>(string folder, string name, T whenMissing)
{
    internal static readonly JsonSerializerOptions options =
        new(JsonSerializerDefaults.Web) { ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true, Converters = { new UniversalTimes() } };

    private readonly string path = Path.Combine(folder, name);
    private (DateTime Written, T Content) latest = (DateTime.MinValue, whenMissing);

    /// <summary>A file that can't be read counts as missing, and the log says why.</summary>
    public T Read()
    {
        var written = File.GetLastWriteTimeUtc(path);
        if (written != latest.Written)
        {
            latest = (written, Parse());
        }

        return latest.Content;
    }

    private T Parse()
    {
        try
        {
            return File.Exists(path) ? JsonSerializer.Deserialize<T>(File.ReadAllText(path), options) ?? whenMissing : whenMissing;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"{path}: {e.Message}");
            return whenMissing;
        }
    }
}
