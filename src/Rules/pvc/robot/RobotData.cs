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

    /// <summary>
    /// So much of what a player is worth it has in fighters at most, in percent; the rest lies in its purse. Two numbers for each level: the
    /// strong ones have bad days and the weak ones good ones.
    /// </summary>
    public int[][] investedPercents;
    public string[] woodMonsters;
    public int[] averageLumbers;
    public int[] sendAverageLumbers;

    /// <summary>What each player keeps back in each round, to raise its king when attackers reach him.</summary>
    public int[] kingLumbers;

    /// <summary>A king with less health than this is raised, however few attack him.</summary>
    public int kingHealthPercent;

    /// <summary>The strongest players draw their fighters from these, the others from about a third of them.</summary>
    public string[] goodMonsters;

    /// <summary>One for each tier: all that the guided first battle offers.</summary>
    public string[] tutorialMonsters;

    // Read from the game data when the first computer player asks.
    internal OstrelDef.KingInfo? kingInfo;
    internal OstrelDef.SpriteInfo? spriteInfo;
    internal OstrelDef.MonsterBasic[] woodMonsterBasics;

    /// <summary>The same for all of a level who meet in a battle, so that equals are equal.</summary>
    public int investedPercent(OstrelDef.DifficultyLevel level, int table)
    {
        var (least, most) = (investedPercents[(int)level][0], investedPercents[(int)level][1]);
        var days = new Random(table);
        return Enumerable.Range(0, investedPercents.Length).Select(_ => least + days.Next(most - least + 1)).ElementAt((int)level);
    }

    public static RobotData load() => JsonMapper.ToObject<RobotData>(JsonLoader.readTable("RobotData.txt"));
}
