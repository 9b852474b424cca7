namespace Ostrel.Pack;

/// <summary>The picture that fills the game's window while everything else is being read: one plain file.</summary>
public sealed class TitlePart : AssetPart
{
    private const string Source = "title.jpg";

    public override void Run(Workshop shop) => shop.Output[Source] = shop.ReadBytes(Source);
}
