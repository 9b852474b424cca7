namespace Ostrel.Game;

/// <summary>The scene component behind <see cref="TaskManager"/>: steps the routines, then the delayed actions.</summary>
public class TaskRunner : Component
{
    private static TaskRunner? kInstance_;

    private readonly Lock tasks_locker_ = new();

    /// <summary>In posting order. While the list is walked, removed tasks leave a gap, so that places stay as they are.</summary>
    private readonly List<TaskAction?> actions_ = new();
    private bool walking;

    public CoroutineScheduler Scheduler { get; private set; }

    public static TaskRunner createRunner()
    {
        if (!kInstance_.Alive())
        {
            kInstance_ = new SceneObject("__TASK_RUNNER__").Add<TaskRunner>();
        }

        return kInstance_;
    }

    protected override void OnCreated() => Scheduler = Object.Add<CoroutineScheduler>();

    public TaskAction addTask(float delay, Action completeHandler)
    {
        var task = new TaskAction(delay, completeHandler);
        addTask(task);
        return task;
    }

    public void addTask(TaskAction task)
    {
        lock (tasks_locker_)
        {
            actions_.Add(task);
        }
    }

    public void removeTask(TaskAction? task)
    {
        if (task == null)
        {
            return;
        }

        lock (tasks_locker_)
        {
            var place = actions_.IndexOf(task);
            if (place < 0)
            {
                return;
            }

            if (walking)
            {
                actions_[place] = null;
            }
            else
            {
                actions_.RemoveAt(place);
            }
        }
    }

    public void cleanup()
    {
        lock (tasks_locker_)
        {
            if (walking)
            {
                System.Runtime.InteropServices.CollectionsMarshal.AsSpan(actions_).Clear();
            }
            else
            {
                actions_.Clear();
            }
        }
    }

    /// <summary>The object lives on to the end of the frame; whoever needs a runner until then gets a new one.</summary>
    public void dispose()
    {
        kInstance_ = null;
        Object.Release();
    }

    protected override void OnUpdate()
    {
        try
        {
            if (Scheduler.Alive())
            {
                Scheduler.UpdateAllCoroutines(Frame.Number, Frame.Time);
            }
        }
        catch (Exception failure)
        {
            Logger.LogError($"TaskManager _doTraversalTasks. msg:{failure.Message}, src{failure.StackTrace}");
        }

        _doTraversalTasks();
    }

    /// <summary>
    /// Handlers may post and remove tasks. What they post runs in the same walk, unless the handler's own task was the
    /// last one: a task that posts itself again runs once a frame.
    /// </summary>
    private void _doTraversalTasks()
    {
        lock (tasks_locker_)
        {
            walking = true;
        }

        for (var place = 0; ; place++)
        {
            TaskAction task;
            bool last;
            lock (tasks_locker_)
            {
                place = nextTask(place);
                if (place < 0)
                {
                    break;
                }

                task = actions_[place]!;
                last = nextTask(place + 1) < 0;
            }

            if (!task.isAlive())
            {
                complete(task);
                removeTask(task);
            }

            if (last)
            {
                break;
            }
        }

        lock (tasks_locker_)
        {
            walking = false;
            actions_.RemoveAll(task => task == null);
        }
    }

    private int nextTask(int place)
    {
        while (place < actions_.Count && actions_[place] == null)
        {
            place++;
        }

        return place < actions_.Count ? place : -1;
    }

    private static void complete(TaskAction task)
    {
        try
        {
            task.onComplete();
        }
        catch (Exception failure)
        {
            Logger.LogError($"TaskManager _doTraversalTasks. msg:{failure.Message}, src{failure.StackTrace}");
        }
    }
}
