namespace Ostrel;

/// <summary>What a short message of the server is about.</summary>
public enum MessageType
{
    Unknown,
    PermitJoinOstrel,
    KickOutOstrel,
    TransferOstrel,
    AppointMember,
    PlayerOnline,
    ApplicationListChange,
    OstrelInvite,
    NewMail,
    OstrelMember,
    JoinTableError,
    FriendApplicationChange,
    FriendListChange,
    FriendOnlineOffline,
    RaceMemberChange,
}
