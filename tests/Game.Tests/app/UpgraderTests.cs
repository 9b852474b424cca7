/*
 * Checks the fetching of a new package from a small server on the loopback, which takes one
 * connection and sends 300,000 random bytes. The constructor starts the server; a test then
 * creates an upgrader, registers handlers that write into told, calls start, and steps frames
 * through until. The certificate decides for server and address alike whether the link is
 * encrypted. Dispose gives back the pinned certificates, which the whole process shares.
 */
using System.Net;
using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using System.Threading.Tasks;

namespace Ostrel.Game.Tests;

/// <summary>A newer version, fetched from a server in this process.</summary>
public sealed class UpgraderTests : IDisposable
{
    private static readonly byte[] file = RandomNumberGenerator.GetBytes(300_000);

    /// <summary>
    /// Port 0 lets the system choose a free one, which address then reads from the endpoint.
    /// </summary>
    private readonly System.Net.Sockets.TcpListener server = new(IPAddress.Loopback, 0);
    private readonly IReadOnlySet<string> trusted = SecureLink.pinned;
    private readonly List<string> told = [];
    /// <summary>
    /// Set this before the address is used: it turns http into https. The server looks at it only
    /// once a client has connected, so a test may still set it after the constructor.
    /// </summary>
    private X509Certificate2? certificate;
    private Upgrader? upgrader;

    public UpgraderTests()
    {
        server.Start();
        // The server has to run beside the test, since the test's own thread is busy stepping
        // frames while both sides talk.
        _ = Task.Run(async () =>
        {
            using var client = await server.AcceptTcpClientAsync();
            await using Stream stream = certificate == null ? client.GetStream() : new SslStream(client.GetStream());
            await ((stream as SslStream)?.AuthenticateAsServerAsync(certificate!) ?? Task.CompletedTask);
            // Whatever is asked is read once and dropped, as the answer is the same for each path.
            _ = await stream.ReadAsync(new byte[4096]);
            await stream.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nContent-Length: {file.Length}\r\n\r\n"));
            await stream.WriteAsync(file);
        });
    }

    private static string place => PathManager.getPersistentPathName("upgrader/upgrader.zip");

    private string address => $"{(certificate == null ? "http" : "https")}://127.0.0.1:{((IPEndPoint)server.LocalEndpoint).Port}/new.zip?x=1";

    public void Dispose()
    {
        // The first test disposes of its upgrader itself, so only one that is still alive is taken
        // down here.
        if (upgrader.Alive())
        {
            upgrader.Dispose();
        }

        server.Stop();
        certificate?.Dispose();
        SecureLink.pinned = trusted;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_new_version_is_handed_over_only_if_it_is_what_was_promised(bool isPromised)
    {
        // The wrong digest is well formed, being that of no bytes at all, so only the comparison
        // with the file can tell it apart.
        var digest = Convert.ToHexString(isPromised ? SHA1.HashData(file) : SHA1.HashData([]));
        upgrader = Upgrader.create(address, digest);
        upgrader.Found().registerHandler(() => told.Add("completed"), (percent, _) => told.Add($"{percent}"), code => told.Add($"error {code}"));
        upgrader.start();
        // The end of the fetching is told whether or not the digest fits; that is checked
        // separately below.
        until(() => told.Contains("completed"));
        Assert.True(upgrader.isDone);
        // The last word is "completed", so the one before it has to be the full percentage.
        Assert.Equal("100", told[^2]);
        Assert.False(upgrader.installPackage());

        // This only starts the check. The result is asked for again with each frame and means
        // something once done is true.
        upgrader.verifyHash();
        until(() => upgrader.verifyResult().done);
        Assert.Equal(isPromised, upgrader.verifyResult().matched);

        // Anything else would only fill the disk.
        upgrader.Dispose();
        Assert.Equal(isPromised, File.Exists(place));
        // Deleting a file that isn't there raises no error, so this serves both cases.
        File.Delete(place);
    }

    /// <summary>Whoever runs a server for friends has no other.</summary>
    [Fact]
    public void A_new_version_comes_from_behind_the_servers_own_certificate()
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        // Valid from yesterday until tomorrow, so the hour at which the test runs doesn't matter.
        certificate = new CertificateRequest("CN=ostrel", key, HashAlgorithmName.SHA256).CreateSelfSigned(DateTimeOffset.Now.AddDays(-1), DateTimeOffset.Now.AddDays(1));
        // No authority vouches for a certificate that signs itself; the pinned SHA-256 hash is
        // what lets the link accept it, so it must be there before start.
        SecureLink.pin(certificate.GetCertHashString(HashAlgorithmName.SHA256));
        upgrader = Upgrader.create(address, "00");
        upgrader.Found().registerHandler(() => told.Add("completed"), null, code => told.Add($"error {code}"));
        upgrader.start();
        until(() => told.Count > 0);
        Assert.Equal(["completed"], told);
    }

    [Fact]
    public void A_new_version_without_room_for_it_is_not_fetched_for_nothing()
    {
        // A folder stands where the package would be written, so no file can be made there and the
        // fetching ends with -3.
        Directory.CreateDirectory(place);
        Faults.Expect("the package can't be kept");
        upgrader = Upgrader.create(address, "00");
        upgrader.Found().registerHandler(() => told.Add("completed"), null, code => told.Add($"error {code}"));
        upgrader.start();
        until(() => told.Count > 0);
        Assert.Equal(["error -3"], told);
        Directory.Delete(place);
    }

    [Fact]
    public void What_is_no_address_of_the_web_fails_at_once()
    {
        Faults.Expect("this is no address of the web");
        Assert.Null(Upgrader.create(address, ""));
        // An empty digest gives no upgrader at all, while a wrong kind of address still gives one,
        // which reports -2 through its handler after start.
        upgrader = Upgrader.create("file:///etc/passwd", "00");
        upgrader.Found().registerHandler(null, null, code => told.Add($"error {code}"));
        upgrader.start();
        Frame.Step(0.02f);
        Assert.Equal(["error -2"], told);
    }

    private static void until(Func<bool> reached) => Patience.Until(() =>
    {
        // Tiny steps let real time pass for the network while the game's clock hardly moves.
        Frame.Step(0.0001f);
        return reached();
    });
}
