namespace Ostrel.Game;

/// <summary>A place above the smith's fire, with how much is there and how much it takes.</summary>
public class UI_SmeltPlace : Component
{
    public Image icon, level;
    public Label title, count;

    /// <summary>Nobody knows yet what will be there.</summary>
    public SceneObject unknown;

    /// <param name="goods">None for an empty place.</param>
    /// <param name="needed">0 shows no numbers.</param>
    public void Show(Goods? goods, int held, int needed)
    {
        unknown.Active = goods == null;
        icon.Object.Active = goods != null;
        icon.Picture = goods?.name ?? "";
        level.Object.Active = goods?.goodsType == Goods.GoodsType.Equipment;
        ColorHelper.setLevelFrame(goods?.level ?? -1, level);
        title.Text = goods == null ? "" : Texts.Get(goods.name + "selfName");
        count.Object.Parent!.Active = needed > 0;
        count.Text = $"{held}/{needed}";
        count.Colour = Styles.Colour(held < needed ? "bad_light" : "good_light");
    }
}
