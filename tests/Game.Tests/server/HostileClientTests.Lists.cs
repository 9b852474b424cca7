/*
 * Sends the server requests that are costly by their size or their number, and bounds what they
 * cost the others in milliseconds, refused frames or allocated bytes. The timing tests share one
 * path: Take empties the host's Traffic, a request is sent and waited for, and a second Take gives
 * the longest delay since then; without the first Take, earlier work would count too. Requests
 * with long lists are made by reflection, where full fills the lists and fits tells whether the
 * result still goes into one client frame. The limits for tries and for addresses are tested
 * directly, without a server.
 */
using System.Diagnostics;
using System.Net;
using System.Reflection;
using Ostrel.Server;

namespace Ostrel.Game.Tests;

// Whoever says much, or only that much will come.
public sealed partial class HostileClientTests
{
    /// <summary>
    /// Tries the request types that carry a list, in the middle of a battle, since commands for a
    /// table need a room. The types in leftOut are skipped because the later ones still need that
    /// battle.
    /// </summary>
    [Fact]
    public void The_longest_list_keeps_nobody_waiting()
    {
        var (ann, eve) = (server.Connect("ann"), server.Connect("eve"));
        var room = battle(ann, eve);
        var strange = new StrangeValues(3);
        foreach (var type in StrangeValues.requests.Except(leftOut).Where(type => type.GetConstructors().Any(made => made.GetParameters().Any(hasLists))))
        {
            Message ask(int length) => strange.request(type, (name, kind) => name == "playerID" ? eve.PlayerID : full(kind, length));
            var length = (int)short.MaxValue;
            // Starts at 32767 and takes a tenth off until the request fits: 32767, 29490, 26541
            // and so on. The loop relies on a request with empty lists fitting into a frame.
            while (!fits(ask(length)))
            {
                length = length * 9 / 10;
            }

            var request = ask(length);
            var values = request.toMap();
            // A command for a table has to name player and room in its header and goes to the
            // compute node; the others go to ServiceNode without one.
            var isForTable = CommandCatalogue.Requests.Any(command => command.ID == request.frameID && command.Target == CommandTarget.Table);
            if (isForTable)
            {
                new TableHeader(eve.PlayerID, room, 1).write(values);
            }

            // The best of five rounds counts, so a pause for garbage collection in one of them
            // fails nothing, while a command that is slow by itself is slow in all five. Send
            // doesn't wait for an answer, so the question for the gateways that follows on the
            // same link tells when to read the time.
            var best = Enumerable.Range(0, 5).Min(_ =>
            {
                server.Host.Traffic.Take();
                eve.Send(request.frameID, values, isForTable ? server.Host.Compute.ID : ServiceNode, eve.NextTag());
                eve.Ask(new GetGateways(0));
                return server.Host.Traffic.Take().Longest.TotalMilliseconds;
            });
            Assert.True(best < 10, $"{type.Name} with {length} entries: {best:0.0} ms");
        }
    }

    /// <summary>Friends have written to one who doesn't come back.</summary>
    [Fact]
    public void Many_lines_that_wait_make_the_next_one_no_slower()
    {
        var (ann, bob) = (server.Connect("ann"), server.Connect("bob"));
        server.Change(store =>
        {
            store.Change("INSERT INTO friend (player, friend) VALUES ($1, $2), ($2, $1)", ann.PlayerID, bob.PlayerID);
            // Bob's ID is the one parameter here, so he is sender and receiver of all 300,000
            // lines. They wait for the same player to whom Ann writes next.
            store.Change("WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 300000) INSERT INTO friend_chat (time, sender, receiver, type) SELECT i, $1, $1, 1 FROM n", bob.PlayerID);
        });
        Message line = new SendFriendChat(ann.PlayerID, bob.PlayerID, new FriendChartPack { playerid_ = bob.PlayerID, contexttype_ = 1, context_ = "hello" });
        Speed.Reaches(5, () => longestOf(ann, line));
    }

