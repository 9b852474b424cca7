/*
 * Runs a window with two tabs, daily tasks with their score chests and achievements, and sends the
 * player's claims to the server. Opening a tab asks for its data, and the answer fills the list,
 * the red dot and, for tasks, the score bar and chests. Buttons arrive at OnInternalBtnClicked,
 * which claims a reward or leads to the screen where a task is done. After a claim the row is
 * marked at once, while its list is refilled only after DelayTime. The task list is drawn from
 * dailyTasks, so each task answer must be stored there first.
 */
using EM_UI_BTN_ID = Ostrel.Game.UI_TolvManager.EM_UI_BTN_ID;

namespace Ostrel.Game;

/// <summary>The tasks of the day, whose points open chests, and what players achieve in all their time.</summary>
public class UI_Achievement_Manager : Tool_MainTab_Btn
{
    private const int TaskTab = 0, AchievementTab = 1;
    /// <summary>
    /// The bar is full at this many points. Being a float, it also keeps the division in showScore
    /// from cutting fractions off.
    /// </summary>
    private const float TotolScore = 90;
    private const byte ToShop = 1, ToBattle = 2, ToGuild = 3;

    /// <summary>The farm; behind it come the three works of the smithy.</summary>
    private const byte ToFarm = 4, ToLastWork = 7;
    private const int CardPage = 3;

    /// <summary>Of the two lists that tasks come in: the other one is that of the month cards.</summary>
    private const byte Today = 0;

    /// <summary>One page for each tab, with a tween that shows it.</summary>
    public SceneObject[] RootsGo = [];

    /// <summary>How long a claimed row stays where it is, in seconds: its reward can be seen to fly.</summary>
    public float DelayTime = 1.5f;

    public RecordList achievements, tasks;
    public ShowItemTaskScoreInfo[] ScoreBaoXiangs = [];
    public Label LabelTotalScore;
    public ProgressBar score;

    /// <summary>As the server told last.</summary>
    private LinkedList<DailyQuestPack> dailyTasks = [];

    /// <summary>The task has a way to where it is done.</summary>
    public static bool LeadsSomewhere(ItemTaskInfo task) => task.gotowho is >= ToShop and <= ToLastWork;

