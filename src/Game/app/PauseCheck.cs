using System.Diagnostics;

namespace Ostrel.Game;

/// <summary>
/// Measures how long the machine was suspended: after three minutes the player is logged out, after five the game
/// ends. A window that merely lost its focus is not paused.
/// </summary>
public class PauseCheck
{
    private const int ResetTimeoutMS = 180000;
    private const int RestartTimeoutMS = 300000;

    private static readonly Lazy<PauseCheck> ins_ = new(() => new PauseCheck());
    private static bool isPaused_;

    /// <summary>Set by the logic thread, consumed when the game goes on.</summary>
    public bool toLogout;

    private readonly Stopwatch pauseWatch_ = new();

    public static PauseCheck Instance => ins_.Value;

    public static bool isPaused => isPaused_;

    public bool pauseTimeout => pausedLongerThan(ResetTimeoutMS);

    public bool restartTimeout => pausedLongerThan(RestartTimeoutMS);

    public static void quit()
    {
        Logger.Log("OstrelTD process exit...  game.");
        Environment.Exit(0);
    }

    /// <summary>Ends the game from its own frame, so that everything is put away; when that fails, at once.</summary>
    public static void runOnUiThread()
    {
        Logger.Log("OstrelTD process exit... main thread.");
        try
        {
            App.Instance.leave();
        }
        catch (Exception failure)
        {
            Logger.LogError(failure.Message);
            quit();
        }
    }

    public void onApplicationPause_(bool pauseStatus)
    {
        isPaused_ = pauseStatus;
        if (!pauseStatus)
        {
            checkRestartState();
        }

        lock (pauseWatch_)
        {
            pauseWatch_.Reset();
            if (pauseStatus)
            {
                pauseWatch_.Start();
            }
        }

        if (!pauseStatus)
        {
            FrameManager.reset();
        }

        Logger.Log($"onApplicationPause_:{pauseStatus}");
    }

    public void checkRestartState()
    {
        if (toLogout)
        {
            toLogout = false;
            Logger.Log("pause UIManager.Logout");
            UIManager.Logout(false, true);
        }
    }

    private bool pausedLongerThan(int milliseconds)
    {
        lock (pauseWatch_)
        {
            return pauseWatch_.ElapsedMilliseconds > milliseconds;
        }
    }
}
