using System.Net;
using System.Security.Cryptography.X509Certificates;

namespace Ostrel.Server;

/// <summary>A whole server: its stored data, everything that it answers, and its two nodes.</summary>
public sealed class ServerHost : IDisposable
{
    private const string GatewayID = "G00001", ComputeID = "C00001";
    private static readonly TimeSpan UpkeepEvery = TimeSpan.FromMinutes(1);
    private static readonly TimeSpan BackupEvery = TimeSpan.FromHours(1);

    private readonly Store store;
    private readonly GameServer server;
    private readonly BattleService battles;
    private readonly PresenceService arrivals;
    private readonly RankingService rankings;
    private readonly RaceTeams raceTeams;
    private readonly Activities activities;
    private readonly Tallies tallies;
    private readonly VipService vip;
    private readonly LetterService letters;
    private readonly Timer upkeep;
    private readonly Timer backup;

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
            var commands = server.Commands;
            var sessions = server.Sessions;

            // What several services share.
            var holdings = new Holdings(store, economy);
            tallies = new Tallies(store);
            var guildRules = RuleFile.Read<GuildRules>("guilds");
            var guildTechs = new GuildTechs(store, guildRules);
            var rise = new PowerRise(store);
            var players = new Players(store, economy, book, holdings, tallies, guildTechs, rise);
            var pool = new FighterPool(economy, holdings, data);
            battles = new BattleService(server, players, economy, holdings, tallies, new Medals(store, players, tallies), data, ComputeID);
            var presence = new Presence(sessions, battles);
            var mails = new MailService(commands, store, sessions, holdings);
            var guilds = new Guilds(store, sessions, players, presence, tallies, mails, guildRules);
            var shopRules = RuleFile.Read<ShopRules>("shop");
            var cards = new Cards(store, shopRules);
            activities = new Activities(dataFolder, book);
            var products = new Products(shopRules, activities);
            var news = new News(sessions, players);

            // Accounts and the people around them.
            var draws = new DrawService(commands, players, economy, holdings, book, tallies, pool, news);
            var raceRules = RuleFile.Read<RaceRules>("races");
            raceTeams = new RaceTeams(store, sessions, players, presence, book, mails, raceRules);
            var races = new RaceService(commands, store, sessions, players, presence, raceTeams, raceRules);
            _ = new AccountService(server, store, players, economy, draws, guilds, guildRules, products, raceTeams, races);
            vip = new VipService(commands, players, economy, book, tallies, mails, pool, news, data);
            var friends = new FriendService(commands, store, sessions, players, presence, economy);
            _ = new ProfileService(commands, store, players, economy, holdings, friends, data);
            _ = new ChatService(commands, sessions, players, holdings, guilds, raceTeams, news);
            rankings = new RankingService(commands, store, players, economy, rise, guilds, book, mails, RuleFile.Read<RankingRules>("rankings"));

            // What they own and do.
            _ = new GoodsService(commands, store, economy, holdings, tallies, news, data);
            _ = new HeroService(commands, store, players, economy, holdings, news, data);
            _ = new FarmService(commands, store, players, economy, holdings, book, tallies, guildTechs, friends, data);
            _ = new GiftCodeService(commands, dataFolder, holdings, book, tallies);
            var progress = new ActivityService(commands, store, holdings, book, tallies, activities);
            _ = new LotteryService(commands, store, players, holdings, book, activities, progress, new RedPacketService(commands, store, players, holdings, news, activities));
            _ = new ProductService(commands, store, players, economy, holdings, cards, vip, products, progress, news, dataFolder);
            var tasks = new TaskService(commands, economy, holdings, tallies, cards);
            var achievements = new AchievementService(commands, store, players, holdings, tallies, data, RuleFile.Read<AchievementRules>("achievements"));
            _ = new LobbyService(commands, store, players, economy, book, holdings, tasks, achievements, progress, data);

            battles.Finished += new RecordService(commands, store, players, economy, tallies).Expect;

            // Guilds.
            var guildWork = new GuildWorkService(commands, store, holdings, book, tallies, guilds, guildRules);
            _ = new GuildSearchService(commands, store, players, economy, holdings, guilds, guildRules);
            _ = new GuildMemberService(commands, store, players, presence, economy, holdings, guilds, guildWork, guildRules);
            _ = new GuildSettingsService(commands, store, economy, holdings, guilds, guildRules);
            _ = new GuildTechService(commands, holdings, guilds, guildTechs, guildRules);
            _ = new GuildShopService(commands, holdings, tallies, guilds, guildRules, pool);

            letters = new LetterService(dataFolder, mails, book, players, tallies);
            arrivals = new PresenceService(server, friends, guilds);
            arrivals.Arrived += GiveWhatIsDue;
            arrivals.Arrived += vip.Announce;

            Compute = server.Open(ComputeID, address.Port == 0 ? 0 : address.Port + 1, address.Address, certificate);
            _ = new MatchService(server, players, battles, Compute);
            Gateway = server.Open(GatewayID, address.Port, address.Address, certificate);
        }
        catch
        {
            server.Dispose();
            store.Dispose();
            throw;
        }

        upkeep = new Timer(_ => server.Post(KeepUp), null, TimeSpan.Zero, UpkeepEvery);
        backup = new Timer(_ => BackUp(), null, BackupEvery, BackupEvery);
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
        backup.Dispose();
        battles.Dispose();
        arrivals.Dispose();
        server.Dispose();
        store.Dispose();
    }

    /// <summary>Who is here gets what has become due; the others when they come.</summary>
    private void KeepUp()
    {
        server.Sessions.ForgetOld();
        rankings.PayPrizes();
        raceTeams.EndSeason();
        activities.Load();
        foreach (var client in server.Sessions.Here.ToArray())
        {
            GiveWhatIsDue(client.PlayerID);
        }
    }

    private void GiveWhatIsDue(long player)
    {
        tallies.AddDay(player, Tallies.Login);
        vip.Reward(player);
        letters.Deliver(player);
    }

    private void BackUp()
    {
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
