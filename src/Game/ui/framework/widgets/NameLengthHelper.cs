namespace Ostrel.Game;

/// <summary>Names of players and guilds in rows: whole where there is room, else cut.</summary>
public static class NameLengthHelper
{
    /// <summary>So many letters have room everywhere, Chinese ones too.</summary>
    private const int Longest = 8;

    /// <summary>So much smaller letters may get before a name counts as too long.</summary>
    private const float LeastSize = 0.8f;

    public static void Show(Label label, string name)
    {
        label.Text = Markup.Literal(name);
        if (label.Lines > 1 || label.PrintedFontSize < label.FontSize * LeastSize)
        {
            label.Text = Markup.Literal(ProcessLength(name));
        }
    }

    public static string ProcessLength(string NameString) => NameString.Length > Longest ? NameString[..Longest] : NameString;
}
