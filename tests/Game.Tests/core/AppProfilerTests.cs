/*
 * Records frames into a temporary data folder and checks how the profiler splits them into files,
 * and that it stops.
 */
namespace Ostrel.Game.Tests;

public class AppProfilerTests
{
    [Fact]
    public void FrameTimingsFillFilesOfThreeHundred()
    {
        var oldFolder = Device.DataFolder;
        Device.DataFolder = Directory.CreateTempSubdirectory().FullName;
        AppProfiler.start();
        // A second start must not add a second recorder.
        AppProfiler.start();
        Assert.Single(Scenes.All<AppProfilerRecoder>());
        for (var i = 0; i < 310; i++)
        {
            Frame.Step(0.02f);
        }

        AppProfiler.stop();
        Frame.Step(0.02f);

        var files = Directory.GetFiles(AppProfiler.getPath()).Order().Select(File.ReadAllLines).ToArray();
        // The 310 frames and the one after stop make 311 lines: a full file of 300 and 11 in the
        // next.
        Assert.Equal([300, 11], files.Select(file => file.Length));
        Assert.All(files.SelectMany(file => file), line => Assert.Equal(9, line.Split('\t').Length));
        Assert.False(FrameTimings.Recording);
        Directory.Delete(Device.DataFolder, recursive: true);
        Device.DataFolder = oldFolder;
    }
}
