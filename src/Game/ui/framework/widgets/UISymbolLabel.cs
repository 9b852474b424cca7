namespace Ostrel.Game;

/// <summary>A text with emoticons: "#01" to "#15" show as the pictures of those names, as large as their letters would be.</summary>
public class UISymbolLabel : Component
{
    private const int CodeLength = 3;
    private const int Emoticons = 15;

    /// <summary>Pictures stand a little higher than letters.</summary>
    private const float Height = 1.25f;

    public Label labelText;

    private List<(string picture, int letter)> codes_ = [];
    private string text_ = "";

    public string text
    {
        get => text_;
        set
        {
            text_ = value ?? "";
            codes_ = findCodes(Markup.Strip(text_));
            label.Text = text_;
            label.Refill();
        }
    }

    public float height => label.Height;

    private Label label => labelText ??= Get<Label>();

    protected override void OnCreated()
    {
        label.Filled += showPictures;
        AtEnd(() => label.Filled -= showPictures);
    }

    /// <summary>Each code and the place of its first letter among all that show; blanks don't.</summary>
    internal static List<(string picture, int letter)> findCodes(string plain)
    {
        var codes = new List<(string, int)>();
        var letters = 0;
        for (var i = 0; i < plain.Length; i++)
        {
            if (isCode(plain, i))
            {
                codes.Add((plain.Substring(i, CodeLength), letters));
                letters += CodeLength;
                i += CodeLength - 1;
            }
            else if (!char.IsWhiteSpace(plain[i]))
            {
                letters++;
            }
        }

        return codes;
    }

    private static bool isCode(string plain, int place) =>
        plain[place] == '#' && place + CodeLength <= plain.Length && char.IsAsciiDigit(plain[place + 1]) && char.IsAsciiDigit(plain[place + 2])
        && int.Parse(plain.AsSpan(place + 1, CodeLength - 1)) is > 0 and <= Emoticons;

    private void showPictures(Label source, Quads quads)
    {
        var letters = quads.Count;
        foreach (var (picture, first) in codes_)
        {
            // A text that was cut has fewer letters.
            if (first + CodeLength > source.Blocked)
            {
                return;
            }

            // Shadow and outline repeat the letters; a code hides in all of them.
            var place = Area.Nothing;
            for (var block = 0; block < letters; block += source.Blocked)
            {
                place = Area.Nothing;
                foreach (ref var corner in quads.Vertices.Slice((block + first) * 4, CodeLength * 4))
                {
                    place = place.With(corner.Position);
                    corner.Colour = 0;
                }
            }

            quads.Add(AtlasIndex.Holding(picture), picture, Area.Around(place.Middle, new Vector2(source.PrintedFontSize * Height)));
        }
    }
}
