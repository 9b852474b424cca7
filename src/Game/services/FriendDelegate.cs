/*
 * Passes events about friends from the code that receives them to whichever screens are open.
 * Screens add their methods to the public delegate fields of the single Instance, and the methods
 * at the end call those fields. With nobody subscribed a call does nothing, and the event isn't
 * kept for later.
 */
namespace Ostrel.Game;

/// <summary>Events of friends and of what they write. A screen adds its method when it opens and removes it when it closes.</summary>
public partial class FriendDelegate
{
    public delegate void ApplyFirendBroadcast(PlayerInfoPack pInfo, string message, int friendApplicationTotalcount);
    public delegate void AgreeFriendBroadcast(long playerID, PlayerInfoPack pInfo, int applyCount);
    public delegate void DeleteFriendBroadcast(long playerID);
    public delegate void UpdateFriendImageOrNameBroadcast(long friendID, string friendPlayerName, string friendImagePath);
    public delegate void FriendChatResponse(FriendChartPack chat);

    private static FriendDelegate? ins_;

    /// <summary>
    /// Screens share these fields, so they have to use += and -=; a plain assignment would throw
    /// out the methods of the others.
    /// </summary>
    public ApplyFirendBroadcast? applyFirendBroadcast;
    public AgreeFriendBroadcast? agreeFriendBroadcast;
    public DeleteFriendBroadcast? deleteFriendBroadcast;
    public UpdateFriendImageOrNameBroadcast? updateFriendImageOrNameBroadcast;
    public FriendChatResponse? friendChatResponse;

    /// <summary>
    /// Created on first use and then kept. ComputeResponseListener holds on to the object it gets,
    /// so a replacement would leave it calling one that no new screen subscribes to.
    /// </summary>
    public static FriendDelegate Instance => ins_ ??= new FriendDelegate();

    /// <summary>
    /// Subscribers run one after another in the order they were added; if one throws, those after
    /// it aren't called.
    /// </summary>
    public void applyFirendBroad(PlayerInfoPack pInfo, string message, int friendApplicationTotalcount) =>
        applyFirendBroadcast?.Invoke(pInfo, message, friendApplicationTotalcount);

    public void agreeFriendBroad(long playerID, PlayerInfoPack pInfo, int applyCount) => agreeFriendBroadcast?.Invoke(playerID, pInfo, applyCount);

    public void deleteFriendBroad(long playerID) => deleteFriendBroadcast?.Invoke(playerID);

    public void updateFriendImageOrNameBroad(long friendID, string friendPlayerName, string friendImagePath) =>
        updateFriendImageOrNameBroadcast?.Invoke(friendID, friendPlayerName, friendImagePath);

    public void friendChatRes(FriendChartPack chat) => friendChatResponse?.Invoke(chat);
}
