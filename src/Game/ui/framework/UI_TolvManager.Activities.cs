namespace Ostrel.Game;

// Limited activities: their packages are offered, loaded and shown in the lobby.
public partial class UI_TolvManager
{
    private const int AllPackages = -1;

    public delegate void NotifyLobbyUpdateActivity(List<Activity> activities);

    /// <summary>The open windows and the templates of activities, by their names.</summary>
    public readonly Dictionary<string, SceneObject> activiy_GameObjsDic = [];

    /// <summary>The activities that the lobby shows, and who wants to know when they change.</summary>
    public readonly List<Activity> AllActivities = [];
    public NotifyLobbyUpdateActivity notifyLobbyUpdateActivity;

    /// <summary>The progress of a download, while one runs.</summary>
    public SceneObject DownloadGoSlider;
    public bool isDownLoading;

    /// <summary>Nothing more is offered: the player declined, or has everything.</summary>
    public bool isDownloaded;

    /// <summary>What the server has.</summary>
    private List<ClientResourcePack> resDownloadList = [];

    /// <summary>The first object of a name stays.</summary>
    public void AddGameObjectByName(string name, SceneObject go) => activiy_GameObjsDic.TryAdd(name, go);

    public SceneObject GetGameObjectByName(string name) => activiy_GameObjsDic.GetValueOrDefault(name);

    /// <summary>The server tells which packages there are now.</summary>
    public void getClientResList(LinkedList<ClientResourcePack> list)
    {
        EndRotate();
        if (IsGetSpecialActivitysResponse)
        {
            return;
        }

        IsGetSpecialActivitysResponse = true;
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
            offer(DownloadAllActivitySize(), AllPackages);
            return;
        }

        dropReplaced(installed);
        for (var i = 0; i < resDownloadList.Count; i++)
        {
            var package = resDownloadList[i];
            if (installed.Exists(activity => isSame(activity, package)))
            {
                showInLobby(ActivitySystem.getActivityById(package.id_));
            }
            else
            {
                offer(package.size_, i);
            }
        }
    }

    public void AddLiActivity(Activity activity)
    {
        if (activity != null && !AllActivities.Contains(activity))
        {
            AllActivities.Add(activity);
        }
    }

    public List<Activity> GetLiActivitys() => AllActivities.Count > 0 ? AllActivities : null;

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

    /// <summary>Each offer is about its own package, whichever is answered first.</summary>
    private void offer(long size, int package)
    {
        if (!isDownloaded)
        {
            UIManager.CreatMessageBoxForAppUpdate(Texts.Get("DownloadActivityToast"), $"{size >> 20}M", ok => answerOffer(ok, package), false);
        }
    }

    private void answerOffer(bool ok, int package)
    {
        if (!ok)
        {
            isDownloaded = true;
            return;
        }

        UI_PrefabMgr.showWnd(WND.DOWNLOADPROGRESS);
        DownloadGoSlider = UI_PrefabMgr.getWnd(WND.DOWNLOADPROGRESS);
        isDownLoading = true;
        if (package == AllPackages)
        {
            DownloadAllActivity();
        }
        else
        {
            DownLoadOneAppendActivity(package);
        }
    }

    /// <summary>A package whose name the server has changed is another one.</summary>
    private void dropReplaced(List<Activity> installed)
    {
        foreach (var activity in installed)
        {
            if (resDownloadList.Exists(package => package.id_ == activity.ID && package.name_ != activity.Meta.name_))
            {
                AllActivities.Remove(activity);
                ActivitySystem.deleteActivity(activity.ID);
            }
        }
    }

    private void showInLobby(Activity activity)
    {
        AddLiActivity(activity);
        notifyLobbyUpdateActivity?.Invoke(AllActivities);
    }

    private static bool isSame(Activity activity, ClientResourcePack package) => activity.ID == package.id_ && activity.Meta.name_ == package.name_;

    /// <summary>A download without a network waits, and says so.</summary>
    private void watchDownload()
    {
        if (!isDownLoading)
        {
            return;
        }

        if (Device.NetworkReachable)
        {
            UI_PrefabMgr.destroyWnd(WND.CACHEROTATE);
        }
        else
        {
            UI_PrefabMgr.showWnd(WND.CACHEROTATE);
        }
    }
}
