namespace Ostrel.Engine;

/// <summary>
/// What the user types, for text fields: in the order in which it came, with keys that repeat while held, and with the text
/// that an input method is still composing. Whoever receives events, a window or a test, reports them here.
/// </summary>
public static class TextEntry
{
    private static readonly List<Typed> typed = new();
    private static readonly List<Typed> reported = new();

    /// <summary>
    /// Left, bottom, width and height in pixels of the field that wants text; none when nothing does. Input methods open their
    /// list beside it, and without a field they stay off.
    /// </summary>
    public static Vector4? Field { get; set; }

    /// <summary>Pieces of text and pressed keys of this frame. Text arrives only while there is a field.</summary>
    public static IReadOnlyList<Typed> Typed => typed;

    /// <summary>Not part of the text yet; shown underlined at the cursor.</summary>
    public static string Composing { get; private set; } = "";

    public static void ReportText(string text) => reported.Add(new Typed(text, Key.None));
    public static void ReportKey(Key key) => reported.Add(new Typed("", key, Input.IsReportedHeld(Key.Control), Input.IsReportedHeld(Key.Shift)));
    public static void ReportComposing(string text) => Composing = text;

    internal static void Sample()
    {
        typed.Clear();
        typed.AddRange(reported);
        reported.Clear();
    }
}
