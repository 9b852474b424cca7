/*
 * Draws one achievement from its ItemAchievementInfo: texts, progress, prize and the state of its
 * claim. Info keeps what was drawn last and is unset until ShowUI has run.
 */
namespace Ostrel.Game;

/// <summary>An achievement with its prize.</summary>
public class ShowItemAchievementInfo : Component
{
    private const float ClaimedAlpha = 0.5f;

    public Label Labelachieve, LabelFinishedProgress, LabelReward;
    public SceneObject BtnLingqu, LabelAchiveUnComplete, BtnLingqued;
    public ProgressBar progressBar;
    public Image DiamondIcon, picture;

    public ItemAchievementInfo Info { get; private set; }

    public void ShowUI(ItemAchievementInfo info)
    {
        Info = info;
        var progress = new TaskProgress(info.finishedTask, info.AllWillFinishedTask);
        Labelachieve.Text = info.title;
        picture.Picture = info.picture;
        LabelFinishedProgress.Text = info.target.Replace("{0}", progress.ToString());
        progressBar.Value = progress.share;
        LabelReward.Text = UIManager.amount(info.rewardDiamond);
        Need<Widget>().Alpha = info.isLingqu ? ClaimedAlpha : 1;
        BtnLingqued.Active = info.isLingqu;
        // Exactly one of the three objects shows. Claimed comes first, so a claimed achievement
        // with a full count shows BtnLingqued and no longer BtnLingqu.
        BtnLingqu.Active = !info.isLingqu && progress.isDone;
        LabelAchiveUnComplete.Active = !info.isLingqu && !progress.isDone;
    }

    /// <summary>Until the list has come anew.</summary>
    public void ShowClaimed() => (BtnLingqu.Active, BtnLingqued.Active) = (false, true);
}
