namespace Ostrel;

/// <summary>
/// A row of the command catalogue: a partial record whose values are the request. What else travels under the same id
/// stands inside it: <c>Answer</c>, <c>Notice</c> (what a table's server tells its players) and <c>Broadcast</c> (what the
/// lobby tells). Each value has its own key on the wire; the keys count on from the first free one, and
/// <see cref="KeyAttribute"/> makes a jump. Packing and unpacking for client and server are generated.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CommandAttribute(int id, CommandTarget target = CommandTarget.Service) : Attribute
{
    public int ID { get; } = id;

    public CommandTarget Target { get; } = target;

    /// <summary>Whether a newer request takes the place of one that still waits to be sent.</summary>
    public bool Replaces { get; set; }

    /// <summary>How often an unanswered request is sent again.</summary>
    public int Retries { get; set; } = RcvCmdAndData.MaxRetryTimes;
}

/// <summary>Who reads a command.</summary>
public enum CommandTarget
{
    /// <summary>The service node behind every gateway: accounts and the lobby.</summary>
    Service,

    /// <summary>The compute node that runs the battle. The table header comes first and takes the keys up to 4.</summary>
    Table,

    /// <summary>The gateway itself.</summary>
    Gateway,

    /// <summary>The client: the server sends it unasked.</summary>
    Client,
}

/// <summary>The value's key, where it isn't the one that follows.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
public sealed class KeyAttribute(sbyte key) : Attribute
{
    public sbyte Key { get; } = key;
}

/// <summary>The value travels as a compressed block.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
public sealed class ZippedAttribute : Attribute;

/// <summary>The record travels as the command's attachment and has no key.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
public sealed class AttachedAttribute : Attribute;
