namespace Ostrel.Game;

/// <summary>A player's place in one of the rankings.</summary>
/// <param name="isXunZhang">His power is what counts, not his level.</param>
/// <param name="isXunZhangSoar">Only the power that he has won today.</param>
public sealed record RankLevelAndBatpowerInfo(RankPlayerInfoPack player, bool isXunZhang, bool isXunZhangSoar);
