/*
 * Drives a running server through real client connections and checks what it answers, what it
 * keeps on disk and whom it turns away. Each test has a server of its own, since xUnit makes a new
 * instance of the class for it and disposes of that afterwards. Most tests open a Peer with
 * connect, send a request with Ask, and compare the error code or what the request type's
 * Answer.read gets from the reply. A request sent again under its old tag counts as a repeat,
 * under a new tag as another request. After a restart, a new Peer with the old client's ID goes on
 * in the same session.
 */
using System.Net;
using System.Net.Sockets;
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>Accounts and what players own, at a whole server.</summary>
public sealed class ServerHostTests : IDisposable
{
    private const int Fertilizer = (int)PropInfo.PropID.Fertilizer;

    private readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    [Fact]
    public void A_repeated_purchase_pays_once_also_at_a_server_that_was_started_anew()
    {
        using var ann = connect("ann", out var login);
        var price = new ScriptDataManager().getProp(Fertilizer).Found().diamond;
        // Order and tag are kept together, because the same pair is sent three times below, the
        // last time to the restarted server.
        var (order, tag) = (buy(ann, 3), ann.NextTag());

        var first = BuyGoods.Answer.read(ann.Ask(order, tag));
        Assert.Equal((3, login.player.diamond_ - (3 * price)), (first.quantity, first.diamonds));
        // Paid twice, the balance would be lower by another 3 * price.
        Assert.Equal(first.diamonds, BuyGoods.Answer.read(ann.Ask(order, tag)).diamonds);

        server.Restart();
        using var again = new Peer(server.Host.Gateway.Port, ann.ID);
        Assert.Equal(first.diamonds, BuyGoods.Answer.read(again.Ask(order, tag)).diamonds);
        // The quantity in the answer is what he owns afterwards, not what he bought: 3 + 1 = 4.
        // Had a repeat been delivered as well, it would be 7 or more.
        Assert.Equal(4, BuyGoods.Answer.read(again.Ask(order with { quantity = 1 })).quantity);
    }

    /// <summary>Thousands who ask all evening would fill the memory.</summary>
    [Fact]
    public void Answers_to_questions_are_soon_forgotten_and_a_purchase_isnt()
    {
        using var ann = connect("ann", out _);
        var (order, question) = (buy(ann, 3), new GetBackpack(ann.PlayerID));
        var (orderTag, questionTag) = (ann.NextTag(), ann.NextTag());
        // The tag is left to the caller, so that one and the same question can go out as a repeat
        // or as a new one. Without any fertilizer the sum is 0.
        long fertilizers(long tag) => GetBackpack.Answer.read(ann.Ask(question, tag)).goods.Where(item => item.id_ == Fertilizer).Sum(item => item.quantity_);
        // C# evaluates a tuple from left to right, and the test needs that order: 0 before the
        // purchase, then 3 bought, then 0 once more, because the repeated question gets its
        // remembered answer although three are there by now.
        Assert.Equal((0L, 3, 0L), (fertilizers(questionTag), BuyGoods.Answer.read(ann.Ask(order, orderTag)).quantity, fertilizers(questionTag)));
        try
        {
            Clock.Ahead = TimeSpan.FromMinutes(5);
            Assert.Equal(3, fertilizers(ann.NextTag()));
            // The purchase is still remembered, or it would give 6. The old question is forgotten:
            // its tag now brings the true 3 instead of the remembered 0.
            Assert.Equal((3, 3L), (BuyGoods.Answer.read(ann.Ask(order, orderTag)).quantity, fertilizers(questionTag)));

            // No client asks for so long, and an evening's purchases of thousands would fill the memory, too.
            Clock.Ahead = TimeSpan.FromMinutes(70);
            // Still 3 just before the repeat, so the 6 below comes from that alone.
            Assert.Equal(3, fertilizers(ann.NextTag()));
            // After 70 minutes the purchase's tag is forgotten too, and the same order counts as a
            // new one: 3 + 3 = 6.
            Assert.Equal(6, BuyGoods.Answer.read(ann.Ask(order, orderTag)).quantity);
        }
        finally
        {
            // The clock is static and outlives this test's server, so a shift left behind would
            // reach the tests that run later.
            Clock.Ahead = TimeSpan.Zero;
        }
    }

