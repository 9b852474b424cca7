/*
 * Collects the names from the lists in the goods file and from the shared equipment, and reports
 * those for which AtlasIndex holds no picture.
 */
namespace Ostrel.Pack;

/// <summary>Windows show goods by their names, so each has a picture.</summary>
public sealed class GoodsPictureRules : AssetPart
{
    public override bool OnlyChecks => true;

    public override void Run(Workshop shop)
    {
        var goods = shop.Read(GoodsTablePart.Source).Where(static list => list.Value is JsonArray).SelectMany(static list => list.Value!.AsArray())
            .OfType<JsonObject>().Concat(shop.Shared<Equipments>().All.Select(static entry => entry.Piece)).Select(static entry => entry.Text("name"));
        // Entries with an empty name are passed over.
        foreach (var name in goods.Where(static name => name != "" && AtlasIndex.Holding(name) == null))
        {
            shop.Fault("ui/pictures", name, "", "is missing");
        }
    }
}
