using System.Runtime.InteropServices;

namespace Ostrel.Game;

/// <summary>
/// Calls the movers once a frame, so that what isn't a scene component itself (a projectile's trail, an effect, a
/// fighter's walk) needs none of its own.
/// </summary>
public sealed class OrbitManager : Component
{
    private const string RootName = "_ORBIT_MANAGER_ROOT_";

    private static OrbitManager? orbit_mgr_instance_;

    private readonly Lock collector_locker_ = new();

    /// <summary>In the order in which they came. While they run, one that leaves leaves a gap, so that places stay as they are.</summary>
    private readonly List<Action?> movers = [];
    private bool running;

    /// <summary>Runs every frame, too, until it is taken out.</summary>
    private Action? once_executer_;

    public static OrbitManager Instance => live ?? (orbit_mgr_instance_ = new SceneObject(RootName).Add<OrbitManager>());

    private static OrbitManager? live => orbit_mgr_instance_.Alive() ? orbit_mgr_instance_ : null;

    [NoCaller("for what happens with the next step of all that flies around something")]
    public static void initManager() => _ = Instance;

    public static void addOrbitMover(Action callback) => Instance.addMover(callback);

    public static void removeOrbitMover(Action callback) => live?.removeMover(callback);

    [NoCaller("for what happens with the next step of all that flies around something")]
    public static void addOnce(Action callback) => live?.addOnce_(callback);

    [NoCaller("for what happens with the next step of all that flies around something")]
    public static void removeOnce(Action callback) => live?.removeOnce_(callback);

    /// <summary>The battle is over.</summary>
    public static void cleanupAll() => live?.cleanup();

    public void addMover(Action callback)
    {
        lock (collector_locker_)
        {
            movers.Add(callback);
        }
    }

    public void removeMover(Action callback)
    {
        lock (collector_locker_)
        {
            var place = movers.IndexOf(callback);
            if (place >= 0 && running)
            {
                movers[place] = null;
            }
            else if (place >= 0)
            {
                movers.RemoveAt(place);
            }
        }
    }

    public void addOnce_(Action callback) => once_executer_ += callback;

    public void removeOnce_(Action callback) => once_executer_ -= callback;

    public void cleanup()
    {
        once_executer_ = null;
        lock (collector_locker_)
        {
            CollectionsMarshal.AsSpan(movers).Clear();
            if (!running)
            {
                movers.Clear();
            }
        }
    }

    /// <summary>Who joins during the walk still runs in it, unless the last one of the walk brings him.</summary>
    protected override void OnUpdate()
    {
        lock (collector_locker_)
        {
            running = true;
        }

        for (int place = 0, next = 1; place < next; place++)
        {
            Action? mover;
            lock (collector_locker_)
            {
                mover = place < movers.Count ? movers[place] : null;
                next = movers.Count;
            }

            run(mover);
        }

        lock (collector_locker_)
        {
            running = false;
            movers.RemoveAll(static mover => mover == null);
        }

        run(once_executer_);
    }

    protected override void OnDestroyed() => cleanup();

    private static void run(Action? action)
    {
        try
        {
            action?.Invoke();
        }
        catch (Exception e)
        {
            Logger.LogError($"OrbitManager update exception. msg:{e.Message},src:{e.Source},stack:{e.StackTrace}");
        }
    }
}
