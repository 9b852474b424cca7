namespace Ostrel.Game;

/// <summary>The battle screen's ground: moves the camera by touch, and passes on taps on the field.</summary>
public partial class UI_SceneCamCtlDrager : Component, ITouchListener, IDragListener
{
    public UI_SceneCamCtl target;

    /// <summary>Marks a tap.</summary>
    public UI_PointerAni flash;

    /// <summary>The press lasts long. If it took a fighter in hand, its end is no tap, which would take him out again.</summary>
    private bool held;

    /// <summary>What the mouse was pressed on: dragged away, the fighter goes along at once. A finger moves the view and has to hold him first.</summary>
    private Monster? pressedFighter;

    private static bool mayMove => !UI_SceneCamCtl.pausDrag && Touches.Count <= 1 && UI_PrefabMgr.isBattle()?.tuhook.preViewpointChangeAction() != false;

    public void OnPress(bool pressed)
    {
        held &= !pressed;
        pressedFighter = pressed && Input.Touches is [{ Id: 0 }] && UI_PrefabMgr.isBattle() is { replay: false } ? PlayerController.fighterToMove() : null;
        if (!pressed || mayMove)
        {
            target.Press(pressed);
        }
    }

    public void OnDragStart()
    {
        if (pressedFighter is { } fighter && !AgentMoveController.isMoving)
        {
            PlayerController.takeInHand(fighter);
        }
    }

    public void OnDrag(Vector2 step)
    {
        if (mayMove && !AgentMoveController.isMoving)
        {
            target.Drag();
        }
    }

    public void OnDragEnd()
    {
    }

    public void OnLongPress(bool began)
    {
        if (began && UI_PrefabMgr.isBattle() is { replay: false })
        {
            held = true;
            InputManager.Instance.notifyHoldTouch(Touches.Position);
        }
    }

    public void OnTap()
    {
        if (held && AgentMoveController.isMoving)
        {
            return;
        }

        UI_PrefabMgr.isBattle()?.OnBtlSceneClicked();
        ShowAni();
    }

    public void ShowAni()
    {
        if (flash.Alive())
        {
            flash.PlayAtFinger();
        }
    }
}
