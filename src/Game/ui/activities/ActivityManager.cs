namespace Ostrel.Game;

/// <summary>What runs in the game now, a tab for each, between the daily gift and the gift codes.</summary>
public class ActivityManager : Tool_MainTab_Btn
{
    /// <summary>A code that the server gave a new player; empty when there is none.</summary>
    public static string? newInstallAppGift { get => Session.Current.Part<ServerOffer>().giftCode; set => Session.Current.Part<ServerOffer>().giftCode = value; }

    /// <summary>By the kinds of tabs.</summary>
    public SceneObject[] ContentRootGo = [];
    public RecordList tagGrid;
    public ActMainNormalManager normal;
    public ActMainPictureManager picture;
    public GiftController gift;

    /// <summary>Runs over the tab that was tapped.</summary>
    public EffectHDButtonTabClicked tabLight;

    private ActMaininfo[] perActDetailPack = [];

    private static UI_TolvManager hub => UI_TolvManager._instance;

    /// <summary>The days on which one can take part.</summary>
    public static string TimeProcess(ActivityPack activity)
    {
        return $"{day(activity.starttime_)}-{day(activity.purchasetime_ != 0 ? activity.purchasetime_ : activity.endtime_)}";

        static string day(long time)
        {
            var date = UI_TolvManager.UTCToLocalTimeAndShow(time);
            return string.Format(Texts.Get("ActivityTimeModel"), date.Month, date.Day);
        }
    }

    public void OnReturnLobbyClicked() => UI_PrefabMgr.setState(UISTATE.LOBBY, false);

    public override void Out_OnTabClick(int idx)
    {
        SoundHelper.PlaySoundClick();
        if (tabLight.Alive())
        {
            tabLight.HDBtnPlayAnimation(((TabActivityController)tabItems[idx]).edge, idx);
        }

        var info = perActDetailPack[idx];
        for (var i = 0; i < ContentRootGo.Length; i++)
        {
            ContentRootGo[i].Active = i + 1 == (int)info.acttype;
        }

        show(info);
        if (info.acttype == ActMaininfo.Kind.Normal)
        {
            StartRoutine(normal.GotoUnReceived(info));
        }
    }

    public void Claim(int activityID, byte detailID) => this.ActivityGodHelper(activityID, detailID, CashActivitiesResponse);

    protected override void OnCreated()
    {
        Listen(() => ref PlayerDelegate.Instance.signInResponse, cancelSignUp);
        // What couldn't be claimed isn't as the list says: perhaps its time is over.
        WhenRefused(ask, CashActivity.ID);
    }

    protected override void OnStarted()
    {
        // Whoever signs in here wants to stay.
        hub.IsToastSign = false;
        ask();
    }

    /// <summary>The code that waited for the player is used.</summary>
    internal void CancelGift()
    {
        newInstallAppGift = "";
        tabItems[^1].ShowRedDot(false);
    }

    private void ask() => this.Ask(new GetActivities(Lobby.Me, App.systemLanguage), GetActivitiesResponse);

    private void GetActivitiesResponse(GetActivities.Answer answer)
    {
        var shown = perActDetailPack.ElementAtOrDefault(prevSelIdx)?.activity?.id_;
        perActDetailPack =
        [
            new(ActMaininfo.Kind.SignUp, Texts.Get("SignEveryDayTitle")) { canget = hub.IsRedDotSign },
            .. (answer.activities ?? []).Select((activity, i) => ActMaininfo.of(activity, answer.daily?.Contains(i + 1) == true)).OfType<ActMaininfo>(),
            new(ActMaininfo.Kind.GiftCode, Texts.Get("ActivityGiftConvertName")) { canget = !string.IsNullOrEmpty(newInstallAppGift) },
        ];
        tagGrid.Fill(perActDetailPack, static (TabActivityController tab, ActMaininfo info) => tab.ShowUI(info));
        tabItems = [.. perActDetailPack.Select(info => tagGrid.RowOf(info)!.Need<TabActivityController>())];
        var first = shown == null ? 0 : Math.Max(0, Array.FindIndex(perActDetailPack, info => info.activity?.id_ == shown));
        InitTabs(first);
        Out_OnTabClick(first);
    }

    private void show(ActMaininfo info)
    {
        switch (info.acttype)
        {
            case ActMaininfo.Kind.Normal:
                normal.ShowUI(info);
                break;
            case ActMaininfo.Kind.Picture:
                picture.ShowUI(info);
                break;
            case ActMaininfo.Kind.GiftCode:
                gift.SetSecondContent(1);
                break;
        }
    }

    // It can come before the list does: the server was slow to answer another window.
    private void cancelSignUp(int signedFlag) => tabItems.FirstOrDefault()?.ShowRedDot(false);

    private void CashActivitiesResponse(CashActivity.Answer answer)
    {
        // The list may have come anew since.
        if (Array.Find(perActDetailPack, info => info.stepOf(answer.activityID, answer.detailID) != null) is not { } info
            || info.stepOf(answer.activityID, answer.detailID) is not { } step)
        {
            return;
        }

        step.cashstatus_ = ActMaininfo.Claimed;
        var tab = Array.IndexOf(perActDetailPack, info);
        tabItems[tab].ShowRedDot(info.canget);
        if (tab == prevSelIdx)
        {
            show(info);
        }

        UI_BoxEffectManager.Show([.. answer.goods ?? [], .. answer.chestGoods ?? []], step.isopenchest_ != 0);
    }
}
