using System.Globalization;

namespace Ostrel.Game;

/// <summary>
/// Claims the commands with its ids from the links and has them handled in their order. A command that can't be handled is
/// logged and costs no other.
/// </summary>
internal sealed class CommandPoller(HashSet<int> ids, Func<RcvCmdAndData, bool> handle)
{
    private readonly List<RcvCmdAndData> received = [];

    public IReadOnlySet<int> IDs => ids;

    public void poll()
    {
        NetConnAdmin.Instance.getCmdResponse(ids, received);
        if (received.Count > 0)
        {
            // Whoever handles one may ask for more.
            var commands = received.ToArray();
            received.Clear();
            handleAll(commands);
        }
    }

    /// <summary>Ends with a command which says that whatever came with it is void.</summary>
    internal void handleAll(RcvCmdAndData[] commands)
    {
        foreach (var command in commands)
        {
            try
            {
                if (!handle(command))
                {
                    return;
                }
            }
            catch (Exception e)
            {
                Logger.LogError($"command {command.cmdID} from {command.sourceNode} can't be handled: {e}");
            }
        }
    }

    /// <summary>Tells the screens of a failed command. False when the session or the whole service is gone.</summary>
    public static bool reportError(RcvCmdAndData command)
    {
        var code = command.kvMap.getErrorCode();
        var comment = command.kvMap.getErrorComment();
        if (code == ErrorCodes.Ec_Gone)
        {
            post(MsgID.ShowPlayerLeave, false, null, true);
            return false;
        }

        if (code == ErrorCodes.EC_Service_Unavailable && long.TryParse(comment, CultureInfo.InvariantCulture, out var endTime))
        {
            post(MsgID.ServiceUnavailable, true, endTime);
            return false;
        }

        post(MsgID.ShowError, false, command.cmdID, code, comment);
        Logger.Log($"Rcv command:{command.cmdID} error:{code}");
        return true;
    }

    /// <summary>
    /// The same for what was asked of a battle's table. Who has heard the end has left it, and what his units and his hands still ask for
    /// until the report is shown must not cost him that report. Once it is taken down, a slow refusal would throw him out of his next room.
    /// </summary>
    public static bool reportTableError(RcvCmdAndData command) =>
        (command.sourceNode.StartsWith('C') && string.IsNullOrEmpty(NetPerference.Instance.computeNodeID_))
        || (command.kvMap.getErrorCode() == ErrorCodes.Ec_Gone && ComputeContext.battleManager.table?.roundInfo.step_ == (byte)CommandLayer.RoundStep.Showdown)
        || reportError(command);

    public static void post(MsgID id, bool overwrite, params object?[] args) =>
        ComputeContext.battleManager.postMsg(MsgDir.Logic2UI, id, MsgLevel.CannotDiscard, overwrite, args);
}
