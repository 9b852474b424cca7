using System.Net;
using System.Security.Cryptography.X509Certificates;

namespace Ostrel.Server;

/// <summary>A whole server: its stored data, everything that it answers, and its two nodes.</summary>
public sealed class ServerHost : IDisposable
{
    private const string GatewayID = "G00001", ComputeID = "C00001";
    private static readonly TimeSpan UpkeepEvery = TimeSpan.FromHours(1);

    private readonly Store store;
    private readonly GameServer server;
    private readonly BattleService battles;
    private readonly Timer upkeep;

    private ServerHost(string dataFolder, IPEndPoint address, X509Certificate2 certificate)
    {
        JsonManager.init();
        var data = new ScriptDataManager();
        var economy = Economy.Load();
        var book = new GoodsBook(data.goodsData);
        store = new Store(dataFolder);
        server = new GameServer(store);
        try
        {
            var holdings = new Holdings(store, economy);
            var tallies = new Tallies(store);
            var players = new Players(store, economy, book, holdings, tallies);
            var draws = new DrawService(server.Commands, store, players, economy, holdings, book, tallies, data);
            _ = new AccountService(server, store, players, economy, draws);
            _ = new TaskService(server.Commands, economy, holdings, tallies);
            _ = new GiftCodeService(server.Commands, dataFolder, holdings, book, tallies);
            _ = new LobbyService(server.Commands, store, players, economy, book, holdings, data);
            _ = new ProfileService(server.Commands, store, players, economy, holdings, data);
            _ = new GoodsService(server.Commands, economy, holdings, tallies, data);
            _ = new HeroService(server.Commands, store, players, economy, holdings, data);
            _ = new MailService(server.Commands, store, holdings);
            _ = new FriendService(server.Commands, store, server.Sessions, players, economy);
            Compute = server.Open(ComputeID, address.Port == 0 ? 0 : address.Port + 1, address.Address, certificate);
            _ = new ChatService(server.Commands, server.Sessions, players, holdings);
            _ = new RankingService(server.Commands, store, players, economy);
            _ = new FarmService(server.Commands, store, players, economy, holdings, book, tallies, data);
            battles = new BattleService(server, players, economy, holdings, tallies, data, ComputeID);
            _ = new MatchService(server, players, battles, Compute);
            Gateway = server.Open(GatewayID, address.Port, address.Address, certificate);
        }
        catch
        {
            server.Dispose();
            store.Dispose();
            throw;
        }

        upkeep = new Timer(_ => KeepUp(), null, UpkeepEvery, UpkeepEvery);
    }

    public Node Gateway { get; }

    public Node Compute { get; }

    /// <summary>A server for the game that runs in the same process, or on the same machine.</summary>
    public static ServerHost Start(string dataFolder) => Start(dataFolder, new IPEndPoint(IPAddress.Loopback, 0), null);

    /// <param name="certificate">Needed for an address that other machines reach.</param>
    public static ServerHost Start(string dataFolder, IPEndPoint address, X509Certificate2 certificate) => new(dataFolder, address, certificate);

    public void Dispose()
    {
        upkeep.Dispose();
        battles.Dispose();
        server.Dispose();
        store.Dispose();
    }

    private void KeepUp()
    {
        server.Post(() => server.Sessions.ForgetOld());
        try
        {
            store.BackUp();
        }
        catch (Exception e) when (e is IOException or Microsoft.Data.Sqlite.SqliteException)
        {
            Console.Error.WriteLine($"No backup was made: {e.Message}");
        }
    }
}
