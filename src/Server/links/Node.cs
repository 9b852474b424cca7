using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography.X509Certificates;
using System.Threading.Tasks;

namespace Ostrel.Server;

/// <summary>A node that clients connect to, over TCP or UDP.</summary>
public sealed class Node : IDisposable
{
    private readonly Socket listener;
    private readonly Socket datagrams;
    private readonly ConcurrentDictionary<TcpLink, bool> links = new();

    /// <summary>What comes while all threads stand still isn't lost: clients would ask again only after three seconds.</summary>
    private const int RoomForDatagrams = 4 << 20;

    /// <summary>A port that is free for links may be another program's for datagrams. Then any other will do.</summary>
    private const int MostTries = 20;

    /// <summary>Enough for a house full of players. This machine may have as many as it likes.</summary>
    private readonly AddressLimit addresses = new(100);

    internal Node(GameServer server, string id, IPAddress address, int port, X509Certificate2? certificate)
    {
        if (certificate == null && !IPAddress.IsLoopback(address))
        {
            throw new ArgumentException($"{address} can be reached from other machines, which takes a certificate");
        }

        Server = server;
        ID = id;
        Certificate = certificate;
        for (var tries = port == 0 ? MostTries : 1; ; tries--)
        {
            listener = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
            datagrams = new Socket(address.AddressFamily, SocketType.Dgram, ProtocolType.Udp) { ReceiveBufferSize = RoomForDatagrams };
            try
            {
                listener.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.ReuseAddress, true);
                listener.Bind(new IPEndPoint(address, port));
                Port = ((IPEndPoint)listener.LocalEndPoint!).Port;
                datagrams.Bind(new IPEndPoint(address.AddressFamily == AddressFamily.InterNetwork ? IPAddress.Loopback : IPAddress.IPv6Loopback, Port));
                listener.Listen();
                break;
            }
            catch (Exception failure)
            {
                listener.Dispose();
                datagrams.Dispose();
                if (failure is not SocketException { SocketErrorCode: SocketError.AddressAlreadyInUse })
                {
                    throw;
                }

                if (tries == 1)
                {
                    throw new PortTakenException(port, failure);
                }
            }
        }

        _ = Accept();
        _ = ReceiveDatagrams();
    }

    public string ID { get; }

    public int Port { get; }

    internal GameServer Server { get; }

    internal X509Certificate2? Certificate { get; }

    internal bool IsCompute => ID.StartsWith('C');

    /// <summary>So long nobody listens to a link whose address has said too much.</summary>
    internal TimeSpan Hear(IPAddress address, Allowance own, int bytes) => addresses.Hear(address, own, bytes);

    /// <summary>Closes the port and every link.</summary>
    public void Dispose()
    {
        listener.Dispose();
        Task.WaitAll(links.Keys.Select(link => link.End()));
        datagrams.Dispose();
    }

    private async Task Accept()
    {
        while (true)
        {
            try
            {
                _ = Serve(new TcpLink(this, await listener.AcceptAsync()));
            }
            catch (Exception e) when (e is ObjectDisposedException or SocketException { SocketErrorCode: SocketError.OperationAborted })
            {
                return;
            }
            catch (SocketException)
            {
                // That client was gone before it was greeted, or there are too many: others may follow.
                await Task.Delay(10);
            }
        }
    }

    private async Task Serve(TcpLink link)
    {
        var isCounted = !IPAddress.IsLoopback(link.PeerAddress);
        if (isCounted && !addresses.TryEnter(link.PeerAddress))
        {
            link.Close();
            return;
        }

        links[link] = true;
        try
        {
            await link.Run();
        }
        catch (Exception e)
        {
            EngineLog.Error($"The link to {link.PeerAddress} failed: {e}");
        }
        finally
        {
            link.Close();
            links.TryRemove(link, out _);
            if (isCounted)
            {
                addresses.Leave(link.PeerAddress);
            }
        }
    }

    private async Task ReceiveDatagrams()
    {
        var buffer = new byte[1 << 16];
        EndPoint anyone = new IPEndPoint(IPAddress.IPv6Any, 0);
        if (datagrams.AddressFamily == AddressFamily.InterNetwork)
        {
            anyone = new IPEndPoint(IPAddress.Any, 0);
        }

        while (true)
        {
            try
            {
                var datagram = await datagrams.ReceiveFromAsync(buffer, anyone);
                new UdpLink(this, datagrams, datagram.RemoteEndPoint).Take(buffer.AsSpan(0, datagram.ReceivedBytes));
            }
            catch (Exception e) when (e is ObjectDisposedException or SocketException { SocketErrorCode: SocketError.OperationAborted })
            {
                return;
            }
            catch (SocketException)
            {
                // The notice that a client has closed its port.
            }
            catch (Exception e)
            {
                EngineLog.Error($"A datagram made the server stumble: {e}");
            }
        }
    }
}
