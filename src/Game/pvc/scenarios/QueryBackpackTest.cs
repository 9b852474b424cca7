namespace Ostrel.Game;

/// <summary>Asks what the account owns.</summary>
public static class QueryBackpackTest
{
    [NoCaller("for tools: tools/battle --run calls it by its name")]
    public static void test() => Lobby.Send(new GetBackpack(Lobby.Me));
}
