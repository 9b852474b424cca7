namespace Ostrel.Game;

// The names by which others know a unit's menu, and what closes it.
public partial class UI_Controler_BattleField
{
    public UI_BtlMenu menu;

    public UI_BtlCondition condition => menu.condition;

    /// <summary>Its title is the name in the panel above it.</summary>
    public Label menu_mstName => condition.lblName;
    public List<SceneObject> menu_itemList => menu.items;
    public Monster menuMonster => menu.whose;
    public UI_ItemBtlMenu menuUpItem => menu.firstUpgrade;

    /// <param name="salePrice">0 for a unit that can't be sold.</param>
    /// <param name="dicUpgradeList">Gold by kind; may be none.</param>
    public bool ShowMenu(int monsterId, int salePrice, Dictionary<string, int> dicUpgradeList) => menu.Open(monsterId, salePrice, dicUpgradeList);

    public void ShowMonsterCondition(int monsterId) => menu.ShowCondition(monsterId);

    public void OnMenuClose() => menu.Close();

    public void OnMenuCloseClicked(bool hideDetialInfo) => menu.CloseWithDetails(hideDetialInfo);

    public void OnMenuItemMoveClicked() => menu.Move();

    public void OnMenuItemInfoClicked() => menu.ShowDetails();

    public void OnMenuItemSaleClicked() => menu.Sell();

    public void OnMenuItemUpgradeClicked(string mstName, bool moneyEnough, int needMoneyNum, int srcMonsterId) =>
        menu.Upgrade(mstName, moneyEnough, needMoneyNum, srcMonsterId);

    public void OnBtlSceneClicked()
    {
        onHideInfoPan();
        OnMenuCloseClicked(true);
        InputManager.Instance.notifyClickEvent();
    }

    /// <summary>A text in the middle of the screen, for some seconds.</summary>
    public void showNote(string text)
    {
        UI_PrefabMgr.destroyWnd(WND.ALERT_MSG);
        UI_PrefabMgr.showWnd(WND.ALERT_MSG);
        if (UI_PrefabMgr.getWndComponent<UI_Timer>(WND.ALERT_MSG) is { } note)
        {
            note.Setup(0);
            note.lbl.Text = text;
        }
    }

    private void OnFighterMoveFinish(Monster mst) => tuhook.moveStateEndAction(mst);
}
