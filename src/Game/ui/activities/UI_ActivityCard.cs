namespace Ostrel.Game;

/// <summary>The way to a special activity. It is there while the activity runs.</summary>
public class UI_ActivityCard : Component
{
    private const byte Claimable = ActMaininfo.Claimable;

    public Label title, note;

    /// <summary>Something waits there that costs nothing.</summary>
    public SceneObject dot;

    public void ShowUI(ActivityPack? activity)
    {
        Object.Active = activity != null;
        Object.Parent!.Get<Arrangement>()?.LayOut();
        if (activity == null)
        {
            return;
        }

        title.Text = Markup.Literal(activity.name_);
        note.Text = Markup.Literal(activity.desc_);
        dot.Active = (SpecialActivity)activity.type_ == SpecialActivity.GainLottery
            ? activity.purchased_ == 0
            : activity.detaillist_?.Any(static step => step.cashstatus_ == Claimable) == true;
    }
}
