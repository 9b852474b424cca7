using System.Security.Cryptography;
using System.Text.Json;

namespace Ostrel.Server;

/// <summary>Everything that the server answers, and what becomes due by the clock.</summary>
internal sealed class Services : IDisposable
{
    /// <summary>Nobody knows it better.</summary>
    private static readonly TimeSpan LikelyPause = TimeSpan.FromMinutes(5);

    /// <summary>How often <see cref="KeepUp"/> and <see cref="GiveToNext"/> are called.</summary>
    public static readonly TimeSpan UpkeepEvery = TimeSpan.FromMinutes(1), GiveEvery = TimeSpan.FromMilliseconds(200);

    private static readonly JsonSerializerOptions withFields = new() { IncludeFields = true };

    private readonly Activities activities;
    private readonly RankingService rankings;
    private readonly RaceTeams raceTeams;
    private readonly VipService vip;
    private readonly Guilds guilds;
    private readonly LetterService letters;
    private readonly OperatorNews messages;
    private readonly InvitationService invitations;
    private readonly PresenceService arrivals;
    private readonly GameServer server;

    /// <summary>What is done bit by bit, in turn.</summary>
    private readonly Action[] chores;
    private uint chore;

    /// <summary>Who is here and may have something due.</summary>
    private readonly Queue<long> due = new();
    private int dueAtOnce;

    /// <param name="dataFolder">Where whoever runs the server writes files of his own.</param>
    /// <param name="battleNode">The id of the node that speaks for tables.</param>
    /// <param name="pace">How many times as fast as people play battles may go.</param>
    /// <param name="referees">None where the players are believed.</param>
    /// <param name="isForOne">Nobody else will ever look for a battle here.</param>
    public Services(GameServer server, Store store, string dataFolder, string battleNode, double pace, Referees? referees, bool isForOne = false)
    {
        JsonManager.init();
        var data = new ScriptDataManager();
        foreach (var package in new Packages(dataFolder).All())
        {
            data.upgradeGoodsData(package.Goods?.Records ?? "");
        }

        var economy = Economy = Economy.Load(isForOne);
        var book = new GoodsBook(data.goodsData);
        var guildRules = RuleFile.Read<GuildRules>("guilds");
        var raceRules = RuleFile.Read<RaceRules>("races");
        var shopRules = RuleFile.Read<ShopRules>("shop");
        this.server = server;
        var sessions = server.Sessions;
        sessions.Prices = HashOf(economy.Prices, economy.Draws, economy.Farm, economy.Vip, guildRules, data.goodsData);

        var holdings = new Holdings(store, economy);
        var tallies = Tallies = new Tallies(store);
        var guildTechs = new GuildTechs(store, guildRules);
        var rise = new PowerRise(store);
        Players = new Players(store, economy, book, holdings, tallies, guildTechs, rise);
        var meetings = new Meetings(store);
        Battles = new BattleService(server, Players, economy, holdings, tallies, new Medals(store, Players, tallies), meetings, data, battleNode, pace, referees);

        var presence = new Presence(sessions, Battles);
        var news = new News(sessions, Players);
        var mails = new MailService(store, sessions, holdings);
        var sent = new PrizesSent(store);
        guilds = new Guilds(store, sessions, Players, presence, tallies, mails, guildRules);
        raceTeams = new RaceTeams(store, sessions, Players, presence, book, mails, sent, raceRules);
        var pool = new FighterPool(store, economy, holdings, data);
        var cards = new Cards(store, shopRules);
        activities = new Activities(dataFolder, book);
        var products = new Products(shopRules, book, activities, dataFolder);

        var draws = new DrawService(Players, economy, holdings, book, tallies, pool, news);
        var races = new RaceService(store, sessions, Players, presence, raceTeams, raceRules);
        var friends = new FriendService(store, sessions, Players, presence, economy);
        var tasks = new TaskService(economy, holdings, tallies, cards);
        var achievements = new AchievementService(store, Players, holdings, tallies, data, RuleFile.Read<AchievementRules>("achievements"));
        var progress = new ActivityService(store, holdings, book, tallies, activities, products);
        var packets = new RedPacketService(store, Players, holdings, news, activities);
        var records = new RecordService(store, Players, economy, tallies);
        var guildWork = new GuildWorkService(store, holdings, book, tallies, guilds, guildRules);
        vip = new VipService(Players, economy, book, tallies, mails, pool, news, data);
        rankings = new RankingService(store, Players, economy, rise, guilds, book, mails, sent, RuleFile.Read<RankingRules>("rankings"));
        messages = new OperatorNews(dataFolder, sessions, news, tallies);
        invitations = new InvitationService(dataFolder, Players, holdings, tallies);
        var codes = new GiftCodeService(dataFolder, holdings, book, tallies, invitations);
        Service[] all =
        [
            new AccountService(server, store, Players, economy, draws, guilds, guildRules, products, raceTeams, races, messages, codes, invitations, dataFolder),
            new ProfileService(store, Players, economy, holdings, tallies, friends, RuleFile.Read<NameRules>("names"), data),
            new LobbyService(store, Players, economy, book, holdings, tasks, achievements, progress, tallies, data),
            friends, mails, new ChatService(sessions, Battles, Players, holdings, guilds, raceTeams, news),
            tasks, achievements, rankings, vip, records, races,
            new GoodsService(store, economy, holdings, tallies, news, data), new HeroService(store, Players, economy, holdings, news, data),
            new FarmService(store, Players, economy, holdings, book, tallies, guildTechs, friends, data), draws,
            codes, invitations,
            new ProductService(store, Players, economy, holdings, cards, vip, products, progress, news),
            progress, packets, new LotteryService(store, Players, holdings, book, activities, progress, packets),
            new GuildSearchService(store, Players, economy, holdings, guilds, guildRules),
            new GuildMemberService(store, Players, presence, economy, holdings, guilds, guildWork, guildRules),
            new GuildSettingsService(store, economy, holdings, guilds, guildRules), guildWork,
            new GuildTechService(holdings, guilds, guildTechs, guildRules), new GuildShopService(economy, holdings, tallies, guilds, guildRules.Shop, pool),
        ];
        foreach (var service in all)
        {
            service.AddTo(server.Commands);
        }

        chores = [Tallies.ForgetOld, rankings.EndDay, raceTeams.EndSeason, meetings.ForgetOld];
        RaceBattles = new RaceBattles(store, raceTeams, races, raceRules);
        Battles.Finished += RaceBattles.Count;
        Battles.Finished += records.Expect;
        Battles.Missed += player => mails.Send(player, MailTexts.Store(MailTexts.BattleMissed), []);
        letters = new LetterService(dataFolder, mails, book, Players, tallies);
        arrivals = new PresenceService(server, friends, guilds);
        arrivals.Arrived += GiveWhatIsDue;
        arrivals.Arrived += vip.Announce;
    }

