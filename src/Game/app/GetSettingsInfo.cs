using System.Globalization;

namespace Ostrel.Game;

/// <summary>Reads what the player chose in the settings, a line for each value.</summary>
public static class GetSettingsInfo
{
    private static readonly SettingsInfo usual = new(2, 1, 1, 1, 1);

    /// <summary>What a file doesn't name, or names without a number, is as usual.</summary>
    public static SettingsInfo LoadAndProcressFile(string name)
    {
        var path = PathManager.getPersistentPathName(name);
        if (!File.Exists(path))
        {
            return usual;
        }

        var values = File.ReadLines(path).Select(static line => line.Split(':')).Where(static parts => parts.Length == 2)
            .ToLookup(static parts => parts[0].Trim(), static parts => parts[1]);
        return new SettingsInfo(
            (int)read(nameof(usual.particleCountQua), usual.particleCountQua), read(nameof(usual.volumeGroundMusic), usual.volumeGroundMusic),
            read(nameof(usual.volumeEffectMusic), usual.volumeEffectMusic), read(nameof(usual.volumeChat), usual.volumeChat),
            read(nameof(usual.volumeVibrate), usual.volumeVibrate));

        float read(string key, float otherwise) =>
            float.TryParse(values[key].LastOrDefault(), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : otherwise;
    }
}
