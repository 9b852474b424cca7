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

    protected override void updateData()
    {
        base.updateData();
        foreach (var (i, product) in productPack.Take(buttons.Length).Index())
        {
            prices[i].Text = product == null ? "" : UI_Controler_DiamondMall.price(product.price_);
            numbers[i].Text = $"{product?.number_}";
            buttons[i].Get<Widget>().Grey = activity.purchased_ != 0;
        }

        var words = (activity.detaildesc_ ?? "").Split('|');
        grid.Fill(steps, (wnd_Act_ContributeGod_Item_Ctl row, ActivityDetailPack step) => row.ShowUI(step, words[0], words[^1], () => claim(step)));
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
