/*
 * Checks that logged errors and exceptions end up as single files in the crash folder, while
 * warnings don't. The hook listens to EngineLog between initCrashHooker and finiCrashHooker, and
 * the path is set before it starts. The one test goes through the steps in order, each building on
 * the files left by the last.
 */
namespace Ostrel.Game.Tests;

public class CrashHookerTests
{
    [Fact]
    public void ErrorsGoToFilesOfTheirOwn()
    {
        var oldPath = App.persistentPath;
        App.persistentPath = Directory.CreateTempSubdirectory().FullName;
        var folder = Path.Combine(App.persistentPath, "crash");
        CrashHooker.initCrashHooker();
        EngineLog.Warning("only a warning");
        Assert.Empty(Directory.GetFiles(folder));

        EngineLog.Exception(new InvalidOperationException("first"));
        var file = Assert.Single(Directory.GetFiles(folder));
        Assert.Matches(@"crash_\d+-\d+-\d+_\d+-\d+-\d+-\d{3}\.log$", file);
        // The exception was never thrown, so it has no stack trace and the report holds only its
        // type and message.
        Assert.Equal("InvalidOperationException: first\r\n\r\n-------------------------------------------\r\n\r\n", File.ReadAllText(file));

        // What fails in every frame is one report, and of many the newest stay.
        EngineLog.Exception(new InvalidOperationException("first"));
        Assert.Single(Directory.GetFiles(folder));
        for (var i = 0; i < 25; i++)
        {
            File.WriteAllText(Path.Combine(folder, $"crash_2020-1-1_1-1-1-{i:000}.log"), "old");
            File.SetLastWriteTimeUtc(Path.Combine(folder, $"crash_2020-1-1_1-1-1-{i:000}.log"), new DateTime(2020, 1, 1 + i));
        }

        EngineLog.Exception(new InvalidOperationException("second"));
        var kept = Directory.GetFiles(folder).Select(Path.GetFileName).Order().ToArray();
        // The two real reports and 25 old ones make 27. Twenty stay: both real ones and the 18
        // newest old ones, numbers 007 to 024.
        Assert.Equal((20, "crash_2020-1-1_1-1-1-007.log"), (kept.Length, kept[0]));

        // A folder that can't be written must not hit the code that only logged an error.
        Directory.Delete(folder, recursive: true);
        EngineLog.Error("nowhere to go");

        Directory.CreateDirectory(folder);
        CrashHooker.finiCrashHooker();
        EngineLog.Error("nobody listens");
        Assert.Empty(Directory.GetFiles(folder));
        // Five errors were logged: "first" twice, "second" and the two texts. The warning doesn't
        // count.
        Assert.Equal(5, Faults.Take().Length);
        Directory.Delete(App.persistentPath, recursive: true);
        App.persistentPath = oldPath;
    }
}
