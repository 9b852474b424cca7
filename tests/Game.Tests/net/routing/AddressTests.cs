/*
 * Tests how a named place is resolved and connected, with the look-up replaced by a delegate so
 * that no name server is asked. NetAddress keeps its table of names and its look-up in static
 * members; they are saved when a test begins and put back by Dispose.
 */
using System.Net;
using System.Net.Sockets;

namespace Ostrel.Game.Tests;

public sealed class AddressTests : IDisposable
{
    private readonly IReadOnlyDictionary<string, string> before = NetAddress.domains;
    private readonly Func<string, IPAddress[]> lookUp = NetAddress.lookUp;

    public void Dispose() => (NetAddress.domains, NetAddress.lookUp) = (before, lookUp);

    [Fact]
    public void A_name_is_reached_by_whichever_of_its_addresses_answers()
    {
        NetAddress.domains = new Dictionary<string, string> { ["here"] = "example.org" };
        // The listener is bound to the second address alone, so the connection succeeds only if
        // the first one's failure leads on to the next.
        NetAddress.lookUp = static _ => [IPAddress.Parse("127.0.0.2"), IPAddress.Loopback];
        // Port 0 lets the system choose a free one, which is read from LocalEndpoint below.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        using var told = new ManualResetEventSlim();
        var connected = false;
        var connections = new NetInitConn();
        connections.addConnectRequest("here", ((IPEndPoint)listener.LocalEndpoint).Port, result =>
        {
            connected = result.connected;
            told.Set();
            return false;
        }, out _);
        connections.initConnection();

        Assert.True(told.Wait(10_000));
        Assert.True(connected);
    }

    /// <summary>A look-up can hang for many seconds after the network has gone.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_place_that_was_given_up_while_its_name_is_looked_up_can_be_tried_again_at_once(bool everything)
    {
        using var answer = new ManualResetEventSlim();
        using var asked = new ManualResetEventSlim();
        NetAddress.domains = new Dictionary<string, string> { ["here"] = "example.org" };
        NetAddress.lookUp = _ =>
        {
            // Tells the test that the look-up has begun; it then hangs until `answer` is set.
            asked.Set();
            answer.Wait(10_000);
            return [];
        };
        var connections = new NetInitConn();
        connections.addConnectRequest("here", 1, static _ => false, out var first);
        connections.initConnection();
        Assert.True(asked.Wait(10_000));
        // The first request for the same place is still under way, so a second one is refused.
        Assert.False(connections.addConnectRequest("here", 1, static _ => false, out _));

        if (everything)
        {
            connections.stop();
        }
        else
        {
            connections.stop(first);
        }

        Assert.True(connections.addConnectRequest("here", 1, static _ => false, out _));
        // Lets the hanging look-up end now instead of after its ten seconds.
        answer.Set();
    }

    [Fact]
    public void An_address_that_is_none_leads_nowhere() => Assert.Empty(NetAddress.all("no address"));
}
