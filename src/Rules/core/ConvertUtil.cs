/*
 * Renders number lists, IPv4 addresses and bytes as text, and reads addresses back from it. The
 * methods share no state, and an IPv4 address is an int with its first part in the highest byte.
 */
using System.Globalization;
using System.Text;

namespace Ostrel;

/// <summary>Lists, addresses and bytes as texts.</summary>
public static class ConvertUtil
{
    /// <summary>Each value with a comma behind it, the last one too.</summary>
    public static string? convertIntArrayToString(ProtectedInt[]? values)
    {
        if (values == null)
        {
            return null;
        }

        var text = new StringBuilder();
        // The declared int type converts each protected value before it is appended. The values 3
        // and 5 give "3,5,", and an empty array gives an empty text, unlike null.
        foreach (int value in values)
        {
            text.Append(value).Append(',');
        }

        return text.ToString();
    }

    [NoCaller("for tools that read what was sent")]
    public static string? convertStrArrayToString(string[]? texts) =>
        texts == null ? null : string.Concat(texts.Select(text => text + ","));

    /// <summary>
    /// The mask also removes the sign bits that the shift brings in: 0xFF000000 shifted by 24 is
    /// -1, and -1 &amp; 255 is 255.
    /// </summary>
    public static string ipv4Int2Str(int address) =>
        $"{(address >> 24) & 255}.{(address >> 16) & 255}.{(address >> 8) & 255}.{address & 255}";

    /// <summary>0 for a text that has not four parts from 0 to 255; a part that is no number fails.</summary>
    [NoCaller("for tools that read what was sent")]
    public static int ipv4Str2Int(string text)
    {
        // A backslash separates parts just as a dot does.
        var parts = text.Trim().Split('.', '\\');
        if (parts.Length != 4)
        {
            return 0;
        }

        var address = 0;
        foreach (var part in parts)
        {
            var number = int.Parse(part, CultureInfo.InvariantCulture);
            if (number is < 0 or > 255)
            {
                return 0;
            }

            // Earlier parts move up by one byte each time, so 1, 2, 3 and 4 end as 0x01020304.
            address = (address << 8) | number;
        }

        return address;
    }

    /// <summary>
    /// The letter base decides the case: 11 with 'a' gives 'b', with 'A' it gives 'B'.
    /// </summary>
    [NoCaller("for tools that read what was sent")]
    public static char getValueChar(int nibble, char letterBase) => nibble switch
    {
        < 10 => (char)('0' + nibble),
        < 16 => (char)(letterBase + nibble - 10),
        _ => throw new SystemException("Invalid hex char:" + nibble),
    };

    [NoCaller("for tools that read what was sent")]
    public static string? getHexStr(byte[] bytes, int limit, bool upperCase)
    {
        if (bytes == null)
        {
            return null;
        }

        // The limit counts bytes, not characters, so 2 shows up to four digits. A negative limit
        // shows nothing, and one that is too large shows all.
        var shown = bytes.AsSpan(0, Math.Clamp(limit, 0, bytes.Length));
        return upperCase ? Convert.ToHexString(shown) : Convert.ToHexStringLower(shown);
    }
}
