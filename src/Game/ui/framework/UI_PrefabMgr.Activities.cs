namespace Ostrel.Game;

// Windows out of the packages of limited activities.
public static partial class UI_PrefabMgr
{
    private const string SpecialActivity = "Activity_SpecialActivity";

    private static Activity currActivity;

    /// <summary>Where the next special activity's window goes.</summary>
    private static int activityPrefabIdx;
    private static readonly SceneObject[] goAcitivityInitGo = new SceneObject[1000];

    public static void setCurrActiviy(Activity activity) => currActivity = activity;

    public static Activity getCurrActivity() => currActivity;

    public static void setActivityPrefabIdx(int idx) => activityPrefabIdx = idx;

    public static int getActivityPrefabIdx() => activityPrefabIdx;

    public static void showActivityWnd(string prefabName, SceneObject parentGo, int prefabIdx)
    {
        if (currActivity == null || goAcitivityInitGo[prefabIdx].Alive())
        {
            return;
        }

        goAcitivityInitGo[prefabIdx] = currActivity.getPrefab(fullName(prefabName));
        place(goAcitivityInitGo[prefabIdx], prefabName, parentGo);
    }

    /// <summary>The same some frames later. An older window in that place stays on the screen, but is no longer known by it.</summary>
    public static void showActivitySysnc<T>(string prefabName, SceneObject parentGo, Action<T> onCompleted, int prefabIdx) where T : class =>
        currActivity?.getPrefabAsync<Activity, SceneObject>(fullName(prefabName), currActivity, (activity, wnd) =>
        {
            if (activity == null || wnd == null)
            {
                return;
            }

            goAcitivityInitGo[prefabIdx] = wnd;
            UI_TolvManager._instance.activiy_GameObjsDic[prefabName] = wnd;
            place(wnd, prefabName, parentGo);
            onCompleted?.Invoke(wnd as T);
        });

    /// <summary>A template of the current activity, for rows.</summary>
    public static void showPrefabProtoSysnc<T>(string prefabName, Action<T> onCompleted) where T : class =>
        currActivity?.getPrefabProtoAsync<SceneObject>(fullName(prefabName), template =>
        {
            if (template == null)
            {
                return;
            }

            UI_TolvManager._instance.activiy_GameObjsDic[prefabName] = template;
            template.Active = true;
            onCompleted?.Invoke(template as T);
        });

    /// <summary>Of several windows of that name the one in the last place goes.</summary>
    public static void destroyActivityWnd(string prefabName) =>
        Array.FindLast(goAcitivityInitGo, wnd => wnd.Alive() && wnd.Name == prefabName)?.ReleaseNow();

    private static string fullName(string prefabName) => $"{currActivity.Meta.name_}_{prefabName}";

    private static void place(SceneObject wnd, string name, SceneObject parent)
    {
        if (wnd == null)
        {
            return;
        }

        wnd.Name = name;
        wnd.SetParent(parent, keepWorldPlacement: false);
        wnd.LocalPosition = Vector3.Zero;
        wnd.LocalScale = Vector3.One;
        wnd.Active = true;
    }
}
