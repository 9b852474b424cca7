/*
 * Sells a pack and lets the buyer collect it. The goods of all steps are shown together, but the
 * state is read from the first step alone. ClickToBuy offers the first product, and ClickToGet
 * claims the first step.
 */
namespace Ostrel.Game;

/// <summary>A pack of goods that is bought, and then collected.</summary>
public class wnd_ActivityChild_NewYearGift_Ctl : UI_ActivityPurchase
{
    public SceneObject BtnPress, cangetBtn, isGetedbtn;
    public Label price;

    /// <summary>What is in the pack.</summary>
    public RecordList grid;

    protected override SpecialActivity kind => SpecialActivity.NewYearGift;

    public void ClickToBuy() => buy(0);

    public void ClickToGet() => claim(steps.First());

    protected override void updateData(ActivityPack activity)
    {
        base.updateData(activity);
        grid.Fill(steps.SelectMany(static step => step.sendgoods_ ?? []).Select(RewardInfo.of).Where(static reward => reward != null),
            static (ItemMailRewardGoodCtl cell, RewardInfo reward) => cell.ShowUI(reward));
        // Without steps this is null, which equals none of the states, so all three objects stay
        // hidden.
        var status = steps.FirstOrDefault()?.cashstatus_;
        // An unknown first product hides the button and leaves the price empty.
        BtnPress.Active = status == ActMaininfo.Unfinished && productPack is [not null, ..];
        cangetBtn.Active = status == ActMaininfo.Claimable;
        isGetedbtn.Active = status == ActMaininfo.Claimed;
        price.Text = productPack is [{ } product, ..] ? string.Format(Texts.Get("special.buyfor"), UI_Controler_DiamondMall.price(product.price_)) : "";
    }
}
