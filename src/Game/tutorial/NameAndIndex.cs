namespace Ostrel.Game;

/// <summary>A creep that the guide recommends, and its place in the list of recommendations.</summary>
public sealed record NameAndIndex(string name, int index)
{
    public override string ToString() => $"{name}/{index}";
}
