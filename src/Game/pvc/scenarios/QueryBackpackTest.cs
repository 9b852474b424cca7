namespace Ostrel.Game;

/// <summary>Asks what the account owns.</summary>
public static class QueryBackpackTest
{
    public static void test() => GoodsAction.Instance.getGoods();
}