    /// <summary>
    /// Shows the page at once, while its data follows with the server's answer. The index must lie
    /// within RootsGo. A refused claim and the first start come through here too, so both ask the
    /// server afresh.
    /// </summary>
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
            askForAchievements();
        }
        else
        {
            this.Ask(new GetDailyTasks(Lobby.Me, Today, App.version, App.systemLanguage), answer => showTasks(answer.tasks, answer.score));
        }
    }

    public override void OnInternalBtnClicked(UI_BtnEventInfo evtInfo)
    {
        SoundHelper.PlaySoundClick();
        switch (evtInfo.btnTolvID)
        {
            case EM_UI_BTN_ID.BTN_ITEM_ACHIEVE_RECEIVE:
                claim(evtInfo.senderObj.Need<BtnAchiveHostInfo>().hostInfo.Info);
                break;
            case EM_UI_BTN_ID.BTN_TASK_LINGQU:
                claim(evtInfo.senderObj.Need<BtnTaskHostInfo>().hostInfo.Info);
                break;
            // A chest that ShowUI has not filled has no Info, so the case doesn't match and
            // nothing is claimed.
            case EM_UI_BTN_ID.BTN_TASK_SCORE_XIANGZI when evtInfo.senderObj is ShowItemTaskScoreInfo { Info: { } chest }:
                claim(chest);
                break;
            case EM_UI_BTN_ID.BTN_TASK_GOCOMPELETE:
                goTo(evtInfo.senderObj.Need<BtnTaskHostInfo>().hostInfo.Info.gotowho);
                break;
        }
    }

    public void OnReturnLobbyClicked()
    {
        SoundHelper.PlaySoundClick();
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
    }

    /// <summary>When another day has begun, or something was claimed elsewhere, what stands here no longer holds.</summary>
    protected override void OnCreated() => WhenRefused(() => Out_OnTabClick(prevSelIdx), CashDailyTask.ID, CashAchievement.ID);

    protected override void OnStarted()
    {
        InitTabs(TaskTab);
        Out_OnTabClick(TaskTab);

        // The other tab's dot is to be seen at once.
        askForAchievements(quietly: true);
    }

    private void askForAchievements(bool quietly = false) =>
        this.Ask(new GetAchievements(Lobby.Me), answer => showAchievements(answer.achievements), quietly);

    /// <summary>
    /// Type and level are narrowed to the sizes the request carries. The answer itself isn't read,
    /// so showClaimed asks for the list again later.
    /// </summary>
    private void claim(ItemAchievementInfo achievement) =>
        this.Ask(new CashAchievement(Lobby.Me, (short)achievement.type_, (byte)achievement.level), _ => showClaimed(achievement));

    /// <summary>
    /// Unlike that of an achievement, this answer brings the new tasks and score, so no second
    /// request is needed.
    /// </summary>
    private void claim(ItemTaskInfo task) =>
        this.Ask(new CashDailyTask(Lobby.Me, (byte)task.type_, App.version, App.systemLanguage), answer => showClaimed(task, answer.tasks, answer.score));

    private static void goTo(byte place)
    {
        switch (place)
        {
            case ToShop:
                UI_PrefabMgr.setState(UISTATE.SHOPPINGCENTER, false);
                UI_PrefabMgr.getWndComponent<UI_ShoppingCenter_Manager>(WND.SHOPPINGCENTER).Init(CardPage);
                break;
            case ToBattle:
                UI_PrefabMgr.setState(UISTATE.ENTER, false);
                break;
            case ToGuild:
                UI_PrefabMgr.setState(PlayerManager.Instance.group != null ? UISTATE.OSTREL_MEMBER : UISTATE.OSTREL_CREATE, false);
                break;
            case >= ToFarm and <= ToLastWork:
                // Counts from the farm: place 4 opens 0 and place 7, the last work, opens 3.
                UI_Equiment_Manager.Open(place - ToFarm);
                break;
        }
    }

    private void showAchievements(LinkedList<AchievementPack> packs)
    {
        // The dot looks at every pack, also at those that the filters below keep out of the list.
        tabItems[AchievementTab].ShowRedDot(packs.Any(static pack => pack.cashstatus_ == ItemTaskInfo.Claimable));
        // Packs for which no info can be made give null, and OfType drops them. The rows are keyed
        // by type_, by which showClaimed finds them again.
        achievements.Fill(packs.Select(ItemAchievementInfo.of).OfType<ItemAchievementInfo>().Where(static info => info.isReachable),
            static (ShowItemAchievementInfo row, ItemAchievementInfo info) => row.ShowUI(info), static info => info.type_);
    }

    private void showClaimed(ItemAchievementInfo achievement)
    {
        if (achievements.RowOf(achievement.type_)?.Get<ShowItemAchievementInfo>() is { } row)
        {
            row.ShowClaimed();
            UI_TolvManager.EffectCopyAndTween(row.DiamondIcon);
        }

        // Refilling at once would replace the row while its reward still flies.
        later(() => askForAchievements(quietly: true));
    }

    private void showTasks(LinkedList<DailyQuestPack> packs, int points)
    {
        showScore(packs, points);
        showTasks();
    }

    private void showClaimed(ItemTaskInfo claimed, LinkedList<DailyQuestPack> packs, int points)
    {
        // Must come first: it gives the chests their new Info, whose status is checked below, and
        // stores the packs that the later showTasks reads.
        showScore(packs, points);
        if (tasks.RowOf(claimed.type_)?.Get<ShowItemTaskInfo>() is { } row)
        {
            row.ShowClaimed();
            UI_TolvManager.EffectCopyAndTween(row.splRewardTypeIco);
        }

        // Tells whether a chest was claimed, and whether the server now counts it as claimed. A
        // chest celebrates its rewards and leaves the task list alone; otherwise the list is
        // refilled after the delay.
        if (Array.Find(ScoreBaoXiangs, chest => chest.Info?.type_ == claimed.type_)?.Info is { cashstatus_: ItemTaskInfo.Claimed } opened)
        {
            celebrate("jingpo", opened.rewardJingPo);
            celebrate("zuanshitubiao", opened.rewardDiamond);
        }
        else
        {
            later(showTasks);
        }
    }

    private void showScore(LinkedList<DailyQuestPack> packs, int points)
    {
        dailyTasks = packs;
        // 45 points fill half of the bar, 90 all of it.
        score.Value = points / TotolScore;
        LabelTotalScore.Text = UIManager.amount(points);
        tabItems[TaskTab].ShowRedDot(packs.Any(static pack => pack.cashstatus_ == ItemTaskInfo.Claimable));
        // A pack's chest number is its index in ScoreBaoXiangs, and a negative one means that it
        // belongs to no chest. The array needs a place for each number that the server sends.
        foreach (var chest in packs.Select(ItemTaskInfo.of).Where(static info => info.chest >= 0))
        {
            ScoreBaoXiangs[chest.chest].ShowUI(chest);
        }
    }

    /// <summary>
    /// Draws from dailyTasks as it is when this runs, so a delayed call shows the newest answer
    /// even if another came during the wait.
    /// </summary>
    private void showTasks() => tasks.Fill(
        dailyTasks.Select(ItemTaskInfo.of).Where(static info => info.isTask && info.cashstatus_ is >= ItemTaskInfo.Claimable and <= ItemTaskInfo.Delayed)
            .OrderBy(static info => info.order),
        static (ShowItemTaskInfo row, ItemTaskInfo info) => row.ShowUI(info), static info => info.type_);

    private static void celebrate(string picture, int count)
    {
        // A chest may give only one of the two rewards; the one with a count of 0 shows no effect.
        if (count > 0)
        {
            UI_TolvManager.ShowEffectContent("UsrAtlas_1", picture, Texts.Get(picture + "selfName"), count, null);
        }
    }

    /// <summary>
    /// Each call waits by itself, so two quick claims run their steps one after the other, each
    /// DelayTime after its own answer.
    /// </summary>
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
