using System.Security.Cryptography;
using System.Text;

namespace Ostrel;

/// <summary>A password travels as its digest; the server keeps neither.</summary>
public static class PasswordDigest
{
    public static string Of(string typed) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(typed)));
}
