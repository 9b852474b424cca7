/*
 * Fills the answer table for login, version check and server messages. The constructor runs
 * listAccount before it copies answers.IDs into the poller, so an id registered later would not be
 * claimed. Handlers run only for error code 0 with a listener present.
 */
namespace Ostrel.Game;

/// <summary>Login, account and the server's own messages.</summary>
public partial class UINetCom
{
    private void listAccount()
    {
        answer<Login.Answer>(handleLoginResponse);
        asked<GetAccountKey>();
        asked<VerifyAccountKey>();
        answer<CheckClientVersion.Answer>(answer => listener.clientVersionCheckRes(answer.upgrade));
        // Registered by id with the raw map, because the record to read depends on the type
        // inside.
        answers.On(GuildMessage.ID, handleMessage);
    }

    private static void handleLoginResponse(Login.Answer login)
    {
        App.Instance.logicVerFromServer = login.logicVersion;
        // Without a player the stored name and id keep their former values, but loginOK is still
        // called.
        if (login.player != null)
        {
            NetPerference.Instance.playerName_ = login.player.name_;
            NetPerference.Instance.playerID = login.player.playerid_;
        }

        // The 0 is the error code; take reports failed logins itself.
        listener.loginOK(login.player, login.heroEquipments, login.guild, login.member, 0, login.common, login.info, login.raceTeamID);
    }

    /// <summary>Messages of several kinds share one id; their type says what they carry.</summary>
    private static void handleMessage(NetBeanKVMap kvMap)
    {
        var type = (MessageType)GuildMessage.read(kvMap).type;
        object[] args = [];
        switch (type)
        {
            // Compares numeric values, so an enum member added between these two would also be
            // read as a GuildMessage.
            case >= MessageType.PermitJoinOstrel and <= MessageType.PlayerOnline:
                var change = GuildMessage.read(kvMap);
                args = [change.guild!, change.member!];
                break;
            case MessageType.OstrelInvite:
                var invitation = GuildInviteMessage.read(kvMap);
                args = [invitation.guild!, invitation.inviterName, invitation.inviterID];
                break;
            case MessageType.OstrelMember:
                var guild = GuildMembersMessage.read(kvMap);
                args = [guild.guild!, guild.members];
                break;
            case MessageType.FriendOnlineOffline:
                var friend = FriendOnlineMessage.read(kvMap);
                args = [friend.playerID, friend.state];
                break;
        }

        // A type without a case arrives here with empty args.
        listener.messge((int)type, args);
    }
}
