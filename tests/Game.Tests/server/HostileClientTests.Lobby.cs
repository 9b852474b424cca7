/*
 * Tests what a client can do to others outside a battle: take names, search, speak to the world,
 * hold links open, guess passwords, and repeat changes, friend requests or logins. Most tests
 * connect a peer, write rows straight into the store with server.Change where a crowd or a past is
 * needed, and then send requests with Ask. What is checked is a bound on time, memory, stored rows
 * or accepted requests, and often also that honest players still get what they ask for.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Http;
using System.Net.Sockets;
using Ostrel.Server;

namespace Ostrel.Game.Tests;

// What one of them does in the lobby, and the others don't notice.
public sealed partial class HostileClientTests
{
    /// <summary>
    /// World is the channel of a chat, Voice the kind of its content; battle chats use Voice too.
    /// </summary>
    private const byte World = 4, Voice = 2;

    /// <summary>
    /// IDs go up by one, so the next newcomer's name can be foreseen. Taking it is refused with the
    /// same code as a forbidden word.
    /// </summary>
    [Fact]
    public void Nobody_takes_the_name_of_the_next_newcomer()
    {
        var eve = server.Connect("eve");
        Assert.Equal(ErrorCodes.Ec_Exists_Bad_Word, rename(eve, $"Guest{eve.PlayerID + 1}"));

        // Names that were given before this rule stay.
        server.Change(store => store.Change("UPDATE player SET name = $2 WHERE id = $1", eve.PlayerID, $"guest{eve.PlayerID + 1}"));
        // The foreseen name is already taken here, in small letters. Ann must get in all the same,
        // with the ID right after Eve's, and Bob with the next.
        var ann = server.Connect("ann");
        Assert.Equal(eve.PlayerID + 1, ann.PlayerID);
        Assert.Equal(ann.PlayerID + 1, server.Connect("bob").PlayerID);
    }

    /// <summary>
    /// "Sigma" contains "gm" and "Badminton" contains "admin", so a plain search for these letters
    /// would refuse honest names. Case, underscores and digits around the word don't hide it, and
    /// the Chinese name has no gap after its title.
    /// </summary>
    [Theory]
    [InlineData("GM", false)]
    [InlineData("gm 01", false)]
    [InlineData("_Admin_", false)]
    [InlineData("客服小王", false)]
    [InlineData("Sigma", true)]
    [InlineData("Badminton", true)]
    public void Nobody_passes_for_who_runs_the_server(string name, bool isFree) =>
        Assert.Equal(isFree ? 0 : ErrorCodes.Ec_Exists_Bad_Word, rename(server.Connect("eve"), name));

    /// <summary>With so many players a look at each of them takes much longer.</summary>
    [Fact]
    public void No_search_keeps_the_others_waiting()
    {
        // Makes 200,001 players, 300000 to 500000. Power repeats every thousand, so rankings meet
        // many equals, and the highest ID has the latest battle.
        server.Change(static store => store.Change(
            """
            WITH RECURSIVE number (i) AS (SELECT 300000 UNION ALL SELECT i + 1 FROM number WHERE i < 500000)
            INSERT INTO player (id, name, level, power, last_battle, registered) SELECT i, 'Somebody' || i, 30, i % 1000, i, 0 FROM number
            """));
        server.Change(static store => store.Change(
            "INSERT INTO race_team (name, badge, area, creator, created, season, score) SELECT name, '', 1, id, 0, 999999, power FROM player WHERE id >= 300000"));
        server.Change(static store => store.Change("INSERT INTO race_member (player, team, joined) SELECT creator, id, 0 FROM race_team"));
        server.Change(static store => store.Change("INSERT INTO guild (name, badge) VALUES ('All', '')"));
        // Players 300000 to 300100 stay without a guild, 101 of 200,001, so whoever looks for such
        // players passes over nearly all.
        server.Change(static store => store.Change("INSERT INTO guild_member (player, guild, rank, joined) SELECT id, 1, 3, 0 FROM player WHERE id > 300100"));
        var eve = server.Connect("eve");
        // Numbers go up to int.MaxValue and one text is empty. "ody3" stands in the middle of the
        // names, where an index on their beginnings is no help.
        Message[] questions =
        [
            new GetPlayersToInvite(eve.PlayerID, 1), new GetPlayersToInvite(eve.PlayerID, int.MaxValue), new SearchPlayers(eve.PlayerID, "ody3"), new SearchPlayers(eve.PlayerID, ""),
            new GetPlayerRanking(0, 1, eve.PlayerID, 10), new GetPlayerRanking(1, int.MaxValue, eve.PlayerID, 10),
            new GetRaceRule(eve.PlayerID, 11, 10), new GetRaceMembers(eve.PlayerID, 200_000),
        ];
        foreach (var question in questions)
        {
            // The first round isn't timed, so that work done once doesn't count. The timed one
            // checks the error code, as a refusal would be quick as well.
            eve.Ask(question);
            Speed.Reaches(50, () => Assert.Equal(0, eve.Ask(question).getErrorCode()), question.ToString().Found());
        }

        // They still find whom they are for.
        string[] find(string text) => [.. SearchPlayers.Answer.read(eve.Ask(new SearchPlayers(eve.PlayerID, text))).players.Select(player => player.name_)];
        // "body" fits all of them, and the one with the latest battle and highest ID comes first.
        // A whole name finds its single owner, whatever its case.
        Assert.Equal("Somebody500000", find("body")[0]);
        Assert.Equal(["Somebody300007"], find("somebody300007"));
        Assert.Equal(0, GetPlayerRanking.Answer.read(eve.Ask(new GetPlayerRanking(0, 1, eve.PlayerID, 10))).mine.rank_);
    }

    /// <summary>They don't read, so all that waits for them stays in the server.</summary>
    [Fact]
    public void A_voice_for_the_world_is_there_once_however_many_hear_it()
    {
        const int listeners = 100, lines = 10;
        var eve = server.Connect("eve");
        for (var i = 0; i < listeners; i++)
        {
            server.Connect("listener" + i);
        }

        // A voice of 100,000 bytes is refused. One of 15,000 goes out before the measurement, so
        // that first-time allocations stay out of it.
        Assert.Equal(400, speak(100_000));
        speak(15_000);
        var before = GC.GetTotalAllocatedBytes();
        for (var i = 0; i < lines; i++)
        {
            Assert.Equal(0, speak(15_000));
        }

        Assert.InRange(GC.GetTotalAllocatedBytes() - before, 0, lines * listeners * 15_000 / 3);

        int speak(int bytes) => eve.Ask(new SendChannelChat(World, new ChartPack { contexttype_ = Voice, audio_ = new byte[bytes] })).getErrorCode();
    }

    [Fact]
    public async System.Threading.Tasks.Task Silent_links_from_one_address_keep_nobody_from_downloading()
    {
        var ann = server.Connect("ann");
        var package = GetClientPackages.Answer.read(ann.Ask(new GetClientPackages(ann.PlayerID, 0, 0))).packages.First();
        var silent = Enumerable.Range(0, 100).Select(_ => new TcpClient(new IPEndPoint(IPAddress.Parse("127.0.0.9"), 0))).ToList();
        silent.ForEach(link => link.Connect(IPAddress.Loopback, new Uri(package.url_).Port));
        using var http = new HttpClient { Timeout = TimeSpan.FromSeconds(10) };
        Assert.Equal(package.size_, (await http.GetByteArrayAsync(package.url_)).Length);
        silent.ForEach(link => link.Dispose());
    }

    /// <summary>
    /// Eleven addresses with five wrong tries each make 55. Fifty are answered as wrong, and the
    /// last address is turned away five times though it is new, so tries are counted for the name
    /// as well as for the address.
    /// </summary>
    [Fact]
    public void A_password_is_guessed_from_no_number_of_addresses_and_its_owner_still_gets_in()
    {
        const LoginPack.LoginType named = LoginPack.LoginType.USERNAME;
        using var ann = new Peer(server.Host.Gateway.Port);
        ann.LogIn("Ann", named, "right");
        Assert.Equal(ann.PlayerID, ann.LogIn("Ann", named, "right").player.playerid_);
        var refused = 0;
        for (var i = 2; i < 13; i++)
        {
            using var eve = new Peer(server.Host.Gateway.Port, from: $"127.0.0.{i}");
            for (var j = 0; j < 5; j++)
            {
                // A wrong password is an error too, so the text of the comment tells the two
                // refusals apart.
                refused += logIn(eve, "wrong", "eve").getErrorComment()?.StartsWith("Too many", StringComparison.Ordinal) == true ? 1 : 0;
            }
        }

        Assert.Equal(5, refused);
        using var other = new Peer(server.Host.Gateway.Port, from: "127.0.0.99");
        // With the name locked, even the right password fails from the device "eve", while the
        // device "Ann" gets in from the same address.
        Assert.NotEqual(0, logIn(other, "right", "eve").getErrorCode());
        Assert.Equal(0, logIn(other, "right", "Ann").getErrorCode());

        // Eve lives next door, and has used up the tries of their address.
        using var home = new Peer(server.Host.Gateway.Port, from: "127.0.0.2");
        Assert.Equal(0, logIn(home, "right", "Ann").getErrorCode());

        static NetBeanKVMap logIn(Peer from, string password, string device) =>
            from.Ask(new Login(new LoginPack { logintype_ = (byte)named, playername_ = "Ann", serialnumber_ = device, password_ = password }));
    }

    /// <summary>Each answer to a change is stored for an hour, in case it has to be given again.</summary>
    [Fact]
    public void Whoever_changes_something_all_the_time_fills_no_disk()
    {
        var eve = server.Connect("eve");
        for (var i = 0; i < 1100; i++)
        {
            Assert.Equal(0, eve.Ask(new ChangeNameOrImage(eve.PlayerID, "", "default:h_zhongshenzhiwang")).getErrorCode());
        }

        // Of 1100 answers given within the hour at most 800 may still be stored, and at least 256
        // must be, so that recent ones can be repeated.
        var stored = 0L;
        server.Change(store => stored = store.Number("SELECT count(*) FROM answer"));
        Assert.InRange(stored, 256, 800);

        // Nor who does so with one client after the other.
        server.Connect("eve");
        // A new client of the same player lets the answers to the former one go; ten rows at most
        // remain.
        server.Change(store => stored = store.Number("SELECT count(*) FROM answer"));
        Assert.InRange(stored, 1, 10);
    }

    /// <summary>
    /// A hundred different players are asked once each, so no refusal comes from a repeated
    /// request. Exactly 50 requests are accepted.
    /// </summary>
    [Fact]
    public void Nobody_asks_everybody_to_be_his_friend()
    {
        var eve = server.Connect("eve");
        server.Change(static store => store.Change(
            "WITH RECURSIVE number (i) AS (SELECT 300000 UNION ALL SELECT i + 1 FROM number WHERE i < 300099) INSERT INTO player (id, name, registered) SELECT i, 'Somebody' || i, 0 FROM number"));
        Assert.Equal(50, Enumerable.Range(300_000, 100).Count(other => eve.Ask(new ApplyForFriend(eve.PlayerID, other, "hi")).getErrorCode() == 0));
    }

    [Fact]
    public void Who_comes_and_goes_all_the_time_is_soon_no_news_any_more()
    {
        var (ann, eve) = (server.Connect("ann"), server.Connect("eve"));
        server.Change(store => store.Change("INSERT INTO friend (player, friend) VALUES ($1, $2), ($2, $1)", ann.PlayerID, eve.PlayerID));
        for (var i = 0; i < 50; i++)
        {
            eve.Ask(new Logout(null));
            eve.LogIn("eve");
        }

        // Ann's question brings in what was waiting for her. Of a hundred comings and goings she
        // may be told 5 to 20: the first are still news, the rest are kept from her.
        ann.Ask(new GetBackpack(ann.PlayerID));
        Assert.InRange(ann.Heard.Count(static packet => packet.isRequest()), 5, 20);
    }

    private static int rename(Peer player, string name) => player.Ask(new ChangeNameOrImage(player.PlayerID, name, "")).getErrorCode();
}
