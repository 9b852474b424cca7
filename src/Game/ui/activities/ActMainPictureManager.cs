namespace Ostrel.Game;

/// <summary>An activity with a picture, and a gift for each of its steps.</summary>
public class ActMainPictureManager : Component
{
    public Label Title, Time, Detail;
    public RecordList grid;

    public void ShowUI(ActMaininfo info)
    {
        var activity = info.activity!;
        Title.Text = Markup.Literal(activity.detaildesc_);
        Time.Text = ActivityManager.TimeProcess(activity);
        Detail.Text = Markup.Literal(activity.desc_);
        grid.Fill(info.steps, (ItemActPerDayRechargeCtl row, ActivityDetailPack step) => row.ShowUI(info, step));
    }
}
