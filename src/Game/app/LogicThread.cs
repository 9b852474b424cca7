using System.Diagnostics;

namespace Ostrel.Game;

#pragma warning disable RS0030 // this class paces the frames by the clock; nothing that a battle computes sees it

/// <summary>Runs the logic frames of one entry object on a thread of their own, 32 a second in normal play.</summary>
public sealed class LogicThread
{
    /// <summary>Leaves the main thread and the connections their share when the logic falls behind.</summary>
    private const double MinWaitMS = 10;
    private const int LongPauseSleepMS = 20;
    private const int GateSleepMS = 5;

    /// <summary>More than a hiccup: the machine slept, or can't compute any faster.</summary>
    private const double LongLagMS = 1000;

    private static volatile bool resetTicks_;
    private static volatile int lagMS;
    private static int missedSeconds;

    /// <summary>By so many milliseconds the frames are late.</summary>
    internal static int behindMS => lagMS;

    /// <summary>The fight that is shown has run elsewhere already.</summary>
    internal static bool isCatchingUp => lagMS > LongLagMS;

    private volatile bool toStop_;
    private Thread? t;
    private LogicObject? entry_;

    /// <summary>Stops a running thread first.</summary>
    public void start(LogicObject? entry)
    {
        if (entry == null)
        {
            Logger.Assert(false, "no entry");
            return;
        }

        if (t != null)
        {
            stop();
        }

        toStop_ = false;
        entry_ = entry;
        t = new Thread(threadRun) { Name = "LogicThread", IsBackground = true };
        t.Start();
        Logger.Log("start LogicThread");
    }

    /// <summary>Waits for the frame in progress. Never call it from the logic thread itself.</summary>
    public void stop()
    {
        toStop_ = true;
        t?.Join();
        t = null;
        Logger.Log("stop LogicThread");
    }

    /// <summary>Drops the lag that has built up, at the end of the next frame.</summary>
    /// <param name="missed">So many seconds of a fight that runs elsewhere are made up for from then on.</param>
    /// <returns>The lag, in milliseconds.</returns>
    public static int resetTicks(int missed = 0)
    {
        (missedSeconds, resetTicks_) = (missed, true);
        return lagMS;
    }

    public void threadRun()
    {
        var watch = Stopwatch.StartNew();
        var pace = new FramePace(FrameManager.adjustedFrameCount);
        Action frame = entry_!.fixedUpdate;
        while (!toStop_)
        {
            if (PauseCheck.Instance.pauseTimeout)
            {
                if (PauseCheck.Instance.restartTimeout)
                {
                    Logger.Log("exit process...");
                    App.Instance.quitStep_ = App.QuitStep.ProcessQuit;
                    PauseCheck.quit();
                    return;
                }

                PauseCheck.Instance.toLogout = true;
                if (!toStop_)
                {
                    Thread.Sleep(LongPauseSleepMS);
                }

                continue;
            }

            var wasHeld = false;
            while (isHeld())
            {
                run(standStill);
                Thread.Sleep(GateSleepMS);
                wasHeld = true;
                if (toStop_)
                {
                    return;
                }
            }

            if (KingBattle.Instance.takePause() is > 0 and var frames)
            {
                Thread.Sleep(frames * 1000 / FrameManager.adjustedFrameCount);
                wasHeld = true;
            }

            if (toStop_)
            {
                return;
            }

            pace.begin(FrameManager.adjustedFrameCount, wasHeld, Interlocked.Exchange(ref missedSeconds, 0));
            var start = watch.Elapsed.TotalMilliseconds;
            run(frame);
            LogicTime.incFrameCount();
            var wait = pace.waitAfter(watch.Elapsed.TotalMilliseconds - start);
            if (wait < MinWaitMS || resetTicks_ || (App._pvc && App._quickRun))
            {
                wait = MinWaitMS;
            }

            if (toStop_)
            {
                return;
            }

            Thread.Sleep((int)wait);
            var spent = watch.Elapsed.TotalMilliseconds - start;

            // Where nobody has gone on meanwhile there is nobody to catch up with, and the player's time to build would run out in a hurry.
            var forgive = resetTicks_ || (waitsForNobody() && pace.lagAfter(spent) > LongLagMS);
            resetTicks_ = false;
            lagMS = forgive ? 0 : Math.Max(0, (int)pace.lagAfter(spent));
            pace.end(spent, forgive);
        }
    }

    /// <summary>Whoever halts a battle still looks around, builds, and talks to others. The guide halts it to wait for something.</summary>
    internal static void standStill()
    {
        if (App._pvcPaused)
        {
            PlayerControllerLogic._initMiniMapDot();
            PlayerControllerLogic.answerTouches();
            if (!TuMain.isRunning)
            {
                BattleOrders.carryOutWhileHalted();
            }

            NetComManager.Instance.goOn();
        }
    }

    /// <summary>A network battle goes on whatever this machine does; only play that waits for nobody is held.</summary>
    private static bool isHeld() => App._editorIsPaused || isReplayLoading() || ((App._pvcPaused || PauseCheck.isPaused) && waitsForNobody());

    /// <summary>Nobody sees yet what is built first.</summary>
    private static bool isReplayLoading() => ComputeContext.battleManager._replay && App.isBattleLoading;

    private static bool waitsForNobody() => App._pvc || ComputeContext.battleManager is { _replay: true } or { table.isPVC: true };

    /// <summary>A frame that throws loses only the rest of itself, and so does a moment of a halted battle.</summary>
    private static void run(Action work)
    {
        try
        {
            work();
        }
        catch (Exception e)
        {
            Logger.LogError($"{e.Message}>>{e.StackTrace}");
        }
    }

    /// <summary>
    /// When each frame is due: frame k of an epoch k / rate seconds after the epoch began. A late frame is followed
    /// by shorter waits, and so is what was missed elsewhere; time spent at the pause gate is never made up; another play speed begins a new epoch.
    /// </summary>
    internal struct FramePace(int firstRate)
    {
        private int previousRate = firstRate, rate = firstRate, frame;
        private double target, elapsed, frameBase;

        public void begin(int newRate, bool wasHeld, int missedSeconds = 0)
        {
            rate = newRate;
            if (rate != previousRate)
            {
                frameBase = 0;
                target = 0;
                frame = 0;
            }
            else
            {
                frameBase = (wasHeld ? target : elapsed) + (missedSeconds * 1000.0);
            }
        }

        /// <returns>Milliseconds from now until the next frame is due; negative when it is late.</returns>
        public double waitAfter(double spentMS)
        {
            frame++;
            target = frame * 1000.0 / rate;
            return -lagAfter(spentMS);
        }

        public readonly double lagAfter(double spentMS) => frameBase + spentMS - target;

        public void end(double spentMS, bool forgiveLag)
        {
            elapsed = forgiveLag ? target : frameBase + spentMS;
            previousRate = rate;
        }
    }
}
