namespace Ostrel.Pack;

/// <summary>The list from which the game chooses the table of its logic version.</summary>
public sealed class IndexPart : AssetPart
{
    public override int Order => 100;

    public override void Run(Workshop shop) =>
        shop.Write(JsonManager.kIndexFileName, string.Concat(shop.Output.Keys.Where(name => name.EndsWith(".txt") && !name.Contains('/')).Select(name => name + "\n")));
}
