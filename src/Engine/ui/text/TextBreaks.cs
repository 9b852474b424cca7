namespace Ostrel.Engine;

/// <summary>Where texts may be cut: into pieces that are shaped together, and into lines.</summary>
internal static class TextBreaks
{
    private const int LongestPiece = 24;
    private const string Closing = "，。、；：？！）》】」』”’…,.;:?!)]}%";
    private const string Opening = "（《【「『“‘([{";

    internal static bool IsBlank(int character) => character is <= ' ' or 0xa0 or 0x3000 or (>= 0x2000 and <= 0x200f) or 0x2028 or 0x2029 or 0x2060 or 0xfeff;

    /// <summary>Chinese and its kin, which break between any two characters.</summary>
    internal static bool IsWide(int character) => character >= 0x2e80;

    /// <summary>Dates and shares stay whole.</summary>
    internal static bool EndsLine(string text, int index) => text[index] is var character
        && (character is ' ' or '\u3000' || (character is '-' or '/' && !IsBetweenFigures(text, index)) || (IsWide(character) && !Opening.Contains(character)));

    internal static bool MayStartLine(int character) => character > 0xffff || !Closing.Contains((char)character);

    /// <summary>
    /// Letters of a word influence each other's place; figures don't, so that changing numbers need no new words.
    /// </summary>
    internal static int PieceLength(string text, int start)
    {
        if (!IsLetter(text[start]))
        {
            return start + 1 < text.Length && char.IsSurrogatePair(text[start], text[start + 1]) ? 2 : 1;
        }

        var end = start + 1;
        while (end < text.Length && end - start < LongestPiece && IsLetter(text[end]))
        {
            end++;
        }

        return end - start;
    }

    private static bool IsBetweenFigures(string text, int index) =>
        index > 0 && index + 1 < text.Length && char.IsAsciiDigit(text[index - 1]) && char.IsAsciiDigit(text[index + 1]);

    private static bool IsLetter(char character) => character < 0x2e80 && char.IsLetter(character);
}
