namespace Ostrel.Pack;

/// <summary>Scene and template files ship as they were written, once every name in them is known.</summary>
public sealed class ScenesPart : AssetPart
{
    public override void Run(Workshop shop)
    {
        foreach (var file in shop.ListBelow("*.scene").Concat(shop.ListBelow("*.template")))
        {
            shop.Faults.AddRange(SceneReader.Check(file));
            shop.Output[file] = shop.ReadBytes(file);
        }
    }
}
