namespace Ostrel.Game.Tests;

/// <summary>The game's own client classes at a server. There is one account in a process.</summary>
internal sealed class TestClient : IDisposable
{
    /// <summary>An earlier connect can hold the line until it is given up after 15 seconds.</summary>
    private const int PatienceMS = 40_000;

    private readonly TestBattle battle = new();
    private readonly UINetCom lobby = new();

    public TestClient(TestServer server, CommandLayer.ResponseListener tableAnswers, CommandLayer.UIResponseListener lobbyAnswers)
    {
        CommandLayer.Instance.setResponseListener(tableAnswers, lobbyAnswers);
        CommandLayer.Instance.setRequestListener(Net);
        NetPerference.Instance.load([new NetPerference.GatewayInfo(server.Host.Gateway.ID, "127.0.0.1", server.Host.Gateway.Port)]);
    }

    public NetComponent Net { get; } = new();

    public void Dispose()
    {
        NetConnAdmin.Instance.stopAll();
        NetResolution.Instance.resetCache();
        NetGatewayRequest.Instance.cancelAllCmdResend();
        NetPerference.Instance.playerID = 0;
        App.Instance.logicVerFromServer = 0;
        CommandLayer.Instance.setRequestListener(null);
        CommandLayer.Instance.setResponseListener(null, null);
        battle.Dispose();
    }

    /// <summary>Lets the client work until something has come.</summary>
    public void WaitFor(Func<bool> isThere, string? what = null) => Assert.True(
        SpinWait.SpinUntil(
            () =>
            {
                Net.fixedUpdate(null!);
                lobby.rcvCmd();
                Thread.Sleep(5);
                return isThere();
            },
            PatienceMS),
        what);
}
