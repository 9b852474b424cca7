using System.Security.Cryptography;

namespace Ostrel.Server;

/// <summary>What the store keeps in place of a password.</summary>
internal sealed record PasswordHash(byte[] Salt, byte[] Hash, int Iterations)
{
    private const int Length = 32;
    private const int NewIterations = 600_000;

    /// <summary>Slow, so that a stolen store tells no password: not for the command thread.</summary>
    public static PasswordHash Make(string password) => Make(password, RandomNumberGenerator.GetBytes(Length), NewIterations);

    /// <summary>As slow.</summary>
    public bool Matches(string password) => CryptographicOperations.FixedTimeEquals(Hash, Make(password, Salt, Iterations).Hash);

    private static PasswordHash Make(string password, byte[] salt, int iterations) =>
        new(salt, Rfc2898DeriveBytes.Pbkdf2(password, salt, iterations, HashAlgorithmName.SHA256, Length), iterations);
}
