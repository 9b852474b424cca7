namespace Ostrel.Game;

/// <summary>A fighter in a guild's offer.</summary>
/// <param name="needContribution">His price in points.</param>
public sealed record OstrelMainMonsterInfo(string monsterName, int needContribution, bool IsBought);
