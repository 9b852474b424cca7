namespace Ostrel;

// The queue of outgoing commands. A gateway gets each command once, because the gateway queue sends it again
// through whichever gateway is usable then; every other peer gets it until its answer has arrived.
public abstract partial class NetConnBasic
{
    private const int WaitMS = 1000;

    private readonly Lock requestlock_ = new();
    private readonly LinkedList<SendCmdAndData> request_ = new();
    private readonly NetBuf packBuf = new();

    public bool sendCmdRequest(
        string? targetNode,
        string? gameID,
        int commandID,
        byte[]? packedData,
        NetBeanKVMap kvMap,
        Func<SendCmdAndData, SendCmdAndData, bool>? overwriteIfExists,
        byte[]? attachment,
        int retryTimes,
        int intervalMS)
    {
        if (gameID?.Length != TASK_PRJ_LEN)
        {
            Logger.Log($"Invalid gameID:{gameID}");
            return false;
        }

        if (packedData == null || targetNode == null)
        {
            Logger.Log($"Nothing to send, or nobody to send it to:{targetNode}");
            return false;
        }

        if (attachment != null)
        {
            kvMap.setAttachment(attachment, true);
        }

        if (kvMap.getEtag() == 0)
        {
            return false;
        }

        var command = new SendCmdAndData(
            targetNode, gameID, commandID, retryTimes, intervalMS, packedData, kvMap, attachment);
        lock (requestlock_)
        {
            if (overwriteIfExists != null)
            {
                remove(queued => overwriteIfExists(command, queued));
            }

            request_.AddLast(command);
        }

        Logger.Log($"request_ add command:{commandID} etag:{command.etag} to peer:{name_}");
        event_.Set();
        return true;
    }

    public void cancelCmdResend(string gameID, int commandID)
    {
        Logger.Log($"cancelCmdResend, gameID:{gameID} commandID:{commandID}");
        lock (requestlock_)
        {
            remove(queued => queued.cmdID == commandID && queued.gameID == gameID);
        }
    }

    public void cancelAllCmdResend()
    {
        Logger.Log("cancelAllCmdResend");
        lock (requestlock_)
        {
            request_.Clear();
        }
    }

    /// <summary>Makes every queued command due at once.</summary>
    protected void resendAll()
    {
        lock (requestlock_)
        {
            foreach (var command in request_)
            {
                command.lastSendWatch = null;
            }
        }

        event_.Set();
    }

    /// <summary>
    /// Packs the next due command into the frame. When none is due it waits a while for one, or for the stop,
    /// and returns false.
    /// </summary>
    protected internal bool prepareRequest(NetPacket writePack)
    {
        SendCmdAndData? command;
        bool repacked;
        lock (requestlock_)
        {
            command = takeDue(out repacked);
        }

        if (command?.kvMap._prepareCallback != null && !repacked && !repack(command))
        {
            lock (requestlock_)
            {
                request_.Remove(command);
            }

            return false;
        }

        if (command == null)
        {
            if (!toStop_)
            {
                event_.WaitOne(WaitMS);
            }

            return false;
        }

        writePack.set(
            command.targetNode ?? "", command.gameID ?? "", clientNodeID_, toGateway ? peerNodeID_ : "", command.cmdID, command.data ?? []);
        writePack.pack();
        writePack.etag = command.etag;
        if (toCompute)
        {
            UIBlockCommand.Instance.sendCmdToComputer(command.gameID, command.cmdID);
        }

        return true;
    }

    // The first command that is due, counted as sent. On the way those leave the queue that need no sending
    // any more. A send counts before it is written: a write that fails is made good at the next due time.
    private SendCmdAndData? takeDue(out bool repacked)
    {
        repacked = false;
        for (LinkedListNode<SendCmdAndData>? node = request_.First, next; node != null; node = next)
        {
            next = node.Next;
            var command = node.Value;
            if (!command.isDue)
            {
                continue;
            }

            if (RcvedEtag.isEtagRcved(RcvedEtag.StrMe, command.etag, command.cmdID, false))
            {
                Logger.Log($"etag:{command.etag} received {name_} {command.gameID}:{command.cmdID}");
                request_.Remove(node);
                continue;
            }

            if (command.kvMap._cancelCommand != null)
            {
                if (!stampAgain(command))
                {
                    request_.Remove(node);
                    continue;
                }

                repacked = true;
            }

            if (!command.countSend() || toGateway)
            {
                request_.Remove(node);
            }

            return command;
        }

        return null;
    }

    // A command that may be cancelled asks before every send and goes out under a tag of its own.
    private bool stampAgain(SendCmdAndData command)
    {
        try
        {
            if (command.kvMap._cancelCommand?.Invoke() == true)
            {
                Logger.Log($"_cancelCommand {name_} {command.gameID}:{command.cmdID}");
                return false;
            }
        }
        catch (Exception e)
        {
            logUnsendable(command, e);
            return false;
        }

        command.kvMap.setEtag(LinkIdentity.etag(true));
        return repack(command);
    }

    // A command that can't be packed would fail at every send and hold up those behind it, so it is dropped.
    private bool repack(SendCmdAndData command)
    {
        try
        {
            packBuf.flip();
            command.kvMap.pack(packBuf);
            command.data = packBuf.copy();
            return true;
        }
        catch (Exception e)
        {
            logUnsendable(command, e);
            return false;
        }
    }

    private void logUnsendable(SendCmdAndData command, Exception e) =>
        Logger.LogError($"dropped {command.gameID}:{command.cmdID} to {name_}, can't be packed: {e}");

    private void remove(Func<SendCmdAndData, bool> unwanted)
    {
        for (LinkedListNode<SendCmdAndData>? node = request_.First, next; node != null; node = next)
        {
            next = node.Next;
            if (unwanted(node.Value))
            {
                request_.Remove(node);
            }
        }
    }
}