    /// <summary>When players should come again to a server that ends, as clients read it.</summary>
    public static string TimeToReturn => new DateTimeOffset(Clock.Now + LikelyPause).ToUnixTimeMilliseconds().ToString();

    public Economy Economy { get; }

    public Players Players { get; }

    public BattleService Battles { get; }

    public Tallies Tallies { get; }

    /// <summary>A player has come, or has been here for another minute.</summary>
    public event Action<long>? Given;

    public RaceBattles RaceBattles { get; }

    /// <summary>The server ends: players return from their battles, and everybody else learns when to come again.</summary>
    public void SayGoodbye()
    {
        var again = TimeToReturn;
        foreach (var client in server.Sessions.Here)
        {
            client.Refuse(Sessions.ServiceNode, Battles.Has(client.PlayerID) ? ErrorCodes.Ec_Gone : ErrorCodes.EC_Service_Unavailable, again);
        }
    }

    public void Dispose()
    {
        Battles.Dispose();
        arrivals.Dispose();
    }

    /// <summary>Belongs between two commands, each minute. Who isn't here gets his things when he comes.</summary>
    public void KeepUp()
    {
        activities.Load();

        if (due.Count == 0)
        {
            foreach (var client in server.Sessions.Here)
            {
                due.Enqueue(client.PlayerID);
            }

            dueAtOnce = (due.Count / (int)(UpkeepEvery / GiveEvery)) + 1;
        }
    }

    /// <summary>
    /// A little of all that the clock brings, each by itself: nobody's command has to wait for a thousand gifts, or for the end of a month.
    /// </summary>
    public void GiveToNext()
    {
        server.Sessions.ForgetOld();
        server.Post(chores[chore++ % chores.Length]);
        guilds.TellChanged(server.Post);
        arrivals.TellNext();
        for (var i = 0; i < dueAtOnce && due.TryDequeue(out var player); i++)
        {
            if (server.Sessions.ClientOf(player)?.IsHere == true)
            {
                // Each by himself: what goes wrong with one is no other's business.
                server.Post(() =>
                {
                    Tallies.Add(player, Tallies.Online, (long)UpkeepEvery.TotalSeconds);
                    GiveWhatIsDue(player);
                });
            }
        }
    }

    /// <summary>The same in every run of the server.</summary>
    private static long HashOf(params object[] rules) =>
        BitConverter.ToInt64(SHA256.HashData(JsonSerializer.SerializeToUtf8Bytes(rules, withFields)));

    private void GiveWhatIsDue(long player)
    {
        Tallies.AddDay(player, Tallies.Login);
        vip.Reward(player);
        invitations.Thank(player);
        Battles.ReturnCards(player);
        letters.Deliver(player);
        messages.Deliver(player);
        Given?.Invoke(player);
    }
}
