namespace Ostrel.Game;

/// <summary>An activity as a list of steps, each with how far one has come.</summary>
public class ActMainNormalManager : Component
{
    /// <summary>Whatever stands further down is out of sight at first.</summary>
    private const int StepsInSight = 3;

    public Label activityTime, activityInfo;
    public RecordList grid;
    public ScrollView scroll;
    public TweenAlpha fade;

    public void ShowUI(ActMaininfo info)
    {
        var activity = info.activity!;
        activityTime.Text = ActivityManager.TimeProcess(activity);
        activityInfo.Text = Markup.Literal(activity.desc_);
        grid.Fill(info.steps, (ItemActNormalModelCtl row, ActivityDetailPack step) => row.ShowUI(info, step));
    }

    /// <summary>The list comes into view, and goes on to the first reward that waits.</summary>
    public IEnumerator GotoUnReceived(ActMaininfo info)
    {
        scroll.Reset();
        fade.Restart();
        yield return null;
        var first = info.steps.TakeWhile(static step => step.cashstatus_ != ActMaininfo.Claimable).Count();
        if (first >= StepsInSight && first < grid.Count)
        {
            var hidden = scroll.Content.Height - scroll.Panel.Area.Height;
            scroll.GlideBy(new Vector2(0, Math.Min(first * grid.Need<GridLayout>().Cell.Y, Math.Max(0, hidden))));
        }
    }
}
