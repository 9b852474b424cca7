/*
 * Runs the client's network components against a GameServer in the same process, or hands them
 * made-up commands through receive. Patience.Until repeats step(), which lets the client send and
 * receive once, until the expected call or command has come. CallRecorder takes the place of the
 * screens and keeps the names and arguments of the calls made to them. Much of the client's state
 * lives in singletons and static fields, so Dispose has to set it back before the next test.
 */
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>The client's side of the servers, with a real one behind it.</summary>
public sealed class NetComponentTests : IDisposable
{
    private readonly TestBattle battle = new();
    private readonly GameServer server = new();
    private readonly NetComponent net = new();
    private readonly UINetCom lobby = new();
    private readonly CallRecorder told;

    /// <summary>
    /// `told` hears the calls meant for the lobby's screens. The recorder of the other listener is
    /// dropped here; tests that look at it install their own, which replaces both listeners at
    /// once.
    /// </summary>
    public NetComponentTests()
    {
        CommandLayer.Instance.setResponseListener(CallRecorder.Of<CommandLayer.ResponseListener>(out _), CallRecorder.Of<CommandLayer.UIResponseListener>(out told));
    }

    /// <summary>
    /// The client's links are stopped and its waiting commands cancelled before the server goes, so
    /// nothing tries to reach a server that is disposed.
    /// </summary>
    public void Dispose()
    {
        NetConnAdmin.Instance.stopAll();
        NetResolution.Instance.resetCache();
        NetGatewayRequest.Instance.cancelAllCmdResend();
        (NetPerference.Instance.playerID, NetPerference.Instance.computeNodeID_) = (0, null);
        App.battleStarted_ = false;
        App.Instance.logicVerFromServer = 0;
        CommandLayer.Instance.setRequestListener(null);
        CommandLayer.Instance.setResponseListener(null, null);
        server.Dispose();
        battle.Dispose();
    }

    [Fact]
    public void A_login_goes_out_and_its_answer_comes_back()
    {
        LoginPack? sent = null;
        server.Commands.Answer((ClientRequest _, Login login) =>
        {
            sent = login.login;
            return new Login.Answer(new PlayerLPack { playerid_ = 77, name_ = "Ann" }, null, [], null, new ComPack(), 9, new PlayerInfoPack(), 5);
        });
        // The gateway list is the client's way to the server: Open gives the port, and the id must
        // be the same on both sides.
        NetPerference.Instance.load([new NetPerference.GatewayInfo("G00001", "127.0.0.1", server.Open("G00001").Port)]);

        net.userLogin(new LoginPack { playername_ = "ann", accountkey_ = "secret" });
        // Since step() returns true, it can stand before && and runs once for each look at the
        // condition.
        Patience.Until(() => step() && told.names.Contains("loginOK"));

        // The serial number was not set above; the client adds it to the pack before sending.
        Assert.Equal(("ann", "secret", Device.UniqueId), (sent.Found().playername_, sent.accountkey_, sent.serialnumber_));
        var args = told.the("loginOK");
        // Argument 4 is the error, 0 for success, and argument 7 is the 5 that ends the server's
        // answer.
        Assert.Equal((77L, 0, 5L), (((PlayerLPack)args[0].Found()).playerid_, args[4], args[7]));
        Assert.Equal(9, App.Instance.logicVersion);
        Assert.Equal((77L, "Ann"), (NetPerference.Instance.playerID, NetPerference.Instance.playerName_));
    }

