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

    /// <summary>In a duel a player of each level has so much of what it is worth in fighters at most, in percent, and the rest in its purse: each time another
    /// share between these two.</summary>
    public int[][] investedPercents;

    /// <summary>
    /// In so many of a hundred duels each level is no better than the next weaker one. Otherwise nobody who can beat that one would ever
    /// beat it.
    /// </summary>
    public int badDays;

    /// <summary>An army has variety: no more than this share of it is of one kind, in percent. So many may always be.</summary>
    public int mostPercentOfOneKind, fewOfOneKind;

    /// <summary>An army of which so much is of one kind, in percent, meets attackers that suit it.</summary>
    public int answeredPercent;

    public string[] woodMonsters;
    public int[] averageLumbers;
    public int[] sendAverageLumbers;

    /// <summary>What each player keeps back in each round, to raise its king when attackers reach him.</summary>
    public int[] kingLumbers;

    /// <summary>A king with less health than this is raised, however few attack him.</summary>
    public int kingHealthPercent;

    /// <summary>
    /// Computer players at a server see no attackers, only what those do: a king who has lost so much of his health in a fight is raised, too.
    /// </summary>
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

    /// <summary>How a player of the level plays in this battle: the same for both when equals meet. In a team everybody does his best.</summary>
    public OstrelDef.DifficultyLevel levelToday(OstrelDef.DifficultyLevel level, int table, int ruleID)
    {
        if (ruleID != OstrelTable.OneAgainstOne)
        {
            return level;
        }

        var luck = new Random(table);
        bool[] areBad = [.. Enumerable.Range(0, investedPercents.Length).Select(_ => luck.Next(100) < badDays)];
        while (level > OstrelDef.DifficultyLevel.Idiot && areBad[(int)level])
        {
            level--;
        }

        return level;
    }

    /// <summary>The share for a battle, the same for both when equals meet.</summary>
    public int investedToday(OstrelDef.DifficultyLevel level, int table, int ruleID) =>
        ruleID == OstrelTable.OneAgainstOne && investedPercents[(int)level] is [var least, var most] ? new Random(~table).Next(least, most + 1) : 100;

    public static RobotData load() => JsonMapper.ToObject<RobotData>(JsonLoader.readTable("RobotData.txt"));
}
