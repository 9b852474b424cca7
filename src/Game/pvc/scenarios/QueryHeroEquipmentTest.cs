namespace Ostrel.Game;

/// <summary>Asks what the heroes wear.</summary>
public static class QueryHeroEquipmentTest
{
    [NoCaller("for tools: tools/battle --run calls it by its name")]
    public static void test() => Lobby.Send(new GetHeroEquipments(Lobby.Me));
}
