namespace Ostrel.Game;

/// <summary>Loads one of the two battle scenes beside what is there, and takes it down again.</summary>
public static class SceneSwitcher
{
    public const int k1V1 = 0;
    public const int k4V4 = 1;

    private const string ostrel1v1Name = "ostrel_1v1";
    private const string ostrel4v4Name = "ostrel_4v4";

    /// <summary>What is reported while the scene is there, but its root has not announced itself.</summary>
    private const float AlmostDone = 0.99f;

    private static SceneObject? scene;

    /// <summary>Who waits for the scene that is wanted now. Whoever leaves while it still loads doesn't get it afterwards.</summary>
    private static Action<float>? waiting;

    /// <summary>The map chosen last; it stays after the battle.</summary>
    [NoCaller("for screens that differ by the map")]
    public static int currentType => is1V1 ? k1V1 : k4V4;
    public static bool is1V1 => BattleMode.is1V1;

    private static string sceneName => is1V1 ? ostrel1v1Name : ostrel4v4Name;

    /// <summary>How much of the scene is there, from 0 to 1.</summary>
    public static float progress { get; private set; }

    /// <summary>Loads over some frames. Without a component to wait on, or nobody to tell, only the choice changes.</summary>
    /// <param name="onCompleted">Hears of the progress; 1 comes once, when the scene is up.</param>
    public static void change(int type, Component? behaviour, Action<float>? onCompleted)
    {
        (BattleMode.is1V1, waiting) = (type == k1V1, onCompleted);
        if (behaviour != null && onCompleted != null)
        {
            behaviour.StartRoutine(load(onCompleted));
        }
    }

    /// <summary>Loads within the call.</summary>
    public static void changeNow(int type)
    {
        BattleMode.is1V1 = type == k1V1;
        scene = Scenes.Load(sceneName);
    }

    public static void cleanup()
    {
        waiting = null;
        if (scene.Alive())
        {
            Scenes.Unload(scene);
        }

        scene = null;
    }

    private static IEnumerator load(Action<float> onCompleted)
    {
        var request = Scenes.LoadLater(sceneName);
        progress = 0;
        while (!request.Done || (isWanted() && Participant.getInstance == null))
        {
            if (request.Failure != null)
            {
                if (isWanted())
                {
                    // Whoever waits for the battle would wait for ever.
                    App.Instance.leaveLoadingBattle("its map can't be read");
                }

                yield break;
            }

            if (isWanted())
            {
                scene = request.Result;
                progress = Math.Min(request.Progress, AlmostDone);
                onCompleted(progress);
            }

            yield return null;
        }

        if (isWanted())
        {
            scene = request.Result;
            progress = 1;
            onCompleted(1);
        }
        else if (request.Result.Alive())
        {
            Scenes.Unload(request.Result);
        }

        // Two battles may be told to the same listener.
        bool isWanted() => ReferenceEquals(waiting, onCompleted);
    }
}
