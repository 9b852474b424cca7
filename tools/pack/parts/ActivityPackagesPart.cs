/*
 * Bundles for each activity the finished files whose names begin with it, together with its goods
 * if it has some, and then reads the bundle back as a check. It takes the files from the shop's
 * output, so whatever makes them has to run earlier.
 */
using System.Text;

namespace Ostrel.Pack;

/// <summary>The packages of windows that servers offer for activities, each read as a client reads it.</summary>
public sealed class ActivityPackagesPart : AssetPart
{
    private const string Folder = "ui/activities/", Source = Folder + "packages.json", Goods = Folder + "goods.json";

    /// <summary>The windows are there by now.</summary>
    public override int Order => 50;

    public override void Run(Workshop shop)
    {
        var goods = shop.Read(Goods);
        foreach (var (name, id) in shop.Read(Source))
        {
            var file = $"packages/{id}-{name}.act";
            // The underscore keeps an activity from taking the files of another whose name merely
            // starts alike, as "fish" and "fishing" do.
            shop.WriteBundle(file, shop.Output.Where(entry => entry.Key.StartsWith($"{Folder}{name}_", StringComparison.Ordinal))
                .Select(static entry => (entry.Key[Folder.Length..], entry.Value)).Concat(GoodsOf(goods[name])));
            try
            {
                _ = ActivityPackage.Read(name, shop.Output[file]);
            }
            catch (InvalidDataException failure)
            {
                // Reported under the activity's name, and the loop goes on, so one run can show
                // several broken packages.
                shop.Fault(Source, name, "", failure.Message);
            }
        }
    }

    /// <summary>
    /// The clone is needed because a JSON node can have only one parent. An entry for goods must
    /// have both "prop" and "words".
    /// </summary>
    private static IEnumerable<(string, byte[])> GoodsOf(JsonNode? goods) => goods == null ? [] :
    [
        (ActivityGoods.Table, Workshop.PackTable(new JsonObject { ["prop"] = goods["prop"]!.DeepClone() })),
        (ActivityGoods.Words, Encoding.UTF8.GetBytes(goods["words"]!.ToJsonString())),
    ];
}
