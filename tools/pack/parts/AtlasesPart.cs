using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Ostrel.Pack;

/// <summary>
/// Each folder below "ui/pictures" is an atlas, each SVG file in it a picture. Its width and height are units of the interface;
/// "data-border" on the top element keeps so much of its edges unstretched: one number, or left, bottom, right and top. With
/// "data-gray" there is one more without colour, with "_gray" behind its name. "data-like" shows another file's picture: code asks
/// for some by several names.
/// </summary>
public sealed class AtlasesPart : AssetPart
{
    private const string Folder = "ui/pictures";

    private static readonly SKPaint colourless = new()
    {
        ColorFilter = SKColorFilter.CreateColorMatrix([0.3f, 0.59f, 0.11f, 0, 0, 0.3f, 0.59f, 0.11f, 0, 0, 0.3f, 0.59f, 0.11f, 0, 0, 0, 0, 0, 1, 0]),
    };

    /// <summary>Scenes are checked against the pictures.</summary>
    public override int Order => -10;

    public override void Run(Workshop shop)
    {
        var names = shop.ListBelow("*.svg").Where(file => file.StartsWith(Folder + "/", StringComparison.Ordinal)).GroupBy(file => file.Split('/')[2]);
        foreach (var atlas in names)
        {
            var drawer = new AtlasDrawer(atlas.Key);
            foreach (var file in atlas)
            {
                AddPicture(shop, drawer, file);
            }

            drawer.Finish(shop);
        }
    }

    private static void AddPicture(Workshop shop, AtlasDrawer drawer, string file)
    {
        try
        {
            var content = shop.ReadBytes(file);
            var top = XDocument.Load(new MemoryStream(content)).Root!;
            if ((string?)top.Attribute("data-like") is { } other)
            {
                content = shop.ReadBytes($"{Folder}/{other}.svg");
                top = XDocument.Load(new MemoryStream(content)).Root!;
            }

            var border = ((string?)top.Attribute("data-border") ?? "0").Split(' ').Select(number => float.Parse(number, CultureInfo.InvariantCulture)).ToArray();
            if (border.Length is not (1 or 4))
            {
                shop.Fault(file, "", "data-border", "takes one number or four");
                return;
            }

            var size = new Vector2(Length(top, "width"), Length(top, "height"));
            var edges = border.Length == 1 ? new Vector4(border[0]) : new Vector4(border);
            var drawing = new Lazy<SKPicture>(() => Read(file, content));
            var (name, source) = (Path.GetFileNameWithoutExtension(file), Store.HashOf(content));
            drawer.Add(name, size, edges, source, canvas => canvas.DrawPicture(drawing.Value));
            if (top.Attribute("data-gray") != null)
            {
                drawer.Add(name + "_gray", size, edges, source + " gray", canvas => canvas.DrawPicture(drawing.Value, colourless));
            }
        }
        catch (Exception failure) when (failure is XmlException or FormatException or ArgumentException or IOException)
        {
            shop.Fault(file, "", "", failure.Message);
        }
    }

    private static SKPicture Read(string file, byte[] content) => new SKSvg().Load(new MemoryStream(content)) is { CullRect.IsEmpty: false } drawing
        ? drawing
        : throw new InvalidDataException(file + ": shows nothing");

    private static float Length(XElement top, string name) => (string?)top.Attribute(name) is { } text
        ? float.Parse(text, CultureInfo.InvariantCulture)
        : throw new FormatException($"needs a {name}");
}
