namespace Ostrel.Game;

/// <summary>Made-up monsters of the east for those who try out skills.</summary>
public static class CommonTestData
{
    private const int Many = 201, More = 71;

    private static readonly List<Monster> testMonsters = [];

    public static void init() => add(Many);

    /// <summary>More monsters, with numbers that are taken already.</summary>
    public static void changeData() => add(More);

    public static List<Monster> getMonsters() => testMonsters;

    private static void add(int count)
    {
        for (var id = 0; id < count; id++)
        {
            testMonsters.Add(new Monster(id, new MonsterBasic { attackRange = 1 }, KingBattle.KingPos.East, 0));
        }
    }
}
