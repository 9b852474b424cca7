namespace Ostrel.Game;

/// <summary>A player's place in one of the rankings.</summary>
/// <param name="isXunZhang">His power is what counts, not his level.</param>
/// <param name="isXunZhangSoar">Only the power that he has won today.</param>
/// <param name="rrps">What the places of this ranking bring; none for one without prizes.</param>
public sealed record RankLevelAndBatpowerInfo(RankPlayerInfoPack player, bool isXunZhang, bool isXunZhangSoar, LinkedList<RankBonusPack>? rrps)
{
    /// <summary>What this place brings.</summary>
    public IEnumerable<GoodsPack> prize =>
        rrps?.FirstOrDefault(bonus => player.rank_ >= bonus.rankfrom_ && player.rank_ <= bonus.rankto_)?.sendgoods_ ?? [];
}
