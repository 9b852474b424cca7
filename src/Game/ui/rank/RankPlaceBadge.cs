namespace Ostrel.Game;

/// <summary>A place: a badge for the first three, a number for all others.</summary>
public class RankPlaceBadge : Component
{
    private static readonly string[] badges_ = ["RankFirst", "RankSecond", "RankThird"];

    public Label rank;
    public Image rankPreThree;

    public void ShowUI(int place)
    {
        var hasBadge = place >= 1 && place <= badges_.Length;
        rank.Object.Active = !hasBadge;
        rank.Text = $"{place}";
        rankPreThree.Object.Active = hasBadge;
        if (hasBadge)
        {
            rankPreThree.Picture = badges_[place - 1];
        }
    }
}
