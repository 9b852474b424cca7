using System.Text.RegularExpressions;

namespace Ostrel.Game;

/// <summary>A text with emoticons: "#01" to "#15" show as the pictures of those names.</summary>
public partial class UISymbolLabel : Component
{
    
    /// <summary>Without one that beside it.</summary>
    public Label? labelText;

    private string written = "";

    public string text
    {
        get => written;
        set
        {
            written = value ?? "";
            (labelText ??= Need<Label>()).Text = withPictures(written);
        }
    }

    /// <summary>The same text for any label with markup.</summary>
    public static string withPictures(string text) => codes().Replace(text, "[=$0]");

    /// <returns>None where no emoticon begins.</returns>
    public static string? codeAt(string text, int place)
    {
        const int Length = 3;
        return place + Length <= text.Length && text[place] == '#' && codes().IsMatch(text.AsSpan(place, Length)) ? text.Substring(place, Length) : null;
    }

    [GeneratedRegex("#(0[1-9]|1[0-5])")]
    private static partial Regex codes();
}
