namespace Ostrel.Game;

/// <summary>
/// The commands that travel through a gateway: everything for the service node and copies of battle commands.
/// They go out through whichever gateway is usable, and again until they are answered or out of retries.
/// </summary>
public class NetGatewayRequest
{
    private const string CommonProject = "COMN";

    /// <summary>They cost or bring diamonds or spirit souls.</summary>
    private static readonly int[] paid =
    [
        BuyGoods.ID, SellGoods.ID, BuyHero.ID, DrawFighters.ID, SpinPond.ID, GrabRedPacket.ID, UnlockField.ID, DigUpField.ID, ChangeNameOrImage.ID, SignIn.ID,
        CashAchievement.ID, CashActivity.ID, CashDailyTask.ID, CashGiftCode.ID, CashMailGoods.ID, CreateGuild.ID, ChangeGuildBadge.ID, ContributeToGuild.ID,
        CashGuildReward.ID, CashGuildSalary.ID, RefreshGuildFighters.ID,
    ];

    private readonly LinkedList<SendCmdAndData> hookCmds_ = new();
    private readonly NetBuf writeBuf_ = new();

    /// <summary>Rule of the last request to create or join a team, by which its answer is recognised.</summary>
    public int lastRequestRuleID_;

    public static NetGatewayRequest Instance { get; } = new();

    /// <summary>Queues a stamped command; <paramref name="overwrite"/> removes those that it replaces.</summary>
    public void addCmdToGateway(SendCmdAndData cmd, Func<SendCmdAndData, SendCmdAndData, bool>? overwrite)
    {
        if (cmd.etag == 0)
        {
            return;
        }

        cmd.kvMap.setAttachment(cmd.attachment, true);
        if (!isBeforeLogin(cmd.cmdID))
        {
            cmd.kvMap.setPlayInfoPack(PlayerManager.Instance.getMyPlayerInfoPack()!);
        }

        if (cmd.data == null)
        {
            pack(cmd);
        }

        lock (hookCmds_)
        {
            if (overwrite != null)
            {
                remove(queued => overwrite(cmd, queued));
            }

            hookCmds_.AddLast(cmd);
        }

        Logger.Log($"addCmdToGateway cmd:{cmd.cmdID} etag:{cmd.etag}");
    }

    /// <summary>Sends what is due through this gateway. The caller lends the list.</summary>
    public void sendCmdToGateway(string gatewayID, List<SendCmdAndData> due)
    {
        due.Clear();
        lock (hookCmds_)
        {
            for (LinkedListNode<SendCmdAndData>? node = hookCmds_.First, next; node != null; node = next)
            {
                next = node.Next;
                var cmd = node.Value;

                // Answers are remembered for a while only, so that one must be looked for before the command is due again.
                if (RcvedEtag.isEtagRcved(RcvedEtag.StrMe, cmd.etag, cmd.cmdID, false))
                {
                    hookCmds_.Remove(node);
                    continue;
                }

                if (!cmd.isDue)
                {
                    continue;
                }

                due.Add(cmd);
                if (!cmd.countSend())
                {
                    hookCmds_.Remove(node);
                }
            }
        }

        foreach (var cmd in due)
        {
            if (cmd.kvMap._prepareCallback == null || tryPackAgain(cmd))
            {
                NetConnAdmin.Instance.sendCmdRequestToGateway(gatewayID, cmd);
            }
        }

        due.Clear();
    }

    public void cancelCmdResend(string gameID, int commandID)
    {
        lock (hookCmds_)
        {
            remove(queued => queued.cmdID == commandID && queued.gameID == gameID);
        }
    }

    public void cancelAllCmdResend()
    {
        lock (hookCmds_)
        {
            hookCmds_.Clear();
        }
    }

    /// <summary>
    /// Drops what the screen has asked that the player leaves, but for the farewell to a room, words to a friend, the end of a training and the
    /// question for a payment. They may still wait for a gateway: whoever sits in the room would begin the battle with him, the words stand in the
    /// talk already, and what he has earned or paid for is his. What has gone out may have been paid: only its own answer tells what he has left.
    /// </summary>
    public void forgetScreen()
    {
        lock (hookCmds_)
        {
            remove(static queued => queued.cmdID is not (LeaveTeam.ID or SendFriendChat.ID or EndComputerBattle.ID or GetPurchaseResult.ID)
                && !(queued.sendTimes > 0 && paid.Contains(queued.cmdID)));
        }
    }

    /// <summary>
    /// Drops what was asked of a battle's table and never answered, but for the farewell. With another gateway it would go out again, and the
    /// refusal would throw the player out of wherever he is then.
    /// </summary>
    public void forgetTable()
    {
        lock (hookCmds_)
        {
            remove(static queued => queued.targetNode?.StartsWith('C') == true && queued.cmdID != ExitTable.ID);
        }
    }

    /// <summary>Makes every queued command due at once, because another gateway is in use.</summary>
    public void resendAllNow()
    {
        lock (hookCmds_)
        {
            foreach (var cmd in hookCmds_)
            {
                cmd.lastSendWatch = null;
            }
        }
    }

    /// <summary>Tells a gateway which player this client is.</summary>
    public static void sendClentStatusCmd(string gatewayID, long playerID)
    {
        if (string.IsNullOrEmpty(gatewayID) || playerID == 0)
        {
            return;
        }

        NetConnAdmin.Instance.sendCmdRequest(
            gatewayID, gatewayID, CommonProject, ReportClientStatus.ID, new NetBuf(), ((Message)new ReportClientStatus(clientStatus(playerID))).toMap(),
            SendCmdAndData.overwriteIfCommandExists, null, 0, SendCmdAndData.DefaultRetryIntervalMS);
        Logger.Log($"sendClentStatusCmd to {gatewayID}");
    }

    /// <summary>Who this client is.</summary>
    public static ClientStatusPack clientStatus(long playerID) => new()
    {
        clientid_ = NetConnAdmin.Instance.clientNodeID,
        playerid_ = playerID,
        gameid_ = TableHeader.GameID,
        onlinestatus_ = 1,
        language_ = App.systemLanguage,
    };

    // Login, gateway list and version check don't say who the player is.
    private static bool isBeforeLogin(int commandID) => commandID is Login.ID or GetGateways.ID or CheckClientVersion.ID;

    // A command that can't be packed any more would fail at every send, so it is dropped.
    private bool tryPackAgain(SendCmdAndData cmd)
    {
        try
        {
            pack(cmd);
            return true;
        }
        catch (Exception e)
        {
            Logger.LogError($"dropped {cmd.gameID}:{cmd.cmdID}, can't be packed: {e}");
            lock (hookCmds_)
            {
                hookCmds_.Remove(cmd);
            }

            return false;
        }
    }

    private void pack(SendCmdAndData cmd)
    {
        lock (writeBuf_)
        {
            writeBuf_.flip();
            cmd.kvMap.pack(writeBuf_);
            cmd.data = writeBuf_.copy();
        }
    }

    private void remove(Func<SendCmdAndData, bool> unwanted)
    {
        for (LinkedListNode<SendCmdAndData>? node = hookCmds_.First, next; node != null; node = next)
        {
            next = node.Next;
            if (unwanted(node.Value))
            {
                hookCmds_.Remove(node);
            }
        }
    }
}
