namespace Ostrel.Server;

/// <summary>
/// Who speaks for whom, and what they were answered. It outlives the server, so that a client that was cut off goes on where
/// it was, and a command that was carried out isn't carried out again.
/// </summary>
internal sealed class Sessions(GameServer server, Store store)
{
    /// <summary>The node under whose name players hear of the lobby.</summary>
    public const string ServiceNode = "A00000";

    /// <summary>Clients stop asking again long before.</summary>
    public static readonly TimeSpan AnswerMemory = TimeSpan.FromHours(1);
    private const int SessionSeconds = 30 * Clock.DaySeconds;
    private const int ForgottenAtOnce = 100, MostForgottenAtOnce = 800;

    private readonly Dictionary<long, Client> speakers = [];

    /// <summary>None after somebody has come or gone. A new list of thousands for each line that the world hears cost 10 ms.</summary>
    private Client[]? here;
    private int answersAtOnce = ForgottenAtOnce;

    /// <summary>By player: who comes back with another client is as loud as he was.</summary>
    private readonly Dictionary<long, Loudness> loudness = [];

    /// <summary>Stands for all prices that clients are told at the login only.</summary>
    public long Prices { get; set; }

    /// <summary>A player has logged in or out.</summary>
    public event Action<long>? Changed;

    /// <summary>Another client speaks for a player now, or none.</summary>
    public event Action<long>? Moved;

    /// <summary>Everybody who has logged in.</summary>
    public Client[] Here => here ??= [.. speakers.Values];

    /// <summary>The client that speaks for a player; none when he isn't here.</summary>
    public Client? ClientOf(long player) => speakers.GetValueOrDefault(player);

    /// <summary>Tells a player something of the lobby, if he is here.</summary>
    public void Tell(long player, Message message) => ClientOf(player)?.Tell(ServiceNode, message);

    /// <summary>Tells several players the same, which is packed once.</summary>
    public void Tell(IEnumerable<long> players, Message message)
    {
        var content = ServerFrame.Request(ServiceNode, message.frameID, message.toMap());
        foreach (var player in players)
        {
            ClientOf(player)?.Send(content);
        }
    }

    /// <summary>Tells everybody who is here.</summary>
    public void TellAll(Message message) => server.Spread(ServerFrame.Request(ServiceNode, message.frameID, message.toMap()), Here);

    /// <summary>Whoever was told other prices has to log in again, or he would pay what he never saw.</summary>
    public void Restore(Client client)
    {
        var (player, prices) = store.List("SELECT player, prices FROM session WHERE client = $1", row => (row.GetInt64(0), row.GetInt64(1)), client.Key).SingleOrDefault();
        if (player == 0)
        {
            return;
        }

        foreach (var (command, tag, frame) in store.List(
            "SELECT command, tag, frame FROM answer WHERE client = $1 ORDER BY rowid",
            row => (row.GetInt32(0), row.GetInt64(1), row.IsDBNull(2) ? null : row.GetFieldValue<byte[]>(2)), client.Key))
        {
            client.IsRepeated(command, tag, out _);
            client.Remember(command, tag, frame, isLasting: true);
        }

        client.IsOutdated = prices != Prices;
        if (!client.IsOutdated)
        {
            client.PlayerID = player;
            speakers[player] = client;
            here = null;
        }
    }

    /// <summary>Whoever spoke for the player before is dismissed.</summary>
    public void Begin(Client client, long playerID)
    {
        if (client.PlayerID != playerID)
        {
            Leave(client);
            Moved?.Invoke(playerID);
        }

        if (ClientOf(playerID) is { } other && other != client)
        {
            other.PlayerID = 0;
            ForgetAnswers(other);
        }

        speakers[playerID] = client;
        here = null;
        (client.PlayerID, client.IsOutdated) = (playerID, false);
        loudness.TryAdd(playerID, new Loudness());
        client.Loudness = loudness[playerID];
        store.Change("DELETE FROM session WHERE player = $1", playerID);
        store.Change("INSERT INTO session (client, player, since, prices) VALUES ($1, $2, $3, $4) ON CONFLICT DO UPDATE SET player = $2, since = $3, prices = $4",
            client.Key, playerID, Clock.Seconds, Prices);
        Changed?.Invoke(playerID);
    }

    public void End(Client client)
    {
        Leave(client);
        var player = client.PlayerID;
        (client.PlayerID, client.IsOutdated) = (0, false);
        ForgetAnswers(client);
        store.Change("DELETE FROM session WHERE client = $1", client.Key);
        Changed?.Invoke(player);
    }

    /// <summary>
    /// Its player has gone, and it asks no more. Whoever came with one client after the other would fill memory and disk with what they were told.
    /// </summary>
    private void ForgetAnswers(Client client)
    {
        client.ForgetAsked();
        store.Change("DELETE FROM answer WHERE client = $1", client.Key);
    }

    public void Leave(Client client)
    {
        if (ClientOf(client.PlayerID) == client)
        {
            speakers.Remove(client.PlayerID);
            here = null;
            if (client.Loudness.IsOver)
            {
                loudness.Remove(client.PlayerID);
            }

            Moved?.Invoke(client.PlayerID);
        }
    }

    /// <summary>Belongs to the transaction of the command itself.</summary>
    public void Keep(ClientRequest request)
    {
        var answer = request.Client.Recall(request.CommandID, request.Etag);
        request.Client.Remember(request.CommandID, request.Etag, answer, isLasting: true);
        store.Change("INSERT OR REPLACE INTO answer (client, command, tag, frame, time) VALUES ($1, $2, $3, $4, $5)",
            request.Client.Key, request.CommandID, request.Etag, answer, Clock.Seconds);
        if (++request.Client.StoredAnswers % Client.MostAnswers == 0)
        {
            // The client itself is remembered with no more. Whoever changes something all the time would fill the disk within the hour.
            store.Change("DELETE FROM answer WHERE client = $1 AND rowid <= (SELECT rowid FROM answer WHERE client = $1 ORDER BY rowid DESC LIMIT 1 OFFSET $2)",
                request.Client.Key, 2 * Client.MostAnswers);
        }
    }

    /// <summary>A few at a time: an hour's answers of thousands would keep everybody waiting.</summary>
    public void ForgetOld()
    {
        var forgotten = store.Change("DELETE FROM answer WHERE rowid IN (SELECT rowid FROM answer WHERE time < $1 LIMIT $2)", Clock.Seconds - (long)AnswerMemory.TotalSeconds, answersAtOnce);

        // They have to go as fast as they came.
        answersAtOnce = forgotten < answersAtOnce ? ForgottenAtOnce : Math.Min(2 * answersAtOnce, MostForgottenAtOnce);
        store.Change("DELETE FROM session WHERE client IN (SELECT client FROM session WHERE since < $1 LIMIT $2)", Clock.Seconds - SessionSeconds, ForgottenAtOnce);
    }
}
