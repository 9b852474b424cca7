namespace Ostrel.Game;

/// <summary>Events of friends and of what they write. A screen adds its method when it opens and removes it when it closes.</summary>
public partial class FriendDelegate
{
    public delegate void ApplyFirendResponse(byte result);
    public delegate void ApplyFirendBroadcast(PlayerInfoPack pInfo, string message, int friendApplicationTotalcount);
    public delegate void GetFriendsResponse(PagePack pagePack, LinkedList<FriendInfoPack> friends, int applyTotalCount);
    public delegate void SearchUnFriendResponse(LinkedList<PlayerInfoPack> pInfoList);
    public delegate void GetFriendApplicationsResponse(PagePack pagePack, LinkedList<FriendApplicationPack> friendApplications, int maxFriendCount);
    public delegate void AgreeFriendResponse(byte opType, byte result, PagePack page, FriendInfoPack friendInfo);
    public delegate void AgreeFriendBroadcast(long playerID, PlayerInfoPack pInfo, int applyCount);
    public delegate void DeleteFriendResponse(long friendID);
    public delegate void DeleteFriendBroadcast(long playerID);
    public delegate void UpdateFriendImageOrNameBroadcast(long friendID, string friendPlayerName, string friendImagePath);
    public delegate void FriendChatResponse(FriendChartPack chat);
    public delegate void AckFriendChatResponse();
    public delegate void FriendPlayerIDListResponse(LinkedList<long> friendAllId);
    public delegate void OfflineChatsResponse(PagePack pagePack, LinkedList<FriendChartPack> chats);
    public delegate void OfflineAudioResponse(FriendChartPack chat);

    private static FriendDelegate? ins_;

    public ApplyFirendResponse? applyFirendResponse;
    public ApplyFirendBroadcast? applyFirendBroadcast;
    public GetFriendsResponse? getFriendsResponse;
    public SearchUnFriendResponse? searchUnFriendResponse;
    public GetFriendApplicationsResponse? getFriendApplicationsResponse;
    public AgreeFriendResponse? agreeFriendResponse;
    public AgreeFriendBroadcast? agreeFriendBroadcast;
    public DeleteFriendResponse? deleteFriendResponse;
    public DeleteFriendBroadcast? deleteFriendBroadcast;
    public UpdateFriendImageOrNameBroadcast? updateFriendImageOrNameBroadcast;
    public FriendChatResponse? friendChatResponse;
    public AckFriendChatResponse? ackFriendChatResponse;
    public FriendPlayerIDListResponse? friendPlayerIDListResponse;
    public OfflineChatsResponse? offlineChatsResponse;
    public OfflineAudioResponse? offlineAudioResponse;

    public static FriendDelegate Instance => ins_ ??= new FriendDelegate();

    public void applyFirendRes(byte result) => applyFirendResponse?.Invoke(result);

    public void applyFirendBroad(PlayerInfoPack pInfo, string message, int friendApplicationTotalcount) =>
        applyFirendBroadcast?.Invoke(pInfo, message, friendApplicationTotalcount);

    public void getFriendsRes(PagePack pagePack, LinkedList<FriendInfoPack> friends, int applyTotalCount) =>
        getFriendsResponse?.Invoke(pagePack, friends, applyTotalCount);

    public void searchUnFriendRes(LinkedList<PlayerInfoPack> pInfoList) => searchUnFriendResponse?.Invoke(pInfoList);

    public void getFriendApplicationsRes(PagePack pagePack, LinkedList<FriendApplicationPack> friendApplications, int maxFriendCount) =>
        getFriendApplicationsResponse?.Invoke(pagePack, friendApplications, maxFriendCount);

    public void agreeFriendRes(byte opType, byte result, PagePack page, FriendInfoPack friendInfo) =>
        agreeFriendResponse?.Invoke(opType, result, page, friendInfo);

    public void agreeFriendBroad(long playerID, PlayerInfoPack pInfo, int applyCount) => agreeFriendBroadcast?.Invoke(playerID, pInfo, applyCount);

    public void deleteFriendRes(long friendID) => deleteFriendResponse?.Invoke(friendID);

    public void deleteFriendBroad(long playerID) => deleteFriendBroadcast?.Invoke(playerID);

    public void updateFriendImageOrNameBroad(long friendID, string friendPlayerName, string friendImagePath) =>
        updateFriendImageOrNameBroadcast?.Invoke(friendID, friendPlayerName, friendImagePath);

    public void friendChatRes(FriendChartPack chat) => friendChatResponse?.Invoke(chat);

    public void ackFriendChatRes() => ackFriendChatResponse?.Invoke();

    public void friendPlayerIDListRes(LinkedList<long> friendAllId) => friendPlayerIDListResponse?.Invoke(friendAllId);

    public void offlineChatsRes(PagePack pagePack, LinkedList<FriendChartPack> chats) => offlineChatsResponse?.Invoke(pagePack, chats);

    public void offlineAudioRes(FriendChartPack chat) => offlineAudioResponse?.Invoke(chat);
}
