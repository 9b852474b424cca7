namespace Ostrel.Game;

/// <summary>How a piece of goods is shown.</summary>
public record NewGoodsInfoHelper(int goodId, string name, Atlas atlas, string spriteName, string purpose, string descripition, Goods.GoodsType goodType);
