using Notice = Ostrel.MessageType;

namespace Ostrel.Server;

/// <summary>Tells friends and guilds who comes and goes.</summary>
internal sealed class PresenceService : IDisposable
{
    /// <summary>Within <see cref="Looks"/> of them everybody is looked at once: all together kept commands waiting for 30 ms.</summary>
    private const int LookMS = 100;
    private const int Looks = 20;

    /// <summary>Of those who come or go, in each of <see cref="Services.GiveEvery"/>.</summary>
    private const int MostAtOnce = 25;
    private const byte Online = 1, Offline = 0;

    /// <summary>A link that breaks is often back soon.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(15);

    private readonly GameServer server;
    private readonly Sessions sessions;
    private readonly FriendService friends;
    private readonly Guilds guilds;
    private readonly Timer timer;
    private readonly Dictionary<long, DateTime> lastSeen = [];

    /// <summary>Those who are to be looked at, and how many have been.</summary>
    private Client[] round = [];
    private int seen;

    /// <summary>Nobody waits to be told of any more, so that nobody is named twice.</summary>
    private bool isTold;

    /// <summary>
    /// Who has come or gone without a word. When a link of many breaks, or the server starts anew, thousands do so together, and all would wait until
    /// the friends and guilds of the last one have heard it.
    /// </summary>
    private readonly Queue<long> changed = new();

    /// <summary>Who logs out and in more often than that is missed only after a while: his friends and his guild would hear of nothing else.</summary>
    private readonly TryLimit departures = new(5, TimeSpan.FromMinutes(1));

    public PresenceService(GameServer server, FriendService friends, Guilds guilds)
    {
        this.server = server;
        sessions = server.Sessions;
        this.friends = friends;
        this.guilds = guilds;
        sessions.Changed += player => server.Post(() => Look(player));
        timer = new Timer(_ => server.Post(Look), null, LookMS, LookMS);
    }

    /// <summary>A player has come.</summary>
    public event Action<long>? Arrived;

    public void Dispose() => timer.Dispose();

    /// <summary>Tells of the next ones, each by himself.</summary>
    public void TellNext()
    {
        for (var i = 0; i < MostAtOnce && changed.TryDequeue(out var player); i++)
        {
            server.Post(() =>
            {
                if (sessions.ClientOf(player)?.IsHere == true)
                {
                    See(player, Clock.Steady);
                }
                else if (IsMissed(player, Clock.Steady))
                {
                    Miss(player);
                }
            });
        }
    }

    private void Look()
    {
        var now = Clock.Steady;
        if (seen == round.Length)
        {
            (round, seen) = (sessions.Here, 0);
            isTold = changed.Count == 0;
            if (isTold)
            {
                foreach (var player in lastSeen.Keys.Where(player => IsMissed(player, now)))
                {
                    changed.Enqueue(player);
                }
            }
        }

        var end = Math.Min(round.Length, seen + (round.Length / Looks) + 1);
        for (; seen < end; seen++)
        {
            var client = round[seen];
            if (!client.IsHere)
            {
                continue;
            }

            if (lastSeen.ContainsKey(client.PlayerID))
            {
                lastSeen[client.PlayerID] = now;
            }
            else if (isTold)
            {
                changed.Enqueue(client.PlayerID);
            }
        }
    }

    private bool IsMissed(long player, DateTime now) => lastSeen.TryGetValue(player, out var seen) && now - seen > Patience;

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
