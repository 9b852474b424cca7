using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Ostrel;

/// <summary>
/// The stream of a TCP link. Only this machine hears a link plainly; every other peer proves who it is and hears it encrypted,
/// because logins and all that a player owns travel on it.
/// </summary>
public static class SecureLink
{
    private const int HandshakeMS = 15000;

    private static bool hasWarned;

    /// <summary>
    /// SHA-256 fingerprints of certificates to trust besides those that the system trusts: a server's own, as the player's
    /// gateway line gives it.
    /// </summary>
    public static volatile IReadOnlySet<string> pinned = new HashSet<string>();

    public static bool isLocal(IPAddress address) => IPAddress.IsLoopback(address.IsIPv4MappedToIPv6 ? address.MapToIPv4() : address);

    /// <summary>May take as long as the peer does.</summary>
    /// <param name="address">As the gateway list writes it.</param>
    public static Stream open(Socket socket, string address)
    {
        var plain = new NetworkStream(socket, ownsSocket: false);
        return isLocal(((IPEndPoint)socket.RemoteEndPoint!).Address) ? plain : encrypt(plain, NetAddress.domains.GetValueOrDefault(address, address));
    }

    /// <summary>Trusts another certificate. Text that is no fingerprint is refused.</summary>
    public static bool pin(string fingerprint)
    {
        if (fingerprint?.Length != 2 * SHA256.HashSizeInBytes || !fingerprint.All(char.IsAsciiHexDigit))
        {
            return false;
        }

        pinned = new HashSet<string>(pinned) { fingerprint.ToUpperInvariant() };
        return true;
    }

    /// <summary>A <see cref="RemoteCertificateValidationCallback"/> for every link to a server of the game.</summary>
    internal static bool trusts(object sender, X509Certificate? certificate, X509Chain? chain, SslPolicyErrors errors)
    {
        if (errors == SslPolicyErrors.None || pinned.Contains(certificate?.GetCertHashString(HashAlgorithmName.SHA256) ?? ""))
        {
            return true;
        }

        // Links try again every few seconds; one line is enough.
        if (!Interlocked.Exchange(ref hasWarned, true))
        {
            EngineLog.Warning("The server doesn't prove to be the one that was asked for. Its fingerprint, as whoever runs it knows it, belongs behind HOST:PORT.");
        }

        return false;
    }

    internal static Stream encrypt(Stream plain, string host)
    {
        var secure = new SslStream(plain);
        using var limit = new CancellationTokenSource(HandshakeMS);
        var options = new SslClientAuthenticationOptions
        {
            TargetHost = host,
            RemoteCertificateValidationCallback = trusts,
        };
        secure.AuthenticateAsClientAsync(options, limit.Token).GetAwaiter().GetResult();
        return secure;
    }
}
