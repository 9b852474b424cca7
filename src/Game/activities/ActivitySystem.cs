namespace Ostrel.Game;

/// <summary>The limited activities that this client has downloaded.</summary>
public partial class ActivitySystem
{
    public static Activity getActivityById(int id) => null;

    /// <summary>None while the system doesn't run.</summary>
    public static List<Activity> loadHistory() => null;

    public static void deleteExpire()
    {
    }

    public static void deleteActivity(int id)
    {
    }

    public static void newActivity(Tuple6<int, string, string, string, long, long> meta, Action<Activity> onCompleted)
    {
    }
}
