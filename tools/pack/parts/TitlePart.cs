using SkiaSharp;

namespace Ostrel.Pack;

/// <summary>
/// The picture that fills the game's window while everything else is being read, as one small file. The stage draws it anew:
/// <c>stage --picture assets/title.png title 1920x1080</c>.
/// </summary>
public sealed class TitlePart : AssetPart
{
    private const string Source = "title.png";
    private const int Quality = 88;

    public override void Run(Workshop shop)
    {
        var source = shop.ReadBytes(Source);
        shop.Output[Path.ChangeExtension(Source, ".jpg")] = shop.Store.Get($"title {Quality} {Store.HashOf(source)}", () =>
        {
            using var picture = SKBitmap.Decode(source) ?? throw new InvalidDataException(Source + ": is no picture");
            using var packed = picture.Encode(SKEncodedImageFormat.Jpeg, Quality);
            return packed.ToArray();
        });
    }
}
