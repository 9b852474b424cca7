using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ostrel.Server;

/// <summary>Who may speak for which player. Guests are known by a secret of their device, others by name and password.</summary>
internal sealed class AccountService(
    GameServer server, Store store, Players players, Economy economy, DrawService draws, Guilds guilds, GuildRules guildRules, Products products,
    RaceTeams raceTeams, RaceService races, OperatorNews messages, GiftCodeService codes, InvitationService invitations, string folder) : Service
{
    public const int LogicVersion = 11;
    private const int MostNameLength = 64;

    private readonly OperatorFile<Settings> settings = new(folder, "settings.json", new Settings(false, false, null));

    private readonly TryLimit tries = new(5, TimeSpan.FromMinutes(10));

    /// <summary>Of one name, from all addresses together. Devices that have been in before don't count, so nobody can lock a player out.</summary>
    private readonly TryLimit triesOfStrangers = new(50, TimeSpan.FromHours(1));

    /// <summary>
    /// Wrong ones of one address for all names, from devices that were never in: the most usual password opens one account out of some hundred.
    /// </summary>
    private readonly TryLimit guesses = new(100, TimeSpan.FromHours(1));

    /// <summary>Of one address: a whole class may come together. Whoever plays on the server's own machine may have as many as he likes.</summary>
    private readonly TryLimit newAccounts = new(100, TimeSpan.FromHours(5));

    /// <param name="RealNames">Players can prove their names.</param>
    /// <param name="OfficialSite">The settings lead to the game's page.</param>
    /// <param name="Update">A newer version: its number, size, address and SHA-1, with semicolons between them.</param>
    private sealed record Settings(bool RealNames, bool OfficialSite, string? Update) : IJsonOnDeserialized
    {
        private const int Parts = 4;

        public void OnDeserialized()
        {
            if (Update != null && Update.Split(';').Length < Parts)
            {
                throw new JsonException("\"update\" lacks something: VERSION;SIZE;ADDRESS;SHA-1");
            }
        }
    }

    public void AddTo(CommandTable commands)
    {
        commands.Answer((ClientRequest _, CheckClientVersion _) => new CheckClientVersion.Answer(settings.Read().Update ?? ""));
        commands.Answer((ClientRequest request, GetGateways _) => new GetGateways.Answer(new([request.Link.PlaceOf(request.Link.Node)])));
        commands.Take<Login>((request, login) => LogIn(request, login.login));
        commands.Take<Logout>((request, _) => LogOut(request));

        // There is nobody here who could send a code to a telephone or a mailbox.
        commands.Answer((ClientRequest _, GetAccountKey _) => new GetAccountKey.Answer(-1, ""));
        commands.TakePlayer<VerifyAccountKey>(Bind);

        // A client is known by its id, whatever it says of itself.
        commands.Take<ReportClientStatus>((_, _) => { });
    }

    private void LogIn(ClientRequest request, LoginPack? login)
    {
        if (login == null)
        {
            throw new Refusal(ErrorCodes.Ec_Bad_UserNamePwd);
        }

        if (IsTooOld(login.clientversion_))
        {
            // An offer from before this server's own version would lead him nowhere, and his game would say nothing of it.
            var offer = settings.Read().Update;
            throw new Refusal(ErrorCodes.Ec_Update, offer == null || IsTooOld(offer.Split(';')[0]) ? $"{ClientInfo.version};;;" : offer);
        }

        switch ((LoginPack.LoginType)login.logintype_)
        {
            case LoginPack.LoginType.GUEST when login.serialnumber_ != "":
                LogInGuest(request, login);
                break;
            case LoginPack.LoginType.USERNAME when login.playername_.Trim() is { Length: > 0 and <= MostNameLength } name && login.password_ != "":
                LogInNamed(request, name, login);
                break;
            default:
                throw new Refusal(ErrorCodes.Ec_Bad_UserNamePwd);
        }
    }

    /// <summary>The first two numbers of a version stand for the rules, by which all clients of a battle have to compute.</summary>
    private static bool IsTooOld(string version) => Version.TryParse(version, out var theirs) && Version.Parse(ClientInfo.version) is var ours
        && (theirs.Major, theirs.Minor).CompareTo((ours.Major, ours.Minor)) < 0;

    private void LogInGuest(ClientRequest request, LoginPack login)
    {
        var secret = SHA256.HashData(Encoding.UTF8.GetBytes($"{login.serialnumber_}\n{login.playername_}"));
        var name = "guest:" + Convert.ToHexString(secret);
        var player = store.Number("SELECT player FROM account WHERE name = $1", name);
        if (player == 0)
        {
            player = Create(request, login);
            store.Change("INSERT INTO account (name, player) VALUES ($1, $2)", name, player);
        }

        Welcome(request, player);
    }

    /// <summary>The first login with a name makes the account.</summary>
    private void LogInNamed(ClientRequest request, string name, LoginPack login)
    {
        var password = login.password_;
        name = "name:" + name;
        if (Find(name) is { } account)
        {
            var device = DeviceOf(login, account.Player);
            var isKnown = store.Number("SELECT count(*) FROM known_device WHERE player = $1 AND device = $2", account.Player, device) > 0;
            var (address, isLocal) = (request.Link.PeerAddress.ToString(), IPAddress.IsLoopback(request.Link.PeerAddress));

            // Nobody can lock another one's player out: neither from elsewhere, nor a neighbour at the same address.
            var who = $"{(isKnown ? device : address)} {name}";
            if (tries.IsReached(who))
            {
                throw new Refusal(ErrorCodes.Ec_Too_Many_Tries, "Too many tries: wait ten minutes.");
            }

            if (!isKnown && (triesOfStrangers.IsReached(name) || guesses.IsReached(address)))
            {
                throw new Refusal(ErrorCodes.Ec_Too_Many_Tries, "Too many tries for this name or from this address: wait an hour, or come from a device that you have used before.");
            }

            var isTried = server.Defer(request, (name, password), () => account.Password.Matches(password), isRight =>
            {
                if (!isRight)
                {
                    if (!isKnown && !isLocal)
                    {
                        guesses.Count(address);
                    }

                    throw new Refusal(ErrorCodes.Ec_Bad_Password);
                }

                tries.Forgive(who);
                RememberDevice(login, account.Player);
                Welcome(request, account.Player);
            });
            if (isTried)
            {
                tries.Count(who);
                if (!isKnown)
                {
                    triesOfStrangers.Count(name);
                }
            }

            return;
        }

        // Before the work for it, too: or an address could keep the processors busy with names that it never gets.
        CheckNewAccounts(request);
        server.Defer(request, (name, password), () => PasswordHash.Make(password), made =>
        {
            if (Find(name) != null)
            {
                // Somebody was faster.
                throw new Refusal(ErrorCodes.Ec_Bad_UserNamePwd);
            }

            var player = Create(request, login);
            store.Change("INSERT INTO account (name, player, salt, hash, iterations) VALUES ($1, $2, $3, $4, $5)",
                name, player, made.Salt, made.Hash, made.Iterations);
            RememberDevice(login, player);
            Welcome(request, player);
        });
    }

    /// <summary>Clients draw the number once for each device and tell nobody else. Whoever reads the store can't use what stands there.</summary>
    private static string DeviceOf(LoginPack login, long player) => Digest.Of($"{login.serialnumber_}\n{player}");

    private void RememberDevice(LoginPack login, long player)
    {
        if (!string.IsNullOrEmpty(login.serialnumber_))
        {
            store.Change("INSERT OR IGNORE INTO known_device (player, device) VALUES ($1, $2)", player, DeviceOf(login, player));
        }
    }

    /// <summary>Gives a guest's player a name and a password, so that he is found from other devices, too.</summary>
    private void Bind(ClientRequest request, VerifyAccountKey account)
    {
        var player = request.Client.PlayerID;
        var name = "name:" + account.address?.Trim();
        if (account.address?.Trim() is not { Length: > 0 and <= MostNameLength } || string.IsNullOrEmpty(account.key) || !MayBind(player, name))
        {
            request.Answer(new VerifyAccountKey.Answer(0));
            return;
        }

        // Logins carry the digest of what the player typed.
        var password = PasswordDigest.Of(account.key);
        server.Defer(request, (name, password), () => PasswordHash.Make(password), made =>
        {
            var isFree = MayBind(player, name);
            if (isFree)
            {
                store.Change("INSERT INTO account (name, player, salt, hash, iterations) VALUES ($1, $2, $3, $4, $5)",
                    name, player, made.Salt, made.Hash, made.Iterations);
            }

            request.Answer(new VerifyAccountKey.Answer((byte)(isFree ? 1 : 0)));
        });
    }

    private bool MayBind(long player, string name) =>
        Find(name) == null && store.Number("SELECT count(*) FROM account WHERE player = $1 AND name LIKE 'name:%'", player) == 0;

    private long Create(ClientRequest request, LoginPack login)
    {
        CheckNewAccounts(request);
        newAccounts.Count(request.Link.PeerAddress.ToString());
        return players.Create(login.language_);
    }

    private void CheckNewAccounts(ClientRequest request)
    {
        if (!IPAddress.IsLoopback(request.Link.PeerAddress) && newAccounts.IsReached(request.Link.PeerAddress.ToString()))
        {
            throw new Refusal(ErrorCodes.Ec_Too_Many_Tries, "Too many new accounts from this address: try again later.");
        }
    }

    private (long Player, PasswordHash Password)? Find(string name) => store.List(
        "SELECT player, salt, hash, iterations FROM account WHERE name = $1",
        row => ((long, PasswordHash)?)(row.GetInt64(0), new PasswordHash(row.GetFieldValue<byte[]>(1), row.GetFieldValue<byte[]>(2), row.GetInt32(3))),
        name).SingleOrDefault();

    private void Welcome(ClientRequest request, long id)
    {
        if (server.Sessions.ClientOf(id) is { } other && other != request.Client)
        {
            other.Tell(request.Target, new KickOut(other.ID));
        }

        server.Sessions.Begin(request.Client, id);
        var player = players.Find(id);
        var login = players.ToLogin(player);
        draws.Describe(login);
        login.racestep_ = races.Step;
        login.maintaincemessage_ = messages.Running;
        login.cdkey_ = codes.OfferTo(id);
        login.shareappenabled_ = (byte)(invitations.IsOpen ? 1 : 0);
        var (realNames, officialSite, _) = settings.Read();
        (login.realnameenabled_, login.officialwebenabled_) = ((byte)(realNames ? 1 : 0), (byte)(officialSite ? 1 : 0));
        var mine = guilds.Of(id);
        request.Answer(new Login.Answer(
            login, mine is { } own ? guilds.ToPack(own.Guild) : null, players.Heroes(id), mine is { } place ? guilds.ToPack(place.Member) : null, Common(), LogicVersion,
            players.ToOwnInfo(player), raceTeams.TeamOf(id)));
    }

    private void LogOut(ClientRequest request)
    {
        server.Sessions.End(request.Client);
        request.Answer();
    }

    private ComPack Common() => new()
    {
        changenamediamond_ = economy.Prices.NameDiamonds,
        herocollectneeddiamond_ = economy.Prices.HeroDiamonds,
        herocollectneedspiritsoul_ = economy.Prices.HeroSpiritSouls,
        monstercollectneedspiritsoul_ = economy.Draws.SpiritSouls,
        monstercollecttenneedspiritsoul_ = economy.Draws.TenSpiritSouls,
        monstercollectneeddiamond_ = economy.Draws.Diamonds,
        monstercollecttenneeddiamond_ = economy.Draws.TenDiamonds,
        sellgoodsspiritsoul_ = economy.Prices.SaleSpiritSouls,
        pagesize_ = economy.PageSize,
        jointostrelneedlevel_ = guildRules.JoinLevel,
        changeostrelnameneeddiamond_ = guildRules.NameDiamonds,
        changemonsterdayofweek_ = economy.Week.ChangeDay,
        initgold_ = economy.Battle.StartGold,
        recroundid_ = economy.Battle.LeastRecordedRound,
        maxprophesycount_ = economy.Battle.Prophecies,

        // The search counts down to the computer, in battles of all three sizes.
        jointeamwaitingsec_ = new LinkedList<short>(Enumerable.Repeat((short)economy.Battle.ComputersAfterSeconds, 3)),
        join2v2needlevel_ = economy.Battle.LevelFor2v2,
        join4v4needlevel_ = economy.Battle.LevelFor4v4,
        vipmonstercollect_ = [.. economy.Vip.Diamonds.Select((_, level) => (byte)(level >= economy.Vip.DrawDiscountLevel ? 1 : 0))],
        hotsalegoods_ = products.Hot,
        productlist_ = new LinkedList<ProductPack>(products.Offered),
    };
}
