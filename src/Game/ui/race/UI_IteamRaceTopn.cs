namespace Ostrel.Game;

/// <summary>A race team in the ranking.</summary>
public class UI_IteamRaceTopn : Component
{
    public Label teamName, captionNick, score;
    public RankPlaceBadge num;

    /// <summary>It is the player's own team.</summary>
    public SceneObject mine;

    public void Show(RaceTeamPack team)
    {
        mine.Active = team.teamid_ == UIManager.getLobbyData().raceTeamID;
        num.ShowUI(team.rank_);
        NameLengthHelper.Show(teamName, team.name_);
        captionNick.Text = string.Format(Texts.Get("raceTopnItemOwnerName"), Markup.Literal(team.creatorname_));
        score.Text = UIManager.amount(team.score_);
    }
}
