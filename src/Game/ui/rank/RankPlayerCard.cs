namespace Ostrel.Game;

/// <summary>All that a ranking knows of a player, while his row is held.</summary>
public class RankPlayerCard : Component
{
    public Image ToastLevelAndPowImage, ToastLevelAndPowVip;
    public RankPlayerName playerName;
    public RankPlayerMedals medals;
    public Label ToastLevelAndPowLevel, ToastLevelAndPowOstrelHeader, ToastLevelAndPowPower, ToastLevelAndPowTotalCount, ToastLevelAndPowWinRate;

    public void ShowUI(RankPlayerInfoPack player)
    {
        VipInfoHelper.GetInstance().PlayerImageNameAndImageFrame(player.image_, ToastLevelAndPowImage, ToastLevelAndPowVip, false);
        playerName.ShowUI(player.name_, player.viplv_);
        medals.ShowUI(player);
        ToastLevelAndPowLevel.Text = string.Format(Texts.Get("gameLevelLv"), player.level_);
        ToastLevelAndPowOstrelHeader.Text = string.IsNullOrEmpty(player.ostrelname_) ? Texts.Get("rankNoOstrel") : Markup.Literal(player.ostrelname_);
        ToastLevelAndPowPower.Text = UIManager.amount(player.power_);
        ToastLevelAndPowTotalCount.Text = $"{player.totalcount_}";
        ToastLevelAndPowWinRate.Text = $"{player.winrate_}%";
    }
}
