namespace Ostrel.Server;

/// <summary>
/// What whoever runs the server tells all players while they play: the file "messages.json" beside the stored data, such as
/// <c>{ "tonight": { "text": "The server rests from 22:00 to 22:10.", "as": "notice", "until": "2030-01-01" } }</c>.
/// Who is here hears it within a minute, who comes before it ends when he comes. A "message" he gets with each login, the others once.
/// </summary>
internal sealed class OperatorNews(string folder, Sessions sessions, News news, Tallies tallies)
{
    private const string Repeated = "message";

    /// <summary>A line that runs over the lobby again and again, a notice that is closed, a line that passes once.</summary>
    private static readonly Dictionary<string, short> kinds = new(StringComparer.OrdinalIgnoreCase) { [Repeated] = 5, ["notice"] = 6, ["line"] = 77 };

    private readonly OperatorList<Entry> entries = new(folder, "messages.json", Check);

    private sealed record Entry(string Text, string As, DateTime Until);

    /// <summary>What runs over the lobby of whoever logs in now.</summary>
    public LinkedList<MessagePack> Running =>
        new(entries.Read().Values.Where(static entry => entry.Until >= Clock.Now && KindOf(entry) == kinds[Repeated]).Select(ToPack));

    public void Deliver(long player)
    {
        foreach (var (name, entry) in entries.Read())
        {
            if (entry.Until >= Clock.Now && tallies.Mark(player, "message:" + name, 0))
            {
                sessions.Tell(player, new ChannelChat(new LinkedList<MessagePack>([ToPack(entry)]), new ChartPack { sendtime_ = news.NextTime() }));
            }
        }
    }

    private static short KindOf(Entry entry) => kinds[entry.As ?? Repeated];

    private static MessagePack ToPack(Entry entry) => new() { messagetype_ = KindOf(entry), message_ = new([entry.Text]), gameid_ = TableHeader.GameID };

    private static void Check(Entry entry)
    {
        if (string.IsNullOrWhiteSpace(entry.Text))
        {
            throw new InvalidDataException("It has no text.");
        }

        if (entry.As != null && !kinds.ContainsKey(entry.As))
        {
            throw new InvalidDataException($"\"{entry.As}\" is none of {string.Join(", ", kinds.Keys)}.");
        }

        if (entry.Until == default)
        {
            throw new InvalidDataException("It doesn't say until when it holds.");
        }
    }
}
