namespace Ostrel.Game;

/// <summary>The battle screen's ground: moves the camera by touch, and passes on taps on the field.</summary>
public partial class UI_SceneCamCtlDrager : Component, ITouchListener, IDragListener
{
    public UI_SceneCamCtl target;

    /// <summary>Marks a tap.</summary>
    public UI_PointerAni flash;

    /// <summary>The press lasts long. If it took a fighter in hand, its end is no tap, which would take him out again.</summary>
    private bool held;

    /// <summary>Whom the press is on, if a drag can take him along.</summary>
    private Fighter? pressed;

    /// <summary>The drag has a fighter in hand. If he is dropped before its end, because time is up, the ground doesn't jump after the pointer.</summary>
    private bool carries;

    private static bool mayMove => !UI_SceneCamCtl.pausDrag && Touches.Count <= 1 && UI_PrefabMgr.isBattle()?.tuhook.preViewpointChangeAction() != false;

    public void OnPress(bool pressed)
    {
        held &= !pressed;
        carries = false;
        this.pressed = pressed && mayMove && UI_PrefabMgr.isBattle() is { replay: false } ? PlayerController.movableUnderPointer() : null;
        if (!pressed || mayMove)
        {
            target.Press(pressed);
        }
    }

    public void OnDragStart()
    {
        if (pressed.Alive())
        {
            PlayerController.takeAlong(pressed);
        }
    }

    public void OnDrag(Vector2 step)
    {
        carries |= AgentMoveController.isMoving;
        if (mayMove && !carries)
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
