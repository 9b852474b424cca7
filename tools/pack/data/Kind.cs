namespace Ostrel.Pack;

/// <summary>One kind of unit: its entry in the sources, what it is worth in gold, and the record that the game reads.</summary>
public sealed record Kind(string File, JsonObject Source, double Worth, JsonObject Packed)
{
    public string Name => Packed.Text("name");

    public int Type => Packed.Whole("type");
}
