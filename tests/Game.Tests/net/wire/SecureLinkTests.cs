/*
 * Checks which addresses SecureLink takes for local and which server certificates it accepts. The
 * certificate test plays both ends of a TLS connection over loopback, before and after pinning.
 * The pinned set is static, so the fixture keeps the earlier one and puts it back in Dispose.
 */
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Authentication;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Threading.Tasks;

namespace Ostrel.Game.Tests;

public sealed class SecureLinkTests : IDisposable
{
    private readonly IReadOnlySet<string> before = SecureLink.pinned;

    public void Dispose() => SecureLink.pinned = before;

    [Theory]
    [InlineData("127.0.0.1", true)]
    [InlineData("::ffff:127.0.0.9", true)]
    [InlineData("::1", true)]
    [InlineData("10.0.0.1", false)]
    [InlineData("0.0.0.0", false)]
    public void Only_this_machine_is_local(string address, bool local) => Assert.Equal(local, SecureLink.isLocal(IPAddress.Parse(address)));

    [Fact]
    public async Task A_server_with_a_certificate_of_its_own_must_be_pinned()
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        // Valid from yesterday to tomorrow, so that the dates can't be the reason for a refusal.
        using var certificate = new CertificateRequest("CN=ostrel", key, HashAlgorithmName.SHA256)
            .CreateSelfSigned(DateTimeOffset.Now.AddDays(-1), DateTimeOffset.Now.AddDays(1));

        await Assert.ThrowsAsync<AuthenticationException>(() => greet(certificate));
        Assert.False(SecureLink.pin("10.0.0.1"));
        // GetCertHashString gives upper case; lowering it shows that pin takes small letters too.
        Assert.True(SecureLink.pin(certificate.GetCertHashString(HashAlgorithmName.SHA256).ToLowerInvariant()));
        Assert.Equal(7, await greet(certificate));
    }

    /// <summary>What a server with this certificate hears.</summary>
    private static async Task<int> greet(X509Certificate2 certificate)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        using var client = new TcpClient();
        await client.ConnectAsync((IPEndPoint)listener.LocalEndpoint);
        using var accepted = await listener.AcceptTcpClientAsync();
        await using var server = new SslStream(accepted.GetStream());
        // Both ends must shake hands at the same time, so the server runs in a task of its own. If
        // encrypt throws, its exception leaves greet before heard is awaited.
        var heard = Task.Run(async () =>
        {
            await server.AuthenticateAsServerAsync(certificate);
            return server.ReadByte();
        });

        await using var stream = await Task.Run(() => SecureLink.encrypt(client.GetStream(), "ostrel"));
        stream.WriteByte(7);
        return await heard;
    }
}
