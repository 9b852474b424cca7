namespace Ostrel.Game;

/// <summary>A hand that shows which button a recorded player presses.</summary>
public class UI_HandPointNotify : Component
{
    public SceneObject aniTarget;

    public void Setup(Vector3 position)
    {
        Object.Position = position;
        aniTarget.Active = true;
        Tween.RestartAll(aniTarget);
    }

    public void OnTweenFinished() => UI_PrefabMgr.destroyWnd(WND.HAND_POINT_NOTIFY);
}
