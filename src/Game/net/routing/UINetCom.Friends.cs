namespace Ostrel.Game;

/// <summary>Friends, talk and mail.</summary>
public partial class UINetCom
{
    private void listFriends()
    {
        answer<ApplyForFriend.Answer>(answer => listener.applyFirendRes(answer.result));
        broadcast<ApplyForFriend.Broadcast>(news => listener.applyFirendBroadcast(news.player, news.message, news.applications));
        answer<GetFriends.Answer>(answer => listener.getFriendsRes(answer.page, answer.friends, answer.applications));
        answer<SearchPlayers.Answer>(answer => listener.searchUnFriendRes(answer.players));
        answer<GetFriendApplications.Answer>(answer => listener.getFriendApplicationsRes(answer.page, answer.applications, answer.mostFriends));
        answer<AnswerFriendApplication.Answer>(answer => listener.agreeFriendRes(answer.operation, answer.result, answer.page, answer.friend));
        broadcast<AnswerFriendApplication.Broadcast>(news => listener.agreeFriendBroadcast(news.playerID, news.player, news.applications));
        answer<DeleteFriend.Answer>(answer => listener.deleteFriendRes(answer.friendID));
        broadcast<DeleteFriend.Broadcast>(news => listener.deleteFriendBroadcast(news.friendID));
        broadcast<ChangeNameOrImage.Broadcast>(news => listener.updateFriendImageOrNameBroadcast(news.playerID, news.name, news.image));
        answer<SendFriendChat.Answer>(answer => listener.offlineChatsRes(answer.page, answer.chats));
        broadcast<SendFriendChat.Broadcast>(news => listener.friendChatRes(news.chat));
        success<AcknowledgeFriendChats>(() => listener.ackFriendChatRes());
        answer<GetOfflineChats.Answer>(answer => listener.offlineChatsRes(answer.page, answer.chats));
        answer<GetOfflineAudio.Answer>(answer => listener.offlineAudioRes(answer.chat));
        answer<GetFriendIDs.Answer>(answer => listener.friendPlayerIDListRes(answer.friends));

        answer<SendChannelChat.Answer>(answer => listener.changeChoods(answer.trumpets));
        broadcast<SendChannelChat.Answer>(answer => listener.changeChoods(answer.trumpets));
        answer<ChannelChat>(line => listener.worldChartRes(line.messages, line.chat));
        broadcast<SendBattleChat.Broadcast>(line => listener.chartRes(line.playerID, line.contentType, line.content, line.receivers));
        broadcast<SendTeamChat.Broadcast>(line => listener.teamChartRes(line.playerID, line.teamID, line.contentType, line.content));
        broadcast<SendShowDownChat.Broadcast>(line => listener.showDownChartRes(line.chat));

        answer<GetMails.Answer>(answer => listener.getMailsRes(answer.mails));
        asked<HandleMail>();
    }
}
