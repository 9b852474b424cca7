using System.Net;
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>A whole server with its data in a folder of its own, and the players who come to it.</summary>
internal sealed class TestServer : IDisposable
{
    private readonly List<Peer> players = [];

    /// <param name="pace">How many times as fast as people its players play; by default as fast as they can.</param>
    public TestServer(double pace = double.PositiveInfinity) => Host = ServerHost.Start(Folder, new IPEndPoint(IPAddress.Loopback, 0), null, pace);

    /// <param name="prepare">Writes what lies in the folder from the start.</param>
    public TestServer(Action<string> prepare)
    {
        prepare(Folder);
        Host = ServerHost.Start(Folder);
    }

    public string Folder { get; } = Directory.CreateTempSubdirectory("ostrel").FullName;

    public ServerHost Host { get; private set; }

    public void Dispose()
    {
        players.ForEach(player => player.Dispose());
        Host.Dispose();
        Directory.Delete(Folder, recursive: true);
    }

    /// <summary>Logs a guest in; the same name is the same player.</summary>
    public Peer Connect(string name)
    {
        var player = new Peer(Host.Gateway.Port);
        players.Add(player);
        player.LogIn(name);
        return player;
    }

    /// <summary>Ends the server and starts it anew.</summary>
    public void Restart()
    {
        Host.Dispose();
        Host = ServerHost.Start(Folder);
    }

    /// <summary>Changes what is stored, behind the server's back.</summary>
    public void Change(Action<Store> change)
    {
        using var store = new Store(Folder);
        change(store);
        store.Commit();
    }
}
