/*
 * Passes taps to the host and plays one group of tweens on being selected, another on being left.
 * The host sets selected after a tap, and the end of RootScale sends the second call to the host.
 * While isFirst is set, only the selected tab moves.
 */
namespace Ostrel.Game;

/// <summary>One tab of a <see cref="Tool_MainTab_Tween"/>.</summary>
public class UI_TabTweenItem : Component, ITouchListener
{
    private const int Selecting = 3;
    private const int Leaving = 4;

    public TweenScale RootScale;
    public SceneObject redDot, redDotPosPre, redDotPosAfter;
    public Tool_MainTab_Tween? host;

    public int eventIdx;

    /// <summary>Nothing was chosen yet: who isn't selected doesn't move.</summary>
    public bool isFirst;

    private bool btnPressed;

    public bool selected
    {
        set
        {
            btnPressed = value;
            // With isFirst, true plays group 3 and false plays nothing; without it, true restarts
            // group 3 and false group 4.
            if (value && isFirst)
            {
                Tween.PlayAll(Object, group: Selecting);
            }
            else if (!isFirst)
            {
                Tween.RestartAll(Object, value ? Selecting : Leaving);
            }

            if (redDot.Alive())
            {
                redDot.LocalPosition = (value ? redDotPosAfter : redDotPosPre).LocalPosition;
            }
        }
    }

    public void OnTap()
    {
        if (!btnPressed)
        {
            host?.Internal_OnTabClickStart(eventIdx);
        }
    }

    protected override void OnCreated() => RootScale.Finished.Add(OnClickTweenFinish);

    private void OnClickTweenFinish()
    {
        if (btnPressed)
        {
            host?.Internal_OnTabClickEnd(eventIdx);
        }
    }
}
