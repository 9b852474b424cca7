namespace Ostrel.Game;

/// <summary>Tells the server that this player is ready for the battle.</summary>
public static class ReadyTest
{
    public static void ready()
    {
        if (ComputeContext.battleManager.table?.players.Any(static player => player != null) != true)
        {
            throw Scenario.failure("table.players.Count == 0");
        }

        CommandLayer.Instance.getRequestListener()!.ready(1);
    }
}
