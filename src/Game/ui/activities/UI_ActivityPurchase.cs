using ProductOrderType = Ostrel.Game.UI_Controler_DiamondMall.ProductOrderType;

namespace Ostrel.Game;

/// <summary>An activity that is bought for money, and then pays out.</summary>
public abstract class UI_ActivityPurchase : UI_ActivityChild
{
    public Label ActTimeInfo, ActDetailInfo;

    protected IEnumerable<ActivityDetailPack> steps => activity?.detaillist_ ?? [];

    /// <summary>What is for sale; none for a product that the game doesn't know.</summary>
    protected ProductPack?[] productPack => [.. (activity?.productidlist_ ?? []).Select(UI_Controler_DiamondMall.GetProductPackById)];

    protected override void OnCreated()
    {
        base.OnCreated();
        Listen(() => ref PlayerDelegate.Instance.cashActivitiesResponse, cashActivitiesResponse);
    }

    protected override void updateData(ActivityPack activity)
    {
        base.updateData(activity);
        ActTimeInfo.Text = ActivityManager.TimeProcess(activity);
        ActDetailInfo.Text = Markup.Literal(activity.desc_);
    }

    protected void buy(int place)
    {
        SoundHelper.PlaySoundClick();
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
            ActivitySendCmdHelper.ActivityGodHelper(activity.id_, step.detailid_);
        }
    }

    private void cashActivitiesResponse(int activityID, byte detailID, byte cashStatus, LinkedList<GoodsPack>? goodsPacks, LinkedList<GoodsPack> baoXiangGoods)
    {
        if (!ActivitySendCmdHelper.isFirst(ref hub.ActivityGodResponse) || activityID != activity?.id_
            || steps.FirstOrDefault(step => step.detailid_ == detailID) is not { } step)
        {
            return;
        }

        step.cashstatus_ = ActMaininfo.Claimed;
        Refresh();
        UI_BoxEffectManager.Show([.. goodsPacks ?? []], inChest: false);
    }
}
