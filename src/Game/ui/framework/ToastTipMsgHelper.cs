namespace Ostrel.Game;

/// <summary>A notice that stays until the player or its window sends it away, or another room opens.</summary>
public static class ToastTipMsgHelper
{
    public static void ToastTipMsg(string localString)
    {
        UI_PrefabMgr.showWnd(WND.ERRORVALID);
        var toast = UI_PrefabMgr.getWndComponent<ErrorValidManager>(WND.ERRORVALID);
        toast.LabelError.Text = localString;
        UI_TolvManager.IfAny?.KeepToast();
        UI_PrefabMgr.onStateChangeEvent -= leave;
        UI_PrefabMgr.onStateChangeEvent += leave;
    }

    public static void CloseToastWhenCloseWnd() => UI_PrefabMgr.destroyWnd(WND.ERRORVALID);

    private static void leave()
    {
        UI_PrefabMgr.onStateChangeEvent -= leave;
        CloseToastWhenCloseWnd();
    }
}
