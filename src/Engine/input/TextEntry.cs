namespace Ostrel.Engine;

/// <summary>
/// What the user types, for text fields: in the order in which it came, with keys that repeat while held, and with the text
/// that an input method is still composing. Whoever receives events, a window or a test, reports them here.
/// </summary>
public static class TextEntry
{
    private static readonly List<Typed> typed = new();
    private static readonly List<Typed> reported = new();
    private static int taken;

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

    /// <summary>Each piece belongs to one field, also when it leads on to another one.</summary>
    internal static bool TryTake(out Typed next)
    {
        next = taken < typed.Count ? typed[taken++] : default;
        return next != default;
    }

    internal static void Sample()
    {
        taken = 0;
        typed.Clear();
        typed.AddRange(reported);
        reported.Clear();
    }
}
