namespace Ostrel.Game;

/// <summary>Fills a button before it does what was asked.</summary>
public partial class UI_BtlBtnAni : Component
{
    private const float Seconds = 2 / 3f;

    public ProgressBar slider;

    /// <summary>Fades the full bar.</summary>
    public TweenAlpha panTaa;

    /// <summary>Sparkles once the button is full.</summary>
    public SceneObject pin;

    /// <summary>The button is full.</summary>
    public Handlers onClick = new();

    private float cdNow;

    /// <summary>Another tap has to wait.</summary>
    public bool selfWorking { get; private set; }

    public void Show()
    {
        (cdNow, slider.Value, selfWorking) = (0, 0, true);
        panTaa.Reset();
        slider.Object.Active = true;
    }

    /// <summary>Does what was asked, full or not: a button out of sight doesn't fill.</summary>
    public void Finish()
    {
        if (selfWorking)
        {
            selfWorking = false;
            slider.Value = 1;
            panTaa.PlayForward();
            pin.Active = true;
            Tween.RestartAll(pin);
            onClick.Run(Object);
        }
    }

    public void OnPanTaaFinished()
    {
        slider.Object.Active = false;
        selfWorking = false;
    }

    protected override void OnUpdate()
    {
        if (!selfWorking)
        {
            return;
        }

        cdNow += Frame.Delta / Seconds;
        slider.Value = Math.Min(1, cdNow);
        if (cdNow > 1)
        {
            Finish();
        }
    }
}
