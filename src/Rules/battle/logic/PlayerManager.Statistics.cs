namespace Ostrel;

/// <summary>
/// Which fighters the account uses most. The server keeps the list as whole numbers: the match count of the last ageing,
/// then the kind's id and count of each entry in one number.
/// </summary>
public partial class PlayerManager
{
    private const int AgeingMatches = 11;
    private const int MasterCount = 3;

    /// <summary>How often the account fielded one kind, upgraded forms included.</summary>
    public class IDAndCount(short id, short count) : IComparable<IDAndCount>
    {
        public short id = id;
        public short count = count;

        public int CompareTo(IDAndCount? other) =>
            other == null ? 1 : other.count != count ? other.count.CompareTo(count) : other.id.CompareTo(id);
    }

    public List<IDAndCount> monsterStatistics = [];

    /// <summary>Wins and losses when the counts were last aged.</summary>
    public int reportMatches;

    /// <summary>The most used kinds, at most three, as the information record shows them.</summary>
    public LinkedList<short> masterMIDs = new();

    public void initMonsterStatistics(LinkedList<int> statistics, LinkedList<short> goodatmst)
    {
        if (statistics is not { Count: > 0 })
        {
            return;
        }

        reportMatches = statistics.First!.Value;
        statistics.RemoveFirst();
        monsterStatistics = [.. statistics.Select(entry => new IDAndCount((short)(entry >> 16), (short)entry))];
        masterMIDs = goodatmst ?? masterMIDs;
    }

    /// <summary>Adds the counts of one battle. Merged kinds leave the map; what is left in it was new.</summary>
    public void changeMonsterStatistics(Dictionary<short, short> idAndCounts)
    {
        if (idAndCounts == null)
        {
            return;
        }

        List<IDAndCount> changed = [.. monsterStatistics];
        foreach (var entry in changed)
        {
            if (idAndCounts.Remove(entry.id, out var count))
            {
                // The count shares a number with the id, so it must stay within its 16 bits.
                entry.count = (short)Math.Min(entry.count + count, short.MaxValue);
            }
        }

        changed.AddRange(idAndCounts.Select(entry => new IDAndCount(entry.Key, entry.Value)));
        monsterStatistics = changed;
    }

    /// <summary>Reports the statistics after a battle. Every 11 matches the counts lose a little, so that old habits fade.</summary>
    public void reportMasterInfo()
    {
        var matches = player.wins + player.losts;
        var ageing = matches - reportMatches >= AgeingMatches;
        if (ageing)
        {
            reportMatches = matches;
        }

        if (monsterStatistics.Count == 0)
        {
            return;
        }

        LinkedList<int> report = new([reportMatches]);
        LinkedList<short> masters = new();
        List<IDAndCount> ordered = [.. monsterStatistics.Order()];
        foreach (var entry in ordered)
        {
            if (ageing)
            {
                entry.count = (short)(entry.count * 299 / 300);
            }

            if (entry.count == 0)
            {
                continue;
            }

            if (masters.Count < MasterCount)
            {
                masters.AddLast(entry.id);
            }

            report.AddLast((entry.id << 16) + entry.count);
        }

        monsterStatistics = ordered;
        masterMIDs = masters;
        CommandLayer.Instance.getRequestListener()?.reportMasterMonster(player.playerID, masters, report);
    }

    /// <summary>The account's three most used kinds; none without statistics.</summary>
    public List<MonsterBasic>? getMasterMonsters()
    {
        var data = ComputeContext.scriptDataManager;
        return monsterStatistics.Count == 0 ? null
            : [.. monsterStatistics.Order().Select(entry => data.getMonsterBasic(entry.id)).OfType<MonsterBasic>().Take(MasterCount)];
    }
}
