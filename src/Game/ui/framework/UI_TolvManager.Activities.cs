namespace Ostrel.Game;

// Limited activities: their packages are offered, loaded and shown in the lobby.
public partial class UI_TolvManager
{
    private const int AllPackages = -1;

    public delegate void NotifyLobbyUpdateActivity(List<Activity> activities);

    /// <summary>The activities that the lobby shows, and who wants to know when they change.</summary>
    public readonly List<Activity> AllActivities = [];
    public NotifyLobbyUpdateActivity? notifyLobbyUpdateActivity;

    /// <summary>The progress of a download, while one runs.</summary>
    public SceneObject? DownloadGoSlider;
    public bool isDownLoading;

    /// <summary>Nothing more is offered: the player declined, or has everything.</summary>
    public bool isDownloaded;

    /// <summary>What packages have brought, by the names of its templates.</summary>
    private readonly Dictionary<string, SceneObject> activiy_GameObjsDic = [];

    /// <summary>What the server has.</summary>
    private List<ClientResourcePack> resDownloadList = [];

    private bool waitsForNetwork;

    /// <summary>The server tells which packages there are now.</summary>
    public void AskForPackages() =>
        this.Ask(new GetClientPackages(Lobby.Me, App.systemLanguage, App.platform), answer => getClientResList(answer.packages), quietly: true);

    private void getClientResList(LinkedList<ClientResourcePack>? list)
    {
        if (list is not { Count: > 0 })
        {
            return;
        }

        resDownloadList = [.. list];
        ActivitySystem.deleteExpire();
        if (ActivitySystem.loadHistory() is not { Count: > 0 } installed)
        {
            AllActivities.ForEach(static activity => activity.Dispose());
            AllActivities.Clear();
            notifyLobbyUpdateActivity?.Invoke(AllActivities);
            ToastDownloadActivity(DownloadAllActivitySize(), AllPackages);
            return;
        }

        dropReplaced(installed);
        dropEnded();
        for (var i = 0; i < resDownloadList.Count; i++)
        {
            var package = resDownloadList[i];
            if (installed.Exists(activity => isSame(activity, package)))
            {
                showInLobby(ActivitySystem.getActivityById(package.id_));
            }
            else
            {
                ToastDownloadActivity(package.size_, i);
            }
        }
    }

    /// <summary>The first one keeps the name.</summary>
    public void AddGameObjectByName(string name, SceneObject thing) => activiy_GameObjsDic.TryAdd(name, thing);

    /// <summary>None when it never came or is gone.</summary>
    public SceneObject? GetGameObjectByName(string name) => activiy_GameObjsDic.GetValueOrDefault(name) is var thing && thing.Alive() ? thing : null;

    internal void ReplaceGameObject(string name, SceneObject thing)
    {
        activiy_GameObjsDic.Remove(name);
        AddGameObjectByName(name, thing);
    }

    public void AddLiActivity(Activity? activity)
    {
        if (activity != null && !AllActivities.Contains(activity))
        {
            AllActivities.Add(activity);
        }
    }

    /// <returns>None when there is nothing to show.</returns>
    public List<Activity>? GetLiActivitys() => AllActivities.Count > 0 ? AllActivities : null;

    public long DownloadAllActivitySize() => resDownloadList.Sum(static package => package.size_);

    public void DownloadAllActivity()
    {
        for (var i = 0; i < resDownloadList.Count; i++)
        {
            DownLoadOneAppendActivity(i);
        }
    }

    public void DownLoadOneAppendActivity(int index)
    {
        var package = resDownloadList[index];
        ActivitySystem.newActivity(new(package.id_, package.name_, package.url_, package.hash_, package.start_, package.end_), showInLobby);
    }

    /// <summary>
    /// Each offer is about its own package, whichever is answered first. What comes from a server on this machine costs nobody anything, so
    /// it comes without a question.
    /// </summary>
    /// <param name="size">In bytes.</param>
    private void ToastDownloadActivity(long size, int package)
    {
        if (isDownloaded || isDownLoading)
        {
            return;
        }

        if (NetPerference.Instance.isServerHere)
        {
            download(package);
        }
        else
        {
            UIManager.CreatMessageBoxForAppUpdate(Texts.Get("DownloadActivityToast"), textOf(size), ok => ToastDownLoadCallBack(ok, package), false);
        }
    }

    private void ToastDownLoadCallBack(bool ok, int package)
    {
        if (!ok)
        {
            isDownloaded = true;
            return;
        }

        UI_PrefabMgr.showWnd(WND.DOWNLOADPROGRESS);
        DownloadGoSlider = UI_PrefabMgr.getWnd(WND.DOWNLOADPROGRESS);
        isDownLoading = true;
        download(package);
    }

    private static string textOf(long size) => size >> 20 > 0 ? $"{size >> 20}M" : $"{Math.Max(1, size >> 10)}K";

    private void download(int package)
    {
        if (package == AllPackages)
        {
            DownloadAllActivity();
        }
        else
        {
            DownLoadOneAppendActivity(package);
        }
    }

    /// <summary>A package that the server has changed is another one.</summary>
    private void dropReplaced(List<Activity> installed)
    {
        foreach (var activity in installed)
        {
            if (resDownloadList.Exists(package => package.id_ == activity.ID && !isSame(activity, package)))
            {
                ActivitySystem.deleteActivity(activity.ID);

                // Who had the old one wants the new one, too.
                isDownloaded = false;
            }
        }
    }

    /// <summary>What isn't in the store any more leaves the lobby, too.</summary>
    private void dropEnded()
    {
        if (AllActivities.RemoveAll(static activity => ActivitySystem.getActivityById(activity.ID) != activity) > 0)
        {
            notifyLobbyUpdateActivity?.Invoke(AllActivities);
        }
    }

    private void showInLobby(Activity? activity)
    {
        AddLiActivity(activity);
        notifyLobbyUpdateActivity?.Invoke(GetLiActivitys() ?? []);
    }

    private static bool isSame(Activity activity, ClientResourcePack package) =>
        (activity.ID, activity.Meta.name_, activity.Meta.hash_) == (package.id_, package.name_, package.hash_);

    /// <summary>A download without a network waits, and says so. Its sign takes all touches, which a battle against the computer needs.</summary>
    private void watchDownload()
    {
        var isCutOff = isDownLoading && !Device.NetworkReachable && UI_PrefabMgr.getCurState() != UISTATE.BATTLE;
        if (isCutOff == waitsForNetwork)
        {
            return;
        }

        waitsForNetwork = isCutOff;
        if (isCutOff)
        {
            UI_PrefabMgr.showWnd(WND.CACHEROTATE);
        }
        else if (!wait.IsShown)
        {
            UI_PrefabMgr.destroyWnd(WND.CACHEROTATE);
        }
    }
}
