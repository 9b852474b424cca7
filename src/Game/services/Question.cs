namespace Ostrel.Game;

/// <summary>What somebody has asked the lobby's server, until the answer comes.</summary>
internal sealed class Question(Component asker, int command, Message request, Func<long, long> send, Action<NetBeanKVMap> answered)
{
    /// <summary>With him goes the question.</summary>
    public Component Asker { get; } = asker;

    public int Command { get; } = command;

    public Message Request { get; } = request;

    /// <summary>The answer comes under this tag.</summary>
    public long Tag { get; private set; }

    /// <summary>The player has been told that the answer is missing.</summary>
    public bool IsLate { get; set; }

    /// <summary>A second try keeps the tag of the first: what is paid for is paid once, whichever of both reached the server.</summary>
    public void Send() => Tag = send(Tag);

    public void Hear(NetBeanKVMap answer) => answered(answer);
}
