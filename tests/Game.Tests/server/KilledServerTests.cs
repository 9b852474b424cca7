using System.Diagnostics;
using System.Globalization;
using System.Net.Sockets;
using System.Threading.Tasks;
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>A server that is killed in the middle of its work, again and again.</summary>
public sealed class KilledServerTests : IDisposable
{
    private const int Kills = 6, PurchasesBetween = 40, Buyers = 3;
    private const long Wealth = 1_000_000;
    private const int Fertilizer = (int)PropInfo.PropID.Fertilizer;

    private readonly string folder = Directory.CreateTempSubdirectory("ostrel").FullName;
    private Process server;

    public void Dispose()
    {
        server?.Kill();
        server?.WaitForExit();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void No_answered_purchase_is_lost_and_none_is_paid_twice()
    {
        var port = start();
        var buyers = Enumerable.Range(0, Buyers).Select(i => new Buyer(port, "buyer" + i)).ToArray();
        server.Kill();
        server.WaitForExit();
        using (var store = new Store(folder))
        {
            store.Change("UPDATE player SET diamonds = $1", Wealth);
            store.Commit();
        }

        for (var i = 0; i < Kills; i++)
        {
            port = start();
            var shopping = buyers.Select(buyer => Task.Run(() => buyer.shop(port))).ToArray();
            SpinWait.SpinUntil(() => buyers.Sum(buyer => buyer.answered) >= (i + 1) * PurchasesBetween, 20000);
            server.Kill();
            server.WaitForExit();
            Task.WaitAll(shopping);
        }

        port = start();
        var price = new ScriptDataManager().getProp(Fertilizer).diamond;
        foreach (var buyer in buyers)
        {
            var (held, diamonds) = buyer.finish(port);
            Assert.True(buyer.answered > Kills);
            Assert.Equal((buyer.answered, Wealth - (price * buyer.answered)), (held, diamonds));
        }
    }

    private int start()
    {
        server = Process.Start(new ProcessStartInfo("dotnet")
        {
            ArgumentList = { typeof(ServerHost).Assembly.Location, "--listen", "127.0.0.1:0", "--data", folder },
            RedirectStandardOutput = true,
        });
        var line = server.StandardOutput.ReadLine() ?? "";
        return int.Parse(line.Split(',')[0].Split(':')[^1], CultureInfo.InvariantCulture);
    }

    /// <summary>Buys one piece after the other, and asks again for what wasn't answered, as clients do.</summary>
    private sealed class Buyer
    {
        private readonly string id;
        private readonly BuyGoods order;
        private long tag = 1000;

        public Buyer(int port, string name)
        {
            using var peer = new Peer(port);
            peer.LogIn(name);
            id = peer.ID;
            order = new BuyGoods(1, peer.PlayerID, (short)Goods.GoodsType.Prop, Fertilizer, 1, 0);
        }

        public int answered { get; private set; }

        public void shop(int port)
        {
            try
            {
                using var peer = new Peer(port, id);
                while (true)
                {
                    buy(peer);
                }
            }
            catch (Exception e) when (e is IOException or SocketException)
            {
                // The server is gone.
            }
        }

        public (int held, long diamonds) finish(int port)
        {
            using var peer = new Peer(port, id);
            var last = buy(peer);
            return (last.quantity, last.diamonds);
        }

        private BuyGoods.Answer buy(Peer peer)
        {
            var values = peer.Ask(order, tag);
            Assert.Equal(0, values.getErrorCode());
            tag++;
            answered++;
            return BuyGoods.Answer.read(values);
        }
    }
}
