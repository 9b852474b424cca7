/*
 * Repeats registered actions on one background thread, with a shared instance behind the static
 * methods. start creates the worker, and addEvent and removeEvent change one combined delegate
 * under events_locker_, on which run waits while that delegate is null. stop sets exit_, wakes the
 * worker, waits for it and then drops the actions. Actions may be registered before or after
 * start.
 */
using System.Diagnostics;

namespace Ostrel;

/// <summary>A background thread that calls the registered actions about every 25 ms; without any it sleeps.</summary>
public class ThreadStepper
{
    private const int kDelayTimer = 25;
    private static ThreadStepper? stepper_;

    private readonly object events_locker_ = new();
    private volatile Action? events_;
    private volatile bool exit_;
    private volatile Thread? worker_;
    private volatile bool is_running_;

    public static ThreadStepper Instance => stepper_ ??= new ThreadStepper();

    public static bool IsAlive => stepper_ is { is_running_: true };

    [NoCaller("the same as IsAlive, for whoever holds the stepper")]
    public bool isRunning => is_running_;

    public static void startRun() => Instance.start();

    /// <summary>Returns when the current pass has ended. Every action must be registered again afterwards.</summary>
    public static void stopRun() => Instance.stop();
    public static void pushEvent(Action action) => Instance.addEvent(action, false);
    public static void popEvent(Action action) => Instance.removeEvent(action);

    public void start()
    {
        exit_ = false;
        if (is_running_)
        {
            return;
        }

        // worker_ must be set before the thread starts, since isMine compares it with the running
        // thread and would otherwise end the loop at once.
        worker_ = new Thread(run) { Name = "_ThreadStepper_", IsBackground = true };
        is_running_ = true;
        worker_.Start();
    }

    public void stop()
    {
        if (exit_)
        {
            return;
        }

        exit_ = true;
        // Adding null leaves the actions unchanged; the call only wakes a waiting worker, which
        // then finds exit_ set.
        addEvent(null, true);
        // An action may call stop on the worker itself, which would wait for its own end forever.
        if (worker_ != Thread.CurrentThread)
        {
            worker_?.Join();
        }

        is_running_ = false;
        worker_ = null;
        lock (events_locker_)
        {
            events_ = null;
        }
    }

    /// <summary>An action that is added twice is called twice a pass.</summary>
    public void addEvent(Action? action, bool notifyAll)
    {
        lock (events_locker_)
        {
            events_ += action;
            if (notifyAll)
            {
                Monitor.PulseAll(events_locker_);
            }
            else
            {
                Monitor.Pulse(events_locker_);
            }
        }
    }

    public void removeEvent(Action action)
    {
        lock (events_locker_)
        {
            // Takes away one registration; when the last is gone the delegate is null and the
            // worker goes to sleep.
            events_ -= action;
            Monitor.Pulse(events_locker_);
        }
    }

    private void run()
    {
        var watch = new Stopwatch();
        while (isMine())
        {
            lock (events_locker_)
            {
                // removeEvent pulses too, so waking doesn't prove that there is an action, and the
                // condition is tested again.
                while (isMine() && events_ == null)
                {
                    Monitor.Wait(events_locker_);
                }
            }

            if (!isMine())
            {
                return;
            }

            watch.Restart();
            try
            {
                // Runs outside the lock, so other threads can register meanwhile; changes count
                // from the next pass. An action that throws keeps those behind it from running in
                // this pass.
                events_?.Invoke();
            }
            catch (Exception failure)
            {
                Logger.LogError($"ThreadStepper exception. msg:{failure.Message},src:{failure.Source},trace:{failure.StackTrace}");
            }

            // A pass of 10 ms is followed by the full pause, about 35 ms from start to start; one
            // of 26 ms gets no pause.
            if (watch.ElapsedMilliseconds <= kDelayTimer)
            {
                Thread.Sleep(kDelayTimer);
            }
        }
    }

    /// <summary>A thread that was stopped out of one of its own actions ends even when a new one has been started.</summary>
    private bool isMine() => !exit_ && worker_ == Thread.CurrentThread;
}
