/*
 * Shows what a range of places wins: ShowUI writes the range and turns the goods into rewards,
 * from which show adds up one kind for each label.
 */
namespace Ostrel.Game;

/// <summary>What some places of the day's climbers get.</summary>
public class ItemPowerSoarInfoController : Component
{
    private const string Diamonds = "zuanshitubiao", Souls = "jingpo";

    public Label LabelRank, LabelJingPo, LabelDiamond;

    public void ShowUI(RankBonusPack prize)
    {
        LabelRank.Text = prize.rankfrom_ == prize.rankto_
            ? string.Format(Texts.Get("rankSoarRankFirstToThird"), prize.rankfrom_)
            : string.Format(Texts.Get("rankSoarRankOther"), prize.rankfrom_, prize.rankto_);
        var goods = (prize.sendgoods_ ?? []).Select(RewardInfo.of).ToArray();
        show(LabelDiamond, "rankSoarDiamond", goods, Diamonds);
        show(LabelJingPo, "rankSoarJingPo", goods, Souls);
    }

    private static void show(Label label, string key, RewardInfo?[] goods, string picture)
    {
        // The kind is told by its picture, so rewards of 50 and 20 with the same one give 70. A
        // null reward matches no picture and never reaches the sum.
        var count = goods.Where(reward => reward?.spriteString == picture).Sum(static reward => reward!.count);
        label.Object.Active = count > 0;
        label.Text = string.Format(Texts.Get(key), count);
    }
}
