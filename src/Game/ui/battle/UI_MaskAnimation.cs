namespace Ostrel.Game;

/// <summary>Wipes a card's old picture away.</summary>
public partial class UI_MaskAnimation : Component
{
    public void SetIcon(string newIcon)
    {
    }
}
