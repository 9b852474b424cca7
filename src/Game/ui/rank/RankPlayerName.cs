namespace Ostrel.Game;

/// <summary>A player's name on its dark tag, as his VIP level has it.</summary>
public class RankPlayerName : Component
{
    public Label roleName, LabelVipLevel;
    public SceneObject VipSetRoot;

    public void ShowUI(string name, int vipLevel)
    {
        roleName.Text = Markup.Literal(name);
        VipInfoHelper.GetInstance().SetVipNameFontColor(vipLevel, roleName, true, false, false);
        VipSetRoot.Active = vipLevel > 0;
        LabelVipLevel.Text = $"V{vipLevel}";
    }
}
