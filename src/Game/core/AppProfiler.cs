/*
 * Starts and stops a recording by creating and releasing a scene object whose component does the
 * work. Only one runs at a time, as start ends the earlier one first.
 */
namespace Ostrel.Game;

/// <summary>Records the engine's frame timings into a series of files, 300 frames each.</summary>
public static class AppProfiler
{
    private const string kExt = "pro";
    private const string kPath = "profiler";
    private const string kBaseFileName = "vrq";
    private static SceneObject? kRecord_;

    public static void start()
    {
        stop();
        kRecord_ = new SceneObject("AppProfiler");
        kRecord_.Add<AppProfilerRecoder>();
    }

    public static void stop()
    {
        if (kRecord_.Alive())
        {
            kRecord_.ReleaseNow();
        }

        kRecord_ = null;
    }

    public static string getPath() => Path.Combine(Device.DataFolder, kPath);
    public static string getExt() => kExt;
    [NoCaller("names a profile's file as its reader expects")]
    public static string getBaseName() => kBaseFileName;

    /// <summary>
    /// The argument numbers the file within a recording, not a frame; the first name ends in
    /// "_vrq0.pro".
    /// </summary>
    public static string getFileName(int frameCount) =>
        $"{getPath()}/{DateTime.Now.ToFileTime()}_{kBaseFileName}{frameCount}.{kExt}";
}