    /// <summary>The system's own words don't say which of the three.</summary>
    [Fact]
    public void A_port_that_is_taken_is_named()
    {
        // Port 0 lets the system choose a free one, which this listener then holds until the test
        // ends.
        using var other = new TcpListener(IPAddress.Loopback, 0);
        other.Start();
        var port = ((IPEndPoint)other.LocalEndpoint).Port;
        var folder = Directory.CreateTempSubdirectory("ostrel").FullName;
        // The host is given the port below the taken one and must still name the taken one, so
        // it's not its first port that collides. The package node is given the taken port itself.
        Action[] starts =
        [
            () => ServerHost.Start(folder, new IPEndPoint(IPAddress.Loopback, port - 1), null),
            () => new PackageNode(new Packages(folder), new LogInbox(folder), IPAddress.Loopback, port, null),
        ];
        Assert.All(starts, start => Assert.Equal($"Port {port} is taken by another program.", Assert.Throws<PortTakenException>(start).Message));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Nobody_pays_a_price_that_he_never_saw()
    {
        using var ann = connect("ann", out _);
        var tag = ann.NextTag();
        // Bought at the price he knows. The tag is kept, to ask for this very purchase again after
        // the prices have changed.
        var paid = BuyGoods.Answer.read(ann.Ask(buy(ann, 1), tag)).diamonds;
        // The stored sessions now carry another number for the prices than the one they got at
        // login.
        server.Change(static store => store.Change("UPDATE session SET prices = prices + 1"));
        server.Restart();

        using var again = new Peer(server.Host.Gateway.Port, ann.ID);
        Assert.Equal(ErrorCodes.EC_Service_Unavailable, again.Ask(buy(ann, 1)).getErrorCode());
        // A repeat of what was already paid isn't held up by the change: it gets the old answer,
        // while the new purchase above is refused.
        Assert.Equal(paid, BuyGoods.Answer.read(again.Ask(buy(ann, 1), tag)).diamonds);
        // The balance shows that the refused purchase cost nothing. This login also brings the
        // session up to date, so the same purchase passes in the next line and wouldn't have
        // before.
        Assert.Equal(paid, again.LogIn("ann").player.diamond_);
        Assert.Equal(0, again.Ask(buy(ann, 1)).getErrorCode());
    }

    [Fact]
    public void Nobody_acts_for_another_player()
    {
        using var ann = connect("ann", out _);
        using var bob = connect("bob", out _);
        using var stranger = new Peer(server.Host.Gateway.Port);

        Assert.NotEqual(ann.PlayerID, bob.PlayerID);
        Assert.Equal(403, bob.Ask(new GetBackpack(ann.PlayerID)).getErrorCode());
        // The order carries Ann's player ID, since buy takes it from the peer it is given, but it
        // goes out over Bob's connection.
        Assert.Equal(403, bob.Ask(buy(ann, 1)).getErrorCode());
        Assert.Equal(ErrorCodes.Ec_Gone, stranger.Ask(new GetBackpack(ann.PlayerID)).getErrorCode());
        // The very question that Bob and the stranger were refused is in order when Ann asks it,
        // so they were refused for who they are.
        Assert.Equal(0, ann.Ask(new GetBackpack(ann.PlayerID)).getErrorCode());
    }

    [Fact]
    public void A_name_belongs_to_who_knows_its_password_and_guessing_ends_soon()
    {
        const LoginPack.LoginType named = LoginPack.LoginType.USERNAME;
        using var ann = new Peer(server.Host.Gateway.Port);
        // The first login under a name creates the account and settles its password.
        ann.LogIn("Ann", named, "right");
        using var other = new Peer(server.Host.Gateway.Port);

        // Upper and lower case don't matter in a name: "ann" meets the account "Ann". A wrong
        // password brings an answer without a player.
        Assert.Null(other.LogIn("ann", named, "wrong").player);
        Assert.Equal(ann.PlayerID, other.LogIn("ann", named, "right").player.playerid_);

        // The first client hears that it was replaced, and can do nothing more.
        Assert.Equal(ErrorCodes.Ec_Gone, ann.Ask(new GetBackpack(ann.PlayerID)).getErrorCode());
        Assert.Contains(ann.Heard, packet => packet.getCommandID() == KickOut.ID);

        for (var i = 0; i < 5; i++)
        {
            Assert.Null(other.LogIn("ann", named, "guess" + i).player);
        }

        // After five wrong guesses in a row even the right password is turned away.
        Assert.Null(other.LogIn("ann", named, "right").player);
        Assert.Contains("name:Ann", stored());
        Assert.DoesNotContain("right", stored());
    }

    /// <summary>After a restart thousands of passwords wait for their turn, and their players press "Try again".</summary>
    [Theory]
    [InlineData("a new account")]
    [InlineData("a known one")]
    public void Who_asks_again_while_his_password_waits_has_tried_once(string account)
    {
        using var ann = new Peer(server.Host.Gateway.Port);
        if (account == "a known one")
        {
            // For the known account the password is already stored before the burst of logins
            // begins; otherwise the first of them has to create it.
            ann.LogIn("Ann", LoginPack.LoginType.USERNAME, "right");
        }

        Message login = new Login(new LoginPack { logintype_ = (byte)LoginPack.LoginType.USERNAME, playername_ = "Ann", serialnumber_ = "Ann", password_ = "right" });
        for (var i = 0; i < 6; i++)
        {
            // Send doesn't wait for an answer, so the logins pile up. Each has a tag of its own,
            // and the server can't know them as repeats by that.
            ann.Send(login.frameID, login.toMap(), "A00000", ann.NextTag());
        }

        // Five wrong guesses shut a name in the test above. Six waiting logins, each counted as a
        // try, would leave this one refused.
        Assert.Equal(0, ann.Ask(login).getErrorCode());
    }

    /// <summary>His computer was asleep, and the first word of it was lost with the link.</summary>
    [Fact]
    public void Who_has_logged_in_elsewhere_is_told_so_where_he_was_before()
    {
        // No using here, as the link is cut in the next line. His ID and player ID are still read
        // from the object afterwards.
        var asleep = connect("ann", out _);
        asleep.Dispose();
        using var other = connect("ann", out _);
        using var awake = new Peer(server.Host.Gateway.Port, asleep.ID);
        Assert.Equal(ErrorCodes.Ec_Gone, awake.Ask(new GetBackpack(asleep.PlayerID)).getErrorCode());
        // He is told again on the new link, and the notice bears the ID of the client that was
        // replaced.
        awake.Hear(values => KickOut.read(values).clientID == asleep.ID);
    }

    [Fact]
    public void Nobody_hears_a_secret_and_none_is_kept()
    {
        const string Card = "110101199003070134", Name = "Mira Holm";
        using var stranger = new Peer(server.Host.Gateway.Port);
        Assert.Equal("", GetAccountKey.Answer.read(stranger.Ask(new GetAccountKey("ann@example.org", 1, "", 1, 0, 0))).defaultPassword ?? "");

        using var ann = connect("ann", out _);
        var proof = VerifyRealName.Answer.read(ann.Ask(new VerifyRealName(ann.PlayerID, Card, Name)));
        // Of the card's 18 digits the first three and the last four remain, with 11 asterisks
        // between. The name keeps its first letter and always gets two asterisks here, so that its
        // length doesn't show.
        Assert.Equal((0, "110***********0134", "M**"), (proof.result, proof.idCard, proof.realName));
        Assert.DoesNotContain(Card, stored());
        Assert.DoesNotContain(Name, stored());
    }

    [Fact]
    public void A_client_with_older_rules_is_sent_for_the_new_version()
    {
        using var ann = new Peer(server.Host.Gateway.Port);
        NetBeanKVMap logIn(string version) =>
            ann.Ask(new Login(new LoginPack { logintype_ = (byte)LoginPack.LoginType.GUEST, serialnumber_ = "ann", clientversion_ = version }));
        var refused = logIn("0.9.7");
        // The comment of a refusal is a list parted by semicolons, with the version to fetch in
        // front.
        Assert.Equal((ErrorCodes.Ec_Update, App.version), (refused.getErrorCode(), refused.getErrorComment().Found().Split(';')[0]));

        // An offer that no client could read, or of a version that is too old itself, would leave him without a word.
        foreach (var offer in new[] { "2.0", "0.9.8;24 MB;https://example.org/old.zip;00" })
        {
            // Written while the server runs: the next login must already cope with it, without a
            // restart.
            File.WriteAllText(Path.Combine(server.Folder, "settings.json"), $$"""{ "update": "{{offer}}" }""");
            Assert.Equal(App.version, logIn("0.9.7").getErrorComment().Found().Split(';')[0]);
        }

        Assert.Equal(0, logIn(App.version).getErrorCode());
    }

    [Fact]
    public void A_server_that_ends_says_so()
    {
        using var ann = connect("ann", out _);
        server.Restart();
        var last = ann.Hear(values => values.getErrorCode() != 0);
        Assert.Equal(ErrorCodes.EC_Service_Unavailable, last.getErrorCode());
        // The comment holds a time in Unix milliseconds. It must still lie ahead when the test
        // reads it, by an hour at most.
        Assert.InRange(long.Parse(last.getErrorComment().Found()), DateTimeOffset.UtcNow.ToUnixTimeMilliseconds(), DateTimeOffset.UtcNow.AddHours(1).ToUnixTimeMilliseconds());
    }

    /// <summary>Whoever only waits for the others at his table asks nothing that could be refused.</summary>
    [Fact]
    public void Who_waits_at_a_table_hears_that_it_is_gone()
    {
        using var ann = connect("ann", out _);
        server.Restart();
        // He comes back to the compute port, not the gateway, and sends no request: the word has
        // to reach him unasked.
        using var again = new Peer(server.Host.Compute.Port, ann.ID);
        Assert.Equal(ErrorCodes.Ec_Gone, again.Hear(static values => values.getErrorCode() != 0).getErrorCode());
    }

    [Fact]
    public void Money_and_goods_only_move_for_what_is_there()
    {
        using var ann = connect("ann", out var login);
        var worn = new ScriptDataManager().goodsData.equipments[0];

        Assert.Equal(ErrorCodes.Ec_Diamond_Not_Enough, ann.Ask(buy(ann, 900)).getErrorCode());
        // Five less than nothing would, if simply multiplied by the price, pay him diamonds.
        Assert.Equal(400, ann.Ask(buy(ann, -5)).getErrorCode());
        Assert.Equal(ErrorCodes.Ec_Goods_Not_Enough, ann.Ask(new PutOnEquipment(ann.PlayerID, worn.getID(), 0, login.heroEquipments.First.Found().Value.heroname_)).getErrorCode());
        Assert.Equal(ErrorCodes.Ec_Diamond_Not_Enough, ann.Ask(new BuyHero(1, ann.PlayerID, 2, "h_dafashi")).getErrorCode());
        // Still the one hero he began with: the purchase refused above left nothing behind.
        Assert.Single(GetHeroEquipments.Answer.read(ann.Ask(new GetHeroEquipments(ann.PlayerID))).heroes);

        var today = GetSignInCalendar.Answer.read(ann.Ask(new GetSignInCalendar(ann.PlayerID)));
        var signed = SignIn.Answer.read(ann.Ask(new SignIn(ann.PlayerID, today.month, today.day)));
        // The signed days are bits, day d at bit d - 1: the 1st gives 1, the 3rd gives 4. Only
        // today's bit is set, as none was before.
        Assert.Equal((0, 1 << (today.day - 1)), (today.signedDays, signed.signedDays));
        Assert.Equal(ErrorCodes.Ec_Already_Handled, ann.Ask(new SignIn(ann.PlayerID, today.month, today.day)).getErrorCode());
    }

    /// <summary>All that lies on disk, the latest changes included.</summary>
    private string stored() => string.Concat(Directory.GetFiles(server.Folder, "ostrel.db*").Select(file => File.ReadAllText(file, System.Text.Encoding.Latin1)));

    private static BuyGoods buy(Peer peer, int quantity) => new(1, peer.PlayerID, (short)Goods.GoodsType.Prop, Fertilizer, quantity, 0);

    /// <summary>
    /// The caller owns the peer and has to dispose of it.
    /// </summary>
    private Peer connect(string name, out Login.Answer login)
    {
        var peer = new Peer(server.Host.Gateway.Port);
        login = peer.LogIn(name);
        return peer;
    }
}
