/*
 * Checks which activity packages the client keeps on disk and which of them it agrees to open. The
 * helper made writes a zip of templates as a numbered .act file and returns an Activity whose
 * details match it. The store test adds such packages, damages one and reads them back with a
 * second manager on the same folder. The other tests ask an Activity directly for its windows.
 */
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Ostrel.Game.Tests;

/// <summary>What a client keeps of activities, and which packages it opens.</summary>
public sealed class ActivityStoreTests : IDisposable
{
    /// <summary>
    /// The smallest window that opens, used wherever a test needs a file that is in order.
    /// </summary>
    private const string Window = "object Room\n    Image\n        Picture plain\n";

    private readonly TemporaryFolder data = new();
    private readonly ActivitySystem.ActivityManager store;

    public ActivityStoreTests()
    {
        Stage.Ground.KnowGame();
        store = new(Device.DataFolder);
    }

    public void Dispose() => data.Dispose();

    [Fact]
    public void What_was_downloaded_is_there_after_the_next_start_as_long_as_it_is_whole()
    {
        store.addActivity(made(1, "spring \"日\"", days: 90, ("spring_Room.template", Window)));
        store.addActivity(made(2, "over", days: 0));
        store.addActivity(made(3, "damaged", days: 90));
        Assert.Contains("\"name_\":\"spring \\\"\\u65E5\\\"\"", File.ReadAllText(Path.Combine(Device.DataFolder, "activities.json")));
        // One more byte is enough for the file to differ from the hash taken when it was made.
        File.AppendAllText(Path.Combine(Device.DataFolder, "3.act"), "!");

        // A new manager knows nothing but what is in the folder, as after a start of the game.
        var next = new ActivitySystem.ActivityManager(Device.DataFolder);
        next.deleteExpire();
        var held = Assert.Single(next.loadHistory().Found());
        Assert.Equal((1, "spring \"日\""), (held.ID, held.Meta.name_));
        Assert.Equal("Room(Clone)", held.getPrefab("spring_Room").Found().Name);
        Assert.False(File.Exists(Path.Combine(Device.DataFolder, "2.act")));

        next.removeActivity(1, true);
        // With nothing left the history is null, not an empty list.
        Assert.Null(next.loadHistory());
    }

    /// <summary>
    /// Among the cases are a file name that leads out of the folder, a file that is no template, a
    /// component and a property that are refused, and templates of the game outside ui/parts,
    /// reached directly, by way of ".." or through a row's property.
    /// </summary>
    [Theory]
    [InlineData("../room.template", Window)]
    [InlineData("room.link", "data/index.txt")]
    [InlineData("room.template", "object Room\n    App\n")]
    [InlineData("room.template", "object Room\n    use ui/common/MsgBox\n")]
    [InlineData("room.template", "object Room\n    use ui/parts/../common/MsgBox\n")]
    [InlineData("room.template", "object Room\n    RecordList\n        Row template ui/common/MsgBox\n")]
    [InlineData("room.template", "object Room\n    use ui/room\n")]
    [InlineData("room.template", "object Room\n    Image\n        Nothing yes\n")]
    public void A_package_that_wants_more_than_windows_stays_closed(string file, string text)
    {
        using var activity = made(4, "bad", days: 90, ("good.template", Window), (file, text));
        // The window asked for is in order itself. One bad file beside it closes the whole
        // package.
        Assert.Null(activity.getPrefab("good"));
    }

    /// <summary>The game has a button by this name too.</summary>
    [Fact]
    public void A_window_uses_what_came_with_it()
    {
        using var activity = made(5, "own", days: 90, ("room.template", "object Room\n    use ui/parts/button\n"), ("button.template", Window));
        // The package's button.template is used in place of the game's ui/parts/button, so the
        // child is called Room. The game's own template must stay as it was.
        Assert.Equal("Room", activity.getPrefab("room").Found().Children[0].Name);
        Assert.NotNull(Templates.Load("ui/parts/button").Get<Button>());
    }

    private static Activity made(int id, string name, int days, params (string Name, string Text)[] files)
    {
        var content = new MemoryStream();
        // The archive writes its list of entries when it is disposed, so the content is complete
        // only after this block.
        using (var zip = new ZipArchive(content, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (file, text) in files)
            {
                // Disposed at the end of each pass, because an archive being created allows one
                // open entry at a time.
                using var entry = zip.CreateEntry(file).Open();
                entry.Write(Encoding.UTF8.GetBytes(text));
            }
        }

        var path = Path.Combine(Device.DataFolder, $"{id}.act");
        File.WriteAllBytes(path, content.ToArray());
        File.SetLastWriteTimeUtc(path, DateTime.UtcNow.AddMinutes(-1));
        // The end is a span in milliseconds: 90 days give 7,776,000,000, and 0 days give 0, which
        // counts as over. The hash is taken from the same bytes that were written to the file.
        return new Activity(new ActivityMeta
        {
            id_ = id,
            name_ = name,
            end_time_ = TimeSpan.FromDays(days).Ticks / TimeSpan.TicksPerMillisecond,
            file_name_ = path,
            hash_ = Convert.ToHexString(SHA1.HashData(content.ToArray())),
        });
    }
}
