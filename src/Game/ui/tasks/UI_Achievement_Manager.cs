using EM_Net_Cmd = Ostrel.Game.UI_TolvManager.EM_Net_Cmd;
using EM_UI_BTN_ID = Ostrel.Game.UI_TolvManager.EM_UI_BTN_ID;

namespace Ostrel.Game;

/// <summary>The tasks of the day, whose points open chests, and what players achieve in all their time.</summary>
public class UI_Achievement_Manager : Tool_MainTab_Btn
{
    private const int TaskTab = 0, AchievementTab = 1;
    private const float TotolScore = 90;
    private const byte ToShop = 1, ToBattle = 2, ToGuild = 3;
    private const int CardPage = 3;

    /// <summary>One page for each tab, with a tween that shows it.</summary>
    public SceneObject[] RootsGo = [];

    /// <summary>How long a claimed row stays where it is, in seconds: its reward can be seen to fly.</summary>
    public float DelayTime = 1.5f;

    public RecordList achievements, tasks;
    public ShowItemTaskScoreInfo[] ScoreBaoXiangs = [];
    public Label LabelTotalScore;
    public ProgressBar score;

    /// <summary>The type of the achievement, task or chest whose claim waits for its answer; 0 for none.</summary>
    private int claimedAchievement, claimedTask;

    /// <summary>As the server told last.</summary>
    private LinkedList<DailyQuestPack> dailyTasks = [];

    /// <summary>The task has a way to where it is done.</summary>
    public static bool LeadsSomewhere(ItemTaskInfo task) => task.gotowho is ToShop or ToBattle or ToGuild;

    public override void Out_OnTabClick(int idx)
    {
        for (var i = 0; i < RootsGo.Length; i++)
        {
            RootsGo[i].Active = i == idx;
        }

        RootsGo[idx].Get<TweenAlpha>()?.Restart();
        SoundHelper.PlaySoundClick();
        if (idx == AchievementTab)
        {
            UI_TolvManager._instance.Await(EM_Net_Cmd.AchievementsCmdID);
            askForAchievements();
        }
        else
        {
            UI_TolvManager._instance.Await(EM_Net_Cmd.DailyTasksCmdID);
            UI_TolvManager._instance.isDailyTaskRes = false;
            PlayerAction.Instance.getDailyTasks(0);
        }
    }

    public override void OnInternalBtnClicked(UI_BtnEventInfo evtInfo)
    {
        SoundHelper.PlaySoundClick();
        switch (evtInfo.btnTolvID)
        {
            case EM_UI_BTN_ID.BTN_ITEM_ACHIEVE_RECEIVE:
                claim(evtInfo.senderObj.Get<BtnAchiveHostInfo>().hostInfo.Info);
                break;
            case EM_UI_BTN_ID.BTN_TASK_LINGQU:
                claim(evtInfo.senderObj.Get<BtnTaskHostInfo>().hostInfo.Info);
                break;
            case EM_UI_BTN_ID.BTN_TASK_SCORE_XIANGZI:
                claim(((ShowItemTaskScoreInfo)evtInfo.senderObj).Info);
                break;
            case EM_UI_BTN_ID.BTN_TASK_GOCOMPELETE:
                goTo(evtInfo.senderObj.Get<BtnTaskHostInfo>().hostInfo.Info.gotowho);
                break;
        }
    }

    public void OnReturnLobbyClicked()
    {
        SoundHelper.PlaySoundClick();
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        UIAction.Instance.clearAllCmdResend();
    }

    protected override void OnCreated()
    {
        Listen(() => ref PlayerDelegate.Instance.getAchievementsResponse, showAchievements);
        Listen(() => ref PlayerDelegate.Instance.cashAchievementResponse, showCashAchievement);
        Listen(() => ref PlayerDelegate.Instance.getDaliyTasksResponse, showDaliyTasks);
        Listen(() => ref PlayerDelegate.Instance.cashDaliyTaskResponse, showCashDaliyTask);
        WhenRefused(refused, CashDailyTask.ID, CashAchievement.ID);
    }

    protected override void OnStarted()
    {
        InitTabs(TaskTab);
        Out_OnTabClick(TaskTab);

        // The other tab's dot is to be seen at once.
        askForAchievements();
    }

    protected override void OnDestroyed() => UI_TolvManager._instance?.EndRotate();

    private static void askForAchievements()
    {
        UI_TolvManager._instance.isAchievementRes = false;
        PlayerAction.Instance.getAchievements();
    }

    private void claim(ItemAchievementInfo achievement)
    {
        claimedAchievement = achievement.type_;
        UI_TolvManager._instance.Await(EM_Net_Cmd.cashAchievementCmdID);
        UI_TolvManager._instance.isCashAchievementRes = false;
        PlayerAction.Instance.cashAchievement((short)achievement.type_, (byte)achievement.level);
    }

