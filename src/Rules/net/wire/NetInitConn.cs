using System.Net;
using System.Net.Sockets;

namespace Ostrel;

/// <summary>
/// Opens TCP connections on threads of their own, at most four at a time, so that an unreachable peer holds
/// up nobody. Attempts wait their turn in the order of the requests.
/// </summary>
public class NetInitConn
{
    private const int MaxRunning = 4;
    private const int ConnectTimeoutMS = 15000;
    private const int JoinMS = 50;

    private readonly Lock lock_ = new();
    private readonly List<ConnInfo> queued = [];
    private readonly List<ConnInfo> running = [];
    private volatile bool toStop_;
    private int id;

    /// <summary>Told how an attempt ended, on its thread. True takes over the socket.</summary>
    public delegate bool ConnectResult(ConnInfo result);

    public static NetInitConn Instance { get; } = new();

    /// <summary>Queues an attempt, unless one for the same address and port is under way.</summary>
    public bool addConnectRequest(string addr, int port, ConnectResult callback, out int connID)
    {
        connID = 0;
        if (toStop_)
        {
            Logger.Log($"Refuse connect request for toStop_=true, peer:{addr}:{port}");
            return false;
        }

        ConnInfo attempt;
        lock (lock_)
        {
            var existing = running.Concat(queued).FirstOrDefault(other => other.addrEquals(addr, port));
            if (existing != null)
            {
                Logger.Log($"Existed connect request, peer {existing}");
                return false;
            }

            connID = ++id;
            attempt = new ConnInfo(addr, port, connID) { callback = callback };
            queued.Add(attempt);
        }

        Logger.Log($"Add connect request, peer {attempt}");
        return true;
    }

    /// <summary>Starts the oldest queued attempt if fewer than four are running.</summary>
    public void initConnection()
    {
        ConnInfo attempt;
        lock (lock_)
        {
            if (toStop_ || queued.Count == 0 || running.Count >= MaxRunning)
            {
                return;
            }

            attempt = queued[0];
            queued.RemoveAt(0);
            running.Add(attempt);
            attempt.thread = new Thread(() => run(attempt)) { IsBackground = true, Name = "connect " + attempt.addr };
        }

        Logger.Log($"Start connect thread for peer {attempt}");
        try
        {
            attempt.thread.Start();
        }
        catch (Exception e) when (e is ThreadStateException or OutOfMemoryException)
        {
            Logger.Log($"thread start exception {e.Message} peer {attempt}");
            remove(attempt);
        }
    }

    /// <summary>Drops one attempt, queued or running. Its thread may still wait for a name, but holds up nobody.</summary>
    public void stop(int connID)
    {
        ConnInfo? attempt;
        lock (lock_)
        {
            queued.RemoveAll(other => other.connID == connID);
            attempt = running.Find(other => other.connID == connID);
        }

        Logger.Log($"NetInitConn stop: {connID}");
        if (attempt != null)
        {
            remove(attempt);
            attempt.close();
        }
    }

    /// <summary>Drops every attempt; new ones are refused meanwhile and accepted again afterwards.</summary>
    public void stop()
    {
        toStop_ = true;
        Logger.Log("NetInitConn stop...");
        ConnInfo[] attempts;
        lock (lock_)
        {
            queued.Clear();
            attempts = [.. running];
            running.Clear();
        }

        Logger.Log("NetInitConn close...");
        foreach (var attempt in attempts)
        {
            attempt.close();
        }

        Logger.Log("NetInitConn Join...");
        foreach (var attempt in attempts)
        {
            // A closed attempt ends by itself, and its link no longer takes the result.
            if (attempt.thread != Thread.CurrentThread && !attempt.thread.ThreadState.HasFlag(ThreadState.Unstarted))
            {
                attempt.thread.Join(JoinMS);
            }
        }

        Logger.Log("NetInitConn Stop OK");
        toStop_ = false;
    }

    private void run(ConnInfo attempt)
    {
        try
        {
            attempt.connectedID = connect(attempt) ? attempt.connID : -1;
            Logger.Log($"{(attempt.connected ? "Connect OK" : "conn failed")}, peer {attempt}");
            if (!attempt.callback(attempt))
            {
                attempt.close();
            }
        }
        catch (Exception e)
        {
            Logger.Log($"thread connect exception {e} peer {attempt}");
            attempt.close();
        }
        finally
        {
            remove(attempt);
        }

        initConnection();
    }

    private void remove(ConnInfo attempt)
    {
        lock (lock_)
        {
            running.Remove(attempt);
        }

        Logger.Log($"Remove thread, peer {attempt}");
    }

    private bool connect(ConnInfo attempt)
    {
        var addresses = NetAddress.all(attempt.addr);
        if (addresses.Length == 0)
        {
            Logger.Log($"App tryParse failed, peer {attempt}");
            return false;
        }

        Logger.Log($"Start sock.Connect to peer {attempt}");
        return Array.Exists(addresses, ip => attempt.connect(ip, ConnectTimeoutMS / addresses.Length));
    }

    /// <summary>One attempt to connect, and its socket.</summary>
    public class ConnInfo(string a, int p, int conn)
    {
        public readonly int connID = conn;

        /// <summary>0 while running, then the connect id, or -1 for a failure.</summary>
        public volatile int connectedID;

        internal ConnectResult callback = null!;
        internal Thread thread = null!;

        private readonly Lock lock_ = new();
        private Socket? sock_;
        private bool connected_;
        private bool canceled_;

        public string addr { get; } = a;

        [NoCaller("for links that are given up while they open")]
        public bool canceled => canceled_;

        public bool connected => connected_;

        public Socket? getSock => sock_;

        public bool addrEquals(string a, int p) => addr == a && port == p;

        private int port { get; } = p;

        /// <summary>Connects within that time, or fails. The socket's family is the address's.</summary>
        public bool connect(IPAddress ip, int timeoutMS)
        {
            Socket? socket = null;
            try
            {
                // A machine may not know addresses of that form.
                socket = new Socket(ip.AddressFamily, SocketType.Stream, ProtocolType.Tcp)
                {
                    LingerState = new LingerOption(true, 0),
                };
                lock (lock_)
                {
                    sock_ = socket;
                    if (canceled_)
                    {
                        socket.Dispose();
                        return false;
                    }
                }

                using var limit = new CancellationTokenSource(timeoutMS);
                socket.ConnectAsync(new IPEndPoint(ip, port), limit.Token).AsTask().GetAwaiter().GetResult();
            }
            catch (Exception e) when (e is SocketException or OperationCanceledException or ObjectDisposedException)
            {
                Logger.Log(e is OperationCanceledException ? $"Poll failed {this}" : $"connect failed {this} error:{e.Message}");
                socket?.Dispose();
                return false;
            }

            lock (lock_)
            {
                connected_ = !canceled_;
                return connected_;
            }
        }

        public void close()
        {
            Logger.Log($"closing {this}");
            lock (lock_)
            {
                canceled_ = true;
                connected_ = false;
                sock_?.Dispose();
            }
        }

        public override string ToString() =>
            $"{addr}:{port} connID:{connID} connectedID:{connectedID} canceled:{canceled_}";
    }
}
