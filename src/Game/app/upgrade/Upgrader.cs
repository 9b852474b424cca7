using MsgId = Ostrel.Game.AppMQ.MsgId;

namespace Ostrel.Game;

/// <summary>
/// Downloads a new version, tells how far it is and checks that it arrived whole. Nothing of it is ever run: the player
/// is shown where it lies.
/// </summary>
public sealed class Upgrader : Component
{
    public const int kTimeoutError = -1, kUnknownError = -2, kStorageError = -3;

    private const int kMaxTimeout = 30000;
    private const string ObjectName = "__UPGRADER__";

    private readonly AppMQ events_ = new();
    private Downloader downloader_;
    private UpgraderPackage package_;
    private Thread? thread_;
    private Action? on_completed_;
    private Action<int, int>? on_received_;
    private Action<int>? on_error_;

    /// <summary>When the server was last heard of.</summary>
    private long lastEvent;
    private int isToldOfPiece;
    private volatile bool isVerified, isMatched;

    /// <summary>None without an address or a digest to compare with.</summary>
    public static Upgrader? create(string uri, string verifyHash)
    {
        if (string.IsNullOrEmpty(uri) || string.IsNullOrEmpty(verifyHash))
        {
            return null;
        }

        var upgrader = new SceneObject(ObjectName).Add<Upgrader>();
        upgrader.package_ = new UpgraderPackage(uri, verifyHash);
        upgrader.downloader_ = new Downloader(uri);
        return upgrader;
    }

    public bool isDone => package_.isDone;

    /// <param name="completedHandler">The file is there, but not checked yet.</param>
    /// <param name="receivedHandler">Hears how many percent have come, and how many kilobytes a second.</param>
    /// <param name="errorHandler">Hears -1 for each half minute without news, -2 when the download has failed, and -3 when it finds no room on the disk.</param>
    public void registerHandler(Action? completedHandler, Action<int, int>? receivedHandler, Action<int>? errorHandler) =>
        (on_completed_, on_received_, on_error_) = (completedHandler, receivedHandler, errorHandler);

    public void start()
    {
        var package = package_;
        events_.registerHandler(MsgId.DownloadReceived, _ =>
        {
            isToldOfPiece = 0;
            on_received_?.Invoke(package.progress, package.speed);
        });
        events_.registerHandler(MsgId.DownloadCompleted, _ => on_completed_?.Invoke());
        events_.registerHandler(MsgId.DownloadError, code => on_error_?.Invoke((int)code!));
        downloader_.onLength = length => package.FileLength = length;
        downloader_.onReceived = (data, length) =>
        {
            if (!package.put(data, length))
            {
                // Whatever else comes would come for nothing.
                downloader_.cancel();
                post(MsgId.DownloadError, kStorageError);
                return;
            }

            resetTimeout();

            // A fast line brings thousands of pieces a second.
            if (Interlocked.Exchange(ref isToldOfPiece, 1) == 0)
            {
                post(MsgId.DownloadReceived);
            }
        };
        downloader_.onCompleted = () =>
        {
            package.setDone(true);
            post(MsgId.DownloadCompleted);
        };
        downloader_.onError = _ => post(MsgId.DownloadError, kUnknownError);
        resetTimeout();
        downloader_.start();
    }

    /// <summary>Compares the file's digest beside the game; <see cref="verifyResult"/> tells of the end.</summary>
    public void verifyHash()
    {
        (isVerified, isMatched) = (false, false);
        thread_ = new Thread(() =>
        {
            try
            {
                isMatched = package_.verify();
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                Logger.LogError($"the package can't be read: {failure.Message}");
            }

            isVerified = true;
            Logger.Log($"verify hash  result = {isMatched}");
        })
        { IsBackground = true };
        thread_.Start();
    }

    public (bool done, bool matched) verifyResult() => (isVerified, isVerified && isMatched);

    /// <summary>Only a file that is what the server promised; false for any other.</summary>
    public bool installPackage()
    {
        if (verifyResult() is not (true, true))
        {
            return false;
        }

        Logger.Log($"intallPackageStart   filename = {package_.FileName}");
        AndroidInstaller.installUpgrader(package_.FileName);
        return true;
    }

    public void resetTimeout() => Interlocked.Exchange(ref lastEvent, Environment.TickCount64);

    public void Dispose() => Object.ReleaseNow();

    protected override void OnCreated()
    {
        Frame.Suspended += onPause;
        AtEnd(() => Frame.Suspended -= onPause);
    }

    protected override void OnUpdate()
    {
        if (!isDone)
        {
            package_.refreshSpeed();
        }

        events_.update();
        if (!isDone && Environment.TickCount64 - Interlocked.Read(ref lastEvent) > kMaxTimeout)
        {
            resetTimeout();
            on_error_?.Invoke(kTimeoutError);
        }
    }

    protected override void OnDestroyed()
    {
        thread_?.Join();
        downloader_.Dispose();
        package_.Dispose();
    }

    private void post(MsgId message, object? detail = null)
    {
        resetTimeout();
        events_.postMessage(message, detail);
    }

    private void onPause(bool paused)
    {
        package_.pause();
        resetTimeout();
    }
}
