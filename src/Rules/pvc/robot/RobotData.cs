namespace Ostrel;

/// <summary>
/// What the computer opponent knows: the fighters it can use, its schedules and its thresholds for spending lumber. Its plans keep what they have
/// found out, so every battle has its own.
/// </summary>
[FromData]
public class RobotData
{
    [FromData]
    public class Schedule
    {
        public string name;
        public int[] values;
    }

    public OstrelMonsterLimit[] fighters;
    public Schedule[] schedules;

    public string[] woodMonsters;
    public int[] averageLumbers;
    public int[] sendAverageLumbers;

    /// <summary>What each computer player at a server keeps back in each round, to raise its king when attackers reach him.</summary>
    public int[] kingLumbers;

    /// <summary>
    /// Computer players at a server see no attackers, only what those do: a king with less health than the first, or who has lost so much of it in a fight, is raised.
    /// </summary>
    public int kingHealthPercent;
    public int kingWoundPercent;

    /// <summary>There a king with less health than this is treated, by each player once.</summary>
    public int kingTreatPercent;

    /// <summary>So many levels of health are the most that he gains in one fight there.</summary>
    public int kingHealthLevelsInFight;

    /// <summary>The strongest players draw their fighters from these, the others from about a third of them.</summary>
    public string[] goodMonsters;

    /// <summary>One for each tier: all that the guided first battle offers.</summary>
    public string[] tutorialMonsters;

    // Read from the game data when the first computer player asks.
    internal OstrelDef.KingInfo? kingInfo;
    internal OstrelDef.SpriteInfo? spriteInfo;
    internal OstrelDef.MonsterBasic[] woodMonsterBasics;

    public static RobotData load() => JsonMapper.ToObject<RobotData>(JsonLoader.readTable("RobotData.txt"));
}
