/*
 * Draws one row of the task list from an ItemTaskInfo, for daily tasks and cards alike. The kind
 * decides the reward and whether days or progress are shown; cashstatus_ decides which button or
 * mark appears. Info keeps what was drawn last and is unset until ShowUI has run.
 */
namespace Ostrel.Game;

/// <summary>A task of the day with its reward and what can be done about it now.</summary>
public class ShowItemTaskInfo : Component
{
    private const float ClaimedAlpha = 0.5f;
    private const string Diamonds = "zuanshitubiao", Souls = "jingpo";

    public Image splRewardTypeIco, TaskImage;
    public Label LabelTask, LabelRemainDay, LabelFinishedProgress, LabelReward;
    public SceneObject BtnLingqu, GoBtnTaskGoComplete, BtnLingqued, LabelTaskLingquDelay;

    /// <summary>In place of the way there, for what is done in passing.</summary>
    public SceneObject unfinished;
    public ProgressBar progressBar;

    public ItemTaskInfo Info { get; private set; }

    public void ShowUI(ItemTaskInfo info)
    {
        Info = info;
        TaskImage.Picture = info.picture;
        splRewardTypeIco.Picture = info.isCard ? Diamonds : Souls;
        LabelReward.Text = UIManager.amount(info.isCard ? info.rewardDiamond : info.rewardJingPo);
        LabelTask.Text = Markup.Literal(info.name);

        // A card with 5 days left shows the days and hides bar and count. A card with 0 days, like
        // any task, shows its progress instead.
        var daysLeft = info.isCard && info.remainingdays_ > 0;
        LabelRemainDay.Object.Active = daysLeft;
        LabelRemainDay.Text = string.Format(Texts.Get("TaskRemainDay"), info.remainingdays_);
        progressBar.Object.Active = LabelFinishedProgress.Object.Active = !daysLeft;
        var progress = new TaskProgress(info.finishedTask, info.targetTask);
        LabelFinishedProgress.Text = string.Format(Texts.Get("TaskProgress"), progress);
        progressBar.Value = progress.share;

        Need<Widget>().Alpha = info.cashstatus_ == ItemTaskInfo.Claimed ? ClaimedAlpha : 1;
        var leadsSomewhere = UI_Achievement_Manager.LeadsSomewhere(info);
        // At most one of these five shows, as each needs its own status and Unfinished is split by
        // leadsSomewhere. A status outside the four known ones shows none.
        BtnLingqu.Active = info.cashstatus_ == ItemTaskInfo.Claimable;
        GoBtnTaskGoComplete.Active = info.cashstatus_ == ItemTaskInfo.Unfinished && leadsSomewhere;
        unfinished.Active = info.cashstatus_ == ItemTaskInfo.Unfinished && !leadsSomewhere;
        BtnLingqued.Active = info.cashstatus_ == ItemTaskInfo.Claimed;
        LabelTaskLingquDelay.Active = info.cashstatus_ == ItemTaskInfo.Delayed;
    }

    /// <summary>Until the list has its new order.</summary>
    public void ShowClaimed() => (BtnLingqu.Active, BtnLingqued.Active) = (false, true);
}
