namespace Ostrel.Game;

// What can be done with a unit.
public partial class UI_Controler_BattleField
{
    public SceneObject menu_gotbl;
    public TableLayout menu_tbl;
    public Label menu_mstName;
    public TweenPosition menu_tweenPos;
    public SceneObject goBoxColliderOnMenu;

    public List<SceneObject> menu_itemList = [];
    public int menu_currentMonsterId;
    public Monster menuMonster;
    public UI_ItemBtlMenu menuUpItem;

    public bool ShowMenu(int monsterId, int salePrice, Dictionary<string, int> dicUpgradeList) => true;

    public void ShowMonsterCondition(int monsterId)
    {
    }

    public void OnMenuClose()
    {
    }

    public void OnMenuCloseClicked(bool hideDetialInfo)
    {
    }

    public void OnBtlSceneClicked()
    {
    }

    public void OnMenuItemMoveClicked()
    {
    }

    public void OnMenuItemInfoClicked()
    {
    }

    public void OnMenuItemSaleClicked()
    {
    }

    public void OnMenuItemUpgradeClicked(string mstName, bool moneyEnough, int needMoneyNum, int srcMonsterId)
    {
    }

    public void showNote(string text)
    {
    }

    private void OnFighterMoveFinish(Monster mst)
    {
    }
}
