using System.Text.Json;

namespace Ostrel;

/// <summary>Small values kept between starts, in one file of the user's data folder.</summary>
public static class Preferences
{
    private static readonly Lock guard = new();
    private static readonly JsonSerializerOptions readable = new() { WriteIndented = true };
    private static SortedDictionary<string, string>? values;
    private static string loadedFrom = "";

    /// <summary>Another program holds the file: what stands in it must outlive this run.</summary>
    private static bool isHeld;

    /// <summary>The file is still the one that this run found.</summary>
    private static bool isFound;

    private static string FilePath => Path.Combine(Device.DataFolder, "preferences.json");

    /// <summary>
    /// What the run before left behind. A power cut can damage what was written shortly before it, and guests are known by a name that stands
    /// there.
    /// </summary>
    private static string KeptPath => FilePath + ".before";

    public static string GetText(string key, string otherwise = "")
    {
        lock (guard)
        {
            return Values().GetValueOrDefault(key, otherwise);
        }
    }

    public static void SetText(string key, string value)
    {
        lock (guard)
        {
            if (Values().TryGetValue(key, out var old) && old == value)
            {
                return;
            }

            Values()[key] = value;
            Save();
        }
    }

    /// <summary>A value that is no whole number counts as missing.</summary>
    public static int GetNumber(string key, int otherwise = 0) => int.TryParse(GetText(key), out var number) ? number : otherwise;
    public static void SetNumber(string key, int value) => SetText(key, value.ToString());

    public static bool Has(string key)
    {
        lock (guard)
        {
            return Values().ContainsKey(key);
        }
    }

    public static void Remove(string key)
    {
        lock (guard)
        {
            if (Values().Remove(key))
            {
                Save();
            }
        }
    }

    private static SortedDictionary<string, string> Values()
    {
        if (values != null && loadedFrom == FilePath)
        {
            return values;
        }

        loadedFrom = FilePath;
        (values, isFound, isHeld) = (null, false, false);
        try
        {
            values = Read(FilePath);
            isFound = values != null;
            values ??= Read(KeptPath);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            isHeld = true;
            EngineLog.Warning($"{loadedFrom} can't be read, preferences of this run aren't kept: {failure.Message}");
        }

        return values ??= new SortedDictionary<string, string>(StringComparer.Ordinal);
    }

    /// <summary>None for a file that is missing or damaged.</summary>
    private static SortedDictionary<string, string>? Read(string path)
    {
        try
        {
            return File.Exists(path) ? JsonSerializer.Deserialize<SortedDictionary<string, string>>(File.ReadAllBytes(path)) : null;
        }
        catch (JsonException failure)
        {
            EngineLog.Warning($"{path} is damaged: {failure.Message}");
            return null;
        }
    }

    private static void Save()
    {
        if (isHeld)
        {
            return;
        }

        try
        {
            if (isFound)
            {
                File.Move(FilePath, KeptPath, overwrite: true);
                isFound = false;
            }

            Files.Replace(FilePath, JsonSerializer.SerializeToUtf8Bytes(values, readable));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"{FilePath} can't be written: {failure.Message}");
        }
    }
}
