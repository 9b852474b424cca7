namespace Ostrel.Game;

/// <summary>All that a ranking knows of a player, while his row is held.</summary>
public class RankPlayerCard : Component
{
    public Image ToastLevelAndPowImage, ToastLevelAndPowVip;
    public RankPlayerName playerName;
    public RankPlayerMedals medals;
    public Label ToastLevelAndPowLevel, ToastLevelAndPowOstrelHeader, ToastLevelAndPowPower, ToastLevelAndPowTotalCount, ToastLevelAndPowWinRate;

    /// <summary>What his place brings him; hidden with all that belongs to it when that is nothing.</summary>
    public RecordList prizes;

    public void ShowUI(RankLevelAndBatpowerInfo info)
    {
        var player = info.player;
        prizes.Fill(info.prize, static (ItemMailRewardGoodCtl cell, GoodsPack goods) => ItemRankLevelManager.InitRewardListAndShowItem(goods, cell));
        prizes.Object.Parent!.Active = prizes.Count > 0;
        VipInfoHelper.GetInstance().PlayerImageNameAndImageFrame(player.image_, ToastLevelAndPowImage, ToastLevelAndPowVip, false);
        playerName.ShowUI(player.name_, player.viplv_);
        medals.ShowUI(player);
        medals.masters.Need<TweenAlpha>().Restart();
        ToastLevelAndPowLevel.Text = string.Format(Texts.Get("gameLevelLv"), player.level_);
        ToastLevelAndPowOstrelHeader.Text = string.IsNullOrEmpty(player.ostrelname_) ? Texts.Get("rankNoOstrel") : Markup.Literal(player.ostrelname_);
        ToastLevelAndPowPower.Text = UIManager.amount(player.power_);
        ToastLevelAndPowTotalCount.Text = UIManager.amount(player.totalcount_);
        ToastLevelAndPowWinRate.Text = $"{player.winrate_}%";
    }
}
