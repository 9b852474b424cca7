/*
 * Converts strings to UTF-8 bytes and back, and renders texts and bytes in plain forms for
 * reading.
 */
using System.Text;

namespace Ostrel;

/// <summary>Texts to bytes and back.</summary>
public static class ConvertHelper
{
    [NoCaller("for tools that read what was sent")]
    public static byte[] ConvertToByte(string text) => Encoding.UTF8.GetBytes(text);
    public static byte[] ToUTFBytes(string text) => Encoding.UTF8.GetBytes(text);
    /// <summary>
    /// Bytes that are not valid UTF-8 become replacement characters instead of failing, so such
    /// input does not survive the way back.
    /// </summary>
    public static string ConvertToString(byte[] bytes) => Encoding.UTF8.GetString(bytes);
    public static string ToUTFString(byte[] bytes) => Encoding.UTF8.GetString(bytes);

    [NoCaller("for tools that read what was sent")]
    public static string ConvertToUnicodeString(string text) => ToUnicode(text);

    /// <summary>Every code unit as "//u" and four digits.</summary>
    public static string ToUnicode(string text) => string.Concat(text.Select(unit => $"//u{(int)unit:X4}"));

    [NoCaller("for tools that read what was sent")]
    public static string ToHEXString(byte[] bytes) => Convert.ToHexString(bytes);

    /// <summary>
    /// Line breaks vanish without a space in their place: "a\r\nb" becomes "ab". Null comes back as
    /// null.
    /// </summary>
    [NoCaller("for tools that read what was sent")]
    public static string filterCRLF(string text) =>
        string.IsNullOrEmpty(text) ? text : text.Replace("\r", "").Replace("\n", "");
}
