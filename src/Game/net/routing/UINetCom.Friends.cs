/*
 * Registers friend, chat and mail commands in two tables. An asked entry has an empty handler: it
 * makes the poller claim the id, and Lobby.Hear then passes the answer on. A broadcast entry is
 * reached through handleBroadcast, by the type number inside a broadcast frame, and adds no id to
 * the poller.
 */
namespace Ostrel.Game;

/// <summary>Friends, talk and mail.</summary>
public partial class UINetCom
{
    private void listFriends()
    {
        asked<ApplyForFriend>();
        broadcast<ApplyForFriend.Broadcast>(news => listener.applyFirendBroadcast(news.player, news.message, news.applications));
        asked<GetFriends>();
        asked<GetFriendIDs>();
        asked<SearchPlayers>();
        asked<GetFriendApplications>();
        asked<AnswerFriendApplication>();
        broadcast<AnswerFriendApplication.Broadcast>(news => listener.agreeFriendBroadcast(news.playerID, news.player, news.applications));
        asked<DeleteFriend>();
        broadcast<DeleteFriend.Broadcast>(news => listener.deleteFriendBroadcast(news.friendID));
        // The direct answer to the same request is registered in listLobby.
        broadcast<ChangeNameOrImage.Broadcast>(news => listener.updateFriendImageOrNameBroadcast(news.playerID, news.name, news.image));
        asked<SendFriendChat>();
        broadcast<SendFriendChat.Broadcast>(news => listener.friendChatRes(news.chat));
        asked<GetOfflineChats>();
        asked<GetOfflineAudio>();
        asked<AcknowledgeFriendChats>();

        // Registered in both tables, so the trumpet count reaches changeChoods whichever way it
        // comes.
        answer<SendChannelChat.Answer>(answer => listener.changeChoods(answer.trumpets));
        broadcast<SendChannelChat.Answer>(answer => listener.changeChoods(answer.trumpets));
        answer<ChannelChat>(line => listener.worldChartRes(line.messages, line.chat));
        // The ids of the battle, team and showdown chat requests are claimed through the
        // constructor's unread list.
        broadcast<SendBattleChat.Broadcast>(line => listener.chartRes(line.playerID, line.contentType, line.content, line.receivers));
        broadcast<SendTeamChat.Broadcast>(line => listener.teamChartRes(line.playerID, line.teamID, line.contentType, line.content));
        broadcast<SendShowDownChat.Broadcast>(line => listener.showDownChartRes(line.chat));

        asked<GetMails>();
        asked<HandleMail>();
    }
}
