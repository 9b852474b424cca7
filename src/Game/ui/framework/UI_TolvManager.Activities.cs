namespace Ostrel.Game;

// Limited activities: their packages are offered, loaded and shown in the lobby.
public partial class UI_TolvManager
{
    private const int AllPackages = -1;

    /// <summary>Whatever is smaller comes without a question.</summary>
    private const long AskedFrom = 1 << 20;

    public delegate void NotifyLobbyUpdateActivity(List<Activity> activities);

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

    private bool waitsForNetwork;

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
        if (isDownloaded)
        {
            return;
        }

        if (size < AskedFrom)
        {
            download(package);
        }
        else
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
        download(package);
    }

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

    private static bool isSame(Activity activity, ClientResourcePack package) =>
        (activity.ID, activity.Meta.name_, activity.Meta.hash_) == (package.id_, package.name_, package.hash_);

    /// <summary>A download without a network waits, and says so.</summary>
    private void watchDownload()
    {
        var isCutOff = isDownLoading && !Device.NetworkReachable;
        if (isCutOff == waitsForNetwork)
        {
            return;
        }

        waitsForNetwork = isCutOff;
        if (isCutOff)
        {
            UI_PrefabMgr.showWnd(WND.CACHEROTATE);
        }
        else
        {
            UI_PrefabMgr.destroyWnd(WND.CACHEROTATE);
        }
    }
}
