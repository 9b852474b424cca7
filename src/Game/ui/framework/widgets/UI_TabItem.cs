/*
 * Turns taps into calls to the host and shows whether the tab is selected. A tap only informs the
 * host, which sets selected in return; the setter starts the tweens, and the end of tsLbl tells
 * the host that the change has been seen. The host finds the tab by eventIdx, so that must match
 * its place there.
 */
namespace Ostrel.Game;

/// <summary>One tab of a <see cref="Tool_MainTab"/>.</summary>
public class UI_TabItem : Component, ITouchListener
{
    private const float EffectDistance = 2;

    public Label lbl;
    public TweenScale tsLbl;
    public TweenPosition tpLbl;
    public TweenAlpha fream;

    /// <summary>Shows while the tab is selected; can be missing.</summary>
    public ImageAnimation selfUiSpriteAnimation;

    /// <summary>The red dot and its places on a tab that isn't selected and on one that is.</summary>
    public SceneObject redDot, redDotPosPre, redDotPosAfter;
    public Tool_MainTab? host;
    public string LabelEffectColorString = "#3f7ceaFF";
    public string selColorString = "#ffffffff";
    public string normalColorLblString = "#605E7FFF";

    public int eventIdx;

    private bool btnPressed;

    public bool selected
    {
        get => btnPressed;
        set
        {
            btnPressed = value;
            // The same tweens serve both directions, told apart by the value; missing ones are
            // skipped.
            foreach (var tween in (ReadOnlySpan<Tween>)[tsLbl, tpLbl, fream])
            {
                tween?.Play(value);
            }

            if (selfUiSpriteAnimation.Alive())
            {
                selfUiSpriteAnimation.Object.Active = value;
                selfUiSpriteAnimation.Restart();
            }

            LabelEffectHelper.SetLabelEffect(lbl, value ? LabelEffect.Outline : LabelEffect.None, LabelEffectColorString, EffectDistance, EffectDistance,
                value ? selColorString : normalColorLblString);
            if (redDot.Alive())
            {
                redDot.LocalPosition = (value ? redDotPosAfter : redDotPosPre).LocalPosition;
            }
        }
    }

    public void OnTap()
    {
        // A selected tab ignores taps, so its tweens don't start again.
        if (!btnPressed)
        {
            host?.Internal_OnTabClickStart(eventIdx);
        }
    }

    protected override void OnCreated() => tsLbl.Finished.Add(OnClickTweenFinish);

    private void OnClickTweenFinish()
    {
        // The selection may have moved on before the tween ended; only a tab that still has it
        // reports.
        if (btnPressed)
        {
            host?.Internal_OnTabClickEnd(eventIdx);
        }
    }
}
