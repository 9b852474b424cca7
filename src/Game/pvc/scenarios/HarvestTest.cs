namespace Ostrel.Game;

/// <summary>Harvests a field of the farm.</summary>
public static class HarvestTest
{
    [NoCaller("for tools: tools/battle --run calls it by its name")]
    public static void test(short field) => Lobby.Send(new HarvestField(Lobby.Me, field));
}
