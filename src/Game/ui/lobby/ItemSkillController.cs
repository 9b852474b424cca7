namespace Ostrel.Game;

/// <summary>The icon of a skill that belongs to nobody in particular. While it is pressed, it tells what the skill does.</summary>
public class ItemSkillController : Component
{
    public Image icon;

    public void Pressed()
    {
        UI_PrefabMgr.showWnd(WND.ITEMSKILLDIS);
        var tip = UI_PrefabMgr.getWndComponent<ItemSkillInfoController>(WND.ITEMSKILLDIS);
        (tip.LabelTitle.Text, tip.LabelContent.Text) = (Texts.Get(icon.Picture), UI_ItemDetialWnd.textOf(icon.Picture));
    }

    public void Released() => UI_PrefabMgr.destroyWnd(WND.ITEMSKILLDIS);
}
