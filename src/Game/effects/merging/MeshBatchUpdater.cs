/*
 * Runs queued actions one at a time on a background thread that lives from OnEnabled to
 * OnDisabled. pushMakerCommand enqueues under task_locker_ and wakes the thread, which swaps the
 * filled queue for its own drained one and runs the batch outside the lock, so pushing doesn't
 * wait for a running command. exit_job_ stops the loop and makes pushMakerCommand ignore what
 * comes while the component is off.
 */
namespace Ostrel.Game;

/// <summary>The thread that merges meshes, one after another, for as long as this is switched on.</summary>
public sealed class MeshBatchUpdater : Component, IBatcherUpdater
{
    private const string kFileName = "MeshBatchUpdate";

    private readonly object task_locker_ = new();
    private Queue<Action> tasks_ = [];
    private volatile bool exit_job_ = true;
    private Thread? job_handler_;

    public event Action? lateUpdateEvent;

    public SceneObject ActiveObject => Object;

    public void pushMakerCommand(Action? command)
    {
        if (command == null || exit_job_)
        {
            return;
        }

        lock (task_locker_)
        {
            tasks_.Enqueue(command);
            Monitor.Pulse(task_locker_);
        }
    }

    protected override void OnEnabled()
    {
        exit_job_ = false;
        job_handler_ = new Thread(_onJobLoop) { Name = kFileName, IsBackground = true };
        job_handler_.Start();
    }

    /// <summary>What still waits is not done any more.</summary>
    protected override void OnDisabled()
    {
        // Must be set before the pulse: the woken thread tests it and leaves its wait. Join then
        // lasts until the command that is running has returned.
        exit_job_ = true;
        lock (task_locker_)
        {
            tasks_.Clear();
            Monitor.PulseAll(task_locker_);
        }

        job_handler_?.Join();
        job_handler_ = null;
    }

    protected override void OnLateUpdate() => lateUpdateEvent?.Invoke();

    private void _onJobLoop()
    {
        Queue<Action> taken = [];
        while (!exit_job_)
        {
            lock (task_locker_)
            {
                while (!exit_job_ && tasks_.Count == 0)
                {
                    Monitor.Wait(task_locker_);
                }

                (tasks_, taken) = (taken, tasks_);
            }

            while (!exit_job_ && taken.TryDequeue(out var command))
            {
                run(command);
            }
        }
    }

    private static void run(Action command)
    {
        // An exception that escaped from here would end the thread's method, and with it the
        // process.
        try
        {
            command();
        }
        catch (Exception failure)
        {
            Logger.LogError($"JobLoop exception. msg={failure.Message}", kFileName);
        }
    }
}
