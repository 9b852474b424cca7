namespace Ostrel.Game;

/// <summary>A talk among many: its newest lines, and how many of them the player hasn't seen.</summary>
/// <param name="title">The key of its name.</param>
/// <param name="state">The window while it is open.</param>
/// <param name="last">The window when one comes back to it.</param>
/// <param name="type">Its number for the server; 0 for the talks of a room and of a battle, which go their own ways.</param>
public sealed class ChatChannel(string title, UI_TolvManager.ChatState state, UI_TolvManager.ChatLastState last, short type = 0)
{
    private const int MostLines = 20;

    private readonly List<ChatInfo> lines_ = [];

    /// <summary>The guild or team that talked here last; 0 before the first one.</summary>
    private long talkers;

    public string title { get; } = title;

    /// <summary>The key of the words that tell who reads it.</summary>
    public string listeners => title + ".listeners";

    public UI_TolvManager.ChatState state { get; } = state;

    public UI_TolvManager.ChatLastState last { get; } = last;

    public UI_TolvManager.TABTYPESELECT tab => (UI_TolvManager.TABTYPESELECT)(last + 1);

    public short type { get; } = type;

    /// <summary>The oldest first.</summary>
    public IReadOnlyList<ChatInfo> lines => lines_;

    public int unread { get; private set; }

    public void Add(ChatInfo line, bool isSeen)
    {
        lines_.Add(line);
        lines_.RemoveRange(0, Math.Max(0, lines_.Count - MostLines));
        unread += isSeen ? 0 : 1;
    }

    /// <summary>It wasn't sent after all.</summary>
    public void Remove(ChatInfo line) => lines_.RemoveAll(other => other.key == line.key);

    public void MarkSeen() => unread = 0;

    /// <summary>Some of its lines were read elsewhere.</summary>
    public void MarkSeen(IEnumerable<ChatInfo> read) =>
        unread = lines_.TakeLast(unread).ExceptBy(read.Select(static line => line.key), static line => line.key).Count();

    /// <summary>What a guild or team has said is no business of the next one.</summary>
    /// <param name="group">0 for a player without one.</param>
    public void BelongTo(long group)
    {
        if (group == 0 || group == talkers)
        {
            return;
        }

        if (talkers != 0)
        {
            Clear();
        }

        talkers = group;
    }

    public void Clear()
    {
        lines_.Clear();
        unread = 0;
    }
}
