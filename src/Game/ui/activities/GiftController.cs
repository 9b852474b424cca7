namespace Ostrel.Game;

/// <summary>Where codes are turned into gifts.</summary>
public class GiftController : Component
{
    /// <summary>The gifts come one after another.</summary>
    private const float StepSeconds = 0.3f;

    private const float DoubleTapSeconds = 1;

    /// <summary>None while the page isn't there.</summary>
    public static GiftController? instance;

    public InputField InputGiftCode;
    public SceneObject GoRootGiftList;

    /// <summary>Unfolds it.</summary>
    public TweenScale opening;
    public RecordList gridGift;
    public Label LabelTitle;

    /// <summary>When the gifts have come.</summary>
    private float given;

    private static UI_TolvManager hub => UI_TolvManager._instance;

    public void OnGiftOkClicked()
    {
        // The second half of a double tap would ask for the gift that the first has just brought.
        if (GoRootGiftList.Active && Frame.RealTime < given + DoubleTapSeconds)
        {
            return;
        }

        SoundHelper.PlaySoundClick();
        var code = InputGiftCode.Text;
        if (string.IsNullOrWhiteSpace(code))
        {
            hub.ToastInfo(Texts.Get("ChatNullToast"));
            return;
        }

        this.Ask(new CashGiftCode(LogicTime.frameCount, Lobby.Me, code), gift => cashGiftPackRes(code, gift));
    }

    /// <summary>The next code may be typed already.</summary>
    public void OnGiftCloseClicked() => GoRootGiftList.Active = false;

    /// <summary>1 begins anew; 2 to 4 say why there is no gift: too late, taken already, no such code.</summary>
    public void SetSecondContent(int who)
    {
        switch (who)
        {
            case 1:
                InputGiftCode.Text = ActivityManager.newInstallAppGift ?? "";
                break;
            case 2:
                refuse("RedeemCodeOutOfDate");
                break;
            case 3:
                refuse("RedeemCodeRedeemed");
                break;
            case 4:
                refuse("RedeemCodeInvalid");
                break;
        }
    }

    protected override void OnCreated()
    {
        instance = this;
        GoRootGiftList.Active = false;
    }

    protected override void OnDestroyed() => instance = null;

    private static void refuse(string why) => UIManager.CreatMessageBox(false, Texts.Get(why), null, 1);

    private void cashGiftPackRes(string code, CashGiftCode.Answer gift)
    {
        if (string.Equals(code.Trim(), ActivityManager.newInstallAppGift, StringComparison.OrdinalIgnoreCase))
        {
            Object.GetInAncestors<ActivityManager>()?.CancelGift();
        }

        // Whoever has used another one first finds his own filled in again.
        SetSecondContent(1);
        LabelTitle.Text = Markup.Literal(gift.giftName);
        if (gift.goods == null)
        {
            return;
        }

        GoRootGiftList.Active = true;
        opening.Restart();
        given = Frame.RealTime;

        // Few stand in the middle. More than fit begin at the left, and can be drawn along.
        List<RewardInfo> rewards = [.. gift.goods.Select(RewardInfo.of).OfType<RewardInfo>()];
        var row = gridGift.Need<ScrollView>();
        row.Start = rewards.Count * gridGift.Need<GridLayout>().Cell.X > row.Panel.Size.X ? Pivot.Left : Pivot.Centre;
        gridGift.Fill<(int, RewardInfo), ItemMailRewardGoodCtl>(rewards.Index(), show);
    }

    private void show(ItemMailRewardGoodCtl cell, (int Place, RewardInfo Reward) gift)
    {
        cell.ShowUI(gift.Reward);
        var arrival = cell.Need<TweenScale>();
        arrival.Delay = given + (gift.Place + 1) * StepSeconds - Frame.RealTime;
        if (arrival.Delay > 0)
        {
            arrival.Restart();
            return;
        }

        // It comes into view because the player draws the row along.
        arrival.Stop();
        cell.Object.LocalScale = Vector3.One;
    }
}
