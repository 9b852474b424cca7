namespace Ostrel.Game;

/// <summary>Harvests a field of the farm.</summary>
public static class HarvestTest
{
    public static void test(short field) => GoodsAction.Instance.harvest(field);
}
