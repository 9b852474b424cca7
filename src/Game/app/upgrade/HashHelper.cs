using System.Security.Cryptography;

namespace Ostrel.Game;

/// <summary>Digests of whole files in hexadecimal digits; empty for a file that doesn't exist.</summary>
public static class HashHelper
{
    public static string ComputeSHA1(string fileName) => compute(fileName, SHA1.HashData);

    [NoCaller("for tools that compare whole files")]
    public static string ComputeMD5(string fileName) => compute(fileName, MD5.HashData);

    /// <summary>The highest byte first.</summary>
    [NoCaller("for tools that compare whole files")]
    public static string ComputeCRC32(string fileName) => compute(fileName, static file =>
    {
        var sum = new System.IO.Hashing.Crc32();
        sum.Append(file);
        var digest = sum.GetCurrentHash();
        Array.Reverse(digest);
        return digest;
    });

    private static string compute(string fileName, Func<Stream, byte[]> digest)
    {
        if (!File.Exists(fileName))
        {
            return "";
        }

        using var file = File.OpenRead(fileName);
        return Convert.ToHexStringLower(digest(file));
    }
}
