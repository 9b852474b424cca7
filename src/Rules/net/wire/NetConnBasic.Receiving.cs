namespace Ostrel;

// The way of a received frame: decoded, known duplicates dropped, and queued until its id is claimed.
public abstract partial class NetConnBasic
{
    private const int BroadcastCmd = 14;

    /// <summary>So much may wait to be claimed. What is refused comes again, as its tag isn't remembered.</summary>
    private const int MostWaitingBytes = 8 << 20;

    private readonly Lock reslock_ = new();
    private readonly LinkedList<RcvCmdAndData> readCmds_ = new();
    private readonly NetPacket readPack_ = new();
    private int waitingBytes;

    public void getCmdResponse(IReadOnlySet<int> myCmdIDs, List<RcvCmdAndData> res)
    {
        if (readCmds_.Count == 0)
        {
            return;
        }

        var now = clockMS;
        List<int>? unclaimed = null;
        lock (reslock_)
        {
            for (LinkedListNode<RcvCmdAndData>? node = readCmds_.First, next; node != null; node = next)
            {
                next = node.Next;
                var command = node.Value;
                if (myCmdIDs.Contains(command.cmdID))
                {
                    forget(node);
                    res.Add(command);
                }
                else if (now > command.rcvMS + RcvTimeoutMS)
                {
                    forget(node);
                    (unclaimed ??= []).Add(command.cmdID);
                }
            }
        }

        foreach (var commandID in unclaimed ?? [])
        {
            Logger.Log($"Should receive command:{commandID} from {peerNodeID_}");
        }
    }

    public void resetCache(bool ofTables = false)
    {
        lock (requestlock_)
        {
            remove(queued => isUnwanted(queued.targetNode));
        }

        lock (reslock_)
        {
            for (LinkedListNode<RcvCmdAndData>? node = readCmds_.First, next; node != null; node = next)
            {
                next = node.Next;
                if (isUnwanted(node.Value.sourceNode))
                {
                    forget(node);
                }
            }
        }

        bool isUnwanted(string? node) => !ofTables || node?.StartsWith('C') == true;
    }

    /// <summary>
    /// Takes one whole frame, its length included. Whatever a peer sends, nothing is thrown: a frame that
    /// can't be read is dropped and the link goes on with the next.
    /// </summary>
    protected internal void saveReadResult(byte[] b, string desc)
    {
        readPack_.set(b);
        var understood = readPack_.unpack();
        if (readPack_.isMonomark())
        {
            if (readPack_.isHelloResponse())
            {
                echoed();
                if (toCompute)
                {
                    UIBlockCommand.Instance.responsedFromComputer();
                }
            }

            Logger.Log($"{desc} read simple cmd from peer:{name_} isHelloResponse:{readPack_.isHelloResponse()}");
            return;
        }

        if (understood && readPayload() is { } map)
        {
            saveCommand(map, desc, b.Length);
        }
    }

    protected void echoed() => lastEchoMS_ = Math.Max(1, clockMS);

    private NetBeanKVMap? readPayload()
    {
        try
        {
            return NetBeanKVMap.unpack(NetBuf.wrap(readPack_.getCommandData()));
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    private void forget(LinkedListNode<RcvCmdAndData> command)
    {
        readCmds_.Remove(command);
        waitingBytes -= command.Value.length;
    }

    private void saveCommand(NetBeanKVMap map, string desc, int length)
    {
        var source = readPack_.getSourceID();
        var commandID = readPack_.getCommandID();
        var etag = map.getEtag();
        map.setPeerNode(peerNodeID_, true);
        Logger.Log($"{desc} read command:{commandID} from {name_} error:{map.getErrorCode()} {map.getErrorComment()} isRequest:{readPack_.isRequest()} etag:{etag}");

        if (toCompute || source.StartsWith('C'))
        {
            UIBlockCommand.Instance.responsedFromComputer();
        }

        var answersMe = !readPack_.isRequest();
        if (answersMe)
        {
            echoed();
        }
        // A broadcast with a negative tag was sent both directly and through a gateway, as an answer may be.
        // It carries the id of the command proper in its map.
        var broadcast = commandID == BroadcastCmd;
        var node = answersMe || (broadcast && etag < 0) ? RcvedEtag.StrMe : source;
        var filterID = broadcast ? map.getInt(NetBeanKVMap.KEY1) : commandID;
        lock (reslock_)
        {
            if (waitingBytes + length > MostWaitingBytes)
            {
                Logger.LogError($"nobody takes what {name_} sends, command:{commandID} dropped");
            }
            else if (!RcvedEtag.isEtagRcved(node, etag, filterID, true))
            {
                readCmds_.AddLast(new RcvCmdAndData(source, readPack_.getGameID(), commandID, map, clockMS) { length = length });
                waitingBytes += length;
            }
        }
    }
}