    /// <summary>Each change of screens drops what the one before has asked.</summary>
    [Fact]
    public void Who_leaves_a_room_or_a_training_or_writes_to_a_friend_without_a_link_is_heard_as_soon_as_he_has_one()
    {
        List<int> heard = [];
        server.Commands.Take<GetMails>((_, _) => heard.Add(GetMails.ID));
        server.Commands.Take<LeaveTeam>((_, _) => heard.Add(LeaveTeam.ID));
        server.Commands.Take<SendFriendChat>((_, _) => heard.Add(SendFriendChat.ID));
        server.Commands.Take<EndComputerBattle>((_, _) => heard.Add(EndComputerBattle.ID));
        // No gateway is known yet, so the four commands have to wait in the queue.
        net.send(new GetMails(77, 0));
        net.send(new LeaveTeam(77, OstrelTable.TwoAgainstTwo, (byte)ModelType.Group, null, 1));
        net.send(new SendFriendChat(77, 78, new FriendChartPack()));
        net.send(new EndComputerBattle(1, 77, 5, 0, 1));
        // Of the four waiting commands this drops GetMails alone; the other three must outlive it.
        net.cancelAllCmdResend();
        NetPerference.Instance.load([new NetPerference.GatewayInfo("G00001", "127.0.0.1", server.Open("G00001").Port)]);
        Patience.Until(() => step() && heard.Count > 2);
        // The order counts too: the three arrive as they were sent.
        Assert.Equal([LeaveTeam.ID, SendFriendChat.ID, EndComputerBattle.ID], heard);
    }

    /// <summary>Only the answer tells how many diamonds are left.</summary>
    [Fact]
    public void Who_leaves_the_shop_while_the_link_is_lost_still_hears_what_he_has_paid()
    {
        List<int> heard = [];
        // The handlers of this server note the commands but give no answer. At the end of the
        // block it is disposed, and the link breaks with both commands unanswered.
        using (var lost = new GameServer())
        {
            open(lost, "G00001");
            net.send(new GetMails(77, 0));
            net.send(new BuyGoods(1, 77, (short)Goods.GoodsType.Prop, 1, 1, 0));
            Patience.Until(() => step() && heard.Count == 2);
        }

        // Emptied so that the list holds just what is sent again to the second server.
        heard.Clear();
        net.cancelAllCmdResend();
        open(server, "G00002");
        Patience.Until(() => step() && heard.Count > 0);
        // GetMails was cancelled with the change of screens; BuyGoods goes out a second time
        // because its answer is still owed.
        Assert.Equal([BuyGoods.ID], heard);

        void open(GameServer gateway, string id)
        {
            gateway.Commands.Take<GetMails>((_, _) => heard.Add(GetMails.ID));
            gateway.Commands.Take<BuyGoods>((_, _) => heard.Add(BuyGoods.ID));
            NetPerference.Instance.load([new NetPerference.GatewayInfo(id, "127.0.0.1", gateway.Open(id).Port)]);
        }
    }

    /// <summary>The match can follow the answer so fast that the screen asks after the room once more. It would do so until the battle is over.</summary>
    [Fact]
    public void Who_is_called_to_a_table_asks_no_more_after_his_room()
    {
        List<int> heard = [];
        server.Commands.Take<SyncTeam>((_, _) => heard.Add(SyncTeam.ID));
        server.Commands.Take<GetMails>((_, _) => heard.Add(GetMails.ID));
        // Waits in the queue for want of a link, until joinTable in the next step has to take it
        // out.
        net.syncTeam(77, OstrelTable.OneAgainstOne, (byte)ModelType.Personal, new TeamGroupPack(), 1);
        net.joinTable(new NodeInfoPack { nodeid_ = "C00001", ip_ = 0x7f000001, port_ = 1 }, new TeamGroupPack(), 5);
        // Sent last as a marker: when it arrives alone, the older SyncTeam is no longer waiting
        // before it.
        net.send(new GetMails(77, 0));
        NetPerference.Instance.load([new NetPerference.GatewayInfo("G00001", "127.0.0.1", server.Open("G00001").Port)]);
        Patience.Until(() => step() && heard.Count > 0);
        Assert.Equal([GetMails.ID], heard);
    }

    /// <summary>To begin anew would drop what the table has told already, and perhaps the battle's start.</summary>
    [Fact]
    public void Who_is_called_to_his_table_twice_joins_it_once()
    {
        List<long> heard = [];
        server.Commands.Take<JoinTable>((_, join) => heard.Add(join.team.Found().teamgroupid_));
        // The address is an int with the first byte highest: 0x7f000001 is 127.0.0.1.
        NodeInfoPack table = new() { nodeid_ = "C00001", ip_ = 0x7f000001, port_ = server.Open("C00001").Port };
        net.joinTable(table, new TeamGroupPack { teamgroupid_ = 1 }, 5);
        net.joinTable(table, new TeamGroupPack { teamgroupid_ = 2 }, 5);
        Patience.Until(() => step() && heard.Count > 0);
        // The team group ids tell the two calls apart; 1 shows that the first join went on and the
        // second did not take its place.
        Assert.Equal(1, heard[0]);
    }

