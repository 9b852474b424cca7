using System.Collections.Concurrent;
using System.Text.Json;

namespace Ostrel;

/// <summary>Texts by key in the chosen language; a missing key shows the key. Each language is one file, "text/{language}.json".</summary>
public static class Texts
{
    private static readonly JsonSerializerOptions lenient = new() { ReadCommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };
    private static string language = Device.SystemLanguage == "zh" ? "zh" : "en";
    private static Dictionary<string, string>? texts;

    /// <summary>They came while the program ran, and stay as they came when the language changes.</summary>
    private static readonly ConcurrentDictionary<string, string> later = new();

    public static event Action? LanguageChanged;

    public static string Language
    {
        get => language;
        set
        {
            if (language == value)
            {
                return;
            }

            language = value;
            texts = null;
            LanguageChanged?.Invoke();
        }
    }

    public static string Get(string key) => Loaded().TryGetValue(key, out var text) ? text : later.GetValueOrDefault(key, key);
    public static bool Has(string key) => Loaded().ContainsKey(key);

    /// <summary>For what the files don't know; their own texts stay.</summary>
    public static void Add(string key, string text) => later[key] = text;

    /// <summary>Reads the file again when it is next needed.</summary>
    public static void Forget() => texts = null;

    private static Dictionary<string, string> Loaded() => texts ??= Load($"text/{language}.json");

    private static Dictionary<string, string> Load(string path)
    {
        try
        {
            if (Files.ReadAsset(path) is { } content)
            {
                return JsonSerializer.Deserialize<Dictionary<string, string>>(content, lenient) ?? new();
            }

            EngineLog.Error($"{path} is missing: texts show their keys");
        }
        catch (JsonException failure)
        {
            EngineLog.Error($"{path}: {failure.Message}");
        }

        return new();
    }
}
