using Notice = Ostrel.MessageType;

namespace Ostrel.Server;

/// <summary>Tells friends and guilds who comes and goes.</summary>
internal sealed class PresenceService : IDisposable
{
    private const int LookMS = 2000;
    private const byte Online = 1, Offline = 0;

    /// <summary>A link that breaks is often back soon.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(15);

    private readonly Sessions sessions;
    private readonly FriendService friends;
    private readonly Guilds guilds;
    private readonly Timer timer;
    private readonly Dictionary<long, DateTime> lastSeen = [];

    /// <summary>Who logs out and in more often than that is missed only after a while: his friends and his guild would hear of nothing else.</summary>
    private readonly TryLimit departures = new(5, TimeSpan.FromMinutes(1));

    public PresenceService(GameServer server, FriendService friends, Guilds guilds)
    {
        sessions = server.Sessions;
        this.friends = friends;
        this.guilds = guilds;
        sessions.Changed += player => server.Post(() => Look(player));
        timer = new Timer(_ => server.Post(Look), null, LookMS, LookMS);
    }

    /// <summary>A player has come.</summary>
    public event Action<long>? Arrived;

    public void Dispose() => timer.Dispose();

    private void Look()
    {
        var now = Clock.Steady;
        foreach (var player in sessions.Here.Where(client => client.IsHere).Select(client => client.PlayerID).ToArray())
        {
            See(player, now);
        }

        foreach (var (player, seen) in lastSeen.Where(entry => now - entry.Value > Patience).ToArray())
        {
            Miss(player);
        }
    }

    private void Look(long player)
    {
        if (sessions.ClientOf(player) is { } client)
        {
            if (client.IsHere)
            {
                See(player, Clock.Steady);
            }
        }
        else if (lastSeen.ContainsKey(player) && !departures.IsReached(Name(player)))
        {
            departures.Count(Name(player));
            Miss(player);
        }
    }

    private static string Name(long player) => player.ToString(System.Globalization.CultureInfo.InvariantCulture);

    private void See(long player, DateTime now)
    {
        if (!lastSeen.ContainsKey(player))
        {
            Welcome(player);
        }

        lastSeen[player] = now;
    }

    private void Miss(long player)
    {
        lastSeen.Remove(player);
        friends.TellFriends(player, new FriendOnlineMessage((int)Notice.FriendOnlineOffline, player, Offline));
    }

    private void Welcome(long player)
    {
        friends.TellFriends(player, new FriendOnlineMessage((int)Notice.FriendOnlineOffline, player, Online));
        if (guilds.Of(player) is { } mine)
        {
            var message = new GuildMessage((int)Notice.PlayerOnline, guilds.ToPack(mine.Guild), guilds.ToPack(mine.Member));
            sessions.Tell(guilds.Members(mine.Guild.ID).Select(other => other.Player).Where(other => other != player), message);
        }

        guilds.TellInvitations(player);
        Arrived?.Invoke(player);
    }
}
