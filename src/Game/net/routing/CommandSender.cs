namespace Ostrel.Game;

/// <summary>
/// Puts requests on their way: those of the lobby through the usable gateway, those of a battle straight to its compute
/// node. Both are sent again until they are answered, as the catalogue says.
/// </summary>
internal static class CommandSender
{
    public const string GameName = "QVRN";
    public const string AdminNodeID = "A00000";

    private static NetPerference perference => NetPerference.Instance;

    /// <param name="request">The command.</param>
    /// <param name="tag">That of an earlier try; 0 for a new command.</param>
    /// <returns>The tag that the answer will have.</returns>
    public static long toService<T>(T request, long tag = 0)
        where T : Request<T> => queue(T.Info, request.toMap(), tag);

    /// <summary>Makes the request anew each time it is sent, for values that change meanwhile.</summary>
    public static void toServiceAnew<T>(Func<T> request)
        where T : Request<T> => queue(T.Info, new NetBeanKVMap { _prepareCallback = map => request().write(map) });

    /// <param name="cancel">Asked before each repetition: true drops the command.</param>
    /// <param name="overwrite">Which queued commands this one replaces, where the catalogue's rule isn't enough.</param>
    /// <param name="playerID">0 for the player who logged in.</param>
    public static void toTable<T>(
        T request, Func<bool>? cancel = null, byte[]? attachment = null, Func<SendCmdAndData, SendCmdAndData, bool>? overwrite = null, long playerID = 0)
        where T : Request<T>
    {
        var node = perference.computeNodeID_;
        if (string.IsNullOrEmpty(node))
        {
            return;
        }

        var map = new NetBeanKVMap { _cancelCommand = cancel };
        new TableHeader(playerID == 0 ? perference.playerID : playerID, perference.roomID_, perference.tableID_).write(map);
        request.write(map);
        NetConnAdmin.Instance.sendCmdRequest(
            node, node, GameName, T.ID, new NetBuf(), map, overwrite ?? replaceRule(T.Info), attachment, T.Info.Retries,
            SendCmdAndData.DefaultRetryIntervalMS);
    }

    private static long queue(CommandInfo info, NetBeanKVMap map, long tag = 0)
    {
        var etag = tag == 0 ? perference.etag(false) : tag;
        map.setEtag(etag);
        var command = new SendCmdAndData { targetNode = AdminNodeID, gameID = GameName, cmdID = info.ID, kvMap = map, retryTimes = info.Retries };
        NetGatewayRequest.Instance.addCmdToGateway(command, replaceRule(info));
        return etag;
    }

    private static Func<SendCmdAndData, SendCmdAndData, bool>? replaceRule(CommandInfo info) =>
        info.Replaces ? SendCmdAndData.overwriteIfCommandExists : null;
}
