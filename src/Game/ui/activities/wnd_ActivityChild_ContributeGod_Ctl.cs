namespace Ostrel.Game;

/// <summary>What is given here comes back day by day, and more.</summary>
public class wnd_ActivityChild_ContributeGod_Ctl : UI_ActivityPurchase
{
    /// <summary>For the three sums that one can give.</summary>
    public Button[] buttons = [];
    public Label[] prices = [], numbers = [];

    /// <summary>The days.</summary>
    public RecordList grid;

    protected override SpecialActivity kind => SpecialActivity.ContributeGod;

    public void Buy_1() => give(0);

    public void Buy_2() => give(1);

    public void Buy_3() => give(2);

    /// <summary>Days as they will look, for whoever works on the window.</summary>
    public void ShowGoods(int days) => grid.Fill(Enumerable.Range(1, days), static (wnd_Act_ContributeGod_Item_Ctl row, int day) => row.ShowUI(
        new ActivityDetailPack { detailid_ = (byte)day, rate_ = 10, cashstatus_ = ActMaininfo.Claimable }, Texts.Get("special.gods.income"), Texts.Get("special.gods.day"), null));

    /// <summary>Lets the last thing be seen before the window goes.</summary>
    [NoCaller("the window closes with its own button")]
    public IEnumerator DesWndDelay()
    {
        yield return Wait.Seconds(1);
        UI_PrefabMgr.destroyWnd(WND.ACTIVITYCHILD_CONTRIBUTEGOD);
    }

    protected override void updateData(ActivityPack activity)
    {
        base.updateData(activity);
        foreach (var (i, product) in productPack.Take(buttons.Length).Index())
        {
            prices[i].Text = product == null ? "" : UI_Controler_DiamondMall.price(product.price_);
            numbers[i].Text = $"{product?.number_}";
            buttons[i].Need<Widget>().Grey = activity.purchased_ != 0;
        }

        var words = (activity.detaildesc_ ?? "").Split('|');
        grid.Fill(steps, (wnd_Act_ContributeGod_Item_Ctl row, ActivityDetailPack step) => row.ShowUI(step, words[0], words[^1], () => claim(step)),
            static step => step.detailid_);
    }

    private void give(int place)
    {
        if (activity?.purchased_ == 0)
        {
            buy(place);
        }
        else
        {
            UI_ErrorNotice.OnNotice(Texts.Get("ActivityProductAlreadyBuy"));
        }
    }
}
