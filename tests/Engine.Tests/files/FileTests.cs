/*
 * Checks preferences, packaged files, web addresses and bundles against real files in a temporary
 * folder. The folders of Device are static, so the constructor points them into the temporary
 * folder and Dispose puts the old ones back. Preferences remember what they read for a data
 * folder, and StartAgain uses this to play a new run of the program within one test.
 */
using System.IO.Compression;
using System.Text;

namespace Ostrel.Engine.Tests;

public sealed class FileTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    /// <summary>
    /// Field initialisers run before the constructor's body, so this holds the folders as they were
    /// before the test changed them.
    /// </summary>
    private readonly (string Data, string Assets) old = (Device.DataFolder, Device.AssetFolder);

    public FileTests()
    {
        Device.DataFolder = Path.Combine(folder, "user");
        Device.AssetFolder = Path.Combine(folder, "assets");
        Directory.CreateDirectory(Device.AssetFolder);
    }

    public void Dispose()
    {
        (Device.DataFolder, Device.AssetFolder) = old;
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void PreferencesOutliveTheProgram()
    {
        Preferences.SetText("name", "Ada");
        Preferences.SetNumber("volume", 7);
        Preferences.SetText("gone", "");
        Preferences.Remove("gone");

        // A visit to an empty folder makes Preferences drop what they hold, so the values found
        // after the return come from the disk and not from memory.
        var written = Device.DataFolder;
        Device.DataFolder = Path.Combine(folder, "other");
        Assert.Equal("nobody", Preferences.GetText("name", "nobody"));
        Device.DataFolder = written;
        Assert.Equal("Ada", Preferences.GetText("name"));
        Assert.Equal(7, Preferences.GetNumber("volume"));
        // The name is text and no number, so the given 3 comes back.
        Assert.Equal(3, Preferences.GetNumber("name", 3));
        Assert.False(Preferences.Has("gone"));
        Assert.Single(Directory.GetFiles(written));
    }

    [Fact]
    public void DamagedPreferencesStartAfresh()
    {
        Directory.CreateDirectory(Device.DataFolder);
        // The text ends within the JSON and there is no earlier run to fall back on, so reading
        // must give nothing and writing must still work.
        File.WriteAllText(Path.Combine(Device.DataFolder, "preferences.json"), "{ \"name\": ");
        Assert.False(Preferences.Has("name"));
        Preferences.SetText("name", "Ada");
        Assert.Equal("Ada", Preferences.GetText("name"));
    }

    [Fact]
    public void DamagedPreferencesAreThoseOfTheRunBefore()
    {
        Preferences.SetText("name", "Ada");
        StartAgain();
        Preferences.SetText("volume", "7");
        Preferences.SetText("volume", "8");

        // As a power cut may leave it.
        File.WriteAllBytes(Path.Combine(Device.DataFolder, "preferences.json"), new byte[50]);
        StartAgain();
        // The file is now 50 zero bytes, so the name can only come from what the first run left.
        Assert.Equal("Ada", Preferences.GetText("name"));
        // Writing after the rescue must keep what was rescued: the next run finds the name beside
        // the new volume.
        Preferences.SetText("volume", "9");
        StartAgain();
        Assert.Equal(("Ada", "9"), (Preferences.GetText("name"), Preferences.GetText("volume")));
    }

    [Fact]
    public void PreferencesThatCanNotBeReadAreNotWrittenOver()
    {
        Preferences.SetText("name", "Ada");
        StartAgain();
        // With FileShare.None the file exists but a second opening fails. What is set meanwhile is
        // kept in memory only, so Eve is seen now and Ada is still there after the next start.
        using (File.Open(Path.Combine(Device.DataFolder, "preferences.json"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            Assert.False(Preferences.Has("name"));
            Preferences.SetText("name", "Eve");
            Assert.Equal("Eve", Preferences.GetText("name"));
        }

        StartAgain();
        Assert.Equal("Ada", Preferences.GetText("name"));
    }

    /// <summary>What was read is read anew.</summary>
    private void StartAgain()
    {
        var written = Device.DataFolder;
        Device.DataFolder = Path.Combine(folder, "other");
        // The read in between is needed: without it Preferences would never meet the other folder,
        // and would go on with what they hold.
        _ = Preferences.Has("name");
        Device.DataFolder = written;
    }

    [Fact]
    public void OnlyPackagedFilesAreRead()
    {
        File.WriteAllText(Path.Combine(Device.AssetFolder, "in.txt"), "in");
        // This file does exist one folder above the assets, so the null for it below comes from
        // its path and not from its absence.
        File.WriteAllText(Path.Combine(folder, "out.txt"), "out");
        Assert.Equal("in", Encoding.UTF8.GetString(Files.ReadAsset("in.txt").Found()));
        Assert.Null(Files.ReadAsset("../out.txt"));
        Assert.Null(Files.ReadAsset("missing.txt"));
    }

    [Theory]
    [InlineData("file:///etc/passwd")]
    [InlineData("--help")]
    [InlineData("javascript:alert(1)")]
    public void OnlyWebAddressesOpen(string address) => Assert.False(Device.OpenAddress(address));

    [Fact]
    public void ABundleGivesItsAssetsByName()
    {
        var packed = new MemoryStream();
        // The archive writes its directory when it is disposed, so the block has to end before the
        // bytes are taken.
        using (var zip = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (name, content) in new[] { ("words.txt", "one"), ("fire.template", "object Fire\n    position 0 2 0\n"), ("fire.link", "notes/fire.txt") })
            {
                using var writer = new StreamWriter(zip.CreateEntry(name).Open());
                writer.Write(content);
            }
        }

        File.WriteAllBytes(Path.Combine(Device.AssetFolder, "things.ab"), packed.ToArray());
        // Nothing here makes the notes folder, so Files.Replace has to.
        Files.Replace(Path.Combine(Device.AssetFolder, "notes/fire.txt"), "hot"u8);

        var bundle = Bundle.Load("things.ab");
        Assert.Equal(["words.txt", "fire.template", "fire.link"], bundle.AssetNames);
        Assert.Equal("one", Encoding.UTF8.GetString(bundle.Get<TextAsset>("words.txt").Found().Bytes));
        var fire = bundle.Get<SceneObject>("fire.template").Found();
        Assert.Same(fire, bundle.Get<SceneObject>("fire.template"));
        Assert.Equal(2, fire.Position.Y);
        // Without an ending the wanted type decides: a SceneObject comes from fire.template, while
        // a TextAsset follows fire.link to notes/fire.txt in the asset folder.
        Assert.Same(fire, bundle.Get<SceneObject>("fire"));
        Assert.Equal("hot", Encoding.UTF8.GetString(bundle.Get<TextAsset>("fire").Found().Bytes));
        Assert.Null(bundle.Get<TextAsset>("missing"));

        // Even an asset that was already loaded is not there at once; frames have to pass before
        // the same object is handed over.
        var later = bundle.GetLater<SceneObject>("fire");
        Assert.False(later.Done);
        Patience.Until(() =>
        {
            Frame.Step(0.01f);
            return later.Done;
        });
        Assert.Same(fire, later.Result);
    }
}
