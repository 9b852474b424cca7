namespace Ostrel.Game;

/// <summary>A notice that stays until a touch, wherever it is, or its window sends it away, or another room opens.</summary>
public static class ToastTipMsgHelper
{
    private static int shownIn;

    public static void ToastTipMsg(string localString)
    {
        UI_PrefabMgr.showWnd(WND.ERRORVALID);
        var toast = UI_PrefabMgr.getWndComponent<ErrorValidManager>(WND.ERRORVALID);
        toast.LabelError.Text = localString;
        UI_TolvManager.IfAny?.KeepToast();
        forget();
        shownIn = Frame.Number;
        UI_PrefabMgr.onStateChangeEvent += leave;
        TouchArea.AnyTapped += onTapped;
    }

    public static void CloseToastWhenCloseWnd() => UI_PrefabMgr.destroyWnd(WND.ERRORVALID);

    /// <summary>The touch that it answers leaves it. So does one that has brought something newer in its place.</summary>
    private static void onTapped(TouchArea where)
    {
        if (UI_TolvManager.IfAny is { isShowingErrorValid: true })
        {
            forget();
        }
        else if (Frame.Number > shownIn)
        {
            leave();
        }
    }

    private static void leave()
    {
        forget();
        CloseToastWhenCloseWnd();
    }

    private static void forget()
    {
        UI_PrefabMgr.onStateChangeEvent -= leave;
        TouchArea.AnyTapped -= onTapped;
    }
}
