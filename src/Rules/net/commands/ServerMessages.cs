namespace Ostrel;

// Short messages of the service node to one player. They share an id; the type says which of them it is.

/// <summary>The account's guild changed. Types 6 and 8, news of applications and mail, carry nothing more.</summary>
[Command(300, CommandTarget.Client)]
public partial record GuildMessage([Key(2)] int type, OstrelPack? guild, OstrelMemberPack? member);

[Command(300, CommandTarget.Client)]
public partial record GuildInviteMessage([Key(2)] int type, string inviterName, OstrelPack? guild, long inviterID);

[Command(300, CommandTarget.Client)]
public partial record GuildMembersMessage([Key(2)] int type, OstrelPack? guild, LinkedList<OstrelMemberPack> members);

[Command(300, CommandTarget.Client)]
public partial record FriendOnlineMessage([Key(2)] int type, long playerID, byte state);
