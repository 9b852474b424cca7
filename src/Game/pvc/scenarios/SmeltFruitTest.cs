namespace Ostrel.Game;

/// <summary>Smelts six fruits of the first kind, one by one.</summary>
public static class SmeltFruitTest
{
    private const int Times = 6, Fruit = (1 << 16) + 1;

    [NoCaller("for tools: tools/battle --run calls it by its name")]
    public static void test()
    {
        for (var i = 0; i < Times; i++)
        {
            Lobby.Send(new SmeltFruit(LogicTime.frameCount, Lobby.Me, Fruit, 1));
        }
    }
}
