/*
 * Runs activities against a whole test server: clients ask as the game does, and the tests look at
 * the codes, goods and states that come back. Before its start the server's folder gets two
 * changed copies of the lottery and a settings file; tests that add an activity later write the
 * file and then call Restart. Progress and purchases that would take long to play are put into the
 * store through server.Change. Clock.Ahead is static and moves the server's time, so Dispose sets
 * it back.
 */
using System.Net;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Text.RegularExpressions;
using System.Threading.Tasks;
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>Activities, as the game brings them and as whoever runs the server adds them.</summary>
public sealed class ActivityTests : IDisposable
{
    private const byte English = 10;
    /// <summary>
    /// Apart from 900, the package that the red packet's message names, these are ids of
    /// activities. Mine is the lottery's copy made below, the others come with the game.
    /// </summary>
    private const int Package = 900, Mine = 801, Victories = 101, GiftPack = 202, Contribution = 203, FreeDraw = 204;

    private readonly TestServer server = new(folder =>
    {
        var own = Directory.CreateDirectory(Path.Combine(folder, "activities")).FullName;
        var lottery = File.ReadAllText(Path.Combine(Device.AssetFolder, "server", "activities", "red-lottery.json"));
        // Both replacements need the file's exact spelling without spaces, and the comma keeps
        // chances such as 10 from matching. The test of the lucky turn expects the big prize at
        // its first spin and relies on the raised chance.
        File.WriteAllText(Path.Combine(own, "lucky.json"), lottery.Replace("\"id\":201", $"\"id\":{Mine}").Replace("\"chance\":1,", "\"chance\":1000,"));
        // Names goods that don't exist. The server must still start and merely leave 802 out,
        // which the test of the gift pack checks.
        File.WriteAllText(Path.Combine(own, "broken.json"), lottery.Replace("\"id\":201", "\"id\":802").Replace("s_feiliao", "s_nothing"));
        File.WriteAllText(Path.Combine(folder, "settings.json"), """{ "testOrders": true }""");
    });

    public void Dispose()
    {
        Clock.Ahead = TimeSpan.Zero;
        server.Dispose();
    }

    [Fact]
    public void A_step_counts_what_was_played_and_pays_once()
    {
        var ann = server.Connect("ann");
        // A step that isn't reached gets the same code as one that is already paid.
        Assert.Equal(ErrorCodes.Ec_Already_Handled, ann.Ask(new CashActivity(ann.PlayerID, Victories, 1)).getErrorCode());
        server.Change(store => new Tallies(store).Add(ann.PlayerID, Tallies.Win, 4));

        // Four wins reach two steps but not the third. As the checks show, 1 can be claimed, 2 is
        // not reached and 3 is paid, so claiming the first step turns 1, 1, 2 into 3, 1, 2.
        Assert.Equal([1, 1, 2], steps());
        Assert.Equal(350, Assert.Single(CashActivity.Answer.read(ann.Ask(new CashActivity(ann.PlayerID, Victories, 1))).goods).quantity_);
        Assert.Equal(ErrorCodes.Ec_Already_Handled, ann.Ask(new CashActivity(ann.PlayerID, Victories, 1)).getErrorCode());
        Assert.Equal([3, 1, 2], steps());

        // Asks the server anew at each call, so it shows the state after the latest claim.
        int[] steps()
        {
            var all = GetActivities.Answer.read(ann.Ask(new GetActivities(ann.PlayerID, English))).activities;
            Assert.All(all, activity => Assert.InRange(activity.type_, 1, 2));
            return [.. all.Single(activity => activity.id_ == Victories).detaillist_.Take(3).Select(step => (int)step.cashstatus_)];
        }
    }

