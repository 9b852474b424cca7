namespace Ostrel.Game;

/// <summary>What the drivers of single orders share: they give one order in the running battle, and fail unless the player paid and got exactly what the game data says.</summary>
internal static class Scenario
{
    public static SpriteInfo prices => ComputeContext.scriptDataManager.scriptData.spriteInfo ?? throw failure("info is null");

    public static Player playerOf(long playerID) => ComputeContext.battleManager.table?.getPlayer(playerID) ?? throw failure("player is null:playerID=" + playerID);

    public static void check(string what, long expected, long actual)
    {
        if (expected != actual)
        {
            throw failure($"{what}: {expected} expected, {actual} found");
        }
    }

    public static InvalidOperationException failure(string message)
    {
        Logger.Assert(false, message);
        return new InvalidOperationException(message);
    }
}