    /// <summary>Each of them shows how many are ahead of it.</summary>
    [Fact]
    public void A_search_among_many_guilds_keeps_nobody_waiting()
    {
        var eve = server.Connect("eve");
        // Makes 50,001 players, 300000 to 350000, each as strong as his ID. Every one then gets a
        // guild with his own ID and is its single member, so a guild's place follows from its
        // number.
        server.Change(static store => store.Change(
            "WITH RECURSIVE number (i) AS (SELECT 300000 UNION ALL SELECT i + 1 FROM number WHERE i < 350000) INSERT INTO player (id, name, power, registered) SELECT i, 'Head' || i, i, 0 FROM number"));
        server.Change(static store => store.Change("INSERT INTO guild (id, name, badge) SELECT id, 'Guild' || id, '' FROM player WHERE id >= 300000"));
        server.Change(static store => store.Change("INSERT INTO guild_member (player, guild, rank, joined) SELECT id, id, 1, 0 FROM player WHERE id >= 300000"));
        Message search = new GetGuilds(eve.PlayerID, 1, "Guild3401");
        // "Guild3401" fits Guild340100 to Guild340199. Guild340199 has 350000 - 340199 = 9801
        // stronger ones ahead and is number 9802; Guild340100 has 9900 ahead and is number 9901.
        // That makes the hundred places from 9802 on.
        Assert.Equal(Enumerable.Range(9802, 100), GetGuilds.Answer.read(eve.Ask(search)).guilds.Select(static guild => guild.index_));
        Speed.Reaches(10, () => longestOf(eve, search));
    }

    /// <summary>The server was started anew, or their provider has mended his cable.</summary>
    [Fact]
    public void When_many_come_back_together_the_others_are_heard_in_between()
    {
        const int many = 300;
        string[] clients = [.. Enumerable.Range(0, many).Select(number => server.Connect($"player {number}").ID)];
        var ann = server.Connect("ann");
        // Everybody gets Ann as a friend, so that she is told when one of them comes back.
        server.Change(store => store.Change("INSERT INTO friend (player, friend) SELECT id, $1 FROM player WHERE id <> $1", ann.PlayerID));
        server.Restart();
        ann = server.Connect("ann");
        var others = Array.ConvertAll(clients, client => new Peer(server.Host.Gateway.Port, client));
        Array.ForEach(others, static other => other.Ask(new GetGateways(0)));

        // Counts the packets that reach Ann while she waits for an answer of her own; most is the
        // largest heap between two answers. Heard must be cleared each time, or the same packets
        // would count twice.
        var (heard, most) = (0, 0);
        while (heard < many)
        {
            ann.Ask(new GetGateways(0));
            (heard, most) = (heard + ann.Heard.Count, Math.Max(most, ann.Heard.Count));
            ann.Heard.Clear();
        }

        Array.ForEach(others, static other => other.Dispose());
        // If the server dealt with all 300 before it listened to Ann, one heap would hold 300. At
        // most 150 are allowed.
        Assert.InRange(most, 1, many / 2);
    }

    /// <summary>How long it keeps everybody waiting, in milliseconds.</summary>
    private double longestOf(Peer player, Message request)
    {
        // The first Take throws away what was measured before. The error code is checked because a
        // quick refusal would otherwise pass for a quick answer.
        server.Host.Traffic.Take();
        Assert.Equal(0, player.Ask(request).getErrorCode());
        return server.Host.Traffic.Take().Longest.TotalMilliseconds;
    }

