/*
 * Base for activities that are paid for and then hand out goods step by step. Subclasses call buy
 * with a place in productPack, which only opens an offer, or claim with a step, which ends in
 * ActivityGodResponse. Both work on the activity that Refresh stored last.
 */
using ProductOrderType = Ostrel.Game.UI_Controler_DiamondMall.ProductOrderType;

namespace Ostrel.Game;

/// <summary>An activity that is bought for money, and then pays out.</summary>
public abstract class UI_ActivityPurchase : UI_ActivityChild
{
    public Label ActTimeInfo, ActDetailInfo;

    protected IEnumerable<ActivityDetailPack> steps => activity?.detaillist_ ?? [];

    /// <summary>What is for sale; none for a product that the game doesn't know.</summary>
    protected ProductPack?[] productPack => [.. (activity?.productidlist_ ?? []).Select(UI_Controler_DiamondMall.GetProductPackById)];

    protected override void updateData(ActivityPack activity)
    {
        base.updateData(activity);
        ActTimeInfo.Text = ActivityManager.TimeProcess(activity);
        ActDetailInfo.Text = Markup.Literal(activity.desc_);
    }

    protected void buy(int place)
    {
        SoundHelper.PlaySoundClick();
        // A place past the end and an unknown product both give null here, so nothing is offered.
        if (activity != null && productPack.ElementAtOrDefault(place) is { } product)
        {
            UI_ControlerSelfBuyConfirm.Offer(product, ProductOrderType.kActivity, Markup.Literal(activity.name_));
        }
    }

    protected void claim(ActivityDetailPack step)
    {
        SoundHelper.PlaySoundClick();
        if (activity != null)
        {
            this.ActivityGodHelper(activity.id_, step.detailid_, ActivityGodResponse);
        }
    }

    private void ActivityGodResponse(CashActivity.Answer answer)
    {
        // Looked up by id, since a refresh may have replaced the activity while the answer was on
        // its way.
        if (steps.FirstOrDefault(step => step.detailid_ == answer.detailID) is not { } step)
        {
            return;
        }

        step.cashstatus_ = ActMaininfo.Claimed;
        Refresh();
        UI_BoxEffectManager.Show([.. answer.goods ?? []], inChest: false);
    }
}
