namespace Ostrel.Game;

/// <summary>
/// The managers' way to a thread of their own and back. Each has at most one request and one result on the way, however many units
/// come and go, and each side works on a table that the other one doesn't hold.
/// </summary>
public sealed class Combiner : Component
{
    private const string ThreadName = "__RENDER_COMBINER__";

    /// <summary>At a low frame rate so many late steps go by before results are shown.</summary>
    private const int MostSkipped = 3;

    private readonly object request_locker_ = new();
    private readonly Lock response_locker_ = new();

    private Dictionary<int, IRunning> requests_ = [];
    private Dictionary<int, IRunning> responses_ = [];
    private Dictionary<int, IRunning> response_swapper_ = [];
    private Thread? combine_thread_;
    private volatile bool is_dirty_;
    private volatile bool exit_;
    private int skip_update_amount_;

    /// <summary>Carries what the managers show.</summary>
    public SceneObject root => Object;

    public void initComponent()
    {
        combine_thread_ = new Thread(_onRequestLoop) { Name = ThreadName, IsBackground = true };
        combine_thread_.Start();
    }

    /// <summary>The thread hears of it at the end of the frame, when whoever else comes in it is there, too.</summary>
    public void pushRequest(int id, IRunning request)
    {
        lock (request_locker_)
        {
            requests_[id] = request;
            is_dirty_ = true;
        }
    }

    public void pushResponse(int id, IRunning response)
    {
        lock (response_locker_)
        {
            if (!exit_)
            {
                responses_[id] = response;
            }
        }
    }

    public void removeRequest(int id)
    {
        lock (request_locker_)
        {
            requests_.Remove(id);
            Monitor.Pulse(request_locker_);
        }
    }

    /// <summary>Returns when the thread has ended. What it still brings is not shown.</summary>
    public void cleanupComponent()
    {
        exit_ = true;
        lock (request_locker_)
        {
            requests_.Clear();
            Monitor.PulseAll(request_locker_);
        }

        combine_thread_?.Join();
        combine_thread_ = null;
        lock (response_locker_)
        {
            responses_.Clear();
        }
    }

    protected override void OnDestroyed()
    {
        if (!exit_)
        {
            cleanupComponent();
        }
    }

    protected override void OnLateUpdate()
    {
        if (!exit_ && hasResponses() && !isTooSlow())
        {
            showResponses();
        }

        _checkDirty();
    }

    private bool hasResponses()
    {
        lock (response_locker_)
        {
            return responses_.Count > 0;
        }
    }

    /// <summary>What is slow already isn't burdened with every change.</summary>
    private bool isTooSlow()
    {
        if (App.UpdateRate is > 0 and < CombinerManager.kLowFrameRate && skip_update_amount_ < MostSkipped)
        {
            skip_update_amount_++;
            return true;
        }

        skip_update_amount_ = 0;
        return false;
    }

    private void showResponses()
    {
        lock (response_locker_)
        {
            (responses_, response_swapper_) = (response_swapper_, responses_);
        }

        runAll(response_swapper_);
    }

    private void _checkDirty()
    {
        if (is_dirty_)
        {
            lock (request_locker_)
            {
                is_dirty_ = false;
                Monitor.Pulse(request_locker_);
            }
        }
    }

    private void _onRequestLoop()
    {
        Dictionary<int, IRunning> taken = [];
        while (!exit_)
        {
            lock (request_locker_)
            {
                while (!exit_ && requests_.Count == 0)
                {
                    Monitor.Wait(request_locker_);
                }

                (requests_, taken) = (taken, requests_);
            }

            if (!exit_)
            {
                runAll(taken);
            }
        }
    }

    /// <summary>A failure costs its own kind the change, and no other.</summary>
    private static void runAll(Dictionary<int, IRunning> works)
    {
        foreach (var work in works.Values)
        {
            try
            {
                work.execute();
            }
            catch (Exception failure)
            {
                Logger.LogError($"combine exception. msg:{failure.Message}, src:{failure.StackTrace}", CombinerManager.kFileName);
            }
        }

        works.Clear();
    }
}
