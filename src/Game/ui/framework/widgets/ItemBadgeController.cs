namespace Ostrel.Game;

/// <summary>A badge to choose for a guild.</summary>
public class ItemBadgeController : Component
{
    private const int Badges = 7;

    /// <summary>Those that a guild can have.</summary>
    public static IEnumerable<string> All => Enumerable.Range(1, Badges).Select(static number => $"varnoktubiao{number}");

    public Image image, imageBg;

    public void ShowUI(string badge, bool isChosen) => (image.Picture, imageBg.Object.Active) = (badge, isChosen);
}
