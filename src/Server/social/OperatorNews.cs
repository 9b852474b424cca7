namespace Ostrel.Server;

/// <summary>
/// What whoever runs the server tells all players while they play: the file "messages.json" beside the stored data, such as
/// <c>{ "tonight": { "text": "The server rests from 22:00 to 22:10.", "as": "notice", "until": "2030-01-01" } }</c>.
/// Who is here hears it within a minute, who comes before it ends when he comes.
/// </summary>
internal sealed class OperatorNews(string folder, Sessions sessions, News news, Tallies tallies)
{
    /// <summary>A line that runs over the lobby again and again, a notice that is closed, a line that passes once.</summary>
    private static readonly Dictionary<string, short> kinds = new(StringComparer.OrdinalIgnoreCase) { ["message"] = 5, ["notice"] = 6, ["line"] = 77 };

    private readonly OperatorList<Entry> entries = new(folder, "messages.json", Check);

    private sealed record Entry(string Text, string As, DateTime Until);

    public void Deliver(long player)
    {
        foreach (var (name, entry) in entries.Read())
        {
            if (entry.Until >= Clock.Now && tallies.Mark(player, "message:" + name, 0))
            {
                var message = new MessagePack { messagetype_ = kinds[entry.As ?? "message"], message_ = new([entry.Text]), gameid_ = TableHeader.GameID };
                sessions.Tell(player, new ChannelChat(new LinkedList<MessagePack>([message]), new ChartPack { sendtime_ = news.NextTime() }));
            }
        }
    }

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
