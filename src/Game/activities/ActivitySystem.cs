namespace Ostrel.Game;

/// <summary>The limited activities that this client has downloaded, and those that are on their way.</summary>
public partial class ActivitySystem : Component
{
    private static ActivitySystem? kInstance_;

    private readonly ActivityManager manager_ = new(folder);
    private readonly ActivityFactory factory_ = new();

    private static string folder => Path.Combine(Device.DataFolder, "activities");

    /// <summary>None while the system doesn't run.</summary>
    public static ActivitySystem? Instance => kInstance_.Alive() ? kInstance_ : null;

    public static ActivitySystem initSystem() => Instance ?? new SceneObject("__ACTIVITY_SYS__").Add<ActivitySystem>();

    /// <summary>Before the system starts.</summary>
    public static void forgetDownloads()
    {
        if (Directory.Exists(folder))
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    public static void finiSystem() => Instance?.Object.ReleaseNow();

    /// <summary>Fetches a package: id, name, address, hash, start and end. Whoever waits for it hears of it when it is there.</summary>
    public static void newActivity(Tuple6<int, string, string, string, long, long> meta, Action<Activity> onCompleted) => initSystem().factory_.createDownload(
        new ActivityMeta
        {
            id_ = meta.first,
            name_ = meta.second,
            url_ = meta.third,
            hash_ = meta.fourth,
            start_time_ = meta.five,
            end_time_ = meta.six,
            file_name_ = Path.Combine(folder, $"{meta.first}.act"),
        },
        onCompleted);

    public static List<Activity>? loadHistory() => Instance?.manager_.loadHistory();

    public static void deleteExpire() => Instance?.manager_.deleteExpire();

    public static void deleteActivity(int id) => Instance?.manager_.deleteActivity(id);

    public static Activity? getActivityById(int id) => Instance?.manager_.getActivityById(id);

    public static Routine? startRoutine(IEnumerator routine) => Instance?.StartRoutine(routine);

    public ActivityManager getManager() => manager_;

    protected override void OnCreated() => kInstance_ = this;

    protected override void OnDestroyed()
    {
        factory_.cacnelDownloads();
        manager_.cleanupActivities();
    }
}
