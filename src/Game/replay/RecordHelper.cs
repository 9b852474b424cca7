using System.Globalization;

namespace Ostrel.Game;

/// <summary>What an account last did with the list of records, in a small file of its own.</summary>
public static class RecordHelper
{
    public const int RL_1V1 = Table.Rule1V1;
    public const int RL_2V2 = Table.Rule2V2;
    public const int RL_4V4 = Table.Rule4V4;

    private const string Flags = "Replay";
    private const string Played = "IsPlayed";
    private const string LastList = "lastClickWho";

    /// <summary>0 for what was never written.</summary>
    public static int LoadIntFormFile(string accountName, string tag) =>
        int.TryParse(UI_TolvManager.read(accountName, Flags, tag), CultureInfo.InvariantCulture, out var value) ? value : 0;

    /// <summary>1 once a list with records has come.</summary>
    public static int LoadIsReplayFormFile(string accountName) => LoadIntFormFile(accountName, Played);

    /// <summary>The list that was chosen last: its rule less <see cref="RL_1V1"/>.</summary>
    public static int LoadLastReplayWhoFormFile(string accountName) => LoadIntFormFile(accountName, LastList);

    public static void createAndWriteRepalyFile(string accountName, int isPlayed, int lastClickWho) =>
        UI_TolvManager.write(UI_TolvManager.fileOf(Flags, accountName),
            string.Create(CultureInfo.InvariantCulture, $"{Played};{isPlayed}\n{LastList};{lastClickWho}\n"));
}
