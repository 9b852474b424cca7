/*
 * Writes a place and, for the first three, shows and animates the badge behind it.
 */
namespace Ostrel.Game;

/// <summary>A place: a number, and for the first three a badge behind it.</summary>
public class RankPlaceBadge : Component
{
    private static readonly string[] badges = ["RankFirst", "RankSecond", "RankThird"];

    public Label rank;
    public Image rankPreThree;

    public void ShowUI(int place)
    {
        // The array sets the limit and place - 1 is the index: 1 takes RankFirst, 3 takes
        // RankThird, and 0 or 4 get no badge.
        var hasBadge = place >= 1 && place <= badges.Length;
        rank.Text = $"{place}";
        rank.Colour = Styles.Colour(hasBadge ? "cream" : "soft");
        rankPreThree.Object.Active = hasBadge;
        if (hasBadge)
        {
            rankPreThree.Picture = badges[place - 1];
            UI_RankManager.SpriteAnimationFirstToThree(badges[place - 1], rankPreThree);
        }
    }
}
