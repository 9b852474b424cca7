/*
 * Runs a lottery with a free draw. ClickedLoopOnce starts it through the base class, which calls
 * show once the answer has come. Either the server's data or a shown draw sets drawn, which
 * decides between the button and its replacement.
 */
namespace Ostrel.Game;

/// <summary>A draw that costs nothing and comes again another day.</summary>
public class wnd_ActivityChild_GainLottery_Ctl : UI_ActivityLottery
{
    private const byte Free = 1;

    public Label ActTimeInfo, ActDetailInfo;
    public Button BtnPress;

    /// <summary>In place of the button when the draw is used up.</summary>
    public SceneObject RefuseBtn;

    /// <summary>
    /// Only ever set, so a later refresh with purchased_ at 0 doesn't bring the button back in this
    /// window.
    /// </summary>
    private bool drawn;

    protected override SpecialActivity kind => SpecialActivity.GainLottery;

    protected override void updateData(ActivityPack activity)
    {
        base.updateData(activity);
        ActTimeInfo.Text = Markup.Literal(activity.timedesc_);
        ActDetailInfo.Text = Markup.Literal(activity.desc_);
        drawn |= activity.purchased_ != 0;
        var levels = (activity.detaildesc_ ?? "").Split('|');
        var places = (activity.detaillist_ ?? []).SelectMany(static step => step.sendgoods_ ?? []);
        // Levels are matched to goods by position across all steps; goods beyond the last level
        // get an empty label.
        grid.Fill(places.Select((goods, i) => (RewardInfo.of(goods), levels.ElementAtOrDefault(i) ?? "")),
            static (ItemMailRewardGoodCtl cell, (RewardInfo? Reward, string Level) place) =>
            {
                cell.ShowUI(place.Reward);
                cell.Object.Child("Prize")!.Need<Label>().Text = Markup.Literal(place.Level);
            });
        updateButtons();
    }

    public void ClickedLoopOnce()
    {
        SoundHelper.PlaySoundClick();
        spin(Free);
    }

    protected override void updateButtons()
    {
        BtnPress.Object.Active = !drawn;
        BtnPress.Usable = !isSpinning;
        RefuseBtn.Active = drawn;
    }

    protected override IEnumerator show(int normalIndex, int bigIndex, LinkedList<GoodsPack> normalGoods, LinkedList<GoodsPack> bigGoods)
    {
        drawn = true;
        updateButtons();
        var places = grid.Count;
        // With 8 places and normalIndex 3 there are 11 steps, the last 7 slowed; the final one is
        // 10 % 8 = 2, the third cell.
        yield return run(places + normalIndex, places - 1, places, step => step % places);
        yield return hand(normalGoods);
        yield return hand(bigGoods);
    }
}
