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
        Assert.Equal("InvalidOperationException: first\r\n\r\n-------------------------------------------\r\n\r\n", File.ReadAllText(file));

        // A folder that can't be written must not hit the code that only logged an error.
        Directory.Delete(folder, recursive: true);
        EngineLog.Error("nowhere to go");

        Directory.CreateDirectory(folder);
        CrashHooker.finiCrashHooker();
        EngineLog.Error("nobody listens");
        Assert.Empty(Directory.GetFiles(folder));
        Directory.Delete(App.persistentPath, recursive: true);
        App.persistentPath = oldPath;
    }
}
