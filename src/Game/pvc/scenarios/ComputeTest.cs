namespace Ostrel.Game;

/// <summary>Room for trying something out: write it here, run it by its name, and take it out again.</summary>
public static class ComputeTest
{
    [NoCaller("for tools: tools/battle --run calls it by its name")]
    public static void test() { }

    [NoCaller("for tools: tools/battle --run calls it by its name")]
    public static void testVector() { }

    [NoCaller("for tools: tools/battle --run calls it by its name")]
    public static void testFight() { }
}
