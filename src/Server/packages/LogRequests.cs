namespace Ostrel.Server;

/// <summary>
/// Asks players for their log files: the file "logs.json" beside the stored data, such as
/// <c>{ "crash": { "to": ["Ann"], "from": "2030-01-01T18:00", "until": "2030-01-01T20:00" } }</c>, with the times of the players' own clocks.
/// Everybody named is asked once, when he is in no battle.
/// </summary>
internal sealed class LogRequests(string folder, LogInbox inbox, PackageNode node, Sessions sessions, Players players, BattleService battles, Tallies tallies)
{
    private readonly OperatorList<Request> requests = new(folder, "logs.json", Check);

    private sealed record Request(string[] To, DateTime From, DateTime Until);

    public void Ask(long player)
    {
        if (sessions.ClientOf(player) is not { Link: { } link } client || battles.Has(player))
        {
            return;
        }

        foreach (var (name, request) in requests.Read())
        {
            if (NameRules.IsAmong(request.To, players.Find(player).Name) && tallies.Mark(player, "logs:" + name, 0))
            {
                client.Tell(Sessions.ServiceNode, new ReportLog.Broadcast(
                    node.AddressFor(link, LogInbox.Address), ToMilliseconds(request.From), ToMilliseconds(request.Until), inbox.Expect(name, player), 0));
            }
        }
    }

    /// <summary>As clients count the times of their files: by their own clocks.</summary>
    private static long ToMilliseconds(DateTime time) => (long)(DateTime.SpecifyKind(time, DateTimeKind.Unspecified) - new DateTime(1970, 1, 1)).TotalMilliseconds;

    private static void Check(Request request)
    {
        if (request.To is not { Length: > 0 } || request.From >= request.Until)
        {
            throw new InvalidDataException("It says whom to ask (\"to\"), and for which time (\"from\", \"until\").");
        }
    }
}