    /// <summary>Her link would be closed when it is full, and she would lose her battle.</summary>
    [Fact]
    public void Nobody_floods_another_one_out_of_a_battle()
    {
        // This server hides the field of the same name, so battle gets it as an argument; the
        // overload without one would seat the players on the other server.
        using var server = new TestServer(pace: 1);
        var (ann, eve) = (server.Connect("ann"), server.Connect("eve"));
        var room = battle(server, ann, eve);
        var refused = 0;
        // A thousand voices of 20,000 bytes make 20 million bytes for Ann's link. Between 100 and
        // 500 may pass, the rest must be refused, and Ann must still get an answer afterwards.
        for (var i = 0; i < 1000; i++)
        {
            var values = ((Message)new SendBattleChat(Voice, 0, new byte[20_000])).toMap();
            new TableHeader(eve.PlayerID, room, 1).write(values);
            refused += eve.Ask(SendBattleChat.ID, values, server.Host.Compute.ID).getErrorCode() == 0 ? 0 : 1;
        }

        Assert.Equal(0, ann.Ask(new GetBackpack(ann.PlayerID)).getErrorCode());
        Assert.InRange(refused, 500, 900);

        // Another client makes her no quieter.
        var again = server.Connect("eve");
        // The new client has to join the room before it can speak there, with the same two headers
        // as in battle: 0 at the end for the join, 1 for what follows.
        var join = ((Message)new JoinTable(1, "", 0, "", 0, 0, 0, null)).toMap();
        new TableHeader(again.PlayerID, room, 0).write(join);
        again.Ask(JoinTable.ID, join, server.Host.Compute.ID);
        var heard = 0;
        for (var i = 0; i < 100; i++)
        {
            var values = ((Message)new SendBattleChat(Voice, 0, new byte[20_000])).toMap();
            new TableHeader(again.PlayerID, room, 1).write(values);
            heard += again.Ask(SendBattleChat.ID, values, server.Host.Compute.ID).getErrorCode() == 0 ? 1 : 0;
        }

        // At least 20 of the 100 must be refused, although this client has sent no voice before.
        Assert.InRange(heard, 0, 80);
    }

    /// <summary>Each frame may be a million bytes long. Hundreds of links that only say so must not take room for it.</summary>
    [Fact]
    public void Who_only_begins_a_long_frame_takes_no_memory()
    {
        const int links = 100;
        var eves = Enumerable.Range(0, links).Select(_ => new Peer(server.Host.Gateway.Port)).ToList();
        // One answered question per link first, so that what a link needs for itself is allocated
        // before the measurement begins.
        eves.ForEach(static eve => eve.Ask(new GetGateways(0)));
        var before = GC.GetTotalAllocatedBytes();
        // Read with the highest byte first, the four bytes announce 15 * 65536 = 983,040 bytes, of
        // which a single one follows. No answer will come, so the pause gives the server time to
        // read them.
        eves.ForEach(static eve => eve.Send([0, 15, 0, 0, (byte)'?']));
        Thread.Sleep(500);
        // Allows 10 million bytes for all links, where room for the announced frames would take 98
        // million. The total of allocated bytes never falls, so a collection in between hides
        // nothing.
        Assert.InRange(GC.GetTotalAllocatedBytes() - before, 0, links * 100_000);
        eves.ForEach(static eve => eve.Dispose());
    }

    /// <summary>Fifty guests may stand in one invitation, and each host has others.</summary>
    [Fact]
    public void Counting_tries_takes_no_longer_for_thousands()
    {
        // One try is allowed per hour, so none of the 50,000 names runs out during the test. The
        // first name must still be known at the end: speed may not come from forgetting.
        var limit = new TryLimit(1, TimeSpan.FromHours(1));
        var began = Stopwatch.GetTimestamp();
        for (var i = 0; i < 50_000; i++)
        {
            limit.Count($"eve {i}");
        }

        Assert.InRange(Stopwatch.GetElapsedTime(began), TimeSpan.Zero, TimeSpan.FromSeconds(2));
        Assert.True(limit.IsReached("eve 0"));
    }

    /// <summary>
    /// An IPv4 address stands for itself, also when it is wrapped in IPv6. An IPv6 address is cut
    /// to its first 64 bits, but loopback stays whole, where the cut would leave "::".
    /// </summary>
    [Theory]
    [InlineData("203.0.113.7", "203.0.113.7")]
    [InlineData("::ffff:203.0.113.7", "203.0.113.7")]
    [InlineData("2001:db8:1:2:3:4:5:6", "2001:db8:1:2::")]
    [InlineData("::1", "::1")]
    public void A_house_full_of_addresses_counts_as_one(string address, string house) =>
        Assert.Equal(IPAddress.Parse(house), AddressLimit.HouseOf(IPAddress.Parse(address)));

