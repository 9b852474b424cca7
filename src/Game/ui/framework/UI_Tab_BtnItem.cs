/*
 * Keeps one tab's chosen state and passes taps on to its host. OnTap only locks the tab and calls
 * the host; the pictures change when selected is set, and setting it to false also unlocks the
 * tab. OnPress drives the scale tween alone and selects nothing.
 */
namespace Ostrel.Game;

/// <summary>One tab of a <see cref="Tool_MainTab_Btn"/>.</summary>
public class UI_Tab_BtnItem : Component, ITouchListener
{
    public SceneObject GoClick, RedDot;
    public SceneObject? GoUnClick, GoClick2;

    /// <summary>The text of all labels below, if it isn't empty.</summary>
    public string LocalizeKey = "";

    public int eventIdx;
    public Tool_MainTab_Btn? host;

    /// <summary>It is the selected tab.</summary>
    private bool btnPressed;

    public bool selected
    {
        set
        {
            btnPressed = value;
            show(GoUnClick, !value);
            show(GoClick, value);
            show(GoClick2, value);
        }
    }

    public void ShowRedDot(bool judge) => show(RedDot, judge);

    public void OnBtnPressed() => Get<TweenScale>()?.PlayForward();

    public void OnBtnReleased() => Get<TweenScale>()?.PlayReverse();

    public void OnPress(bool pressed)
    {
        if (pressed)
        {
            OnBtnPressed();
        }
        else
        {
            OnBtnReleased();
        }
    }

    public void OnTap()
    {
        if (btnPressed)
        {
            return;
        }

        // Set before the host is called, so a tap that arrives during those two calls returns
        // above.
        btnPressed = true;
        host?.Internal_OnTabClickStart(eventIdx);
        host?.Internal_OnTabClickEnd(eventIdx);
    }

    protected override void OnCreated()
    {
        if (LocalizeKey.Length == 0)
        {
            return;
        }

        // Hidden labels are included because the picture of the other state may be switched off at
        // creation.
        foreach (var caption in Object.GetAllInTree<Label>(hiddenToo: true))
        {
            caption.Key = LocalizeKey;
        }
    }

    private static void show(SceneObject? part, bool visible)
    {
        if (part.Alive())
        {
            part.Active = visible;
        }
    }
}
