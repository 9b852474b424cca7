namespace Ostrel.Game;

/// <summary>A talk or a friend in the chat window's list.</summary>
/// <param name="key">Tells one card from another.</param>
/// <param name="open">What a tap on it does.</param>
public sealed record ChatCardInfo(object key, string title, Action open)
{
    /// <summary>A picture's name, or a friend's picture with its frame.</summary>
    public string? image { get; init; }
    public bool isPlayer { get; init; }
    public int vip { get; init; }

    /// <summary>He isn't online.</summary>
    public bool isAway { get; init; }

    /// <summary>What was said last, as a label shows it.</summary>
    public string last { get; init; } = "";
    public DateTime? time { get; init; }

    /// <summary>What waits there.</summary>
    public int count { get; init; }

    /// <summary>None for what stays.</summary>
    public Action? delete { get; init; }
}
