namespace Ostrel.Game;

/// <summary>What several screens ask about the player's own guild. Without one, they ask nothing.</summary>
public static class OstrelAction
{
    public static void getOstrelMembers(this Component asker, Action<GetGuildMembers.Answer> show, bool quietly = false)
    {
        if (PlayerManager.Instance.group is { } guild)
        {
            asker.Ask(new GetGuildMembers(Lobby.Me, guild.id_, GetGuildMembers.All), show, quietly);
        }
    }

    /// <summary>Who wants to join.</summary>
    public static void getApplications(this Component asker, int page, Action<GetGuildApplications.Answer> show, bool quietly = false)
    {
        if (PlayerManager.Instance.group is { } guild)
        {
            asker.Ask(new GetGuildApplications(Lobby.Me, guild.id_, page), show, quietly);
        }
    }
}