    [Fact]
    public void What_has_no_beginning_pays_once_too()
    {
        // Gives no period and no first day, so no date tells how long the payment has to be
        // remembered.
        File.WriteAllText(Path.Combine(server.Folder, "activities", "always.json"), """
            {
              "id": 803, "type": 1, "counts": "win", "steps": [{ "target": 1, "goods": { "diamonds": 5 } }],
              "english": { "name": "", "text": "", "detail": "" }, "chinese": { "name": "", "text": "", "detail": "" }
            }
            """);
        server.Restart();
        var ann = server.Connect("ann");
        server.Change(store => new Tallies(store).Add(ann.PlayerID, Tallies.Win));
        Assert.Equal(0, ann.Ask(new CashActivity(ann.PlayerID, 803, 1)).getErrorCode());

        // A server that starts forgets what is long ago.
        server.Restart();
        // The restart ends the old connection; the same name leads to the same player, whose claim
        // must still be known.
        Assert.Equal(ErrorCodes.Ec_Already_Handled, server.Connect("ann").Ask(new CashActivity(ann.PlayerID, 803, 1)).getErrorCode());
    }

    /// <summary>A file that is taken and then does something else than it says would be noticed by players first.</summary>
    [Theory]
    [InlineData("victories", "", "", true)]
    [InlineData("victories", "\"month\"", "\"monthly\"", false)]
    [InlineData("victories", "\"month\"", "\"month\",\"until\":\"2020-01-01\"", false)]
    [InlineData("victories", "\"month\"", "\"month\",\"from\":\"2220-01-01\"", false)]
    [InlineData("red-lottery", "\"diamonds\":20,", "", false)]
    [InlineData("gift-pack", "", "", false)]
    [InlineData("gift-pack", "\"id\":201", "\"id\":299", true)]
    public void A_copied_file_runs_as_it_says_or_not_at_all(string source, string old, string changed, bool runs)
    {
        const int copy = 804;
        var text = File.ReadAllText(Path.Combine(Device.AssetFolder, "server", "activities", source + ".json"));
        // Replace would silently do nothing if the shipped file no longer held the old text, and
        // the case would test the wrong thing.
        Assert.Contains(old, text);
        // Replace throws on an empty search text, which here stands for an unchanged copy.
        text = old == "" ? text : text.Replace(old, changed);
        // Only the first id is replaced, so ids further inside stay as in the source. That matters
        // for the gift pack: it runs only when its 201 has become 299.
        File.WriteAllText(Path.Combine(server.Folder, "activities", "copy.json"), new Regex("\"id\":\\d+").Replace(text, $"\"id\":{copy}", 1));
        server.Restart();
        var ann = server.Connect("ann");
        // A copy may be listed among the ordinary or the special activities, depending on its
        // source, so both lists are searched.
        var all = GetActivities.Answer.read(ann.Ask(new GetActivities(ann.PlayerID, English))).activities
            .Concat(GetSpecialActivities.Answer.read(ann.Ask(new GetSpecialActivities(ann.PlayerID, English, 0))).activities);
        Assert.Equal(runs, all.Any(static activity => activity.id_ == copy));
    }

