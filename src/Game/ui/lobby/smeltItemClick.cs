/*
 * Draws one goods entry and passes on what the player does with it. Show has to run first, because
 * it stores the goods that the click and long-press handlers read.
 */
namespace Ostrel.Game;

/// <summary>Something that could go into the smith's fire.</summary>
public class smeltItemClick : Component
{
    public Image spriteIcon, spriteFrame;
    public Label labelCount;
    public SceneObject LightBG;

    /// <summary>Only rows have room for words.</summary>
    public Label title, note;

    private Goods goods_;

    public void Show(Goods goods, bool chosen, bool isEnough)
    {
        goods_ = goods;
        spriteIcon.Picture = goods.name;
        labelCount.Text = goods.quantity.ToString();
        LightBG.Active = chosen;
        if (spriteFrame.Alive())
        {
            ColorHelper.setLevelFrame(goods.level, spriteFrame);
        }

        // Only title is checked, so a cell with a title needs a note too; without one, isEnough
        // has no effect.
        if (title.Alive())
        {
            (title.Text, note.Text) = (Texts.Get(goods.name + "selfName"), Texts.Get(goods.name + "description"));
            labelCount.Colour = Styles.Colour(isEnough ? "good" : "pale");
        }
    }

    /// <summary>
    /// Where no smithy window is among the ancestors, the click does nothing.
    /// </summary>
    public void OnClick() => Object.GetInAncestors<UI_GH_SmeltRoom_Manager>()?.Choose(goods_);

    public void OnLongPress() => UIManager.OnShowItemHint(Texts.Get(goods_.name + "selfName"), Texts.Get(goods_.name + "description"));

    public void OnSelfRelease() => UI_PrefabMgr.OnToolTipEnd();
}
