using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>A new guest's way from the login to the lobby, with the client's own classes.</summary>
public sealed class LobbyEntryTests : IDisposable
{
    /// <summary>An earlier connect can hold the line until it is given up after 15 seconds.</summary>
    private const int PatienceMS = 40_000;

    private readonly string folder = Directory.CreateTempSubdirectory("ostrel").FullName;
    private readonly TestBattle battle = new();
    private readonly ServerHost host;
    private readonly NetComponent net = new();
    private readonly UINetCom lobby = new();
    private readonly CallRecorder told;

    public LobbyEntryTests()
    {
        host = ServerHost.Start(folder);
        CommandLayer.Instance.setResponseListener(CallRecorder.Of<CommandLayer.ResponseListener>(out _), CallRecorder.Of<CommandLayer.UIResponseListener>(out told));
        NetPerference.Instance.load([new NetPerference.GatewayInfo(host.Gateway.ID, "127.0.0.1", host.Gateway.Port)]);
    }

    public void Dispose()
    {
        NetConnAdmin.Instance.stopAll();
        NetResolution.Instance.resetCache();
        net.cancelAllCmdResend();
        NetPerference.Instance.playerID = 0;
        App.Instance.logicVerFromServer = 0;
        CommandLayer.Instance.setRequestListener(null);
        CommandLayer.Instance.setResponseListener(null, null);
        host.Dispose();
        battle.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_new_guest_reaches_the_lobby_and_what_it_shows()
    {
        net.guestLogin(LoginPack.LoginType.GUEST, LoginPack.DistributeType.UNKNOWN);
        hear("loginOK");
        var login = (PlayerLPack)told.the("loginOK")[0];
        Assert.True(login.playerid_ > 200000);
        Assert.NotEmpty((LinkedList<HeroEquipmentPack>)told.the("loginOK")[1]);

        var player = login.playerid_;
        (string answer, Action ask)[] way =
        [
            ("getSignInCalendarRes", () => net.getSignInCalendar(player)),
            ("backpack", () => net.backpack(player)),
            ("getLobbyShowTagRes", () => net.QueryLobbyShowTag(player)),
            ("getClientResList", () => net.getClientResList(player, 10, 0)),
            ("getFriendsRes", () => net.getFriends(player, 101)),
            ("offlineChatsRes", () => net.offlineChats(player, 1)),
            ("getMailsRes", () => net.getMails(player)),
            ("refreshPlayerRes", () => net.refreshPlayer(player)),
        ];
        foreach (var (answer, ask) in way)
        {
            ask();
            hear(answer);
        }

        Assert.Equal(31, ((LinkedList<GoodsPack>)told.the("getSignInCalendarRes")[4]).Count);
        Assert.NotEmpty((LinkedList<GoodsPack>)told.the("backpack")[1]);
    }

    private void hear(string answer) => Assert.True(
        SpinWait.SpinUntil(
            () =>
            {
                net.fixedUpdate(null);
                lobby.rcvCmd();
                Thread.Sleep(5);
                return told.names.Contains(answer);
            },
            PatienceMS),
        answer);
}
