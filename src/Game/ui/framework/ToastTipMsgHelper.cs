namespace Ostrel.Game;

/// <summary>A notice that stays until the player or its window sends it away.</summary>
public static class ToastTipMsgHelper
{
    public static void ToastTipMsg(string localString)
    {
        UI_PrefabMgr.showWnd(WND.ERRORVALID);
        if (UI_PrefabMgr.getWndComponent<ErrorValidManager>(WND.ERRORVALID) is { } toast)
        {
            toast.LabelError.Text = localString;
        }
    }

    public static void CloseToastWhenCloseWnd() => UI_PrefabMgr.destroyWnd(WND.ERRORVALID);
}
