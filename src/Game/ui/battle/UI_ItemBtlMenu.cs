namespace Ostrel.Game;

/// <summary>One thing that can be done with a unit.</summary>
public partial class UI_ItemBtlMenu : Component
{
    public enum EM_ITEM_TYPE
    {
        UNKNOWN = 0,
        INFO = 1,
        SALE = 2,
        UPGRADE = 3,
        MOVE = 4,
    }

    public Image Sprite;

    /// <summary>The price of an upgrade, or what a sale brings.</summary>
    public Label LabelA;
    public EM_ITEM_TYPE type;
    public SceneObject goGuideAni, goLock, arroAni;

    public UI_Controler_BattleField host;
    public string strName = "";
    public bool moneyEnough = true;
    public int needMoneyNum;
    public int srcMonsterId;

    public void OnClickBtn()
    {
    }

    public void OnLongPress()
    {
    }

    public void SetGuideAni(string txt, bool autoClose)
    {
    }
}
