/*
 * Runs the real logger, with its background writing, against a temporary folder and reads back the
 * files it leaves. The constructor clears the logger singleton and redirects the path, so the
 * first use of Logger.Instance in a test starts a new log there; Dispose puts both back. As files
 * are written and compressed in the background, tests wait with Patience.Until or call Exit before
 * they read.
 */
using System.IO.Compression;
using System.Reflection;

namespace Ostrel.Game.Tests;

public sealed class LoggerTests : IDisposable
{
    /// <summary>
    /// The field is found by its name as text, so renaming it in Logger breaks these tests without
    /// a compiler error.
    /// </summary>
    private static readonly FieldInfo singleton = typeof(Logger).GetField("logger_instance_", BindingFlags.Static | BindingFlags.NonPublic).Found();

    private readonly object? oldLogger = singleton.GetValue(null);
    private readonly string oldPath = App.persistentPath;
    private readonly string folder;

    /// <summary>Other tests may have started the process's logger; these need the start, too.</summary>
    public LoggerTests()
    {
        singleton.SetValue(null, null);
        App.persistentPath = Directory.CreateTempSubdirectory().FullName;
        folder = Path.Combine(App.persistentPath, "logger");
        Directory.CreateDirectory(folder);
    }

    public void Dispose()
    {
        // The folder has to go first, while App.persistentPath still names it.
        Directory.Delete(App.persistentPath, recursive: true);
        App.persistentPath = oldPath;
        singleton.SetValue(null, oldLogger);
    }

    [Fact]
    public void ALogFromStartToEnd()
    {
        // Twelve old logs are more than the ten compressed ones that may stay, so the start has to
        // delete some as well as compress.
        for (var i = 0; i < 12; i++)
        {
            File.WriteAllText(Path.Combine(folder, $"ostrel-2020_1_{i:00}_1_1_1.log"), $"old {i}");
        }

        Logger.Log("too early");
        var logger = Logger.Instance;
        Logger.frameID_ = 152;
        Logger.frameTime_ = new DateTime(2020, 3, 3, 9, 5, 3, 7);
        // The doubled braces come out as {}, and the path is shortened to "Table" in the record.
        // Time parts are written without leading zeros.
        Logger.Log($"start {1.5f:0.00} {{}}", "src/Table.cs", 114);
        Faults.Expect("broken");
        // No source is passed here, so the record names the calling file and line by itself; the
        // pattern below leaves the line number open.
        Logger.LogError("broken");
        // Sets the frame number back to 0 but keeps the frame time, as the next record shows:
        // [9:5:3.7]0.
        Logger.resetFrame();
        Logger.Log("no arguments", "Table", 116);
        // The old logs must have been dealt with before the restart, as that begins a second file.
        Patience.Until(() => Directory.GetFiles(folder, "ostrel-2020*.log").Length == 0);
        Logger.restartLogThread();
        Logger.Log("next file", "Table", 117);
        logger.Exit();
        Logger.Log("too late");

        // The second start may have compressed the first file already.
        var files = Directory.GetFiles(folder).Where(path => !path.Contains("ostrel-2020")).Select(ReadLines).ToArray();
        Assert.All(files, file => Assert.Equal("******* Ostrel TD start *******", file[0]));
        // False sorts before true, so the file that ends with "next file" comes last and the
        // records stand in the order they were logged.
        var lines = files.OrderBy(file => file.Last().Contains("next file")).SelectMany(file => file).ToArray();
        Assert.Equal("[9:5:3.7]152[Table:114] start 1.50 {}", lines[1]);
        Assert.Matches(@"^\[9:5:3\.7\]152\[LoggerTests:\d+\] broken$", lines[2]);
        Assert.Equal("[9:5:3.7]0[Table:116] no arguments", lines[3]);
        Assert.Matches(@"\]0\[Table:117\] next file$", lines[^1]);
        // Covers both "too early", logged before there was an instance, and "too late", logged
        // after Exit.
        Assert.DoesNotContain(lines, line => line.Contains("too "));

        var compressed = Directory.GetFiles(folder, "*.gz");
        Assert.Equal(10, compressed.Length);
    }

    [Fact]
    public void ABattlesLogIsFinishedWithTheBattle()
    {
        var logger = Logger.Instance;
        Logger.Log("fought");

        // The files are named after their second.
        Thread.Sleep(1000);
        new App().gameOverLogic("won", App.QuitMode.BattleEnd);

        // The finished log gets compressed while the logger goes on with a new file, so this can't
        // wait for Exit.
        Patience.Until(() => Directory.GetFiles(folder, "*.gz").Length == 1);
        logger.Exit();
        Assert.Contains(ReadLines(Directory.GetFiles(folder, "*.gz")[0]), line => line.EndsWith("fought"));
    }

