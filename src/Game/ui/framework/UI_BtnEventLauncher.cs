using EM_UI_BTN_ID = Ostrel.Game.UI_TolvManager.EM_UI_BTN_ID;

namespace Ostrel.Game;

/// <summary>
/// Gives a button an id. A tap arrives as <see cref="UI_Window.OnInternalBtnClicked"/> at every component from the button up to
/// the root that has such an operation.
/// </summary>
public class UI_BtnEventLauncher : Component, ITouchListener
{
    /// <summary>Whoever taps twice means one thing.</summary>
    private const float DelaySeconds = 0.5f;

    public EM_UI_BTN_ID tolv_id;
    public bool bValue;
    public string strValue = "";
    public int nValueA, nValueB;
    public float fSliderValue = 1;

    private float nextClick = float.MinValue;

    public void OnTap() => OnClick();

    public void OnClick()
    {
        if (Frame.RealTime < nextClick)
        {
            return;
        }

        nextClick = Frame.RealTime + DelaySeconds;
        if (tolv_id == EM_UI_BTN_ID.BTN_UNKOWN)
        {
            EngineLog.Warning($"THIS BTN HAS NO ID ASSIGNED {Name}");
            return;
        }

        Object.SendUpwards(nameof(UI_Window.OnInternalBtnClicked), new UI_BtnEventInfo(this, tolv_id, bValue, strValue, nValueA, nValueB, fSliderValue));
    }

    [NoCaller("for buttons that rest without turning grey")]
    public void Enable(bool enable)
    {
        if (Get<TouchArea>() is { } clider)
        {
            clider.Enabled = enable;
        }
    }
}
