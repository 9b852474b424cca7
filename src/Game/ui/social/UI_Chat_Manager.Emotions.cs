using System.Text;

namespace Ostrel.Game;

// Emoticons as pictures of their own, laid over the room that the text leaves for them: for labels that take words as they are, without markup.
// The labels' texts begin at their upper left.
public partial class UI_Chat_Manager
{
    private const float PictureWidth = 40;

    /// <summary>Stays free at the end of a line that isn't continued.</summary>
    private const float RestOfLine = 50;

    /// <summary>The middle of the first line.</summary>
    private const int emotionBeginPosY = -14;

    /// <summary>An own line ends so far right of the speaker's level.</summary>
    private const float OwnOffset = 12;

    private const string Cut = "...";

    /// <summary>A label as it measures its letters.</summary>
    private sealed class Ruler
    {
        private readonly Label label;
        private readonly Dictionary<char, float> widths = [];

        public Ruler(Label label)
        {
            this.label = label;
            (label.Markup, label.Wraps, label.Fits) = (false, false, TextFit.Grow);
            text = label.Text;
            lineHeight = sizeOf("a\na").Y - sizeOf("a").Y;
        }

        public string text { get; }
        public float lineHeight { get; }

        /// <summary>Between two others, because blanks at an end don't count.</summary>
        public float this[char letter] => widths.TryGetValue(letter, out var known) ? known : widths[letter] = sizeOf($"a{letter}a").X - sizeOf("aa").X;

        private Vector2 sizeOf(string words)
        {
            label.Text = words;
            return label.PrintedSize;
        }
    }

    /// <summary>So many of a character leave room for a picture.</summary>
    [NoCaller("for fonts that can't hold pictures")]
    public static int CalcuNumOfPlaceholder(Label label, char charGlyph) => placeholders(new Ruler(label), charGlyph);

    /// <summary>Breaks the text into lines, with pictures in it.</summary>
    /// <param name="initGo">The row of an own line, which ends at its speaker.</param>
    public static void ProcessTextMulLine(Label label, bool isSelf, float labelWidth, SceneObject? initGo)
    {
        lay(label, labelWidth, "\n");
        moveToSpeaker(label, isSelf, labelWidth, initGo);
    }

    /// <summary>Breaks the text into lines and leaves the codes in it, each of them whole.</summary>
    public static void ProcessTextMulLineBBCode(Label label, bool isSelf, float labelWidth, SceneObject? initGo)
    {
        var ruler = new Ruler(label);
        var (lines, x) = (new StringBuilder(), 0f);
        for (var i = 0; i < ruler.text.Length; i++)
        {
            var letter = ruler.text[i];
            var needed = UISymbolLabel.codeAt(ruler.text, i) is { } code ? code.Sum(part => ruler[part]) : ruler[letter];
            if (x > 0 && x + needed > labelWidth)
            {
                lines.Append('\n');
                x = 0;
            }

            lines.Append(letter);
            x += ruler[letter];
        }

        label.Text = lines.ToString();
        moveToSpeaker(label, isSelf, labelWidth, initGo);
    }

    /// <summary>Keeps the text in one line. Dots stand where it would go on.</summary>
    public static void ProcessTextOneLine(Label label, float LabelWidth)
    {
        foreach (var picture in label.Object.Children.ToArray())
        {
            picture.ReleaseNow();
        }

        lay(label, LabelWidth - RestOfLine, Cut);
    }

    /// <summary>Takes the text apart: a label for each piece, and the pictures between them. The label itself isn't seen any more.</summary>
    public static void ProcessText(Label label, bool isSelf)
    {
        var (x, piece) = (isSelf ? -label.Width - 10 : 0, new StringBuilder());
        var ruler = new Ruler(label);
        for (var i = 0; i <= ruler.text.Length; i++)
        {
            var code = UISymbolLabel.codeAt(ruler.text, i);
            if (code == null && i < ruler.text.Length)
            {
                piece.Append(ruler.text[i]);
                continue;
            }

            if (piece.Length > 0)
            {
                var part = UI_PrefabMgr.getPrefab(WND.LABELEMOTIONEACH).Copy(parent: label.Object);
                part.LocalPosition = new Vector3(x, 0, 0);
                (part.Need<Label>().FontSize, part.Need<Label>().Text) = (label.FontSize, piece.ToString());
                x += piece.ToString().Sum(letter => ruler[letter]);
                piece.Clear();
            }

            if (code != null)
            {
                addPicture(label, code, x, emotionBeginPosY);
                x += PictureWidth;
                i += code.Length - 1;
            }
        }

        label.Enabled = false;
    }

    private static int placeholders(Ruler ruler, char letter) => (int)MathF.Ceiling(PictureWidth / ruler[letter]);

    /// <param name="end">Stands where a line is full.</param>
    private static void lay(Label label, float width, string end)
    {
        var ruler = new Ruler(label);
        var blanks = new string(' ', placeholders(ruler, ' '));
        var (lines, x, line) = (new StringBuilder(), 0f, 0);
        for (var i = 0; i < ruler.text.Length; i++)
        {
            var code = UISymbolLabel.codeAt(ruler.text, i);
            var needed = code == null ? ruler[ruler.text[i]] : blanks.Length * ruler[' '];
            if (x > 0 && x + needed > width)
            {
                lines.Append(end);
                if (end == Cut)
                {
                    break;
                }

                (x, line) = (0, line + 1);
            }

            if (code == null)
            {
                lines.Append(ruler.text[i]);
            }
            else
            {
                lines.Append(blanks);
                addPicture(label, code, x, emotionBeginPosY - line * ruler.lineHeight);
                i += code.Length - 1;
            }

            x += needed;
        }

        label.Text = lines.ToString();
    }

    private static void addPicture(Label label, string code, float x, float y)
    {
        var image = UI_PrefabMgr.getPrefab(WND.SPRITECHAT).Copy(parent: label.Object).Need<Image>();
        image.Picture = code;
        image.Object.LocalPosition = new Vector3(x + (PictureWidth - image.Width) / 2, y, 0);
    }

    private static void moveToSpeaker(Label label, bool isSelf, float width, SceneObject? row)
    {
        if (isSelf && row?.GetInTree<ItemChatSide>() is { } side)
        {
            label.Object.LocalPosition = label.Object.LocalPosition with { X = side.Player.Object.LocalPosition.X - width + OwnOffset };
        }
    }
}
