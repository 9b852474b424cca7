using System.Text.Json;

namespace Ostrel.Server;

/// <summary>What whoever runs the server writes beside the stored data, in JSON. It is read anew each time, so a change needs no restart.</summary>
internal sealed class OperatorFile<T>(string folder, string name, T whenMissing)
{
    private static readonly JsonSerializerOptions options =
        new(JsonSerializerDefaults.Web) { ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private readonly string path = Path.Combine(folder, name);

    /// <summary>A file that can't be read counts as missing, and the log says why.</summary>
    public T Read()
    {
        try
        {
            return File.Exists(path) ? JsonSerializer.Deserialize<T>(File.ReadAllText(path), options) : whenMissing;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"{path}: {e.Message}");
            return whenMissing;
        }
    }
}
