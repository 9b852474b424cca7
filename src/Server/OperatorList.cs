using System.Text.Json;

namespace Ostrel.Server;

/// <summary>
/// Entries by their names in a file of whoever runs the server; capitals make no difference. One that can't be given out is left out, and
/// the log says why: the others hold.
/// </summary>
internal sealed class OperatorList<T>(string folder, string name, Action<T> check)
{
    private readonly OperatorFile<Dictionary<string, JsonElement>> file = new(folder, name, []);
    private Dictionary<string, JsonElement>? read;
    private Dictionary<string, T> sound = [];

    public IReadOnlyDictionary<string, T> Read()
    {
        var latest = file.Read();
        if (latest != read)
        {
            (read, sound) = (latest, new Dictionary<string, T>(StringComparer.OrdinalIgnoreCase));
            foreach (var (entry, text) in latest)
            {
                Add(entry, text);
            }
        }

        return sound;
    }

    private void Add(string entry, JsonElement text)
    {
        try
        {
            var content = text.Deserialize<T>(OperatorFile<T>.options) ?? throw new InvalidDataException("It is empty.");
            check(content);
            sound[entry] = content;
        }
        catch (Exception e) when (e is JsonException or InvalidDataException)
        {
            Console.Error.WriteLine($"{Path.Combine(folder, name)}: {entry}: {e.Message}");
        }
    }
}
