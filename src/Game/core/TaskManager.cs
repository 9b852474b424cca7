namespace Ostrel.Game;

/// <summary>Runs actions and routines on the main thread, for callers on any thread.</summary>
public static class TaskManager
{
    private static TaskRunner? runner_;

    /// <summary>Called on the main thread at start-up; from then on every thread may post.</summary>
    public static void initManager() => checkRunner();

    private static TaskRunner runner => runner_.Alive() ? runner_ : runner_ = TaskRunner.createRunner();

    public static void finiManager()
    {
        cleanupAll();
        if (runner_.Alive())
        {
            runner_.dispose();
        }

        runner_ = null;
    }

    public static void checkRunner() => _ = runner;

    public static CoroutineScheduler scheduler() => runner.Scheduler;

    /// <summary>The number of whole 25 ms frames in a delay.</summary>
    public static int getFrameCount(float delay) => (int)(delay * 1000) / 25;

    /// <summary>The handler runs in the first frame that finds no delay left.</summary>
    public static TaskAction addTask(float delayTime, Action completeHandler) => runner.addTask(delayTime, completeHandler);

    /// <summary>A task of its own kind: what is posted many times a second should cost no more than one object.</summary>
    public static void addTask(TaskAction task) => runner.addTask(task);

    public static void removeTask(TaskAction? task) => runner_?.removeTask(task);
    public static void cleanupAll() => runner_?.cleanup();
}
