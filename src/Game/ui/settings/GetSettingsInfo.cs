/*
 * Keeps five settings in a text file as lines of name and value. write replaces them together,
 * while each getter reads the whole file again and takes its one value. The names come from the
 * members of SettingsInfo, so renaming one changes the format: its old line is no longer found and
 * the value in usual applies.
 */
using System.Globalization;

namespace Ostrel.Game;

/// <summary>
/// The settings in plain text, a line each, which anybody can read and carry to another machine: a game without settings of its own
/// begins with them.
/// </summary>
public static class GetSettingsInfo
{
    private const string FileName = "SettingsInfo";

    private static readonly SettingsInfo usual = new(2, 1, 1, 1, 1);

    public static bool isThere => File.Exists(path);

    private static string path => PathManager.getPersistentPathName(FileName);

    public static int GetQualityPaticle() => LoadAndProcressFile().particleCountQua;

    public static float GetvolumeGroundMusic() => LoadAndProcressFile().volumeGroundMusic;

    public static float GetvolumeEffectMusic() => LoadAndProcressFile().volumeEffectMusic;

    public static float GetvolumeChat() => LoadAndProcressFile().volumeChat;

    [NoCaller("for machines that shake")]
    public static float GetvolumeVibrate() => LoadAndProcressFile().volumeVibrate;

    /// <summary>
    /// The invariant culture writes 0.5 with a point. With a comma, the reader would take "0,5" for
    /// 5, the comma being its thousands separator.
    /// </summary>
    public static void write(SettingsInfo settings) => UI_TolvManager.write(path, string.Create(CultureInfo.InvariantCulture,
        $"{nameof(settings.particleCountQua)}:{settings.particleCountQua}\n{nameof(settings.volumeGroundMusic)}:{settings.volumeGroundMusic}\n{nameof(settings.volumeEffectMusic)}:{settings.volumeEffectMusic}\n{nameof(settings.volumeChat)}:{settings.volumeChat}\n{nameof(settings.volumeVibrate)}:{settings.volumeVibrate}\n"));

    /// <summary>What isn't named is as usual.</summary>
    private static SettingsInfo LoadAndProcressFile()
    {
        // Lines without a colon are dropped, and without a file there are none, so the getters
        // work before the first write.
        var lines = isThere ? File.ReadAllLines(path).Select(static line => line.Split(':', 2)).Where(static line => line.Length == 2).ToArray() : [];
        // The first line with the name wins if there are several; a value that is no number makes
        // Parse throw.
        float read(string name, float otherwise) =>
            Array.Find(lines, line => line[0].Trim() == name) is { } line ? float.Parse(line[1], CultureInfo.InvariantCulture) : otherwise;
        return new SettingsInfo((int)read(nameof(usual.particleCountQua), usual.particleCountQua), read(nameof(usual.volumeGroundMusic), usual.volumeGroundMusic),
            read(nameof(usual.volumeEffectMusic), usual.volumeEffectMusic), read(nameof(usual.volumeChat), usual.volumeChat), read(nameof(usual.volumeVibrate), usual.volumeVibrate));
    }
}
