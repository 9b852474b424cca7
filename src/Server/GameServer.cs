using System.Diagnostics;
using System.Net;
using System.Security.Cryptography.X509Certificates;

namespace Ostrel.Server;

/// <summary>
/// The game's server: its nodes, its clients and the commands that they may send. Links read and write on
/// their own; every command runs on one thread, one after the other, so services need no locks. What a command changes is committed before
/// the next one, or undone, and on disk before anybody hears of it.
/// </summary>
public sealed class GameServer : IDisposable
{
    private static readonly TimeSpan ClientMemory = TimeSpan.FromMinutes(10);
    private static readonly TimeSpan StrangerMemory = TimeSpan.FromMinutes(1);
    private static readonly TimeSpan TidyEvery = TimeSpan.FromMinutes(1);

    /// <summary>Only the command thread uses them.</summary>
    private readonly Dictionary<string, Client> clients = [];
    private readonly List<(Link Link, ServerFrame Frame)> outgoing = [];
    private readonly List<(byte[] Content, Client[] Receivers)> news = [];
    private bool hasChanged;

    /// <summary>So many of both tell of what is committed. The others must hear it whatever becomes of the rest of the action.</summary>
    private (int Outgoing, int News) saved;

    private readonly List<Node> nodes = [];
    private readonly Inbox inbox = new();
    private readonly Thread thread;
    private readonly Outbox outbox;

    private readonly SlowWork slowWork = new();
    private readonly Dictionary<(Client Client, int CommandID, object Work), ClientRequest> deferred = [];
    private readonly bool isAtPace;
    private readonly Store? store;
    private readonly Sessions? sessions;
    private DateTime nextTidying;

    /// <param name="store">Without one nothing lasts.</param>
    /// <param name="isAtPace">Its players play as fast as people, and not as tools do.</param>
    public GameServer(Store? store = null, bool isAtPace = false)
    {
        this.isAtPace = isAtPace;
        CommandCatalogue.acceptRequests();
        this.store = store;
        sessions = store == null ? null : new Sessions(this, store);
        outbox = new Outbox(store == null ? () => { } : () => Sync(store));
        thread = new Thread(Run) { IsBackground = true, Name = "commands" };
        thread.Start();
    }

    /// <summary>What clients may ask for. Services add theirs before the first node opens.</summary>
    public CommandTable Commands { get; } = new();

    /// <summary>A client has opened a link to a compute node, where it believes to have a table.</summary>
    internal event Action<Client>? Seated;

    internal Sessions Sessions => sessions ?? throw new InvalidOperationException("A server without a store knows no players.");

    internal Traffic Traffic { get; } = new();

    internal AnswerShelf Answers { get; } = new();

    /// <summary>
    /// Opens a node over TCP, and for this machine over UDP, on the same port; 0 takes any free one. The id's first character
    /// tells clients the node's role: 'G' a gateway, 'C' a compute node.
    /// </summary>
    /// <param name="certificate">Needed beyond this machine: there, links are encrypted.</param>
    public Node Open(string id, int port = 0, IPAddress? address = null, X509Certificate2? certificate = null)
    {
        var node = new Node(this, id, address ?? IPAddress.Loopback, port, certificate);
        nodes.Add(node);
        return node;
    }

    /// <summary>Runs an action between two commands.</summary>
    public void Post(Action action) => inbox.Add(action);

    /// <summary>Commits what the running action has changed, before memory relies on it.</summary>
    internal void Save()
    {
        hasChanged |= store?.HasChanged == true;
        store?.Commit();
        saved = (outgoing.Count, news.Count);
    }

    /// <summary>Clients that wait for an answer ask again where they find a server.</summary>
    public void Dispose()
    {
        inbox.Close();
        if (Thread.CurrentThread != thread)
        {
            thread.Join();
        }

        outbox.Dispose();
        foreach (var node in nodes)
        {
            node.Dispose();
        }
    }

    /// <summary>Takes a command from a link.</summary>
    internal void Receive(ClientFrame frame, Link link)
    {
        if (link.Client is { PlayerID: not 0 } player)
        {
            inbox.Add(player, () => Execute(frame, link), frame.Length);
        }
        else
        {
            inbox.Add(link.PeerAddress, () => Execute(frame, link), frame.Length);
        }
    }

    /// <summary>A client that was here before hears on its new link at once.</summary>
    internal void Greet(string client, Link link) => inbox.Add(link.PeerAddress, () =>
    {
        if (!clients.TryGetValue(client, out var known) && !link.Node.IsCompute)
        {
            return;
        }

        known ??= Find(client);
        link.Client = known;
        known.Greet(link);
        if (link.Node.IsCompute)
        {
            Seated?.Invoke(known);
        }
    });

    /// <summary>What a command tells goes out when its changes are safe.</summary>
    internal void Send(Link? link, ServerFrame frame)
    {
        if (link == null)
        {
            return;
        }

        if (Thread.CurrentThread == thread)
        {
            outgoing.Add((link, frame));
        }
        else
        {
            link.Send(frame);
        }
    }

    /// <summary>Tells many clients the same. It goes out like an answer, but others' answers needn't wait for it.</summary>
    internal void Spread(byte[] content, Client[] receivers) => news.Add((content, receivers));

