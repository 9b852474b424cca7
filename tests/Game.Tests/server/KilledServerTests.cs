/*
 * Runs the server as a child process on a temporary data folder and kills it while customers work,
 * to check that an answered order took effect exactly once. killAndCount starts the server, waits
 * until enough orders are answered, kills it and starts it again on the same folder. Each Customer
 * keeps an account of what he should own, which changes only with an answer; an order without one
 * stays open and is repeated to the next server. In the end that account must equal what the
 * server lists. Another test sends a signal during a match instead and expects an answer
 * afterwards.
 */
using System.Diagnostics;
using System.Globalization;
using System.Net.Sockets;
using System.Text.Json;
using System.Threading.Tasks;
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>A server that is killed in the middle of its work, again and again.</summary>
public sealed class KilledServerTests : IDisposable
{
    /// <summary>
    /// WorkBetween counts the answers of all customers together: six kills come to about 240
    /// orders, 200 kills to about 8000.
    /// </summary>
    private const int WorkBetween = 40, Customers = 3, Letters = 60;
    private const long Wealth = 1_000_000;

    private readonly string folder = Directory.CreateTempSubdirectory("ostrel").FullName;
    private Process? server;

    public void Dispose()
    {
        // The process has to be gone before its folder is deleted, as it may still have files open
        // there.
        server?.Kill();
        server?.WaitForExit();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Whatever_was_answered_happened_once() => killAndCount(6);

    [Fact]
    [Trait("Takes", "minutes")]
    public void Whatever_was_answered_happened_once_after_hundreds_of_kills() => killAndCount(200);

    /// <summary>What the signal does to a whole server, and not only what the server does when it is told.</summary>
    [Fact]
    public void Whoever_fights_while_the_server_is_to_end_plays_on()
    {
        // There is no such signal on Windows, so the test passes there without checking anything.
        if (OperatingSystem.IsWindows())
        {
            return;
        }

        var port = start();
        using var ann = new Peer(port);
        using var bob = new Peer(port);
        foreach (var player in new[] { ann, bob })
        {
            player.LogIn(player.ID);
            player.Ask(new JoinTeam(player.PlayerID, OstrelTable.OneAgainstOne, 1, "", null, 0, 0, "", 11, 0, 1));
        }

        // The signal must not come before the match is made, or there would be no fight to
        // protect.
        ann.Hear(static notice => notice.getInt(NetBeanKVMap.KEY1) == FinishMatch.ID);
        Process.Start("kill", ["-QUIT", server.Found().Id.ToString(CultureInfo.InvariantCulture)]).WaitForExit();
        // False means that the process was still running after 1.5 seconds. The request below then
        // goes over the connection that Ann already had.
        Assert.False(server.WaitForExit(1500));
        Assert.Equal(0, ann.Ask(new GetBackpack(ann.PlayerID)).getErrorCode());
    }

    private void killAndCount(int kills)
    {
        var letter = new { title = "Hello", goods = new Dictionary<string, int> { ["diamonds"] = 7 } };
        File.WriteAllText(Path.Combine(folder, "letters.json"), JsonSerializer.Serialize(Enumerable.Range(0, Letters).ToDictionary(i => $"letter {i}", _ => letter)));
        var port = start();
        // ToArray creates the customers now, while the server runs; a lazy sequence would log them
        // in only after the kill.
        var customers = Enumerable.Range(0, Customers).Select(i => new Customer(port, "customer" + i)).ToArray();
        kill();
        using (var store = new Store(folder))
        {
            // Changes every player while no server is running. The customers already count on the
            // same sum, which their constructor enters.
            store.Change("UPDATE player SET diamonds = $1, spirit_souls = $1", Wealth);
            store.Commit();
        }

        for (var i = 0; i < kills; i++)
        {
            port = start();
            var working = customers.Select(customer => Task.Run(() => customer.work(port))).ToArray();
            // The goal is cumulative: the third kill waits for 120 answers since the beginning.
            // After 20 seconds the kill comes anyway.
            SpinWait.SpinUntil(() => customers.Sum(customer => customer.answered) >= (i + 1) * WorkBetween, 20000);
            kill();
            // The tasks read the shared variable port, so they must end before it changes. A
            // failed assertion in one of them surfaces here.
            Task.WaitAll(working);
        }

        port = start();
        foreach (var customer in customers)
        {
            customer.finish(port);
            Assert.True(customer.answered > kills);
            // Sorted, because the dictionaries may list their goods in different orders. A lost
            // purchase shows as too few goods, a repeated one as too many and too little money.
            Assert.Equal(customer.expected.OrderBy(goods => goods.Key), customer.owned(port).OrderBy(goods => goods.Key));
        }
    }

    private void kill()
    {
        server.Found().Kill();
        server.WaitForExit();
    }

    private int start()
    {
        server = Process.Start(new ProcessStartInfo("dotnet")
        {
            ArgumentList = { typeof(ServerHost).Assembly.Location, "--listen", "127.0.0.1:0", "--data", folder },
            RedirectStandardOutput = true,
        });
        var line = server.Found().StandardOutput.ReadLine() ?? "";
        return int.Parse(line.Split(',')[0].Split(':')[^1], CultureInfo.InvariantCulture);
    }

    /// <summary>Buys, draws and opens letters, one after the other, and asks again for what wasn't answered, as clients do.</summary>
    private sealed class Customer
    {
        private const int Fertilizer = (int)PropInfo.PropID.Fertilizer;
        private static readonly (byte, int) diamonds = ((byte)Goods.GoodsType.Coin, (int)Goods.CoinType.Diamond);
        private static readonly (byte, int) souls = ((byte)Goods.GoodsType.Coin, (int)Goods.CoinType.JinPo);
        private static readonly int price = new ScriptDataManager().getProp(Fertilizer).Found().diamond;
        private static readonly int drawPrice = Economy.Load().Draws.SpiritSouls;

        private readonly string id;
        private readonly string name;
        private readonly long me;
        private readonly Queue<long> letters = new();
        /// <summary>
        /// A null request means that nothing is open. The count action runs only once the answer is
        /// there.
        /// </summary>
        private (Message request, Action<NetBeanKVMap> count) order;
        private long tag = 1000;
        private int draws;

        public Customer(int port, string name)
        {
            using var peer = new Peer(port);
            peer.LogIn(name);
            (id, me, this.name) = (peer.ID, peer.PlayerID, name);
            expected = owned(port);
            expected[diamonds] = expected[souls] = Wealth;
        }

        /// <summary>By type and id of the goods, money included.</summary>
        public Dictionary<(byte, int), long> expected { get; }

        public int answered { get; private set; }

        public void work(int port)
        {
            try
            {
                using var peer = new Peer(port, id);
                // The open order comes before the list of letters; otherwise a letter whose
                // cashing went unanswered could be queued and cashed a second time.
                finish(peer);
                letters.Clear();
                foreach (var mail in GetMails.Answer.read(peer.Ask(new GetMails(me, 10))).mails.Where(mail => mail.cashed_ == 0))
                {
                    letters.Enqueue(mail.mailid_);
                }

                while (true)
                {
                    // Stored before it is sent, so that it survives the exception that ends this
                    // loop when the connection breaks.
                    order = choose();
                    finish(peer);
                }
            }
            catch (Exception e) when (e is IOException or SocketException)
            {
                // The server is gone.
            }
        }

        /// <summary>Asks for what is still open.</summary>
        public void finish(int port)
        {
            using var peer = new Peer(port, id);
            finish(peer);
        }

        public Dictionary<(byte, int), long> owned(int port)
        {
            using var peer = new Peer(port, id);
            var account = peer.LogIn(name).player;
            // Money comes from the login and not from the backpack. Goods listed twice under one
            // key would make ToDictionary throw.
            var all = GetBackpack.Answer.read(peer.Ask(new GetBackpack(me))).goods.ToDictionary(goods => (goods.type_, goods.id_), goods => goods.quantity_);
            (all[diamonds], all[souls]) = (account.diamond_, account.spiritsoul_);
            return all;
        }

        private void finish(Peer peer)
        {
            if (order.request == null)
            {
                return;
            }

            // If this throws, order and tag stay as they are, and the repeat carries the same tag
            // as the first attempt. Only an answer moves the tag on.
            var values = peer.Ask(order.request, tag);
            Assert.Equal(0, values.getErrorCode());
            order.count(values);
            order = default;
            tag++;
            answered++;
        }

        /// <summary>
        /// Buying, cashing and drawing take turns by the number of answers. When no letter is
        /// queued, its turn becomes a draw, so there is always something to order.
        /// </summary>
        private (Message, Action<NetBeanKVMap>) choose() => (answered % 3) switch
        {
            0 => (new BuyGoods(1, me, (short)Goods.GoodsType.Prop, Fertilizer, 1, 0), _ =>
            {
                add(((byte)Goods.GoodsType.Prop, Fertilizer), 1);
                add(diamonds, -price);
            }),
            1 when letters.TryDequeue(out var letter) => (new CashMailGoods(me, letter), values => take(CashMailGoods.Answer.read(values).goods)),
            _ => (new DrawFighters(1, me, 1, 1), values =>
            {
                // The first one is free.
                add(souls, draws++ == 0 ? 0 : -drawPrice);
                take(DrawFighters.Answer.read(values).goods);
            }),
        };

        private void take(IEnumerable<GoodsPack> goods)
        {
            foreach (var pack in goods)
            {
                // Adds what the order brought, whereas owned reads quantity_, the whole stock.
                add((pack.type_, pack.id_), pack.addedquantity_);
            }
        }

        private void add((byte, int) goods, long quantity) => expected[goods] = expected.GetValueOrDefault(goods) + quantity;
    }
}
