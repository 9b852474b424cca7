namespace Ostrel.Game;

/// <summary>A few words that float up from where the player touched, and fade.</summary>
public class UI_ErrorNotice : Component
{
    private const float Way = 80;

    /// <summary>Above it the words float down, or they would leave the screen.</summary>
    private const float High = 323;

    public TweenPosition noticetpp;
    public TweenAlpha noticetaa;
    public Label noticeLbl;

    public static void OnNotice(string str)
    {
        UI_PrefabMgr.showWnd(WND.ERROR_NOTICE);
        UI_PrefabMgr.getWndComponent<UI_ErrorNotice>(WND.ERROR_NOTICE).notice(str);
    }

    public void OnTaaFinish() => Object.ReleaseNow();

    private void notice(string text)
    {
        noticeLbl.Text = text;
        var place = Object.ToLocal(InterfaceRoot.ToWorld(Touches.Position));

        // The words lie on the inner side of the touch.
        if (place.X < 0)
        {
            place.X += noticeLbl.Width;
        }

        noticetpp.From = place;
        noticetpp.To = place with { Y = place.Y + (place.Y >= High ? -Way : Way) };
        noticetpp.Restart();
        noticetaa.Restart();
    }
}
