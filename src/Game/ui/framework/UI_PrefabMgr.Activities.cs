namespace Ostrel.Game;

// Windows out of the packages of limited activities.
public static partial class UI_PrefabMgr
{
    private const string SpecialActivity = "Activity_SpecialActivity";

    private static Activity? currActivity;

    /// <summary>Where the next special activity's window goes.</summary>
    private static int activityPrefabIdx;
    private static readonly SceneObject?[] goAcitivityInitGo = new SceneObject[1000];

    public static void setCurrActiviy(Activity activity) => currActivity = activity;

    [NoCaller("for windows of packages, which may ask whose they are")]
    public static Activity? getCurrActivity() => currActivity;

    public static void setActivityPrefabIdx(int idx) => activityPrefabIdx = idx;

    [NoCaller("for windows of packages, which may open others beside them")]
    public static int getActivityPrefabIdx() => activityPrefabIdx;

    /// <summary>Opens a window of the current activity at once, if its place is free.</summary>
    [NoCaller("for windows that can't wait; today's all come some frames later")]
    public static void showActivityWnd(string prefabName, SceneObject parentGo, int prefabIdx)
    {
        if (currActivity != null && !goAcitivityInitGo[prefabIdx].Alive() && currActivity.getPrefab(fullName(prefabName)) is { } wnd)
        {
            goAcitivityInitGo[prefabIdx] = wnd;
            place(wnd, prefabName, parentGo);
        }
    }

    /// <summary>Loads a template of the current activity, which others then find by its name.</summary>
    [NoCaller("for rows and effects that a package brings for several of its windows")]
    public static void showPrefabProtoSysnc(string prefabName, Action<SceneObject>? onCompleted) =>
        currActivity?.getPrefabProtoAsync<SceneObject>(fullName(prefabName), template =>
        {
            if (template != null)
            {
                UI_TolvManager._instance.ReplaceGameObject(prefabName, template);
                onCompleted?.Invoke(template);
            }
        });

    /// <summary>
    /// Opens a window of the current activity, some frames later. An older one in that place stays on the screen, but is no longer known by it.
    /// </summary>
    public static void showActivitySysnc(string prefabName, SceneObject parentGo, Action<SceneObject>? onCompleted, int prefabIdx) =>
        currActivity?.getPrefabAsync<SceneObject>(fullName(prefabName), wnd =>
        {
            if (wnd == null)
            {
                return;
            }

            goAcitivityInitGo[prefabIdx] = wnd;
            place(wnd, prefabName, parentGo);
            UI_TolvManager._instance.ReplaceGameObject(prefabName, wnd);
            onCompleted?.Invoke(wnd);
        });

    /// <summary>Of several windows of that name the one in the last place goes.</summary>
    public static void destroyActivityWnd(string prefabName) =>
        Array.FindLast(goAcitivityInitGo, wnd => wnd.Alive() && wnd.Name == prefabName)?.ReleaseNow();

    private static string fullName(string prefabName) => $"{currActivity!.Meta.name_}_{prefabName}";

    private static void place(SceneObject wnd, string name, SceneObject parent)
    {
        wnd.Name = name;
        wnd.SetParent(parent, keepWorldPlacement: false);
        wnd.LocalPosition = Vector3.Zero;
        wnd.LocalScale = Vector3.One;
        wnd.Active = true;
    }
}
