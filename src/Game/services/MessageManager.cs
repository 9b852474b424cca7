/*
 * Turns a numbered server message with loosely typed arguments into changes of the account and
 * calls to subscribers. For joining, transfer, appointment and member lists, showMessage first
 * stores the new guild in PlayerManager.Instance and then raises the matching delegate field, so
 * that handlers already find the new state there. Handlers run inside the call to showMessage, and
 * a field without subscribers is skipped.
 */
namespace Ostrel.Game;

/// <summary>Short messages of the server: keeps the account's guild up to date and raises their events.</summary>
public partial class MessageManager
{
    /// <summary>
    /// showMessage fills both packs only for PlayerOnline. PermitJoinOstrel passes the guild alone;
    /// the other types pass nulls, and handlers read the account instead.
    /// </summary>
    public delegate void OstrelMessage(MessageType type, OstrelPack? ostrel, OstrelMemberPack? memberPack);
    public delegate void OstrelInviteMessage(OstrelPack ostrel, string invitorName, long playerID);
    public delegate void OstrelMember(OstrelPack ostrel, LinkedList<OstrelMemberPack> members);
    public delegate void NewMail();
    public delegate void FriendOnline(long playerID, bool isOnline);

    private static MessageManager? ins_;

    public OstrelMessage? ostrelMessage;
    public OstrelInviteMessage? ostrelInviteMessage;
    public OstrelMember? ostrelMember;
    public NewMail? newMail;
    public FriendOnline? friendOnline;

    public static MessageManager Instance => ins_ ??= new MessageManager();

    /// <param name="args">What the type carries, in the order of its event.</param>
    public void showMessage(int type, object[] args)
    {
        var account = PlayerManager.Instance;
        // A number without a named member still casts without an exception; it ends in the last
        // case and is logged.
        var kind = (MessageType)type;
        switch (kind)
        {
            case MessageType.PermitJoinOstrel:
                if (args.Length < 2)
                {
                    Logger.Log("args == null || args.Length < 2");
                    return;
                }

                account.group = (OstrelPack)args[0];
                account.member = (OstrelMemberPack)args[1];
                ostrelMessage?.Invoke(kind, account.group, null);
                break;
            case MessageType.KickOutOstrel:
                // A notice about another guild, or one that comes when the account has none,
                // changes nothing: a null id never equals left.id_.
                if (args is [OstrelPack left, ..] && account.group?.id_ == left.id_)
                {
                    account.group = null;
                    ostrelMessage?.Invoke(kind, null, null);
                }

                break;
            case MessageType.TransferOstrel or MessageType.AppointMember:
                account.group = (OstrelPack)args[0];
                account.member = (OstrelMemberPack)args[1];
                ostrelMessage?.Invoke(kind, null, null);
                break;
            case MessageType.PlayerOnline:
                ostrelMessage?.Invoke(kind, (OstrelPack)args[0], (OstrelMemberPack)args[1]);
                break;
            case MessageType.ApplicationListChange:
                ostrelMessage?.Invoke(kind, null, null);
                break;
            case MessageType.OstrelInvite:
                // Unboxing needs the exact type: args[2] must hold a long, and a boxed int throws.
                // The casts run only when somebody has subscribed.
                ostrelInviteMessage?.Invoke((OstrelPack)args[0], (string)args[1], (long)args[2]);
                break;
            case MessageType.NewMail:
                newMail?.Invoke();
                break;
            case MessageType.OstrelMember:
                account.group = (OstrelPack)args[0];
                ostrelMember?.Invoke(account.group, (LinkedList<OstrelMemberPack>)args[1]);
                break;
            case MessageType.FriendOnlineOffline:
                // Only 1 means online; 0 or 2 is reported as offline.
                friendOnline?.Invoke((long)args[0], (byte)args[1] == 1);
                break;
            // The two types named here are passed over without a log entry.
            case not (MessageType.JoinTableError or MessageType.RaceMemberChange):
                Logger.Log($"type is illegal:type={type}");
                break;
        }
    }
}