    /// <summary>Answers a command after work that would keep the others waiting.</summary>
    /// <param name="work">What it is about. After a restart its turn may take minutes, and players ask anew: that is answered with the same work.</param>
    /// <returns>False when the client's work is waiting already.</returns>
    internal bool Defer<T>(ClientRequest request, object work, Func<T> compute, Action<T> answer)
    {
        var key = (request.Client, request.CommandID, work);
        if (deferred.TryGetValue(key, out var first))
        {
            first.GoOnAs(request);
            return false;
        }

        var isTaken = slowWork.TryAdd(request.Link.PeerAddress, () =>
        {
            Action command;
            try
            {
                var result = compute();
                command = () => answer(result);
            }
            catch (Exception e)
            {
                command = () => throw new InvalidOperationException("The work for an answer failed.", e);
            }

            Post(() =>
            {
                deferred.Remove(key);
                Perform(request, command);
            });
        });
        if (!isTaken)
        {
            throw new Refusal(ErrorCodes.Ec_Too_Many_Tries, "Too many at once from this address: try again.");
        }

        deferred.Add(key, request);
        return true;
    }

    /// <summary>The client with this id, known from the first command that names it.</summary>
    private Client Find(string id)
    {
        var now = Clock.Steady;
        if (!clients.TryGetValue(id, out var found))
        {
            found = new Client(this, id);
            sessions?.Restore(found);
            clients.Add(id, found);
        }

        found.LastSeen = now;
        if (now >= nextTidying)
        {
            nextTidying = now + TidyEvery;
            foreach ((var other, var client) in clients)
            {
                if (client is { PlayerID: not 0, IsHere: true })
                {
                    // Who only looks on asks for nothing, and wants to hear of everything.
                    client.LastSeen = now;
                }
                else if (now - client.LastSeen > (client.PlayerID == 0 ? StrangerMemory : ClientMemory))
                {
                    sessions?.Leave(client);
                    client.ForgetAnswers();
                    clients.Remove(other);
                }
            }
        }

        return found;
    }

    private void Execute(ClientFrame frame, Link link)
    {
        var client = Find(frame.Source);
        client.Link = link;
        link.Client = client;
        var etag = frame.Values.getEtag();
        if (client.IsRepeated(frame.CommandID, etag, out var answer))
        {
            // The answer was lost, or is still being worked on.
            if (answer != null)
            {
                client.Send(answer);
            }

            return;
        }

        var request = new ClientRequest(client, frame);
        var (began, paused) = (Stopwatch.GetTimestamp(), GC.GetTotalPauseDuration());
        if (isAtPace && client.Loudness.IsTooMuch)
        {
            request.Refuse(ErrorCodes.Ec_Already_Handled, "Too much at once for the others: wait a little.");
        }
        else if (Commands.TryFind(frame.CommandID, out var command))
        {
            Perform(request, () => command(request));
            foreach (var (receiver, told) in outgoing)
            {
                if (receiver.Client != client)
                {
                    client.Loudness.Count(told.Length);
                }
            }
        }
        else
        {
            request.Refuse(ClientRequest.NotAvailable, $"Command {frame.CommandID} is not available here.");
        }

        Traffic.Count(frame.CommandID, Stopwatch.GetElapsedTime(began) - (GC.GetTotalPauseDuration() - paused));
    }

    private void Perform(ClientRequest request, Action command)
    {
        try
        {
            command();
            if (store?.HasChanged == true && request.Etag != 0)
            {
                sessions?.Keep(request);
            }

            Save();
        }
        catch (Refusal refusal)
        {
            Undo();
            request.Refuse(refusal.Code, refusal.Comment);
        }
        catch (Exception e)
        {
            // With its name in front: the log leaves out what begins like others, and one player's broken command must not hide another fault.
            var name = CommandCatalogue.Requests.FirstOrDefault(command => command.ID == request.CommandID)?.Name;
            EngineLog.Error($"{name} of player {request.Client.PlayerID} failed: {e}");
            Undo();
            request.Refuse(ClientRequest.InternalError);
        }
    }

    private void Undo()
    {
        outgoing.RemoveRange(saved.Outgoing, outgoing.Count - saved.Outgoing);
        news.RemoveRange(saved.News, news.Count - saved.News);
        store?.Undo();
    }

    private void Run()
    {
        Precedence.Take();
        while (inbox.Take(out var action))
        {
            var began = Stopwatch.GetTimestamp();
            try
            {
                action();
                Save();
            }
            catch (Exception e)
            {
                // One service's fault must not end the game of everybody.
                EngineLog.Error($"An action failed: {e}");
                Undo();
            }

            if (hasChanged || outgoing.Count > 0 || news.Count > 0)
            {
                outbox.Add(outgoing, news, hasChanged);
                outgoing.Clear();
                news.Clear();
                (hasChanged, saved) = (false, default);
            }

            Traffic.CountWork(Stopwatch.GetElapsedTime(began));
        }
    }

    private void Sync(Store store)
    {
        var began = Stopwatch.GetTimestamp();
        store.Sync();
        Traffic.CountDisk(Stopwatch.GetElapsedTime(began));
    }
}
