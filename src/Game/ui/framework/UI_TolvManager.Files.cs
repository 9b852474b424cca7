using System.Globalization;
using System.Text;

namespace Ostrel.Game;

// Small things that the client remembers of each account, in files of one or few lines.
public partial class UI_TolvManager
{
    private const string LastLogin = "LastLoginOkTime";
    private const string Replay = "Replay";

    private static string accountFolder => PathManager.getPersistentPathName("Account");

    public void createOrWriteTimeFile(string lastTime, string account) => write(fileOf(LastLogin, account), $"LastTime;{lastTime}\n");

    /// <summary>The time as it was written; one long ago without a file.</summary>
    [NoCaller("for logins of a partner, which remember the last one")]
    public string LoadAndLastTimeFile(string account, string name) =>
        read(account, name, "LastTime") ?? new DateTime(1990, 1, 1).ToString(CultureInfo.InvariantCulture);

    [NoCaller("for records that are marked once they were seen")]
    public void createAndWriteRepalyFile(string account, int isPlayed) => write(fileOf(Replay, account), $"IsPlayed;{isPlayed}\n");

    [NoCaller("for records that are marked once they were seen")]
    public int LoadReplayFile(string account, string name) => int.TryParse(read(account, name, "IsPlayed"), out var played) ? played : 0;

    public void createORwriteConfigFile(SettingsInfo settings) => GetSettingsInfo.write(settings);

    /// <summary>An account's name is the player's own: only harmless characters of it become part of a path.</summary>
    internal static string fileOf(string name, string account)
    {
        var file = new StringBuilder(name);
        foreach (var letter in account)
        {
            file.Append(char.IsLetterOrDigit(letter) || letter is '.' or '_' or '-' or '@' ? letter : $"%{(int)letter:X4}");
        }

        return Path.Combine(accountFolder, file.ToString());
    }

    internal static void write(string path, string text)
    {
        try
        {
            Files.Replace(path, Encoding.UTF8.GetBytes(text));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Logger.LogError($"failed to create file. name={path}");
        }
    }

    /// <summary>What stands behind the first ";" of the line with that word; none without one.</summary>
    internal static string? read(string account, string name, string word)
    {
        try
        {
            return File.ReadLines(fileOf(name, account)).FirstOrDefault(line => line.Contains(word))?.Split(';') is [_, var value, ..] ? value : null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
