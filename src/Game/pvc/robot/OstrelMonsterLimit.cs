namespace Ostrel.Game;

/// <summary>One plan of the robot: a fighter, the way to it, and when and how often it may be built.</summary>
public partial class OstrelMonsterLimit : RobotData.FighterPlan
{
    private const string MyFileName = "OstrelMonsterLimit";

    private static OstrelDef.SpriteInfo sinfo_;

    /// <summary>Priority in ordinary rounds; smaller is earlier.</summary>
    public int buildOrder;

    /// <summary>The plan's key is among the kinds that the player may build now.</summary>
    public bool canBuildNew;
    public OstrelDef.MonsterBasic basic;

    /// <summary>Gold of the whole chain; read on the first test.</summary>
    public int totalGold;
    public byte sequenceID;

    /// <summary>A plan of its own, as for a hero.</summary>
    public OstrelMonsterLimit()
    {
    }

    public OstrelMonsterLimit(RobotData.FighterPlan known)
        : base(known)
    {
    }

    public bool isTank => innerType is 0 or 3 or 4;
    public bool isOutput => innerType is 1 or 4;
    public bool isAura => innerType == 2;

    /// <summary>The game data's costs, read once.</summary>
    public static OstrelDef.SpriteInfo getSpriteInfo(OstrelTableIF table) => sinfo_ ??= table.getSpriteInfo();

    public static void resetSpriteInfo() => sinfo_ = null;

    /// <summary>The sort key. A big plan that is under way comes before every other.</summary>
    public int getOrder(OstrelDef.OstrelInfo info, byte sequenceID, bool fightBoss)
    {
        var key = fightBoss && buildOrderToFightBoss != OstrelDef.FightBossOrder.MaxValue ? (int)buildOrderToFightBoss : buildOrder;
        var underWay = needTheBig && (info.getCount(sequenceID, upgradeFrom2) > 0 || info.getCount(sequenceID, upgradeFrom1) > 0);
        return underWay ? key ^ int.MinValue : key;
    }
}
