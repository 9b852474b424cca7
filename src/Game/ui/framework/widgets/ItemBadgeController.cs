namespace Ostrel.Game;

/// <summary>A badge to choose for a guild.</summary>
public class ItemBadgeController : Component
{
    public Image image, imageBg;
}
