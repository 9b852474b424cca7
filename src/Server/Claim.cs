namespace Ostrel.Server;

/// <summary>The player that a command says it comes from, against the one who logged in.</summary>
internal static class Claim<TRequest>
{
    private static readonly Func<TRequest, long>? claimed =
        typeof(TRequest).GetProperty("playerID")?.GetMethod?.CreateDelegate<Func<TRequest, long>>();

    public static void Check(ClientRequest request, TRequest values)
    {
        var player = request.Client.PlayerID;
        if (claimed != null && claimed(values) != player)
        {
            EngineLog.Warning($"Player {player} sent command {request.CommandID} as player {claimed(values)}.");
            throw new Refusal(Refusal.Forbidden, "That is somebody else.");
        }
    }
}
