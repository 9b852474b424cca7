namespace Ostrel.Game;

/// <summary>A reward in a row.</summary>
public partial class ItemMailRewardGoodCtl : Component
{
    public void ShowUI()
    {
    }

    public void ShowUISpriteAnimation()
    {
    }
}
