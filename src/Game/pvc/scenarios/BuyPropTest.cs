/*
 * Places one order with the lobby, paid in diamonds; all ten seeds go in a single message.
 */
namespace Ostrel.Game;

/// <summary>Buys ten seeds of a kind.</summary>
public static class BuyPropTest
{
    private const int Quantity = 10;

    [NoCaller("for tools: tools/battle --run calls it by its name")]
    public static void test(int id) =>
        Lobby.Send(new BuyGoods(LogicTime.frameCount, Lobby.Me, (short)Goods.GoodsType.Seed, id, Quantity, GoodsAction.ByDiamonds));
}
