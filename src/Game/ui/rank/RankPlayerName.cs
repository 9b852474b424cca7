namespace Ostrel.Game;

/// <summary>A player's name in the colour of his VIP level, and that level.</summary>
public class RankPlayerName : Component
{
    public Label roleName, LabelVipLevel;
    public SceneObject VipSetRoot;

    public void ShowUI(string name, int vipLevel)
    {
        NameLengthHelper.Show(roleName, name);
        roleName.Colour = VipInfoHelper.GetInstance().ColourOnPaper(vipLevel);
        VipSetRoot.Active = vipLevel > 0;
        LabelVipLevel.Text = $"V{vipLevel}";

        // His line may have stood there without the level.
        Need<TableLayout>().LayOutSoon();
    }
}
