namespace Ostrel.Game;

/// <summary>A sale from the backpack that was asked for.</summary>
public record BpSellGoodClass(Goods.GoodsType type, int id, int quantity);
