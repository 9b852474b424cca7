namespace Ostrel.Game;

// Windows that arrive some frames later. Whoever asked hears of them only when they are there.
public static partial class UI_PrefabMgr
{
    /// <param name="scheduler">Steps the waiting; with a screen's own one it ends with the screen. None for the application's.</param>
    /// <param name="completed">Gets the template.</param>
    public static void getPrefabWithAsync(WND type, CoroutineScheduler? scheduler, Action<SceneObject> completed) =>
        load(namePrefabDic[type], scheduler, completed);

    public static void getPrefabWithNameAsync(string name, Action<SceneObject> completed) => load(name, null, completed);

    /// <summary>Brings a window that is missing. One that is there stays as it is, and nobody hears of it.</summary>
    [NoCaller("for windows that are shown where they were loaded")]
    public static void getWndWithAsync(WND type, Action<SceneObject> completed)
    {
        if (!gos[(int)type].Alive())
        {
            showWindowAsync(type, null, UI_Root.Instance.go, completed);
        }
    }

    /// <summary>Shows a window below a parent, made when it is missing.</summary>
    public static void showWindowAsync(WND type, CoroutineScheduler? scheduler, SceneObject parentGo, Action<SceneObject>? completed)
    {
        if (!parentGo.Alive())
        {
            return;
        }

        var wnd = gos[(int)type];
        if (wnd.Alive())
        {
            wnd.Active = true;
            completed?.Invoke(wnd);
            return;
        }

        getPrefabWithAsync(type, scheduler, template =>
        {
            if (parentGo.Alive())
            {
                wnd = replace(type, template, parentGo);
                completed?.Invoke(wnd);
            }
        });
    }

    /// <summary>Two requests may have been on their way: the later window takes the earlier one's place.</summary>
    private static SceneObject replace(WND type, SceneObject template, SceneObject parent)
    {
        destroyWnd(type);
        return gos[(int)type] = template.Copy(parent: parent);
    }

    private static void load(string name, CoroutineScheduler? scheduler, Action<SceneObject> completed)
    {
        if (fileOf(name) is { } file)
        {
            (scheduler ?? TaskManager.scheduler()).StartCoroutine(_onRequestLoop(Templates.LoadLater(file), completed));
        }
    }

    private static IEnumerator _onRequestLoop(Engine.Request<SceneObject> request, Action<SceneObject> completed)
    {
        while (!request.Done)
        {
            yield return null;
        }

        if (request.Result != null)
        {
            completed(request.Result);
        }
    }
}
