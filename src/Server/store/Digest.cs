using System.Security.Cryptography;
using System.Text;

namespace Ostrel.Server;

/// <summary>What the store keeps in place of a secret that is long and drawn by chance. Passwords need more: <see cref="PasswordHash"/>.</summary>
internal static class Digest
{
    public static string Of(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));
}
