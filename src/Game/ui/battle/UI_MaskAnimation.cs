namespace Ostrel.Game;

/// <summary>Wipes a card's old picture away while the new one is there already.</summary>
public partial class UI_MaskAnimation : Component
{
    private const float Seconds = 0.4f;

    /// <summary>The old picture, over the card's own.</summary>
    public Image spl;

    private string shown = "";

    public void SetIcon(string newIcon)
    {
        spl.Picture = shown;
        shown = newIcon;
        spl.Share = 1;
        spl.Object.Active = Enabled = spl.Picture != "";
    }

    protected override void OnUpdate()
    {
        spl.Share -= Frame.RealDelta / Seconds;
        if (spl.Share <= 0)
        {
            spl.Object.Active = Enabled = false;
        }
    }
}
