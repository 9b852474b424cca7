namespace Ostrel;

/// <summary>One wood monster on offer.</summary>
[FromData]
public class WoodMonsterInfo
{
    public string monsterName;

    /// <summary>The most that can be held in stock.</summary>
    public int count;
    public int curCount;
    public int cdMS;
    public int unlockRound;

    /// <summary>These three are the kind's own, copied when the table is loaded.</summary>
    public int gold;
    public int lumber;
    public int type;

    public void checkField()
    {
        var entry = "MonsterName=" + monsterName;
        Logger.Assert(!string.IsNullOrEmpty(monsterName), entry);
        Logger.Assert(count is >= 0 and <= 1000, entry + " count=" + count);
        Logger.Assert(cdMS is >= 0 and <= 1000000, entry + " cdMS=" + cdMS);
        Logger.Assert(unlockRound is >= 0 and <= 100000, entry + " unlockRound=" + unlockRound);
    }
}
