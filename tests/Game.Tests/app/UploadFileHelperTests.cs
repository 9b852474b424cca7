/*
 * Checks that a packed log is found by the hours it covers. Its name gives the beginning,
 * 17:30:05, and its last change the end, 19:30, so a search from 18 to 19 finds it, while one
 * until 17 or from 20 on doesn't.
 */
namespace Ostrel.Game.Tests;

public sealed class UploadFileHelperTests
{
    /// <summary>Who asks for the evening of a crash wants what was written then, though it was packed the next day.</summary>
    [Theory]
    [InlineData(16, 17, false)]
    [InlineData(18, 20, true)]
    [InlineData(18, 19, true)]
    [InlineData(20, 23, false)]
    public void A_log_file_is_found_by_the_time_of_which_it_tells(int from, int until, bool isFound)
    {
        var folder = Path.Combine(App.persistentPath, "logger");
        Directory.CreateDirectory(folder);
        var log = Path.Combine(folder, "ostrel-2030_1_1_17_30_5.log");
        File.WriteAllText(log, "what happened");
        // Set before the packing, as the packed file itself is written only now: the end can be
        // known only from what gzipFile keeps of this time.
        File.SetLastWriteTime(log, at(19).AddMinutes(30));
        Assert.True(ZipHelper.gzipFile(log, ".gz"));
        File.Delete(log);

        var found = UploadFileHelper.GetFileName(UploadFileHelper.LocalTimeToUTCLong(at(from)), UploadFileHelper.LocalTimeToUTCLong(at(until)));
        File.Delete(log + ".gz");
        Assert.Equal(isFound, found.Found().Contains("ostrel-2030_1_1_17_30_5.log.gz"));
    }

    private static DateTime at(int hour) => new(2030, 1, 1, hour, 0, 0, DateTimeKind.Local);
}
