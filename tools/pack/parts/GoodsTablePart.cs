namespace Ostrel.Pack;

/// <summary>The goods table: equipment, seeds, fruits, stones, props, the farm and what the workshop asks for.</summary>
public sealed class GoodsTablePart : AssetPart
{
    public const string Source = "data/goods.json";

    public override void Run(Workshop shop)
    {
        var table = shop.Read(Source);
        table["equipments"] = new JsonArray([.. shop.Shared<Equipments>().All.Select(entry => entry.Piece.DeepClone())]);
        shop.WriteTable($"equipment_{BattleTablePart.LogicVersion}.txt", table);
    }
}
