/*
 * Lends out copies of template objects and takes them back for reuse. CreatePool fills a list of
 * idle copies for a template, Spawn takes one out and notes its template, and Recycle uses that
 * note to find the list again. Idle copies are inactive children of the pool's object. The static
 * methods work on one shared instance, which is found or made on demand. A template without a pool
 * can be spawned, too, but its copies aren't tracked, so Recycle destroys them.
 */
namespace Ostrel.Game;

public enum StartupPoolMode
{
    /// <summary>When the pool is created.</summary>
    Awake,

    /// <summary>Before the pool's first frame.</summary>
    Start,
    /// <summary>
    /// Nothing is filled until somebody calls CreateStartupPools.
    /// </summary>
    CallManually,
}

/// <summary>A pool that is filled at start-up.</summary>
[Authored]
public class StartupPool
{
    /// <summary>
    /// Below 1, the pool is created empty and fills as copies are recycled.
    /// </summary>
    public int size;
    public SceneObject prefab = null!;
}

/// <summary>Keeps inactive copies of templates, so that effects and short-lived objects need not be built anew. Main thread only.</summary>
public class ObjectPool : Component
{
    public const int kMinPoolLength = 1;
    public const int kDefaultPoolLength = 3;

    /// <summary>
    /// Makes recycling and resetting do nothing once the pool is destroyed. Without it they would
    /// reach for the instance and so build a new pool, for example while a scene is torn down. The
    /// next pool to be created clears it.
    /// </summary>
    private static bool destroyed_;
    private static ObjectPool? instance_;
    /// <summary>
    /// Scratch list of recycleWhere, empty between its calls.
    /// </summary>
    private static readonly List<SceneObject> object_list_ = new();

    /// <summary>
    /// The idle copies of each template. A template's key must exist before its copies can be
    /// tracked or taken back.
    /// </summary>
    private readonly Dictionary<SceneObject, List<SceneObject>> pooled_objects_ = new();
    /// <summary>
    /// Maps each copy that is out to its template; an idle copy isn't in it.
    /// </summary>
    private readonly Dictionary<SceneObject, SceneObject> spawned_objects_ = new();
    public StartupPoolMode startupPoolMode;
    public StartupPool[] startupPools = [];
    private bool startupPoolsCreated;

    public static ObjectPool instance
    {
        get
        {
            if (!instance_.Alive())
            {
                instance_ = Scenes.Any<ObjectPool>() ?? new SceneObject("__OBJECT_POOL_ROOT__").Add<ObjectPool>();
            }

            return instance_;
        }
    }

    protected override void OnCreated()
    {
        instance_ = this;
        destroyed_ = false;
        if (startupPoolMode == StartupPoolMode.Awake)
        {
            CreateStartupPools();
        }
    }

    protected override void OnStarted()
    {
        if (startupPoolMode == StartupPoolMode.Start)
        {
            CreateStartupPools();
        }
    }

    protected override void OnDestroyed() => destroyed_ = true;

    public static void CreateStartupPools()
    {
        var pool = instance;
        if (pool.startupPoolsCreated)
        {
            return;
        }

        pool.startupPoolsCreated = true;
        foreach (var startup in pool.startupPools)
        {
            CreatePool(startup.prefab, startup.size);
        }
    }

    public static void CreatePool(SceneObject prototype, int initialPoolSize)
    {
        if (instance.pooled_objects_.ContainsKey(prototype))
        {
            return;
        }

        var copies = new List<SceneObject>(Math.Max(initialPoolSize, 0));
        // Registered even when the size is below 1, because Spawn tracks copies only for templates
        // that have an entry here.
        instance.pooled_objects_[prototype] = copies;
        if (initialPoolSize < 1)
        {
            return;
        }

        var active = prototype.Active;
        // A copy is as active as its template, so the template is switched off while it is copied
        // and gets its former state back afterwards.
        prototype.Active = false;
        while (copies.Count < initialPoolSize)
        {
            copies.Add(prototype.Copy(parent: instance.Object));
        }

        prototype.Active = active;
    }

    /// <summary>
    /// A copy from the template's pool. The flag counts for a pooled copy only: a new one, made when the pool is empty,
    /// is as active as its template.
    /// </summary>
    public static SceneObject Spawn(SceneObject prototype, SceneObject? parent, Vector3 position, Quaternion rotation, bool active)
    {
        if (!instance.pooled_objects_.TryGetValue(prototype, out var copies))
        {
            return place(prototype.Copy(), prototype, parent, position, rotation);
        }

        SceneObject? copy = null;
        // Idle copies may have been destroyed meanwhile; those are dropped until a living one
        // turns up. From a dead and two living copies, the first two leave the list, the second is
        // used and one stays idle.
        while (copies.Count > 0 && !copy.Alive())
        {
            copy = copies[0];
            copies.RemoveAt(0);
        }

        if (copy.Alive())
        {
            // Placed before it is switched on, so that it doesn't become active at its old place.
            place(copy, prototype, parent, position, rotation).Active = active;
        }
        else
        {
            copy = place(prototype.Copy(), prototype, parent, position, rotation);
        }

        // New copies are noted as well, so the pool grows when they come back: with one idle copy,
        // two spawns and two recycles leave two.
        instance.spawned_objects_[copy] = prototype;
        return copy;
    }

