/*
 * Turns model sources into coloured figures, draws an icon for each kind but the king, and writes
 * the table that ties kinds to figures. Run picks the colours, ModelOf the model, and Make builds
 * and stores the result. Make keeps both the sources it has read and the figures it has made, so
 * kinds with the same model and paint share one figure.
 */
using System.Globalization;

namespace Ostrel.Pack;

/// <summary>Makes the figures of all kinds with their icons, and the table that names each kind's figure and size.</summary>
public sealed class ModelsPart : AssetPart
{
    private const string Table = "models/bodies.json";

    private readonly Dictionary<string, ModelSource> sources = [];
    private readonly Dictionary<string, Model> figures = [];
    /// <summary>
    /// Filled at the start of Run; ModelOf relies on it.
    /// </summary>
    private JsonObject bodies = [];

    /// <summary>Scenes are checked against the icons.</summary>
    public override int Order => -5;

    public override void Run(Workshop shop)
    {
        bodies = shop.Read(Table);
        var table = new JsonArray();
        var data = shop.Shared<GameData>();
        var strangers = bodies["strangers"]!.AsArray();
        var stranger = 0;
        var icons = new IconDrawer();
        foreach (var kind in data.All.Where(kind => kind != data.King))
        {
            var race = kind.Packed.Whole("ethnicID").ToString(CultureInfo.InvariantCulture);
            var paint = race;
            var colours = bodies["races"]![race]?["colours"];
            // A race without colours of its own borrows from the strangers in turn: with three of
            // them, four such kinds get wild0, wild1, wild2 and wild0 again. A new kind in between
            // therefore shifts the colours of those after it.
            if (colours == null)
            {
                paint = "wild" + stranger.ToString(CultureInfo.InvariantCulture);
                colours = strangers[stranger];
                stranger = (stranger + 1) % strangers.Count;
            }

            var model = ModelOf(shop, kind, race);
            var figure = $"{model}_{paint}";
            icons.Add(kind.Name, Make(shop, figure, model, colours!.AsObject()), Colour(colours.AsObject().Text("cloth")));
            table.Add(new JsonObject { ["kind"] = kind.Name, ["model"] = figure, ["size"] = bodies["size"]!.AsObject().Number(kind.Packed.Whole("attackRadius", 3).ToString(CultureInfo.InvariantCulture), 100) });
        }

        icons.Finish(shop);
        foreach (var side in new[] { "blue", "red" })
        {
            // The king is left out of the loop above because he needs a figure for each side, not
            // one for his kind.
            Make(shop, "king_" + side, bodies["kings"]!.AsObject().Text(side), bodies["kingColours"]![side]!.AsObject());
        }

        foreach (var name in bodies["scenery"]!.AsArray())
        {
            Make(shop, (string)name!, (string)name!, []);
        }

        shop.Write("models/bodies.json", table.ToJsonString());
    }

    private string ModelOf(Workshop shop, Kind kind, string race)
    {
        // The most specific answer wins: a model file named after the kind, then the entry for the
        // kind, then the one for its race and role, and last the one for the role alone.
        if (shop.Exists($"models/{kind.Name}.model"))
        {
            return kind.Name;
        }

        var role = kind.Source.Text("role");
        return (string?)bodies["kinds"]![kind.Name] ?? (string?)bodies["races"]![race]?[role] ?? bodies["roles"]!.AsObject().Text(role);
    }

    private Model Make(Workshop shop, string figure, string model, JsonObject colours)
    {
        // The name alone decides, and the colours of a later call are ignored, so whatever changes
        // the look must be part of the figure's name.
        if (figures.TryGetValue(figure, out var known))
        {
            return known;
        }

        if (!sources.TryGetValue(model, out var source))
        {
            sources[model] = source = ModelSource.Read(shop, $"models/{model}.model");
        }

        var made = ModelMaker.Make(figure, source, colours.ToDictionary(entry => entry.Key, entry => Colour((string)entry.Value!)));
        // Too many vertices are reported against the source model, but the figure is still written
        // and returned.
        if (made.Mesh.Positions.Length > ModelMaker.MostVertices)
        {
            shop.Fault($"models/{model}.model", "", "", $"{made.Mesh.Positions.Length} vertices, and {ModelMaker.MostVertices} are allowed");
        }

        var stream = new MemoryStream();
        made.Write(stream);
        shop.Output[$"models/{figure}.model"] = stream.ToArray();
        return figures[figure] = made;
    }

    private static Vector4 Colour(string text)
    {
        // Skips the leading sign and needs six digits: "#ff8000" gives 255, 128 and 0, divided to
        // about (1, 0.5, 0, 1). Red is not masked, so more digits would spill into it.
        var number = int.Parse(text.AsSpan(1), NumberStyles.HexNumber);
        return new Vector4(number >> 16, number >> 8 & 255, number & 255, 255) / 255;
    }
}
