/*
 * Passes answers about login, chat, goods used by messages and friends on to whoever acts on them.
 * Login alone is posted as a message to the logic thread; the other answers call their manager or
 * delegate directly, on the thread that delivers them. Where the account changes too, it changes
 * before the screen is told.
 */
namespace Ostrel.Game;

/// <summary>Login, account, messages, talk and mail.</summary>
public partial class ComputeResponseListener
{
    /// <summary>The account is set up on the logic thread; the login screen hears of it afterwards.</summary>
    public void loginOK(PlayerLPack? myPlayer, LinkedList<HeroEquipmentPack>? equipments, OstrelPack? ostrel, OstrelMemberPack? ostrelMember, int errorCode,
        ComPack? comPack, PlayerInfoPack? infoPack, long myRaceTeamID) =>
        battle.postMsg(MsgDir.UI2Logic, MsgID.LoginOK, MsgLevel.CannotDiscard, true,
            myPlayer, equipments, ostrel, ostrelMember, errorCode, comPack, infoPack, myRaceTeamID);

    public void clientVersionCheckRes(string upgradeInfo) => UIDelegate.Instance.showUpdateWindow(false, upgradeInfo);

    public void messge(int messageType, object[] args) => MessageManager.Instance.showMessage(messageType, args);

    public void worldChartRes(LinkedList<MessagePack> messages, ChartPack? chartPack)
    {
        // The pattern refuses a null list as well as an empty one, so First below is never null.
        if (messages is not { Count: > 0 })
        {
            Logger.Log("messages is empty");
            return;
        }

        // The whole list goes through checkMessagePacks, but only its first message is shown.
        PlayerManager.checkMessagePacks(messages);
        playerDelegate.worldChartRes(messages.First!.Value, chartPack!);
    }

    public void chartRes(long playerID, byte contextType, byte[] context, byte toWhomType) =>
        UIDelegate.Instance.showChart(playerID, contextType, context, toWhomType);

    /// <summary>What is left of the goods that a message used up.</summary>
    public void changeChoods(GoodsPack? goodsPack)
    {
        if (goodsPack == null)
        {
            return;
        }

        var quantity = (int)goodsPack.quantity_;
        // The quantity is what remains, not what was used: with 3 trumpets left, 3 goes to the
        // account and the same 3 to the screen.
        account.changeGoods((Goods.GoodsType)goodsPack.type_, goodsPack.id_, quantity);
        // Type and id are compared together because goods are identified by both; the id alone
        // could match goods of another type.
        if (goodsPack.type_ == (byte)Goods.GoodsType.Prop && goodsPack.id_ == (int)PropInfo.PropID.Trumpet)
        {
            playerDelegate.trumpetUsedRes(quantity);
        }
    }

    public void applyFirendBroadcast(PlayerInfoPack pInfo, string message, int friendApplicationTotalcount) =>
        friendDelegate.applyFirendBroad(pInfo, message, friendApplicationTotalcount);

    public void agreeFriendBroadcast(long playerID, PlayerInfoPack pInfo, int applyCount) => friendDelegate.agreeFriendBroad(playerID, pInfo, applyCount);

    public void deleteFriendBroadcast(long friendID) => friendDelegate.deleteFriendBroad(friendID);

    public void updateFriendImageOrNameBroadcast(long friendID, string friendPlayerName, string friendImagePath) =>
        friendDelegate.updateFriendImageOrNameBroad(friendID, friendPlayerName, friendImagePath);

    public void friendChatRes(FriendChartPack chat) => friendDelegate.friendChatRes(chat);
}
