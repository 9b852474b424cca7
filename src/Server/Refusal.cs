namespace Ostrel.Server;

/// <summary>
/// Thrown by a command that the client may not have, or can't pay. Nothing that the command did remains. Without a code the command makes
/// no sense.
/// </summary>
public sealed class Refusal(int code = Refusal.BadRequest, string? comment = null) : Exception(comment)
{
    public const int BadRequest = 400, Forbidden = 403;

    public int Code => code;

    public string? Comment { get; } = comment;
}
