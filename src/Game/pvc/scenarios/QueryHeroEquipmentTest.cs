namespace Ostrel.Game;

/// <summary>Asks what the heroes wear.</summary>
public static class QueryHeroEquipmentTest
{
    public static void test() => GoodsAction.Instance.getHeroEquipments();
}
