namespace Ostrel.Game;

/// <summary>One of the fighters that the player brings along.</summary>
public partial class UI_ItemBtlSelMonster : Component
{
    public SceneObject goHover, goLock;

    /// <summary>Marks what is lent for a while.</summary>
    public SceneObject tryMonster;
    public Label txt;

    /// <summary>Its picture's name is the kind's.</summary>
    public Image spl;
    public DragForwarder sclDrager;

    public UI_ControlerBtlCollectedMonster host;
    public int num;
    public short mID;
    public int gotPressEvent;

    public void OnBtnPressed()
    {
    }

    public void OnDoubleClick()
    {
    }

    public void OnLongPress()
    {
    }

    public void setTryIcon(bool show) => tryMonster.Active = show;
}
