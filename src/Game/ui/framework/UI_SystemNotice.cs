namespace Ostrel.Game;

/// <summary>A longer word of the server to everybody.</summary>
public class UI_SystemNotice : UI_Window
{
    public Label contentLbl, titleLbl;
    public ScrollView scl;

    /// <summary>What has come while this one is read. Nobody says it twice.</summary>
    private readonly Queue<(string text, Action? completed, string title)> next = [];

    private Action? on_completed_;

    public static void SetData(string contentTxt, Action? onCompleteEvent, string title = "WndSystemAlertTitle")
    {
        if (UI_PrefabMgr.getShownComponent<UI_SystemNotice>(WND.WND_SYSTEM_NOTICE) is { } open)
        {
            open.next.Enqueue((contentTxt, onCompleteEvent, title));
            return;
        }

        UI_PrefabMgr.showWnd(WND.WND_SYSTEM_NOTICE);
        var notice = UI_PrefabMgr.getWndComponent<UI_SystemNotice>(WND.WND_SYSTEM_NOTICE);
        notice.on_completed_ = onCompleteEvent;
        notice.contentLbl.Text = contentTxt;
        notice.titleLbl.Text = Texts.Get(title);
        notice.scl.Reset();
    }

    public void OnOkClicked() => Close();

    /// <summary>The closing has been seen.</summary>
    public void OnFeadoutEffectFinish()
    {
        Object.ReleaseNow();
        on_completed_?.Invoke();
        foreach (var (text, completed, title) in next)
        {
            SetData(text, completed, title);
        }
    }
}
