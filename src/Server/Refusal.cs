namespace Ostrel.Server;

/// <summary>Thrown by a command that the client may not have, or can't pay. Nothing that the command did remains.</summary>
public sealed class Refusal(int code, string comment = null) : Exception(comment)
{
    public int Code => code;

    public string Comment { get; } = comment;
}