    [Fact]
    public void A_lucky_turn_takes_from_the_pot_and_all_hear_of_the_red_packet()
    {
        var ann = server.Connect("ann");
        var bob = server.Connect("bob");
        var pond = GetPond.Answer.read(ann.Ask(new GetPond(ann.PlayerID, Mine))).pond;
        Assert.Equal((12, 500L, 20), (pond.activitygoods_.Count, pond.pondleft_, pond.singlediamond_));

        // Whoever runs the server may have changed the price since she saw it.
        Assert.Equal(ErrorCodes.Ec_Price_Changed, ann.Ask(new SpinPond(1, ann.PlayerID, Mine, 2, 1, 19)).getErrorCode());

        // The pot has grown by the turn's own part when half of it is won.
        var turn = SpinPond.Answer.read(ann.Ask(new SpinPond(2, ann.PlayerID, Mine, 2, 1, 20)));
        var place = turn.normalGoods.First.Found().Value;
        Assert.InRange(turn.normalIndex, 1, 12);
        // The pot of 500 gets 8 of the 20 diamonds paid, which makes 508. Half of it, 254, is won
        // and 254 stay.
        Assert.Equal((1, 254L, 254L), (turn.bigIndex, turn.bigGoods.First.Found().Value.addedquantity_, turn.pond.pondleft_));
        // 100 - 20 + 254 = 334, and more if the ordinary place that was hit also holds diamonds.
        Assert.Equal(100 - 20 + 254 + (place is { type_: (byte)Goods.GoodsType.Coin, id_: 1 } ? place.addedquantity_ : 0), turn.diamonds);

        // Bob took no turn himself. Other messages may come first, so he listens until one has
        // type 76.
        var news = ChannelChat.read(bob.Hear(values => ChannelChat.read(values).messages.FirstOrDefault()?.messagetype_ == 76));
        Assert.Equal(Package, news.chat.Found().objectid_);
        var share = grab().goods;
        Assert.InRange(share.Found().quantity_, 1, 6);
        // A second grab gives nothing new but shows who got what: one entry, with the amount of
        // the first grab.
        var again = grab();
        Assert.Null(again.goods);
        Assert.Equal(share.quantity_, Assert.Single(again.shares.Found().rplist_).goods_.Found().quantity_);

        // The send time from the message tells which red packet is meant.
        GrabRedPacket.Answer grab() => GrabRedPacket.Answer.read(bob.Ask(new GrabRedPacket(bob.PlayerID, Mine, news.chat.sendtime_)));
    }

    [Fact]
    public void A_pack_must_be_bought_and_a_free_draw_is_free_once()
    {
        var ann = server.Connect("ann");
        Assert.DoesNotContain(802, special().Select(activity => activity.id_));
        // For the pack 2 means not bought, 1 bought and waiting, 3 collected. The free draw goes
        // from 0 to 1 once it is used.
        Assert.Equal((2, 0), (state(GiftPack), state(FreeDraw)));
        Assert.Equal(ErrorCodes.Ec_Already_Handled, ann.Ask(new CashActivity(ann.PlayerID, GiftPack, 1)).getErrorCode());
        var product = special().Single(activity => activity.id_ == GiftPack).productidlist_.First.Found().Value;
        // The product id comes from the activity itself. The order and the question for its result
        // must name the same number, here 14.
        var order = OrderProduct.Answer.read(ann.Ask(new OrderProduct(ann.PlayerID, 14, new ProductPack { id_ = product }, "", 0, 0, "", "", 5, 0))).order;
        ann.Ask(new GetPurchaseResult(ann.PlayerID, order.orderid_, 14));
        Assert.Equal(1, state(GiftPack));
        Assert.Equal(5, CashActivity.Answer.read(ann.Ask(new CashActivity(ann.PlayerID, GiftPack, 1))).goods.Count);
        Assert.Equal(3, state(GiftPack));

        Assert.InRange(SpinPond.Answer.read(ann.Ask(new SpinPond(1, ann.PlayerID, FreeDraw, 1, 1, 0))).normalIndex, 1, 20);
        Assert.Equal(ErrorCodes.Ec_Already_Handled, ann.Ask(new SpinPond(2, ann.PlayerID, FreeDraw, 1, 1, 0)).getErrorCode());
        Assert.Equal(1, state(FreeDraw));

        LinkedList<ActivityPack> special() => GetSpecialActivities.Answer.read(ann.Ask(new GetSpecialActivities(ann.PlayerID, English, 0))).activities;
        int state(int id) => special().Single(activity => activity.id_ == id).purchased_;
    }

