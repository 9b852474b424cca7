namespace Ostrel.Game;

/// <summary>What a player has been best at in his battles, and the fighters that he likes most.</summary>
public class RankPlayerMedals : Component
{
    public Label LabelMvp, LabelHun, LabelSkill, LabelWood, LabelSolider;
    public RecordList masters;

    /// <summary>There is room for so many fighters.</summary>
    public int mostMasters = 3;

    public void ShowUI(RankPlayerInfoPack player)
    {
        LabelMvp.Text = $"{player.mvplv_}";
        LabelHun.Text = $"{player.spiritlv_}";
        LabelSkill.Text = $"{player.killlv_}";
        LabelWood.Text = $"{player.woodlv_}";
        LabelSolider.Text = $"{player.troopslv_}";
        masters.Fill(UIManager.kindsOf(player.goodatmst_).Take(mostMasters), static (ItemGoodSoliderManager cell, MonsterBasic kind) =>
        {
            cell.basic = kind;
            cell.ShowUI();
        });
    }
}
