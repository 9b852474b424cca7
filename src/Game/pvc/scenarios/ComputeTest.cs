namespace Ostrel.Game;

/// <summary>Room for trying something out: write it here, run it by its name, and take it out again.</summary>
public static class ComputeTest
{
    public static void test() { }

    public static void testVector() { }

    public static void testFight() { }
}
