namespace Ostrel;

/// <summary>One round of the round table; level -10 is the PK phase after round 10.</summary>
[FromData]
public class LevelInfo
{
    public ProtectedInt level = 0;

    /// <summary>Creeps that each seat receives; in a PK phase, for each unit of difference between the sides.</summary>
    public ProtectedInt number = 0;
    public string monsterName;
    public ProtectedInt monsterBonus = 0;

    /// <summary>What a won round pays each player, "wonRoundGold" in the data. His exploit is reckoned by it, too.</summary>
    public ProtectedInt protectKingBonus = 0;

    /// <summary>The worth of an army that stands well in this round.</summary>
    public ProtectedInt troops = 0;
    public ProtectedInt decreasePercent = 0;
    public ProtectedInt bulidSec = 0;

    /// <summary>Instead of <see cref="bulidSec"/> on the large map; 0 for the same.</summary>
    public ProtectedInt largeMapBuildSec = 0;

    /// <summary>A PK phase is free in its values.</summary>
    public void checkField()
    {
        if (level < 0)
        {
            return;
        }

        var entry = "MonsterName=" + monsterName;
        Logger.Assert(!string.IsNullOrEmpty(monsterName), entry);
        Logger.Assert(number >= 0 && number <= 10000, entry + " number=" + number);
        Logger.Assert(monsterBonus >= 0 && monsterBonus <= 10000, entry + " monsterBonus=" + monsterBonus);
        Logger.Assert(protectKingBonus >= 0 && protectKingBonus <= 10000, entry + " protectKingBonus=" + protectKingBonus);
        Logger.Assert(troops >= 0 && troops <= 1000000, entry + " troops=" + troops);
        Logger.Assert(decreasePercent >= 0 && decreasePercent <= 10000, entry + " decreasePercent=" + decreasePercent);
    }

    public int buildSecOn(bool largeMap) => largeMap && largeMapBuildSec > 0 ? largeMapBuildSec : bulidSec;

    public LevelInfo clone() => (LevelInfo)MemberwiseClone();
}
