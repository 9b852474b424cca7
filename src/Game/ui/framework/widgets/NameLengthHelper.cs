namespace Ostrel.Game;

/// <summary>Names in rows of lists.</summary>
public static class NameLengthHelper
{
    private const int Longest = 8;

    public static string ProcessLength(string NameString) => NameString?.Length > Longest ? NameString[..Longest] : NameString;
}
