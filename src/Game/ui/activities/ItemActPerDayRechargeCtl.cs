/*
 * Shows one step of an activity as a title, a row of rewards and markers for its state. ShowUI has
 * to run first, because it stores the two numbers that AcquireClicked hands to the ActivityManager
 * among the ancestors. Without such an ancestor a press only makes its sound.
 */
namespace Ostrel.Game;

/// <summary>A step of an activity: what it brings, and whether one can have it.</summary>
public class ItemActPerDayRechargeCtl : Component
{
    public RecordList grid;
    public Label title;
    public SceneObject UnReach, Reached, Received;

    private int activityNumber;
    private byte itemNumber;

    public virtual void ShowUI(ActMaininfo info, ActivityDetailPack step)
    {
        (activityNumber, itemNumber) = (info.activity!.id_, step.detailid_);
        title.Text = string.Format(Texts.Get("activities.gift"), step.detailid_);

        // A chest keeps to itself what is in it.
        var rewards = step.isopenchest_ != 0 ? [RewardInfo.chest] : (step.sendgoods_ ?? []).Select(RewardInfo.of).OfType<RewardInfo>();
        // OfType has dropped the goods for which RewardInfo.of gave null, so there can be fewer
        // cells than entries in sendgoods_.
        grid.Fill(rewards, (ItemMailRewardGoodCtl cell, RewardInfo reward) =>
        {
            cell.titleBaoxiang = info.actName;
            cell.ShowUI(reward);
        });
        UnReach.Active = step.cashstatus_ == ActMaininfo.Unfinished;
        Reached.Active = step.cashstatus_ == ActMaininfo.Claimable;
        Received.Active = step.cashstatus_ == ActMaininfo.Claimed;
    }

    public void AcquireClicked()
    {
        SoundHelper.PlaySoundClick();
        Object.GetInAncestors<ActivityManager>()?.Claim(activityNumber, itemNumber);
    }
}
