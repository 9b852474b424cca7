namespace Ostrel.Game;

/// <summary>One of the fighters that the player brings along. Who drags it to the field builds it.</summary>
public partial class UI_ItemBtlSelMonster : Component, IDragListener
{
    public SceneObject goHover, goLock;

    /// <summary>Marks what is lent for a while.</summary>
    public SceneObject tryMonster;
    public Label txt;

    /// <summary>Its picture's name is the kind's.</summary>
    public Image spl;

    public UI_ControlerBtlCollectedMonster host;
    public int num;
    public short mID;

    /// <summary>Taps since another one was chosen.</summary>
    public int gotPressEvent;

    public void OnBtnPressed()
    {
        gotPressEvent++;
        host.OnItmSelected(this);
    }

    public void OnDoubleClick() => host.OnItemDoubleClicked(this);

    public void OnLongPress()
    {
        if (spl.Picture.Length > 0)
        {
            UIManager.ShowDetialInfo(spl.Picture);
        }
    }

    public void OnPressed() => UI_PrefabMgr.destroyWnd(WND.DETIAL_INFO);

    /// <summary>The list scrolls up and down.</summary>
    bool IDragListener.Accepts(Vector2 direction) => -direction.X > Math.Abs(direction.Y);

    void IDragListener.OnDragStart() => host.OnItemDragged(this);

    void IDragListener.OnDrag(Vector2 step)
    {
    }

    void IDragListener.OnDragEnd()
    {
    }

    public void setTryIcon(bool show) => tryMonster.Active = show;
}