    /// <summary>Bought on the last day of a month, most of it comes in the next one.</summary>
    [Fact]
    public void A_late_purchase_brings_all_that_it_promised()
    {
        // Noon on the last day of this month: in April, 1 May less twelve hours is 30 April,
        // 12:00.
        var lastDay = new DateTime(DateTime.UtcNow.Year, DateTime.UtcNow.Month, 1).AddMonths(1).AddHours(-12);
        Clock.Ahead = lastDay - DateTime.UtcNow;
        var ann = server.Connect("ann");
        // Writes the purchase straight into the store. Its start is the first of the month: on the
        // 30th, today's number less 30 plus 1 is 29 days back.
        server.Change(store => store.Change("INSERT INTO activity_purchase (player, activity, start, product, day) VALUES ($1, $2, $3, 213, $4)",
            ann.PlayerID, Contribution, Clock.Day - lastDay.Day + 1, Clock.Day));
        Assert.Equal([98], claim(1));
        Assert.Empty(claim(1));
        // Now it is the sixth of the next month. Days 2 to 7 can be claimed together, though the
        // period in which they were bought is over.
        Clock.Ahead += TimeSpan.FromDays(6);
        Assert.Equal([98, 147, 147, 196, 196, 294], claim(2, 3, 4, 5, 6, 7));
        Assert.Empty(claim(1, 7));
        // In the new month nothing has been bought yet, so the activity is open again while the
        // old purchase was still being paid.
        Assert.Equal(0, GetSpecialActivities.Answer.read(ann.Ask(new GetSpecialActivities(ann.PlayerID, English, 0))).activities.Single(activity => activity.id_ == Contribution).purchased_);

        // Claims the days one after the other and drops refusals, so an empty result means that
        // nothing was paid.
        long[] claim(params byte[] days) => [.. days.Select(day => ann.Ask(new CashActivity(ann.PlayerID, Contribution, day)))
            .Where(answer => answer.getErrorCode() == 0).SelectMany(answer => CashActivity.Answer.read(answer).goods).Select(goods => goods.addedquantity_)];
    }

    [Fact]
    public async Task A_package_comes_whole_or_from_where_a_download_ended_and_nothing_else_does()
    {
        var content = new byte[200_000];
        new Random(3).NextBytes(content);

        // An archive is known by its end, which here lists no files.
        var end = content.AsSpan()[^22..];
        // The span lies over content, so this changes the file itself. A ZIP archive ends with a
        // record of 22 bytes that starts with PK and the bytes 5 and 6; zeros after it mean no
        // entries. The span must be done with before the first await.
        end.Clear();
        "PK\u0005\u0006"u8.CopyTo(end);
        Directory.CreateDirectory(Path.Combine(server.Folder, "packages"));
        // The server takes the id 900 and the name activity1_v1 from the file name. There is no
        // restart, so it has to find the package while it runs.
        File.WriteAllBytes(Path.Combine(server.Folder, "packages", "900-activity1_v1.act"), content);
        var ann = server.Connect("ann");
        var package = Assert.Single(GetClientPackages.Answer.read(ann.Ask(new GetClientPackages(ann.PlayerID, English, 0))).packages);
        Assert.Equal((Package, "activity1_v1", 200_000L), (package.id_, package.name_, package.size_));

        using var http = new HttpClient();
        Assert.Equal(content, await http.GetByteArrayAsync(package.url_));
        // HEAD brings the length without the content.
        using (var head = await http.SendAsync(new HttpRequestMessage(HttpMethod.Head, package.url_)))
        {
            Assert.Equal(content.Length, head.Content.Headers.ContentLength);
        }

        // No end is given, so the last 50,000 bytes must come, with status 206 instead of 200.
        using var rest = new HttpRequestMessage(HttpMethod.Get, package.url_) { Headers = { Range = new RangeHeaderValue(150_000, null) } };
        using var answer = await http.SendAsync(rest);
        Assert.Equal(HttpStatusCode.PartialContent, answer.StatusCode);
        Assert.Equal(content[150_000..], await answer.Content.ReadAsByteArrayAsync());
        // The escaped slash keeps the client from folding the two dots away before it sends the
        // path. The last case is the bare root.
        foreach (var other in new[] { "..%2Fostrel.db", "ostrel.db", "" })
        {
            using var refused = await http.GetAsync(new Uri(new Uri(package.url_), "/" + other));
            Assert.Equal(HttpStatusCode.NotFound, refused.StatusCode);
        }
    }
}
