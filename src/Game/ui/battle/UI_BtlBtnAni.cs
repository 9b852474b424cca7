namespace Ostrel.Game;

/// <summary>Fills a button before it does what was asked.</summary>
public partial class UI_BtlBtnAni : Component
{
    public ProgressBar slider;
    public TweenAlpha panTaa;

    /// <summary>The button is full.</summary>
    public Handlers onClick = new();

    public bool selfWorking { get; private set; }

    public void Show() => onClick.Run(Object);

    public void OnPanTaaFinished()
    {
    }
}
