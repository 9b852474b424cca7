/*
 * Show fills the cell and keeps its goods, which a tap hands to the UI_Control_HeroWear above it
 * and a long press explains in a hint.
 */
namespace Ostrel.Game;

/// <summary>A piece of the backpack that a hero could put on.</summary>
public class ItemHeroWearSetting : Component
{
    public Image icon, level;
    public Label count;
    public SceneObject iconLightSelected;

    /// <summary>
    /// Show must set it before a tap or long press reads it.
    /// </summary>
    private Goods goods_;

    public void Show(Goods goods, bool selected)
    {
        goods_ = goods;
        icon.Picture = goods.name;
        ColorHelper.setLevelFrame(goods.level, level);
        count.Text = goods.quantity.ToString();
        iconLightSelected.Active = selected;
    }

    /// <summary>
    /// Without such an ancestor the tap does nothing.
    /// </summary>
    public void OnTapped() => Object.GetInAncestors<UI_Control_HeroWear>()?.Choose(goods_);

    public void OnLongPress() => UIManager.OnShowItemHint(Texts.Get(goods_.name + "selfName"), Texts.Get(goods_.name + "description"));

    public void OnSelfRelease() => UI_PrefabMgr.OnToolTipEnd();
}
