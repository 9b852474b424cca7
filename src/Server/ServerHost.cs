using System.Net;
using System.Security.Cryptography.X509Certificates;

namespace Ostrel.Server;

/// <summary>A whole server: its stored data, everything that it answers, its two nodes and its downloads.</summary>
public sealed class ServerHost : IDisposable
{
    private const string GatewayID = "G00001", ComputeID = "C00001";
    private static readonly TimeSpan TidyEvery = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan BackupEvery = TimeSpan.FromHours(1);

    private readonly FolderClaim claim;
    private readonly Store store;
    private readonly GameServer server;
    private readonly Referees? referees;
    private readonly Services services;
    private readonly RoomService rooms;
    private readonly PackageNode downloads;
    private readonly Timer upkeep, gifts, backup, tidying;

    private ServerHost(string dataFolder, IPEndPoint address, X509Certificate2? certificate, bool isForOne = false, double pace = double.PositiveInfinity, int referees = 0)
    {
        claim = new FolderClaim(dataFolder);
        try
        {
            store = new Store(dataFolder);
            server = new GameServer(store, isAtPace: !double.IsInfinity(pace));
            this.referees = referees > 0 ? new Referees(referees) : null;
            services = new Services(server, store, dataFolder, ComputeID, pace, this.referees, isForOne);
            Compute = server.Open(ComputeID, address.Port == 0 ? 0 : address.Port + 1, address.Address, certificate);
            rooms = new RoomService(server, services.Players, services.Battles, services.RaceBattles, new Matchmaker(server.Sessions, services.Battles, services.Economy, Compute));
            var packages = new Packages(dataFolder);
            var logs = new LogInbox(dataFolder);
            downloads = new PackageNode(packages, logs, address.Address, address.Port == 0 ? 0 : address.Port + 2, certificate);
            new PackageService(packages, downloads).AddTo(server.Commands);
            services.Given += new LogRequests(dataFolder, logs, downloads, server.Sessions, services.Players, services.Battles, services.Tallies).Ask;
            Gateway = server.Open(GatewayID, address.Port, address.Address, certificate);
        }
        catch
        {
            rooms?.Dispose();
            services?.Dispose();
            this.referees?.Dispose();
            downloads?.Dispose();
            server?.Dispose();
            store?.Dispose();
            claim.Dispose();
            throw;
        }

        upkeep = new Timer(_ => server.Post(services.KeepUp), null, TimeSpan.Zero, Services.UpkeepEvery);
        gifts = new Timer(_ => server.Post(services.GiveToNext), null, Services.GiveEvery, Services.GiveEvery);
        tidying = new Timer(_ => Tidy(), null, TidyEvery, Timeout.InfiniteTimeSpan);

        // Many a server never runs for an hour.
        var age = DateTime.UtcNow - store.LastBackup;
        backup = new Timer(_ => BackUp(), null, age > TimeSpan.Zero && age < BackupEvery ? BackupEvery - age : Services.UpkeepEvery, BackupEvery);
    }

    public Node Gateway { get; }

    public Node Compute { get; }

    internal Traffic Traffic => server.Traffic;

    /// <summary>A server for the game that runs in the same process, or on the same machine.</summary>
    public static ServerHost Start(string dataFolder) => Start(dataFolder, new IPEndPoint(IPAddress.Loopback, 0), null);

    /// <summary>The same for a single player, whom no other will ever meet.</summary>
    public static ServerHost StartForOne(string dataFolder)
    {
        // There is nobody here to ask.
        var backups = new Backups(dataFolder);
        if (Store.IsMissing(Path.Combine(dataFolder, Store.FileName)) && backups.Newest is { } backup)
        {
            backups.Restore(backup);
        }

        try
        {
            return start();
        }
        catch (InvalidDataException failure) when (Store.IsDamage(failure) && backups.Newest != null)
        {
            Console.Error.WriteLine(failure.Message);
            backups.Restore(backups.Newest);
            return start();
        }

        ServerHost start() => new(dataFolder, new IPEndPoint(IPAddress.Loopback, 0), null, isForOne: true);
    }

    /// <param name="certificate">Needed for an address that other machines reach.</param>
    /// <param name="pace">
    /// How many times as fast as people play battles may go. On one machine tools play them much faster than anybody could watch.
    /// </param>
    /// <param name="referees">The most processes that compute fights; with none the players are believed.</param>
    public static ServerHost Start(string dataFolder, IPEndPoint address, X509Certificate2? certificate, double? pace = null, int referees = 0) =>
        new(dataFolder, address, certificate, pace: pace ?? (certificate == null ? double.PositiveInfinity : Clock.Pace), referees: referees);

    /// <summary>Lets no more battles begin, and calls when the last one is over.</summary>
    public void Finish(Action whenOver) => server.Post(() => services.Battles.Close(whenOver));

    /// <summary>Writes into the log who is here, and what there was to do since the last time.</summary>
    public void TellTraffic(TimeSpan since) => server.Post(() =>
    {
        var (commands, slowest, longest, busy, paused, pause, disk) = Traffic.Take();
        var name = CommandCatalogue.Requests.FirstOrDefault(command => command.ID == slowest)?.Name ?? "none";
        Console.Error.WriteLine(
            $"{server.Sessions.Here.Count(client => client.IsHere)} players, {services.Battles.Count} battles, {commands / since.TotalSeconds:0.0} commands a second, busy {busy / since * 100:0} % of the time, the slowest {name} with {longest.TotalMilliseconds:0.0} ms, {paused.TotalMilliseconds:0} ms of pauses for memory, {pause.TotalMilliseconds:0} ms at a time, {disk.TotalMilliseconds:0} ms for the disk at most");
    });

    public void Dispose()
    {
        upkeep.Dispose();
        gifts.Dispose();
        tidying.Dispose();
        backup.Dispose();
        rooms.Dispose();
        services.Dispose();
        referees?.Dispose();
        server.Post(services.SayGoodbye);
        downloads.Dispose();
        server.Dispose();
        store.Dispose();
        claim.Dispose();
    }

    private void Tidy()
    {
        try
        {
            store.Tidy(server.Post);
        }
        catch (Microsoft.Data.Sqlite.SqliteException e)
        {
            Console.Error.WriteLine($"The latest changes wait to be moved into the data: {e.Message}");
        }

        try
        {
            tidying.Change(TidyEvery, Timeout.InfiniteTimeSpan);
        }
        catch (ObjectDisposedException)
        {
            // The server ends.
        }
    }

    private void BackUp()
    {
        try
        {
            store.BackUp();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException or Microsoft.Data.Sqlite.SqliteException)
        {
            Console.Error.WriteLine($"No backup was made: {e.Message}");
        }
    }
}
