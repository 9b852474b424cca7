/*
 * Starts package downloads and follows each in a routine that shows its progress and handles its
 * end. createDownload puts the downloader into task_container_, and onDownloadV2 takes it out
 * again, registers a verified package and calls back, or shows a message.
 */
namespace Ostrel.Game;

/// <summary>Follows downloads, and tells the player about them.</summary>
public class ActivityFactory
{
    /// <summary>
    /// RetryTimeout is the pause between two attempts in milliseconds, not a limit on one.
    /// </summary>
    private const int RetryCount = 15, RetryTimeout = 3000;

    /// <summary>The bar goes first, then the words come.</summary>
    private const float ToastDelay = 0.5f;

    private readonly List<ActivityDownloaderV2> task_container_ = [];

    public void createDownload(ActivityMeta meta, Action<Activity> onCompleted)
    {
        var download = new ActivityDownloaderV2(meta, RetryCount, RetryTimeout);
        task_container_.Add(download);
        ActivitySystem.startRoutine(onDownloadV2(download, onCompleted));
    }

    public void cacnelDownloads()
    {
        task_container_.ForEach(static download => download.Dispose());
        task_container_.Clear();
    }

    private IEnumerator onDownloadV2(ActivityDownloaderV2 download, Action<Activity> onCompleted)
    {
        // A failed download stays Running, so only isTimeout ends the wait for it.
        while (download.state == ActivityDownloaderV2.State.Running && !download.isTimeout)
        {
            UI_TolvManager.IfAny?.DownloadGoSlider?.Get<DownloadSliderController>()?.ShowUI(download.progress);
            yield return null;
        }

        // Dispose waits for the background task, so state can't change below; a package verified
        // at the last moment still counts.
        download.Dispose();
        task_container_.Remove(download);
        if (UI_TolvManager.IfAny is not { } hub)
        {
            yield break;
        }

        // The bar is shared: with two downloads, the first to end leaves it for the other.
        if (task_container_.Count == 0)
        {
            hub.isDownLoading = false;
            hub.DownloadGoSlider?.Get<EffectBkgInAndOut>()?.ShowEffectOut();
        }

        // Who lost the link is asked again another time; a wrong package would be as wrong then.
        hub.isDownloaded = download.state != ActivityDownloaderV2.State.Running;
        if (download.state == ActivityDownloaderV2.State.Verified)
        {
            var activity = new Activity(download.Meta);
            ActivitySystem.Instance?.getManager().addActivity(activity);
            onCompleted(activity);
            yield break;
        }

        yield return Wait.Seconds(ToastDelay);
        hub.ToastInfo(Texts.Get(download.state == ActivityDownloaderV2.State.Wrong ? "ErrorVerifyTimeout" : "download.broken"));
    }
}
