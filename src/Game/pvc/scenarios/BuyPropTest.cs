namespace Ostrel.Game;

/// <summary>Buys ten seeds of a kind.</summary>
public static class BuyPropTest
{
    private const int Quantity = 10;

    [NoCaller("for tools: tools/battle --run calls it by its name")]
    public static void test(int id) => GoodsAction.Instance.buyGoods(Goods.GoodsType.Seed, id, Quantity, GoodsAction.ByDiamonds);
}