    /// <summary>
    /// Four of the longest frames pass at once; the fifth to the eighth wait up to one, two, three
    /// and four seconds. The bounds are 0.9 seconds wide because time goes on while the test runs.
    /// </summary>
    [Fact]
    public void Who_floods_the_server_waits_for_it_and_not_his_neighbours()
    {
        const int Frame = ClientFrame.MaxLength, Login = 4000, Voice = 13_000;
        var (limit, school, flood) = (new AddressLimit(100), IPAddress.Parse("203.0.113.7"), new Allowance());
        limit.TryEnter(school);
        Assert.All(Enumerable.Range(0, 4), _ => Assert.Equal(TimeSpan.Zero, limit.Hear(school, flood, Frame)));
        Assert.All(Enumerable.Range(1, 4), i => Assert.InRange(limit.Hear(school, flood, Frame).TotalSeconds, i - 0.9, i));

        // To hang up doesn't help.
        limit.Leave(school);
        limit.TryEnter(school);
        // The ninth frame waits four to five seconds even with a new Allowance, so the debt
        // belongs to the address and outlives Leave.
        Assert.InRange(limit.Hear(school, new Allowance(), Frame).TotalSeconds, 4, 5);

        // The neighbour shares the indebted address but has an Allowance of his own, and his small
        // frames pass without a wait.
        var neighbour = new Allowance();
        Assert.Equal(TimeSpan.Zero, limit.Hear(school, neighbour, Login));
        Thread.Sleep(1500);
        Assert.Equal(TimeSpan.Zero, limit.Hear(school, neighbour, Voice));
    }

    /// <summary>
    /// Looks at the parameter's type and its public fields, one level deep.
    /// </summary>
    private static bool hasLists(ParameterInfo value) => isList(value.ParameterType) || value.ParameterType.GetFields().Any(static field => isList(field.FieldType));

    /// <summary>
    /// IsGenericType has to come first, as GetGenericTypeDefinition throws for other types.
    /// </summary>
    private static bool isList(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(LinkedList<>);

    /// <summary>
    /// Packs the request for real instead of adding up sizes. An ArgumentException while packing
    /// counts as too long, so the caller just tries a shorter list.
    /// </summary>
    private static bool fits(Message request)
    {
        try
        {
            var packed = new NetBuf();
            request.toMap().pack(packed);
            return packed.pos < ClientFrame.MaxLength;
        }
        catch (ArgumentException)
        {
            return false;
        }
    }

    /// <summary>Lists of so many entries, and nothing else.</summary>
    private static object? full(Type type, int length)
    {
        if (isList(type))
        {
            var kind = type.GetGenericArguments()[0];
            var list = Activator.CreateInstance(type).Found();
            // LinkedList has two AddLast methods with one parameter, for a value and for a node;
            // the element type picks the first.
            var add = type.GetMethod("AddLast", [kind]);
            for (var i = 0; i < length; i++)
            {
                // Records in a list get empty lists themselves, or the sizes would multiply. For
                // numbers full returns null and i % 100 steps in, which fits even into a byte.
                add.Found().Invoke(list, [kind == typeof(string) ? "" : full(kind, 0) ?? Convert.ChangeType(i % 100, kind)]);
            }

            return list;
        }

        if (!typeof(NetIPack).IsAssignableFrom(type))
        {
            return null;
        }

        var record = Activator.CreateInstance(type).Found();
        // Primitive fields keep their zero. Strings and arrays are set to empty ones, and a list
        // directly in the record gets the full length.
        foreach (var field in type.GetFields(BindingFlags.Public | BindingFlags.Instance).Where(static field => !field.FieldType.IsPrimitive))
        {
            field.SetValue(record, field.FieldType == typeof(string) ? "" : field.FieldType.IsArray ? Array.CreateInstance(field.FieldType.GetElementType().Found(), 0) : full(field.FieldType, length));
        }

        return record;
    }
}
