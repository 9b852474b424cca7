namespace Ostrel.Pack;

/// <summary>Pictures that fill a screen ship as they are.</summary>
public sealed class PhotosPart : AssetPart
{
    public override void Run(Workshop shop)
    {
        foreach (var file in shop.List("ui/photos", "*.jpg"))
        {
            shop.Output[file] = shop.ReadBytes(file);
        }
    }
}