    /// <summary>Players send their logs to others, who could log in with what stands there.</summary>
    [Fact]
    public void TheLogTellsNoSecret()
    {
        var logger = Logger.Instance;
        new NetComponent().setLoginPack(new LoginPack());
        CommandLayer.Instance.setRequestListener(null);
        logger.Exit();

        var lines = Directory.GetFiles(folder).SelectMany(ReadLines).ToArray();
        // Proves that the login was logged at all; without it the next check would also pass on an
        // empty log.
        Assert.Contains(lines, line => line.Contains("login playername:guest "));
        Assert.DoesNotContain(lines, line => line.Contains(Device.UniqueId));
    }

    /// <summary>Whatever crashes then would take its reasons along.</summary>
    [Fact]
    public void TheBeginningOfALaterBattleIsWrittenAtOnce()
    {
        var frame = LogicTime.frameCount;
        LogicTime.set(1000);
        var logger = Logger.Instance;
        // Waits until the start line is on disk, so that the writer has nothing left to do when
        // the battle time goes back to 0.
        Patience.Until(() => HasWritten("Ostrel TD start"));
        LogicTime.set(0);
        Logger.Log("next battle");
        // The record has to show up before Exit is called, so the writing done at Exit can't be
        // what makes this pass.
        Patience.Until(() => HasWritten("next battle"));
        LogicTime.set(frame);
        logger.Exit();

        bool HasWritten(string text) => Directory.GetFiles(folder).SelectMany(ReadLines).Any(line => line.Contains(text));
    }

    [Fact]
    public void TheLogOfAnotherGameThatStillRunsStays()
    {
        var (other, old) = (Path.Combine(folder, "ostrel-2020_1_1_1_1_1.log"), Path.Combine(folder, "ostrel-2020_1_1_1_1_0.log"));
        File.WriteAllText(old, "over");
        // Stays open until the method ends and so plays the game that is still running.
        using var written = new FileStream(other, FileMode.CreateNew, FileAccess.ReadWrite, FileShare.ReadWrite);

        var logger = Logger.Instance;
        // Once the closed log is gone, the logger has begun to clear up, so the open one had its
        // chance to be taken by mistake.
        Patience.Until(() => !File.Exists(old));
        logger.Exit();

        Assert.True(File.Exists(other));
        Assert.False(File.Exists(other + ".gz"));
    }

    [Fact]
    public void GamesThatStartInTheSameSecondKeepEachOthersLines()
    {
        var logger = Logger.Instance;
        Patience.Until(() => Directory.GetFiles(folder, "ostrel-*.log").Length == 1);
        var path = Directory.GetFiles(folder, "ostrel-*.log")[0];
        // Appends to the very file the logger has open. The line is longer than the logger's own
        // text, so a logger that wrote at a position it remembered would overwrite part of it.
        using (var other = new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite))
        {
            other.Write("a line of the other game, longer than all of this one's\n"u8);
        }

        Logger.Log("mine");
        logger.Exit();

        var lines = ReadLines(path);
        Assert.Contains("a line of the other game, longer than all of this one's", lines);
        Assert.EndsWith("mine", lines[^1]);
    }

    [Fact]
    public void AFileThatTakesNothingIsReportedOnceAndNoRecordIsLost()
    {
        // Can be opened, refuses every text.
        const string stubborn = "/proc/self/oom_score_adj";
        // This path exists on Linux only; elsewhere the test ends here without checking anything.
        if (!File.Exists(stubborn))
        {
            return;
        }

        var now = DateTime.Now;
        // The log's name holds the second it was started in, which can't be known exactly
        // beforehand, so this second and the next two all lead to the stubborn file.
        for (var second = 0; second < 3; second++)
        {
            var time = now.AddSeconds(second);
            File.CreateSymbolicLink(Path.Combine(folder, $"ostrel-{time.Year}_{time.Month}_{time.Day}_{time.Hour}_{time.Minute}_{time.Second}.log"), stubborn);
        }

        var logger = Logger.Instance;
        for (var pass = 0; pass < 5; pass++)
        {
            Logger.Log("kept");
            Logger.resetFrame();
            // Gives the writer time to fail again in each pass; still, just one fault may be
            // reported.
            Thread.Sleep(110);
        }

        // Deletes the links, not their target, so that the restarted logger can create a real file
        // under such a name and write the five records it kept.
        foreach (var link in Directory.GetFiles(folder))
        {
            File.Delete(link);
        }

        Logger.restartLogThread();
        logger.Exit();

        Assert.StartsWith("logger writeRecordToFile error", Assert.Single(Faults.Take()));
        var lines = Directory.GetFiles(folder).SelectMany(ReadLines).ToArray();
        Assert.Equal(5, lines.Count(line => line.EndsWith("kept")));
    }

    private static string[] ReadLines(string path)
    {
        using Stream file = File.OpenRead(path);
        using var reader = new StreamReader(path.EndsWith(".gz") ? new GZipStream(file, CompressionMode.Decompress) : file);
        // The last line break is cut off first; otherwise the last element would be empty and not
        // the last record.
        return reader.ReadToEnd().TrimEnd('\n').Split('\n');
    }
}
