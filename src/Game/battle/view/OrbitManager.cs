namespace Ostrel.Game;

/// <summary>
/// Calls the movers once a frame, so that what isn't a scene component itself (a projectile's trail, an effect, a
/// fighter's walk) needs none of its own.
/// </summary>
public sealed class OrbitManager : Component
{
    private const string RootName = "_ORBIT_MANAGER_ROOT_";

    private static OrbitManager orbit_mgr_instance_;

    private readonly Lock collector_locker_ = new();
    private readonly LinkedList<Action> action_collector_ = new();

    /// <summary>Runs every frame, too, until it is taken out.</summary>
    private Action once_executer_;

    public static OrbitManager Instance
    {
        get
        {
            initManager();
            return orbit_mgr_instance_;
        }
    }

    private static OrbitManager live => orbit_mgr_instance_.Alive() ? orbit_mgr_instance_ : null;

    public static void initManager()
    {
        if (live == null)
        {
            orbit_mgr_instance_ = new SceneObject(RootName).Add<OrbitManager>();
        }
    }

    public static void addOrbitMover(Action callback) => Instance.addMover(callback);

    public static void removeOrbitMover(Action callback) => live?.removeMover(callback);

    public static void addOnce(Action callback) => live?.addOnce_(callback);

    public static void removeOnce(Action callback) => live?.removeOnce_(callback);

    /// <summary>The battle is over.</summary>
    public static void cleanupAll() => live?.cleanup();

    public void addMover(Action callback)
    {
        lock (collector_locker_)
        {
            action_collector_.AddLast(callback);
        }
    }

    public void removeMover(Action callback)
    {
        lock (collector_locker_)
        {
            action_collector_.Remove(callback);
        }
    }

    public void addOnce_(Action callback) => once_executer_ += callback;

    public void removeOnce_(Action callback) => once_executer_ -= callback;

    public void cleanup()
    {
        once_executer_ = null;
        lock (collector_locker_)
        {
            action_collector_.Clear();
        }
    }

    protected override void OnUpdate()
    {
        LinkedListNode<Action> node;
        lock (collector_locker_)
        {
            node = action_collector_.First;
        }

        while (node != null)
        {
            // Taken first, because a mover may take itself out.
            var next = node.Next;
            run(node.Value);
            node = next;
        }

        run(once_executer_);
    }

    protected override void OnDestroyed() => cleanup();

    private static void run(Action action)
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