    /// <summary>The server gives the experience once, and its answer may come while the battle is taken down.</summary>
    [Fact]
    public void Who_leaves_a_training_reads_at_once_what_he_has_learnt()
    {
        // The answer carries the operation's id back, together with the 130 that is looked for at
        // the end.
        server.Commands.Answer((ClientRequest _, EndComputerBattle end) => new EndComputerBattle.Answer(30, 130, 200, 4, end.operationID));
        NetPerference.Instance.load([new NetPerference.GatewayInfo("G00001", "127.0.0.1", server.Open("G00001").Port)]);
        // The link must be up first, so that the command goes out at once.
        Patience.Until(() => step() && NetResolution.Instance.getOKGateway() != null);
        var tag = net.send(new EndComputerBattle(1, 77, 5, 0, 1));
        // Only `net` is driven here, not `lobby`, so the answer arrives but lies unread. The last
        // argument false merely asks whether the tag is known and does not note it.
        Patience.Until(() =>
        {
            net.fixedUpdate(battle.manager);
            return RcvedEtag.isEtagRcved(RcvedEtag.StrMe, tag, EndComputerBattle.ID, false);
        });

        // The battle is taken down while the answer is still unread; the lobby's next rcvCmd must
        // find it all the same.
        NetComManager.Instance.cleanup(App.QuitMode.BattleEnd);
        lobby.rcvCmd();
        Assert.Equal(130, told.the("pvcShowDownRes")[1]);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void Only_who_is_logged_in_hears_that_he_is_elsewhere(bool hasGone, int heard)
    {
        CommandLayer.Instance.setResponseListener(CallRecorder.Of<CommandLayer.ResponseListener>(out var dismissed), CallRecorder.Of<CommandLayer.UIResponseListener>(out _));
        net.userLogin(new LoginPack { playername_ = "ann", accountkey_ = "secret" });
        // No server answers this login, so the player's id is set by hand as an answer would have
        // done.
        NetPerference.Instance.playerID = 77;
        if (hasGone)
        {
            net.logout();
        }

        // The word names this client's own node id, so the outcome depends on the logout alone.
        Message word = new KickOut(NetConnAdmin.Instance.clientNodeID);
        net.receive(arrived(KickOut.ID, word.toMap()));

        Assert.Equal(heard, dismissed.names.Count(static name => name == "kickOutPlayer"));
    }

    [Fact]
    public void A_command_that_can_not_be_read_costs_no_other()
    {
        Faults.Expect("can't be handled");
        List<int> handled = [];
        // The handler throws for the damaged map, which holds 1 under KEY1. The backpack's answer
        // reads 0 there and goes on to the lobby.
        var poller = new CommandPoller([], command =>
        {
            handled.Add(command.kvMap.getInt(NetBeanKVMap.KEY1) == 0 ? command.cmdID : throw new InvalidDataException());
            return lobby.receive(command);
        });
        var damaged = new NetBeanKVMap();
        damaged.setInt(NetBeanKVMap.KEY1, 1);

        poller.handleAll([arrived(GetFriends.ID, damaged), arrived(GetBackpack.ID, ((Message)new GetBackpack.Answer(new BackpackPack(), [])).toMap())]);

        // The damaged command came first, so this shows that its exception did not end the loop
        // over the rest.
        Assert.Equal([GetBackpack.ID], handled);
        told.the("backpack");
    }

    [Fact]
    public void Every_answer_has_one_reader_and_every_broadcast_is_heard()
    {
        // Three components share the incoming commands, and `claims` holds the ids that each one
        // takes.
        IReadOnlySet<int>[] readers = [net.claims, lobby.claims, new KingNetComponent().claims];
        foreach (var type in typeof(Message).Assembly.GetTypes().Where(type => typeof(Message).IsAssignableFrom(type)))
        {
            // ID has to be a constant for this to work. A message without one counts as 0, which
            // matters only if it is an Answer or a Broadcast.
            var id = (int?)type.GetField("ID")?.GetRawConstantValue() ?? 0;
            // With no reader an answer would be lost, and with two it would be unclear who gets
            // it. Types with other names pass both checks.
            Assert.True(type.Name != "Answer" || readers.Count(reader => reader.Contains(id)) == 1, type.FullName);
            Assert.True(type.Name != "Broadcast" || lobby.hears(id), type.FullName);
        }
    }

    /// <summary>Each answer with an error, what the screens hear, and whether later commands still count.</summary>
    public static TheoryData<int, int, string?, MsgID?, bool> Errors() => new()
    {
        { GetMails.ID, ErrorCodes.Ec_Gone, null, MsgID.ShowPlayerLeave, false },
        { GetMails.ID, ErrorCodes.EC_Service_Unavailable, " 1700000000000 ", MsgID.ServiceUnavailable, false },
        { GetMails.ID, ErrorCodes.EC_Service_Unavailable, "soon", MsgID.ShowError, true },
        { GetMails.ID, ErrorCodes.Ec_Escape, "90", MsgID.ShowError, true },
        { JoinTeam.ID, ErrorCodes.Ec_Escape, "90", MsgID.EscapePunishment, false },
        { JoinTeam.ID, ErrorCodes.Ec_Escape, null, MsgID.ShowError, true },
        { Login.ID, ErrorCodes.Ec_Bad_Password, null, null, true },
    };

    /// <summary>
    /// The comment of an error decides how it is told. Service_Unavailable with " 1700000000000 "
    /// is a number despite the blanks, gives ServiceUnavailable and returns false; with "soon" it
    /// becomes a plain ShowError and returns true. An Ec_Escape with "90" means a punishment for
    /// JoinTeam, but a plain error for GetMails.
    /// </summary>
    [Theory]
    [MemberData(nameof(Errors))]
    public void Errors_reach_the_screens(int commandID, int error, string? comment, MsgID? expected, bool goesOn)
    {
        var map = new NetBeanKVMap();
        map.setErrorCode(error);
        map.setErrorComment(comment);
        var command = arrived(commandID, map);

        // JoinTeam is read by `net` and the other commands of the table by `lobby`. The result
        // says whether the commands after this one are still handled.
        Assert.Equal(goesOn, commandID == JoinTeam.ID ? net.receive(command) : lobby.receive(command));

        // With all ids given, rcvMsg yields whichever message waits for the screens, or null if
        // there is none.
        Assert.Equal(expected, battle.manager.rcvMsg(MsgDir.Logic2UI, [.. Enum.GetValues<MsgID>()])?.id);
        // A refused login posts no message, as its row expects null; the screen gets the error as
        // argument 4 of loginOK.
        if (commandID == Login.ID)
        {
            Assert.Equal(error, told.the("loginOK")[4]);
        }
    }

    /// <summary>A creep that reaches the other king then asks who leads him.</summary>
    [Theory]
    [InlineData(CommandLayer.RoundStep.Battle, MsgID.ShowPlayerLeave)]
    [InlineData(CommandLayer.RoundStep.Showdown, null)]
    public void After_the_end_nobody_misses_his_table(CommandLayer.RoundStep step, MsgID? expected)
    {
        // The step is set straight on the table, so the same refusal is judged once during the
        // fight and once after it.
        battle.table.roundInfo.step_ = (byte)step;
        var map = new NetBeanKVMap();
        map.setErrorCode(ErrorCodes.Ec_Gone);
        new KingNetComponent().receive(arrived(ControlKing.ID, map));
        Assert.Equal(expected, battle.manager.rcvMsg(MsgDir.Logic2UI, [.. Enum.GetValues<MsgID>()])?.id);
    }

    /// <summary>With a slow link he looks for the next battle by then.</summary>
    [Theory]
    [InlineData("C00001", MsgID.ShowPlayerLeave)]
    [InlineData(null, null)]
    public void A_table_that_was_left_refuses_nobody_any_more(string? table, MsgID? expected)
    {
        // The refusal below comes from C00001. It counts while that is still the player's table,
        // and is dropped once he has none.
        NetPerference.Instance.computeNodeID_ = table;
        var map = new NetBeanKVMap();
        map.setErrorCode(ErrorCodes.Ec_Gone);
        net.receive(new RcvCmdAndData("C00001", "QVRN", ReportBattle.ID, map, 0));
        Assert.Equal(expected, battle.manager.rcvMsg(MsgDir.Logic2UI, [.. Enum.GetValues<MsgID>()])?.id);

        // Unasked, as soon as his link to it opens.
        lobby.receive(new RcvCmdAndData("C00001", "QVRN", CommandCatalogue.BroadcastFrame, map, 0));
        Assert.Equal(expected, battle.manager.rcvMsg(MsgDir.Logic2UI, [.. Enum.GetValues<MsgID>()])?.id);
    }

    [Fact]
    public void Notices_of_a_battle_wait_until_its_scene_is_up()
    {
        CommandLayer.Instance.setResponseListener(CallRecorder.Of<CommandLayer.ResponseListener>(out var table), null);
        // Without a table the notices would be dropped instead of kept, as the next test shows.
        NetPerference.Instance.computeNodeID_ = "C00001";
        App.battleStarted_ = false;
        hearOfFood(1);
        hearOfFood(2);
        Assert.Empty(table.calls);
        App.battleStarted_ = true;
        // The kept notices are handed out here in the order of their arrival, without a new one
        // having to come.
        net.rcvCmd();
        Assert.Equal([1, 2], table.calls.Select(call => call.args[2]));
        // Once the scene is up, a notice goes through receive at once.
        hearOfFood(3);
        Assert.Equal([1, 2, 3], table.calls.Select(call => call.args[2]));
    }

    /// <summary>Whoever still asks a battle that is over hears of its end again, and may have left it by then.</summary>
    [Fact]
    public void What_the_last_battle_told_late_is_no_news_of_the_next()
    {
        CommandLayer.Instance.setResponseListener(CallRecorder.Of<CommandLayer.ResponseListener>(out var table), null);
        NetPerference.Instance.computeNodeID_ = null;
        App.battleStarted_ = false;
        // He has no table now, so this notice must not be kept for the battle that begins below.
        hearOfFood(1);
        NetPerference.Instance.computeNodeID_ = "C00001";
        App.battleStarted_ = true;
        hearOfFood(2);
        Assert.Equal(2, table.the("foodAdded")[2]);
    }

    /// <summary>With a wrong clock every build step would end early.</summary>
    [Fact]
    public void Each_battle_measures_its_servers_clock_anew()
    {
        // By the usual reckoning of the four times, ((41000 - 1000) + (41000 - 1000)) / 2, the
        // clocks are 40000 apart. That must not outlast the change of tables.
        NetNtp.consider(new NetNtp.TimeStamp(1000, 41000, 41000, 1000));
        net.saveComputeNode("C00001", "127.0.0.1", 1, 0);
        NetConnAdmin.Instance.stopCompute();
        Assert.Equal(0, NetNtp.timeOffset());
    }

    /// <summary>Whoever leaves a battle still hears of it for a moment.</summary>
    [Fact]
    public void What_an_earlier_battle_told_is_no_news_in_the_next()
    {
        CommandLayer.Instance.setResponseListener(CallRecorder.Of<CommandLayer.ResponseListener>(out var table), null);
        void arrive(Message notice) => net.receive(arrived(notice.frameID, notice.toMap()));
        var start = new ReadyForBattle.Notice(new RoundInfoPack(), new(), new(), new(), new(), new(), new QVRNTablePack { tableid_ = 7 });

        NetPerference.Instance.computeNodeID_ = "C00001";
        App.battleStarted_ = false;
        // Comes before the start of the new battle, so it belongs to an earlier one and must not
        // reach the screens.
        arrive(new EndBattle.Notice(new(), 0, new QVRNStatPack(), null));
        arrive(start);
        // Falls between two starts. The second start must not wipe it out, and it waits until the
        // scene is up.
        arrive(new AddFood.Notice(5, 20, 1, 0));
        arrive(start);
        App.battleStarted_ = true;
        try
        {
            // This arrival brings out the kept notice too, which gives the two foodAdded at the
            // end of the list.
            arrive(new AddFood.Notice(5, 20, 2, 0));
        }
        finally
        {
            App.battleStarted_ = false;
            // Dispose does not set the table's id back, so it is done here even if a step above
            // throws.
            NetPerference.Instance.tableID_ = 0;
        }

        // Both starts go through at once, ahead of the food that arrived between them, and the
        // earlier battle's end is missing.
        Assert.Equal(["buildStart", "buildStart", "foodAdded", "foodAdded"], table.names);
    }

    /// <summary>Also when the battle's end is the first that he hears then: his field would stand still, and no king fall.</summary>
    [Fact]
    public void Who_plays_on_without_a_server_is_told_so_and_when_it_is_back()
    {
        CommandLayer.Instance.setResponseListener(CallRecorder.Of<CommandLayer.ResponseListener>(out var screens), null);
        // Nothing is expected to listen on port 1, so the link to this gateway can't come up.
        NetPerference.Instance.load([new NetPerference.GatewayInfo("G00001", "127.0.0.1", 1)]);
        NetPerference.Instance.computeNodeID_ = "C00001";
        App._pvc = false;
        try
        {
            CommandSender.toTable(new BuildFighter(new PlayerMonsterPack(), new RoundInfoPack(), 0, 0, 0));

            Patience.Until(() => step() && screens.names.Contains("networkDisconnected"));

            App.battleStarted_ = true;
            UIBlockCommand.Instance.responsedFromComputer();
            // The battle's end arrives while the client still counts as cut off; the return of the
            // link must be told even so.
            var end = new EndBattle.Notice(new(), 0, new QVRNStatPack(), null);
            net.receive(arrived(end.frameID, ((Message)end).toMap()));
            // The old link under this id has to go before the list is loaded with the same id and
            // the server's real port.
            NetConnAdmin.Instance.stop("G00001", true);
            NetPerference.Instance.load([new NetPerference.GatewayInfo("G00001", "127.0.0.1", server.Open("G00001").Port)]);
            Patience.Until(() => step() && screens.names.Contains("networkConnected"));
        }
        finally
        {
            // This singleton is not among those that Dispose sets back.
            UIBlockCommand.Instance.responsedFromComputer();
        }
    }

    /// <summary>He saw their fighters only when the fight began.</summary>
    [Fact]
    public void Who_finds_his_link_again_asks_what_the_others_have_built_meanwhile()
    {
        CommandLayer.Instance.setResponseListener(CallRecorder.Of<CommandLayer.ResponseListener>(out var table), null);
        var node = server.Open("C00001");
        net.saveComputeNode(node.ID, "127.0.0.1", node.Port, 0);
        Assert.True(NetConnAdmin.Instance.getOneConn(node.ID, out var link));
        Patience.Until(() => step() && link.getConnState() == ConnState.ConnectOK);
        // One more step after the link is up lets the client take note of it before the battle
        // begins.
        step();
        App.battleStarted_ = true;
        step();
        // The first link of a battle is no return, so there is nothing to catch up on yet.
        Assert.DoesNotContain("needSync", table.names);

        // Breaks the link during the battle; the client has to build it up again by itself and
        // then ask.
        link.stop(true);
        Patience.Until(() => step() && table.names.Contains("needSync"));
    }

    /// <summary>
    /// The gold marks the notice: it comes back as argument 2 of foodAdded, so tests can tell one
    /// from another.
    /// </summary>
    private void hearOfFood(int gold)
    {
        var notice = new AddFood.Notice(5, 20, gold, 0);
        net.receive(arrived(notice.frameID, ((Message)notice).toMap()));
    }

    private static RcvCmdAndData arrived(int commandID, NetBeanKVMap map) => new("A00000", "QVRN", commandID, map, 0);

    /// <summary>
    /// Drives both components once as a frame of the game would. The short sleep leaves time for
    /// the server and the sockets.
    /// </summary>
    private bool step()
    {
        net.fixedUpdate(battle.manager);
        lobby.rcvCmd();
        Thread.Sleep(5);
        return true;
    }
}
