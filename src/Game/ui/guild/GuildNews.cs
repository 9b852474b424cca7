namespace Ostrel.Game;

/// <summary>What the player has heard of his guild, and what he has seen there.</summary>
internal sealed class GuildNews
{
    /// <summary>The guild of the notice that is open, and what the notice is about.</summary>
    public OstrelPack? guild;
    public MessageType about;

    /// <summary>What befell the player's place in a guild while he sat in a room before a battle: he reads it in the lobby.</summary>
    public (MessageType type, OstrelPack? guild)? missed;

    /// <summary>The player has just left by himself: the notice that follows says so.</summary>
    public bool leavesHimself;

    /// <summary>Who shows that somebody wants to join: 0 the lobby, 1 the guild's own screen.</summary>
    public byte shownAt;

    /// <summary>Those that the player hasn't been asked about yet.</summary>
    public readonly List<(OstrelPack guild, string inviter, long inviterID)> invitations = [];

    /// <summary>The guilds whose invitation is open on the screen.</summary>
    public readonly HashSet<long> asked = [];

    /// <summary>The levels that he has celebrated.</summary>
    public int experience, fruit, growth;
}