    private void claim(ItemTaskInfo task)
    {
        claimedTask = task.type_;
        UI_TolvManager._instance.Await(EM_Net_Cmd.cashDailyTaskCmdID);
        UI_TolvManager._instance.isCashTaskRes = false;
        PlayerAction.Instance.cashDailyTask((byte)task.type_);
    }

    private static void goTo(byte place)
    {
        switch (place)
        {
            case ToShop:
                UI_PrefabMgr.setState(UISTATE.SHOPPINGCENTER, false);
                UI_PrefabMgr.getWndComponent<UI_ShoppingCenter_Manager>(WND.SHOPPINGCENTER)?.Init(CardPage);
                break;
            case ToBattle:
                UI_PrefabMgr.setState(UISTATE.ENTER, false);
                break;
            case ToGuild:
                UI_PrefabMgr.setState(PlayerManager.Instance.group != null ? UISTATE.OSTREL_MEMBER : UISTATE.OSTREL_CREATE, false);
                break;
        }
    }

    /// <summary>Another day has begun, or it was claimed elsewhere: what stands here no longer holds.</summary>
    private void refused()
    {
        (claimedTask, claimedAchievement) = (0, 0);
        Out_OnTabClick(prevSelIdx);
    }

    private void showAchievements(LinkedList<AchievementPack> packs)
    {
        if (!UI_TolvManager._instance.Answered(EM_Net_Cmd.AchievementsCmdID, ref UI_TolvManager._instance.isAchievementRes) || packs == null)
        {
            return;
        }

        tabItems[AchievementTab].ShowRedDot(packs.Any(static pack => pack.cashstatus_ == ItemTaskInfo.Claimable));
        achievements.Fill(packs.Select(ItemAchievementInfo.of).Where(static info => info != null),
            static (ShowItemAchievementInfo row, ItemAchievementInfo info) => row.ShowUI(info), static info => info.type_);
    }

    private void showCashAchievement(long diamonds, AchievementPack achievement)
    {
        if (!UI_TolvManager._instance.Answered(EM_Net_Cmd.cashAchievementCmdID, ref UI_TolvManager._instance.isCashAchievementRes))
        {
            return;
        }

        if (achievements.RowOf(claimedAchievement)?.Get<ShowItemAchievementInfo>() is { } row)
        {
            row.ShowClaimed();
            UI_TolvManager.EffectCopyAndTween(row.DiamondIcon);
        }

        later(askForAchievements);
    }

    private void showDaliyTasks(LinkedList<DailyQuestPack> packs, int points)
    {
        if (UI_TolvManager._instance.Answered(EM_Net_Cmd.DailyTasksCmdID, ref UI_TolvManager._instance.isDailyTaskRes) && packs != null)
        {
            showScore(packs, points);
            showTasks();
        }
    }

    private void showCashDaliyTask(LinkedList<DailyQuestPack> packs, int points, long spiritSoul, long diamond)
    {
        if (!UI_TolvManager._instance.Answered(EM_Net_Cmd.cashDailyTaskCmdID, ref UI_TolvManager._instance.isCashTaskRes) || packs == null)
        {
            return;
        }

        showScore(packs, points);
        if (tasks.RowOf(claimedTask)?.Get<ShowItemTaskInfo>() is { } row)
        {
            row.ShowClaimed();
            UI_TolvManager.EffectCopyAndTween(row.splRewardTypeIco);
        }

        if (Array.Find(ScoreBaoXiangs, chest => chest.Info?.type_ == claimedTask)?.Info is { cashstatus_: ItemTaskInfo.Claimed } opened)
        {
            celebrate("jingpo", opened.rewardJingPo);
            celebrate("zuanshitubiao", opened.rewardDiamond);
        }
        else
        {
            later(showTasks);
        }

        claimedTask = 0;
    }

    private void showScore(LinkedList<DailyQuestPack> packs, int points)
    {
        dailyTasks = packs;
        score.Value = points / TotolScore;
        LabelTotalScore.Text = $"{points}";
        tabItems[TaskTab].ShowRedDot(packs.Any(static pack => pack.cashstatus_ == ItemTaskInfo.Claimable));
        foreach (var chest in packs.Select(ItemTaskInfo.of).Where(static info => info.chest >= 0))
        {
            ScoreBaoXiangs[chest.chest].ShowUI(chest);
        }
    }

    private void showTasks() => tasks.Fill(
        dailyTasks.Select(ItemTaskInfo.of).Where(static info => info.isTask && info.cashstatus_ is >= ItemTaskInfo.Claimable and <= ItemTaskInfo.Delayed)
            .OrderBy(static info => info.order),
        static (ShowItemTaskInfo row, ItemTaskInfo info) => row.ShowUI(info), static info => info.type_);

    private static void celebrate(string picture, int count)
    {
        if (count > 0)
        {
            UI_TolvManager.ShowEffectContent("UsrAtlas_1", picture, Texts.Get(picture + "selfName"), count, null);
        }
    }

    private void later(Action step)
    {
        StartRoutine(wait());

        IEnumerator wait()
        {
            yield return Wait.Seconds(DelayTime);
            step();
        }
    }
}
