namespace Ostrel.Game;

/// <summary>Some goods of the backpack to choose, wherever a list of them is shown. Held, it explains itself.</summary>
public class GoodsCell : Component
{
    public Image icon;
    public Label count;
    public SceneObject chosen;

    /// <summary>Cells have the one, rows the others.</summary>
    public Image? level;
    public Label? title, note;

    private Goods goods_;
    private Action<Goods>? tapped;

    public void Show(Goods goods, bool isChosen, Action<Goods> tapped)
    {
        (goods_, this.tapped) = (goods, tapped);
        icon.Picture = goods.name;
        count.Text = UIManager.amount(goods.quantity);
        chosen.Active = isChosen;
        if (level.Alive())
        {
            ColorHelper.setLevelFrame(levelOf(goods), level);
        }

        if (title.Alive())
        {
            title.Text = Texts.Get(goods.name + "selfName");
            note?.Text = Texts.Get(goods.name + "description");
        }
    }

    /// <summary>That of its frame: only equipment has any.</summary>
    public static int levelOf(Goods goods) => goods.goodsType == Goods.GoodsType.Equipment ? goods.level : 0;

    public void OnTapped() => tapped?.Invoke(goods_);

    public void OnLongPress() => UIManager.OnShowItemHint(Texts.Get(goods_.name + "selfName"), Texts.Get(goods_.name + "description"));
}
