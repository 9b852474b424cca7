namespace Ostrel.Game;

/// <summary>A guild's place, and whether the player has applied to it.</summary>
public sealed record RankOstrelInfo(RankOstrelInfoPack guild, bool isApplied);
