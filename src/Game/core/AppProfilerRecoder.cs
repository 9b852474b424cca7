/*
 * Begins a new timing file every 300 frames in an endless routine, which makes the folder before
 * the first file. Destroying the component ends the recording.
 */
namespace Ostrel.Game;

public class AppProfilerRecoder : Component
{
    private const int FramesPerFile = 300;

    protected override void OnStarted() => StartRoutine(record());

    protected override void OnDestroyed() => FrameTimings.Stop();

    private static IEnumerator record()
    {
        Directory.CreateDirectory(AppProfiler.getPath());
        for (var frameCount = 0; ; frameCount++)
        {
            FrameTimings.Record(AppProfiler.getFileName(frameCount));
            for (var idx = 0; idx < FramesPerFile; idx++)
            {
                yield return Wait.EndOfFrame;
            }
        }
    }
}
