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
    private readonly PresenceService arrivals;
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
            var guildRules = RuleFile.Read<GuildRules>("guilds");
            var guildTechs = new GuildTechs(store, guildRules);
            var players = new Players(store, economy, book, holdings, tallies, guildTechs);
            battles = new BattleService(server, players, economy, holdings, tallies, data, ComputeID);
            var presence = new Presence(server.Sessions, battles);
            var guilds = new Guilds(store, server.Sessions, players, presence, tallies, guildRules);
            var draws = new DrawService(server.Commands, players, economy, holdings, book, tallies, data);
            _ = new AccountService(server, store, players, economy, draws, guilds, guildRules);
            _ = new TaskService(server.Commands, economy, holdings, tallies);
            _ = new GiftCodeService(server.Commands, dataFolder, holdings, book, tallies);
            _ = new LobbyService(server.Commands, store, players, economy, book, holdings, data);
            var friends = new FriendService(server.Commands, store, server.Sessions, players, presence, economy);
            _ = new ProfileService(server.Commands, store, players, economy, holdings, friends, data);
            _ = new GoodsService(server.Commands, economy, holdings, tallies, data);
            _ = new HeroService(server.Commands, store, players, economy, holdings, data);
            _ = new MailService(server.Commands, store, server.Sessions, holdings);
            Compute = server.Open(ComputeID, address.Port == 0 ? 0 : address.Port + 1, address.Address, certificate);
            _ = new ChatService(server.Commands, server.Sessions, players, holdings, guilds);
            _ = new RankingService(server.Commands, store, players, economy);
            _ = new FarmService(server.Commands, store, players, economy, holdings, book, tallies, guildTechs, data);
            var guildWork = new GuildWorkService(server.Commands, store, holdings, book, tallies, guilds, guildRules);
            _ = new GuildSearchService(server.Commands, store, players, economy, holdings, guilds, guildRules);
            _ = new GuildMemberService(server.Commands, store, players, presence, economy, holdings, guilds, guildWork, guildRules);
            _ = new GuildSettingsService(server.Commands, store, economy, holdings, guilds, guildRules);
            _ = new GuildTechService(server.Commands, holdings, guilds, guildTechs, guildRules);
            _ = new GuildShopService(server.Commands, players, economy, holdings, tallies, guilds, guildRules, data);
            arrivals = new PresenceService(server, friends, guilds);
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
        arrivals.Dispose();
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
