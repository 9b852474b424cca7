using System.Globalization;

namespace Ostrel.Game;

// A newer version comes through the title. Without a digest to check it with, its page is opened instead.
public partial class UI_LoginController
{
    private const int RetrySeconds = 5;
    private const int KilobytesPerMegabyte = 1024;

    private Upgrader? downloader;
    private bool downloaderVerifying;

    /// <summary>Seconds until the next try of a version that nobody may do without.</summary>
    private float downloadTimeoutRetry;

    /// <summary>The loading view belongs to the download.</summary>
    public bool AppUpdateMode { get; private set; }

    public void startDownload()
    {
        endDownload();
        OfferWaysIn();
        downloader = Upgrader.create(appUpdateUrl, appUpdateCheckCode);
        if (downloader == null)
        {
            openStore();
            return;
        }

        AppUpdateMode = true;
        showDownload(string.Format(Texts.Get("AppUpdate_StartDownload"), appUpdateSize), 0);
        downloader.registerHandler(onDownloaderCompleted, onDownloaderReceived, onDownloaderError);
        downloader.start();
    }

    /// <summary>Shows where the new version is to be had; this one ends.</summary>
    public void openStore()
    {
        LoginGo.Active = true;
        if (PlatformSupporter.openUpgradeURI(appUpdateUrl))
        {
            Logger.Log($"open upgrade URL. URI={appUpdateUrl}");
            App.Instance.quitStep_ = App.QuitStep.ProcessQuit;
        }
        else
        {
            ShowErrorMsg(Texts.Get("AppUpdate_NoPage"));
        }
    }

    public void onDownloaderReceived(int progress, int speed)
    {
        var pace = speed > KilobytesPerMegabyte ? (speed / (float)KilobytesPerMegabyte).ToString("0.00", CultureInfo.InvariantCulture) + " MB/s" : speed + " KB/s";
        showDownload(string.Format(Texts.Get("AppUpdate_DownloadStatus"), pace), progress);
    }

    private void onDownloaderCompleted()
    {
        showDownload(Texts.Get("AppUpdate_CheckPkg"), 100);
        downloader?.verifyHash();
        downloaderVerifying = downloader != null;
    }

    /// <summary>Who can do without the new version goes on with the old one.</summary>
    private void onDownloaderError(int errorCode)
    {
        endDownload();
        if (!canNotloginBecauseForceUpdate)
        {
            currentVersionIsOld = false;
            LoginGo.Active = true;
            ShowErrorMsg(Texts.Get(errorCode == Upgrader.kStorageError ? "AppUpdate_NoRoom" : "AppUpdate_errorAndContinue"));
        }
        else if (errorCode == Upgrader.kUnknownError)
        {
            downloadTimeoutRetry = RetrySeconds;
        }
        else
        {
            var why = Texts.Get(errorCode == Upgrader.kStorageError ? "AppUpdate_NoRoom" : "AppUpdate_Timeout");
            showDownload(why, 0);
            UIManager.CreatMessageBox(false, why, _ => startDownload(), 1);
        }
    }

    private void followDownload()
    {
        if (downloadTimeoutRetry > 0)
        {
            downloadTimeoutRetry -= Frame.Delta;
            showDownload(string.Format(Texts.Get("AppUpdate_DownloadErrorRetry"), Math.Max(0, (int)downloadTimeoutRetry)), 0);
            if (downloadTimeoutRetry <= 0)
            {
                startDownload();
            }
        }

        if (!downloaderVerifying || downloader?.verifyResult() is not (true, var isWhole))
        {
            return;
        }

        downloaderVerifying = false;
        if (isWhole)
        {
            Logger.Log("downloader.installPackage ()");
            downloader.installPackage();
            endDownload();

            // Who plays on for now isn't asked again in the lobby: a second yes would begin the file anew.
            currentVersionIsOld = false;
            LoginGo.Active = true;
        }
        else
        {
            onDownloaderError(Upgrader.kUnknownError);
        }
    }

    private void showDownload(string title, int percent)
    {
        loadingUICloseTween.Reset();
        LoadingGo.Active = true;
        LoginGo.Active = false;
        showProgress(title, percent);
    }

    private void endDownload()
    {
        LoadingGo.Active = AppUpdateMode = downloaderVerifying = false;
        downloadTimeoutRetry = 0;
        if (downloader.Alive())
        {
            downloader.Dispose();
        }

        downloader = null;
    }
}
