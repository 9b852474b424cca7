namespace Ostrel.Server;

/// <summary>What players can achieve in all their time.</summary>
public sealed record AchievementRules(AchievementRules.Achievement[] List, AchievementRules.SetRule Sets)
{
    public sealed record Achievement(short Type, string Counts, Level[] Levels);

    public sealed record Level(int Target, int Diamonds);

    /// <summary>One achievement for each set of equipment, with a level for each grade.</summary>
    public sealed record SetRule(short FirstType, int[] Diamonds);
}
