/*
 * Downloads a package from a TestServer through ActivityDownloaderV2 and checks what is then on
 * the disk. The constructor takes the offer the server itself makes, builds meta from it and lays
 * an old file at the target. A test then alters meta or the disk and runs download(), which gives
 * back the state that was reached. The other half of each check is whether the old file was
 * replaced or kept.
 */
using System.IO.Compression;
using System.Security.Cryptography;

namespace Ostrel.Game.Tests;

/// <summary>Packages on their way from the server's own file service.</summary>
public sealed class PackageDownloadTests : IDisposable
{
    private const int Header = 250, Pause = 5;

    /// <summary>
    /// Random bytes stored without compression keep the archive a little above 100,000 bytes, so
    /// the two smaller limits below interrupt it and 200,000 lets it through in one go.
    /// </summary>
    private static readonly byte[] content = package();

    private readonly TemporaryFolder folder = new();
    private readonly TestServer server = new(static folder =>
    {
        Directory.CreateDirectory(Path.Combine(folder, "packages"));
        File.WriteAllBytes(Path.Combine(folder, "packages", "900-other.act"), content);
    });

    private readonly ActivityMeta meta;

    public PackageDownloadTests()
    {
        var ann = server.Connect("ann");
        var offered = Assert.Single(GetClientPackages.Answer.read(ann.Ask(new GetClientPackages(ann.PlayerID, 10, 0))).packages);
        // The hash is handed over in capitals, so the check has to accept that form.
        meta = new ActivityMeta
        {
            url_ = offered.url_,
            hash_ = offered.hash_.ToUpperInvariant(),
            file_name_ = Path.Combine(Device.DataFolder, "activities", "900.act"),
        };
        Directory.CreateDirectory(Path.GetDirectoryName(meta.file_name_).Found());
        File.WriteAllText(meta.file_name_, "old");
    }

    public void Dispose()
    {
        server.Dispose();
        folder.Dispose();
    }

    private static byte[] package()
    {
        var bytes = new MemoryStream();
        using (var archive = new ZipArchive(bytes, ZipArchiveMode.Create, leaveOpen: true))
        {
            using var picture = archive.CreateEntry("picture", CompressionLevel.NoCompression).Open();
            picture.Write(RandomNumberGenerator.GetBytes(100_000));
        }

        return bytes.ToArray();
    }

    /// <summary>Each connection ends a little later than the one before would have done.</summary>
    [Theory]
    [InlineData(Header + 1_000)]
    [InlineData(Header + 33_333)]
    [InlineData(200_000)]
    public void A_package_comes_whole_over_a_link_that_breaks(int after)
    {
        // The link counts the header of a reply as well, which is why Header is added in the
        // cases: 1,250 bytes a connection leave about 1,000 for the package, so about a hundred
        // connections are needed.
        using var link = new WeakLink(new Uri(meta.url_).Port, after);
        meta.url_ = new UriBuilder(meta.url_) { Port = link.Port }.Uri.AbsoluteUri;
        Assert.Equal(ActivityDownloaderV2.State.Verified, download());
        Assert.Equal(content, File.ReadAllBytes(meta.file_name_));
    }

    [Fact]
    public void Another_file_than_was_announced_takes_no_ones_place()
    {
        meta.hash_ = new string('0', 40);
        Assert.Equal(ActivityDownloaderV2.State.Wrong, download());
        Assert.Equal("old", File.ReadAllText(meta.file_name_));
        // A partial download left beside the old file would be a second entry.
        Assert.Single(Directory.GetFiles(Path.GetDirectoryName(meta.file_name_).Found()));
    }

    [Fact]
    public void A_full_disk_costs_nothing_that_was_there()
    {
        if (!File.Exists("/dev/full"))
        {
            return;
        }

        // Writes to /dev/full fail for want of space, and this link leads the .part file there.
        // The state is still Running at the end, so this test takes the full 4 seconds of
        // download().
        File.CreateSymbolicLink(meta.file_name_ + ".part", "/dev/full");
        Assert.Equal(ActivityDownloaderV2.State.Running, download());
        Assert.Equal("old", File.ReadAllText(meta.file_name_));
    }

    private ActivityDownloaderV2.State download()
    {
        using var download = new ActivityDownloaderV2(meta, 200, Pause);
        SpinWait.SpinUntil(() => download.state != ActivityDownloaderV2.State.Running, 4000);
        return download.state;
    }
}
