namespace Ostrel.Pack;

/// <summary>Scene, template and style files ship as they were written, once every name in them is known.</summary>
public sealed class ScenesPart : AssetPart
{
    public override void Run(Workshop shop)
    {
        foreach (var file in shop.ListBelow("*.styles").Concat(shop.ListBelow("*.scene")).Concat(shop.ListBelow("*.template")))
        {
            // Everything that uses a faulty style tells of it.
            shop.Faults.AddRange(SceneReader.Check(file).Except(shop.Faults));
            shop.Output[file] = shop.ReadBytes(file);
        }
    }
}
