namespace Ostrel.Server;

/// <summary>What the best of a battle get beside the victory.</summary>
internal sealed class Medals(Store store, Players players, Tallies tallies)
{
    private static readonly (string Column, Func<ShowDownPack, int, int> Count, Action<ShowDownPack> Give)[] kinds =
    [
        ("spirit_medals", (pack, _) => pack.spirit_, pack => pack.spiritmedal_ = 1),
        ("lumber_medals", (pack, _) => pack.lumber_, pack => pack.woodhighestmedal_ = 1),
        ("kill_medals", (_, kills) => kills, pack => pack.killmedal_ = 1),
        ("army_medals", (pack, _) => pack.troops_, pack => pack.powerfullmedal_ = 1),
    ];

    /// <summary>
    /// Each kind goes to one seat, in doubt to the lowest; the best winner is the one with the most of them. Where a computer was the best, nobody
    /// is credited with it.
    /// </summary>
    public void Award(IEnumerable<(ShowDownPack Result, int Kills, bool IsPlayer)> battle)
    {
        var all = battle.OrderBy(entry => entry.Result.position_).ToArray();
        foreach (var (column, count, give) in kinds)
        {
            var best = all.MaxBy(entry => count(entry.Result, entry.Kills));
            if (count(best.Result, best.Kills) > 0)
            {
                give(best.Result);
                Count(best.Result.playerid_, column);
            }
        }

        // Nobody has won a draw.
        if (all.Where(entry => entry.Result.win_ != 0).OrderByDescending(entry => (MedalsOf(entry.Result), entry.Kills)).FirstOrDefault().Result is { } mvp)
        {
            mvp.mvpmedal_ = 1;
            Count(mvp.playerid_, "mvps");
        }

        foreach (var (result, kills, _) in all.Where(static entry => entry.IsPlayer && entry.Kills > 0))
        {
            tallies.Add(result.playerid_, Tallies.Kill, kills);
        }
    }

    /// <summary>All that he has won so far: the result shows each player's card, whatever this battle was worth.</summary>
    public void Describe(ShowDownPack result)
    {
        var now = players.ToInfo(players.Find(result.playerid_));
        result.mvplv_ = now.mvplv_;
        result.spiritlv_ = now.spiritlv_;
        result.woodlv_ = now.woodlv_;
        result.killlv_ = now.killlv_;
        result.troopslv_ = now.troopslv_;
        result.goodatmst_ = now.goodatmst_;
    }

    private static int MedalsOf(ShowDownPack result) => result.spiritmedal_ + result.woodhighestmedal_ + result.killmedal_ + result.powerfullmedal_;

    private void Count(long player, string column) => store.Change($"UPDATE player SET {column} = {column} + 1 WHERE id = $1", player);
}
