/*
 * Turns calls about friends, talk and mail into messages for the service. Each method builds one
 * message from its arguments and passes it to CommandSender.toService, without checking them,
 * keeping state or returning an answer. The methods don't depend on each other, so no order of
 * calls is enforced here.
 */
namespace Ostrel.Game;

/// <summary>Friends, talk and mail.</summary>
public partial class NetComponent
{
    public void applyFirend(long playerID, long toPlayerID, string message) => CommandSender.toService(new ApplyForFriend(playerID, toPlayerID, message));

    public void getFriends(long playerID, int page) => CommandSender.toService(new GetFriends(playerID, page));

    public void searchUnFriend(long playerID, string key) => CommandSender.toService(new SearchPlayers(playerID, key));

    public void getFriendApplications(long playerID, int page) => CommandSender.toService(new GetFriendApplications(playerID, page));

    /// <summary>
    /// The kind of answer stands between the two player ids and goes out as given; the answering
    /// player comes first.
    /// </summary>
    public void agreeFriend(long playerID, byte opType, long toPlayerID) => CommandSender.toService(new AnswerFriendApplication(playerID, opType, toPlayerID));

    public void deleteFriend(long playerID, long friendID) => CommandSender.toService(new DeleteFriend(playerID, friendID));

    public void friendChat(long playerID, long toPlayerID, FriendChartPack chat) => CommandSender.toService(new SendFriendChat(playerID, toPlayerID, chat));

    public void ackFriendChats(long playerID, LinkedList<FriendChartPack> chats) => CommandSender.toService(new AcknowledgeFriendChats(playerID, chats));

    public void offlineChats(long playerID, int page) => CommandSender.toService(new GetOfflineChats(playerID, page));

    public void offlineAudio(long playerID, FriendChartPack chat) => CommandSender.toService(new GetOfflineAudio(playerID, chat));

    public void friendPlayerIDList(long playerID) => CommandSender.toService(new GetFriendIDs(playerID));

    /// <summary>
    /// No player id is passed here, unlike in friendChat and teamChart.
    /// </summary>
    public void worldChart(byte type, ChartPack chart) => CommandSender.toService(new SendChannelChat(type, chart));

    public void teamChart(long playerID, TeamGroupPack teamGroup, byte type, byte[] context) =>
        CommandSender.toService(new SendTeamChat(playerID, teamGroup, type, context));

    /// <summary>
    /// The whole list of receivers goes into a single message, not one message for each.
    /// </summary>
    public void showDownChart(LinkedList<long> toWhoms, ChartPack chart) => CommandSender.toService(new SendShowDownChat(toWhoms, chart));

    /// <summary>
    /// The system's language is added here, so callers can't choose another.
    /// </summary>
    public void getMails(long playerID) => CommandSender.toService(new GetMails(playerID, App.systemLanguage));

    public void handleMail(long playerID, long mailID, byte handleType) => CommandSender.toService(new HandleMail(playerID, mailID, handleType));
}
