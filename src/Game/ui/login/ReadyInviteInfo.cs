/*
 * Turns a friend, guild member or race team member into one common record, with an overload for
 * each pack type. Values are taken once, so later changes to the pack don't show here.
 */
namespace Ostrel.Game;

/// <summary>Somebody who can be invited into a room.</summary>
public sealed record ReadyInviteInfo(long playerId, string playerName, int vip, int combatPower, int level, int online, int logicVersion, string imageName)
{
    /// <summary>
    /// A player with InBattle (2) fails the comparison with Online (1) and can't be invited.
    /// </summary>
    public const int Online = 1, InBattle = 2;

    /// <summary>Battles need the same rules on every client.</summary>
    public bool IsOnlineAndCanInvite => online == Online && logicVersion == App.Instance.logicVersion;

    /// <summary>
    /// Arguments go by position; swapping two int ones would still compile.
    /// </summary>
    public static ReadyInviteInfo of(FriendInfoPack friend) =>
        new(friend.playerid_, friend.name_, friend.viplv_, friend.power_, friend.level_, friend.online_, friend.logicversion_, friend.image_);

    public static ReadyInviteInfo of(OstrelMemberPack member) =>
        new(member.playerid_, member.playername_, member.viplv_, member.combatpower_, member.level_, member.online_, member.logicversion_, member.image_);

    public static ReadyInviteInfo of(RaceMemberPack member) =>
        new(member.playerid_, member.playername_, member.viplv_, member.combatpower_, member.level_, member.online_, member.logicversion_, member.image_);
}
