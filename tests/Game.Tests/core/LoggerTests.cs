using System.IO.Compression;
using System.Reflection;

namespace Ostrel.Game.Tests;

public class LoggerTests
{
    private static readonly FieldInfo singleton = typeof(Logger).GetField("logger_instance_", BindingFlags.Static | BindingFlags.NonPublic);

    [Fact]
    public void ALogFromStartToEnd()
    {
        // Other tests may have started the process's logger; this one needs the start, too.
        var oldLogger = singleton.GetValue(null);
        singleton.SetValue(null, null);
        var oldPath = App.persistentPath;
        App.persistentPath = Directory.CreateTempSubdirectory().FullName;
        var folder = Path.Combine(App.persistentPath, "logger");
        Directory.CreateDirectory(folder);
        for (var i = 0; i < 12; i++)
            File.WriteAllText(Path.Combine(folder, $"ostrel-2020_1_{i:00}_1_1_1.log"), $"old {i}");

        // What a process left behind that died while compressing.
        File.WriteAllText(Path.Combine(folder, "ostrel-2020_1_05_1_1_1.log.gz.part"), "fragment");

        Logger.LogFormat("Test", 1, "too early");
        var logger = Logger.Instance;
        Logger.frameID_ = 152;
        Logger.frameTime_ = new DateTime(2020, 3, 3, 9, 5, 3, 7);
        Logger.LogFormat("Table", 114, "start {0:0.00} {{}}", 1.5f);
        Logger.LogErrorFormat("Table", 115, "broken {1}", 1);
        Logger.resetFrame();
        Logger.LogFormat("Table", 116, "no arguments");
        Assert.True(SpinWait.SpinUntil(() => Directory.GetFiles(folder, "ostrel-2020*.log").Length == 0, 5000));
        Logger.restartLogThread();
        Logger.LogFormat("Table", 117, "next file");
        logger.Exit();
        Logger.LogFormat("Table", 118, "too late");

        // The second start may have compressed the first file already.
        var files = Directory.GetFiles(folder).Where(path => !path.Contains("ostrel-2020")).Select(ReadLines).ToArray();
        Assert.All(files, file => Assert.Equal("******* Ostrel TD start *******", file[0]));
        var lines = files.OrderBy(file => file.Last().Contains("next file")).SelectMany(file => file).ToArray();
        Assert.Equal("[9:5:3.7]152[Table:114] start 1.50 {}", lines[1]);
        Assert.Matches(@"^\[9:5:3\.7\]152\[Table:115\] .*[Ii]ndex", lines[2]);
        Assert.Equal("[9:5:3.7]0[Table:116] no arguments", lines[3]);
        Assert.Matches(@"\]0\[Table:117\] next file$", lines[^1]);
        Assert.DoesNotContain(lines, line => line.Contains("too "));

        var compressed = Directory.GetFiles(folder, "ostrel-2020*.gz").Select(Path.GetFileName).ToArray();
        Assert.Equal(10, compressed.Length);

        Directory.Delete(App.persistentPath, recursive: true);
        App.persistentPath = oldPath;
        singleton.SetValue(null, oldLogger);
    }

    private static string[] ReadLines(string path)
    {
        using Stream file = File.OpenRead(path);
        using var reader = new StreamReader(path.EndsWith(".gz") ? new GZipStream(file, CompressionMode.Decompress) : file);
        return reader.ReadToEnd().TrimEnd('\n').Split('\n');
    }
}
