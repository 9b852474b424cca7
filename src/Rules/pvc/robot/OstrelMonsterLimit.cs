namespace Ostrel;

/// <summary>One plan of the robot: a fighter, the way to it, and when and how often it may be built.</summary>
[FromData]
public partial class OstrelMonsterLimit
{
    // As the data file gives them.
    public string monster;

    /// <summary>1, or 2 for the second plan of the same buildable kind.</summary>
    public byte table;
    public string? upgradeFrom1;
    public string? upgradeFrom2;
    public byte innerType;
    public byte tech;
    public byte preferPosition;
    public bool indentedPos;
    public OstrelDef.FightBossOrder buildOrderToFightBoss = OstrelDef.FightBossOrder.MaxValue;
    public byte limitCountRound1;
    public byte limitCount1;
    public byte limitCount2;
    public byte[]? cannotBuildInRounds;
    public byte cannotBuildBeforeRound;
    public byte cannotBuildAfterRound;
    public byte noNeedNewBeforeRound;
    public bool needTheBig;
    public bool mustBuildBig;
    public bool afraidOfBoss;
    public bool needHero;
    public byte needMPConsumers;
    public byte needPartners;
    public byte needOutputPartners;
    public byte needNotAuraPartners;
    public int needOutputAttack;
    public int needAttackToBuild;
    public int attackForEachToBuild;
    public byte needTankPartners;
    public int needTankHPForEachToBuild;
    public int noLimitBeforeRound;
    public string? exclusiveName1;
    public string? exclusiveName2;
    public string? exclusiveName3;
    public string? exclusiveName4;

    // Found out while the program runs.

    /// <summary>Priority in ordinary rounds; smaller is earlier.</summary>
    public int buildOrder;

    /// <summary>The plan's key is among the kinds that the player may build now.</summary>
    public bool canBuildNew;
    internal OstrelDef.MonsterBasic basic = null!;

    /// <summary>Gold of the whole chain; read on the first test.</summary>
    public int totalGold;
    public byte sequenceID;

    public bool isTank => innerType is 0 or 3 or 4;
    public bool isOutput => innerType is 1 or 4;
    public bool isAura => innerType == 2;

    /// <summary>The game data's costs, read once.</summary>
    public static OstrelDef.SpriteInfo getSpriteInfo(OstrelTableIF table) => table.robotData.spriteInfo ??= table.getSpriteInfo();

    /// <summary>The sort key. A big plan that is under way comes before every other.</summary>
    public int getOrder(OstrelDef.OstrelInfo info, byte sequenceID, bool fightBoss)
    {
        var key = fightBoss && buildOrderToFightBoss != OstrelDef.FightBossOrder.MaxValue ? (int)buildOrderToFightBoss : buildOrder;
        var underWay = needTheBig && (info.getCount(sequenceID, upgradeFrom2) > 0 || info.getCount(sequenceID, upgradeFrom1) > 0);
        return underWay ? key ^ int.MinValue : key;
    }
}