    /// <summary>Gives a copy back to its pool; one that came from none is destroyed.</summary>
    public static void Recycle(SceneObject copy)
    {
        if (destroyed_)
        {
            return;
        }

        if (instance.spawned_objects_.TryGetValue(copy, out var prototype))
        {
            Recycle(copy, prototype);
        }
        else
        {
            copy.release();
        }
    }

    public static void Recycle(SceneObject copy, SceneObject prototype)
    {
        if (destroyed_)
        {
            return;
        }

        try
        {
            // Throws when the template has no pool; the handler below logs it and the copy stays
            // as it is. A destroyed copy is listed, too, and Spawn passes over it later.
            instance.pooled_objects_[prototype].Add(copy);
            instance.spawned_objects_.Remove(copy);
            if (!copy.Alive())
            {
                return;
            }

            copy.Parent = instance.Object;
            copy.Active = false;
        }
        catch (Exception failure)
        {
            EngineLog.Error($"message={failure.Message}, name={copy.Name}");
        }
    }

    public static void RecycleAll(SceneObject prototype) => recycleWhere(spawnedFrom => spawnedFrom == prototype);
    [NoCaller("for whoever knows how many copies he needs before he needs them")]
    public static void RecycleAll() => recycleWhere(_ => true);

    public static bool IsSpawned(SceneObject copy) => instance.spawned_objects_.ContainsKey(copy);

    /// <summary>Copies that are out are forgotten and stay in the scene; recycling one destroys it.</summary>
    [NoCaller("for whoever knows how many copies he needs before he needs them")]
    public static void ReleaseAll()
    {
        var pool = instance;
        foreach (var copies in pool.pooled_objects_.Values)
        {
            copies.Clear();
        }

        object_list_.Clear();
        pool.pooled_objects_.Clear();
        pool.spawned_objects_.Clear();
        pool.Object.releaseChildren();
    }

    [NoCaller("for whoever knows how many copies he needs before he needs them")]
    public static void Reset()
    {
        if (!destroyed_)
        {
            instance.cleanup();
        }
    }

    /// <summary>For a template that goes: its copies and its pool go, too.</summary>
    public static void Forget(SceneObject prototype)
    {
        if (!destroyed_)
        {
            // Before the pool's entry goes, because copies that are out are first recycled into
            // that list. The other way round, recycling would fail and they would stay in the
            // scene.
            Reset(prototype);
            instance.pooled_objects_.Remove(prototype);
        }
    }

    /// <summary>Destroys the template's copies; its pool stays, empty.</summary>
    public static void Reset(SceneObject prototype)
    {
        if (destroyed_)
        {
            return;
        }

        // Brings the copies that are out into the idle list, so that one loop destroys them all:
        // two out and three idle make five.
        RecycleAll(prototype);
        if (!instance.pooled_objects_.TryGetValue(prototype, out var copies))
        {
            return;
        }

        foreach (var copy in copies)
        {
            copy.release();
        }

        copies.Clear();
    }

    /// <summary>
    /// Unlike ReleaseAll, it also drops the list of start-up pools. Idle copies go with the
    /// children; those that are out stay in the scene, untracked.
    /// </summary>
    public void cleanup()
    {
        pooled_objects_.Clear();
        spawned_objects_.Clear();
        startupPools = [];
        object_list_.Clear();
        Object.releaseChildren();
    }

    private static void recycleWhere(Func<SceneObject, bool> wanted)
    {
        if (destroyed_)
        {
            return;
        }

        // Collects first and recycles afterwards, since Recycle removes entries from the
        // dictionary that is being walked here.
        foreach (var (copy, prototype) in instance.spawned_objects_)
        {
            if (wanted(prototype))
            {
                object_list_.Add(copy);
            }
        }

        // Walks a snapshot, so that the loop holds even if switching off a copy sets off another
        // call that changes the shared list.
        foreach (var copy in object_list_.ToArray())
        {
            Recycle(copy);
        }

        object_list_.Clear();
    }

    /// <summary>The template's own position counts as an offset in the given rotation; its own rotation doesn't count.</summary>
    private static SceneObject place(SceneObject copy, SceneObject prototype, SceneObject? parent, Vector3 position, Quaternion rotation)
    {
        copy.Parent = parent;
        // With no rotation, a template at (0, 1, 0) spawned at (5, 0, 5) lands at (5, 1, 5).
        copy.Place(position + Space.Rotate(rotation, prototype.LocalPosition), rotation);
        return copy;
    }
}
