using System.Net;
using System.Threading.Channels;

namespace Ostrel.Server;

/// <summary>
/// The game's server: its nodes, its clients and the commands that they may send. Links read and write on
/// their own; every command runs on one thread, one after the other, so services need no locks.
/// </summary>
public sealed class GameServer : IDisposable
{
    private static readonly TimeSpan ClientMemory = TimeSpan.FromMinutes(10);

    /// <summary>Only the command thread uses them.</summary>
    private readonly Dictionary<string, Client> clients = [];
    private readonly List<Node> nodes = [];
    private readonly Channel<Action> work =
        Channel.CreateUnbounded<Action>(new UnboundedChannelOptions { SingleReader = true });
    private readonly Thread thread;

    public GameServer()
    {
        CommandCatalogue.acceptRequests();
        thread = new Thread(Run) { IsBackground = true, Name = "commands" };
        thread.Start();
    }

    /// <summary>What clients may ask for. Services add theirs before the first node opens.</summary>
    public CommandTable Commands { get; } = new();

    /// <summary>
    /// Opens a node over TCP and UDP on the same port; 0 takes any free one. The id's first character tells
    /// clients the node's role: 'G' a gateway, 'C' a compute node.
    /// </summary>
    public Node Open(string id, int port = 0, IPAddress address = null)
    {
        var node = new Node(this, id, address ?? IPAddress.Loopback, port);
        nodes.Add(node);
        return node;
    }

    /// <summary>Runs an action between two commands.</summary>
    public void Post(Action action) => work.Writer.TryWrite(action);

    public void Dispose()
    {
        foreach (var node in nodes)
        {
            node.Dispose();
        }

        work.Writer.TryComplete();
        if (Thread.CurrentThread != thread)
        {
            thread.Join();
        }
    }

    /// <summary>Takes a command from a link.</summary>
    internal void Receive(ClientFrame frame, Link link) => Post(() => Execute(frame, link));

    /// <summary>The client with this id, known from the first command that names it.</summary>
    private Client Find(string id)
    {
        var now = DateTime.UtcNow;
        if (!clients.TryGetValue(id, out var found))
        {
            foreach ((var other, var client) in clients)
            {
                if (now - client.LastSeen > ClientMemory)
                {
                    clients.Remove(other);
                }
            }

            found = new Client(id);
            clients.Add(id, found);
        }

        found.LastSeen = now;
        return found;
    }

    private void Execute(ClientFrame frame, Link link)
    {
        var client = Find(frame.Source);
        client.Link = link;
        var etag = frame.Values.getEtag();
        if (client.IsRepeated(frame.CommandID, etag, out var answer))
        {
            // The answer was lost, or is still being worked on.
            if (answer != null)
            {
                link.Send(answer);
            }

            return;
        }

        var request = new ClientRequest(client, frame);
        if (!Commands.TryFind(frame.CommandID, out var command))
        {
            request.Refuse(ClientRequest.InternalError, $"Unknown command {frame.CommandID}.");
            return;
        }

        try
        {
            command(request);
        }
        catch (Exception e)
        {
            Console.Error.WriteLine($"Command {frame.CommandID} of {client.ID} failed: {e}");
            request.Refuse(ClientRequest.InternalError);
        }
    }

    private void Run()
    {
        while (work.Reader.WaitToReadAsync().AsTask().GetAwaiter().GetResult())
        {
            while (work.Reader.TryRead(out var action))
            {
                try
                {
                    action();
                }
                catch (Exception e)
                {
                    // One service's fault must not end the game of everybody.
                    Console.Error.WriteLine($"An action failed: {e}");
                }
            }
        }
    }
}
