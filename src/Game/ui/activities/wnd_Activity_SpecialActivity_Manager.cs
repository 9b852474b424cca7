namespace Ostrel.Game;

/// <summary>The room of special activities: a card for each that runs, and behind it a window of its own.</summary>
public class wnd_Activity_SpecialActivity_Manager : UI_Window
{
    /// <summary>The places of the windows among those of all activities follow this room's own.</summary>
    private const int FirstSlot = 2;

    private static readonly string[] windows =
        ["ActivityChild_RedLotto", "ActivityChild_NewYearGift", "ActivityChild_ContributeGod", "ActivityChild_FreeGainLottery"];

    /// <summary>None while the room isn't open.</summary>
    public static wnd_Activity_SpecialActivity_Manager? instance_;

    /// <summary>The cards, out of sight while one of the windows is open.</summary>
    public SceneObject AlphaBoot;

    /// <summary>In the order of the kinds.</summary>
    public UI_ActivityCard[] cards = [];

    private LinkedList<ActivityPack>? activitySpList;
    private SceneObject? opened;

    private static UI_TolvManager hub => UI_TolvManager._instance;

    public void GoActvity1() => open(SpecialActivity.RedLottery);

    public void GoActvity2() => open(SpecialActivity.NewYearGift);

    public void GoActvity3() => open(SpecialActivity.ContributeGod);

    public void GoActvity4() => open(SpecialActivity.GainLottery);

    /// <summary>Opens one of the game's own windows over the room.</summary>
    public void ShowWndUpLobby(WND wnd)
    {
        SoundHelper.PlaySoundClick();
        UI_PrefabMgr.showWnd(wnd);
    }

    public void OnReturnLobbyClicked()
    {
        SoundHelper.PlaySoundClick();
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
    }

    /// <summary>One of the windows has closed. Much may have changed behind it.</summary>
    public void Return()
    {
        AlphaBoot.Active = true;
        Ask();
    }

    /// <summary>Looks up how the activities stand.</summary>
    public void Ask() => this.getActivitySpListHelper(ActivitySpListResponse);

    public ActivityPack? find(SpecialActivity kind) => activitySpList?.LastOrDefault(activity => activity.type_ == (byte)kind);

    protected override void OnCreated()
    {
        instance_ = this;
        // What couldn't be had isn't as the list says: it was taken elsewhere, or its time is over.
        WhenRefused(Ask, CashActivity.ID, SpinPond.ID);
        Ask();
    }

    protected override void OnDestroyed()
    {
        instance_ = null;
        opened?.ReleaseNow();
    }

    private void ActivitySpListResponse(LinkedList<ActivityPack>? activities)
    {
        if (activities == null)
        {
            return;
        }

        activitySpList = activities;
        foreach (var (card, kind) in cards.Zip(Enum.GetValues<SpecialActivity>()))
        {
            card.ShowUI(find(kind));
        }

        if (opened.Alive())
        {
            opened.Need<UI_ActivityChild>().Refresh();
        }
    }

    private void open(SpecialActivity kind)
    {
        SoundHelper.PlaySoundClick();
        if (activitySpList == null)
        {
            return;
        }

        if (find(kind) == null)
        {
            hub.ToastInfo(Texts.Get("ActivityTimeout"));
            return;
        }

        var place = kind - SpecialActivity.RedLottery;
        if (hub.GetGameObjectByName(windows[place]) != null)
        {
            return;
        }

        UI_PrefabMgr.showActivitySysnc(windows[place], UI_Root.Instance.go, take, FirstSlot + place);
    }

    /// <summary>Whoever tapped twice gets one window, and who has left the room none.</summary>
    private void take(SceneObject window)
    {
        if (!this.Alive() || opened.Alive())
        {
            window.ReleaseNow();
            return;
        }

        opened = window;
        AlphaBoot.Active = false;
    }
}
