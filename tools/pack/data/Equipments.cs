/*
 * Expands each set's source file into one entry per piece and grade, all in the constructor: a
 * file with two pieces gives 2 × 4 = 8 entries, ordered by piece, then grade.
 */
namespace Ostrel.Pack;

/// <summary>All pieces of hero equipment: a file for each set, an entry for each position, a value for each grade.</summary>
public sealed class Equipments
{
    public const int Grades = 4;

    public Equipments(Workshop shop)
    {
        foreach (var file in shop.List("data/equipment", "*.json"))
        {
            var set = shop.Read(file);
            foreach (var source in set.Objects("pieces"))
            {
                for (var grade = 1; grade <= Grades; grade++)
                {
                    var piece = new JsonObject
                    {
                        ["type"] = set.Whole("type"),
                        ["position"] = source.Whole("position"),
                        ["level"] = grade,
                        ["name"] = $"e_{set.Text("word")}{source.Text("word")}{grade}",
                    };
                    foreach (var (key, value) in source)
                    {
                        if (key is not ("position" or "word"))
                        {
                            // An array holds one value per grade, so grade 3 takes index 2; any
                            // other value serves all grades. The clone is needed because a JSON
                            // node can have only one parent, and this one still belongs to the
                            // source.
                            piece[key] = (value is JsonArray grades ? grades[grade - 1] : value)!.DeepClone();
                        }
                    }

                    All.Add((file, piece));
                }
            }
        }
    }

    public List<(string File, JsonObject Piece)> All { get; } = [];
}
