/*
 * Lists the offers of the chosen tab and sells one of them through a dialog. A click on a card
 * arrives in OnItemClicked, which keeps the offer in chosen and starts with a count of 1. Plus,
 * minus and maximum change the count, and the pay buttons check the total before BuyGoods is sent.
 * The answer turns the dialog from its confirming part to its result. What the dialog does rests
 * on chosen, so OnItemClicked has to come before it.
 */
namespace Ostrel.Game;

/// <summary>Sells seeds, stones and props, for diamonds or spirit souls.</summary>
public class UI_Controler_ShoppingMall : Tool_MainTab_Btn
{
    private const int SeedPage = 0, StonePage = 1;
    private const int MostByPlus = 1000;

    /// <summary>Fewer things than that stand in the middle.</summary>
    private const int FullList = 6;

    private const int TapsForHint = 3;
    private const float HoldDelay = 0.5f, HoldStep = 0.1f;

    /// <summary>What the server praises; it comes with the login.</summary>
    public static LinkedList<GoodsPack>? hotSaleList => Session.Current.Part<ServerOffer>().settings.hotsalegoods_;

    public RecordList gd;
    public ScrollView scl;
    public TweenAlpha sclRootTweenAlpha;

    public SceneObject goDialog, goDlgSub_Confirm, goSuccessBuy, goDlgOkJinPoBtn;
    public Image dlgIco, splSuccessBuy;
    public GoodsEffect goDlgIcoEffect, goDlgIcoEffectSuccess;

    /// <summary>Diamonds, where souls do as well.</summary>
    public Label dlgOrDiamonds;
    public Label dlgName, dlgDiscription, dlgNum, dlgOkBtnLable, dlgOkJinPoBtnLabel, lblSuccessBuy;

    private GoodsOffer[] shown = [];
    private GoodsOffer chosen;
    private int count = 1;

    private HeldSteps steps;

    /// <summary>Taps on the same button one after another; below 0 the player knows the hint.</summary>
    private int plusClickTimes, minusClickTimes;

    private static UI_ShoppingCenter_Manager? centre => UI_PrefabMgr.getWndComponent<UI_ShoppingCenter_Manager>(WND.SHOPPINGCENTER);

    /// <summary>
    /// Widened before the multiplication, so that a high price times a count of up to 1000 can't
    /// overflow an int.
    /// </summary>
    private long diamonds => (long)count * chosen.diamonds;

    private long spiritSouls => (long)count * chosen.spiritSouls;

    public override void Out_OnTabClick(int idx)
    {
        GoodsOffer[][] groups = idx switch
        {
            SeedPage => [GoodsOffer.seeds],
            StonePage => [GoodsOffer.stones, GoodsOffer.props],
            _ => [],
        };
        // Each group is sorted by itself, so on the StonePage a hot prop still comes after all the
        // stones.
        shown = [.. groups.SelectMany(hotFirst)];
        scl.Start = groups.Sum(static group => group.Length) < FullList ? Pivot.Centre : Pivot.Left;
        gd.Fill<GoodsOffer>([], static (_, _) => { });
        refresh();
        sclRootTweenAlpha.Restart();
        sclRootTweenAlpha.Need<TweenPosition>().Restart();
    }

    public override void Out_OnTabClickPrev(int idx) => gd.Fill<GoodsOffer>([], static (_, _) => { });

    public void OnItemClicked(GoodsOffer offer)
    {
        chosen = offer;
        (plusClickTimes, minusClickTimes) = (0, 0);
        steps.Release();
        dlgIco.Picture = splSuccessBuy.Picture = offer.name;
        goDlgIcoEffect.ShowGoods(offer.name);
        goDlgIcoEffectSuccess.ShowGoods(offer.name);
        (dlgName.Text, dlgDiscription.Text) = (offer.title, offer.description);
        // With a price in souls, the soul button and the parent of dlgOrDiamonds appear; without
        // one, only the parent of dlgOkBtnLable does. So there is one way to pay with diamonds in
        // either case.
        goDlgOkJinPoBtn.Active = dlgOrDiamonds.Object.Parent!.Active = offer.spiritSouls > 0;
        dlgOkBtnLable.Object.Parent!.Active = offer.spiritSouls <= 0;
        setCount(1);
        (goDlgSub_Confirm.Active, goSuccessBuy.Active) = (true, false);
        goDialog.Active = true;
        centre?.CloseCollider();
    }

    /// <summary>The box has been seen to close.</summary>
    public void OnConfirmDialogCloseEffectFinished()
    {
        goDialog.Active = false;
        centre?.OpenCollider();
    }

    public void OnDlgPlusClicked() => steps.Tap(1);

    public void OnDlgMinusClicked() => steps.Tap(-1);

    public void OnDlgPlusPress() => steps.Hold(1);

    public void OnDlgMinusPress() => steps.Hold(-1);

    public void OnDlgRelease() => steps.Release();

    public void OnConfirmDlgMaxBtnClicked()
    {
        (plusClickTimes, minusClickTimes) = (0, 0);
        // Reckoned from diamonds alone, and kept between 1 and 99: 250 diamonds at 20 each give
        // 12, and an empty purse still gives 1. Plus can go beyond this, up to MostByPlus.
        setCount(chosen.affordable);
    }

    public void OnDlgOkClicked()
    {
        if (UIManager.CheckDiamondEnough(diamonds))
        {
            buy(GoodsAction.ByDiamonds);
        }
        else
        {
            UI_ShoppingCenter_Manager.offerDiamonds(GoodsOffer.tooDear("AccountCanNotAffordDiamond", diamonds));
        }
    }

    public void OnDlgOkJinPoBtnClicked()
    {
        // An offer without a price in souls ends in the notice, rather than being ordered for 0
        // souls.
        if (chosen.spiritSouls > 0 && UIManager.CheckdSpiritsoulEnough(spiritSouls))
        {
            buy(GoodsAction.BySpiritSouls);
        }
        else
        {
            UIManager.CreatMessageBox(false, Texts.Get("EC_Spiritsoul_Not_Enough"), null, 1);
        }
    }

    public void OnSuccessBuyOkClicked() => goDialog.Need<EffectBkgInAndOut>().ShowEffectOut();

    protected override void OnCreated()
    {
        steps = new HeldSteps(step, HoldDelay, HoldStep, 0);
        InitTabs(SeedPage);
    }

    protected override void OnUpdate() => steps.Update();

    /// <summary>
    /// Offers without a price in diamonds are left out. Sorting by a bool in descending order puts
    /// the hot ones first, and as the sort is stable, the others keep their order.
    /// </summary>
    private static IEnumerable<GoodsOffer> hotFirst(GoodsOffer[] offers) => offers.Where(static offer => offer.diamonds > 0).OrderByDescending(isHot);

    /// <summary>
    /// Both id and type must match. Before there is a list, the comparison with true makes
    /// everything not hot.
    /// </summary>
    private static bool isHot(GoodsOffer offer) => hotSaleList?.Any(goods => goods.id_ == offer.id && goods.type_ == (byte)offer.type) == true;

    private void refresh() => gd.Fill(shown, (UI_ItemShoppingMall card, GoodsOffer offer) => card.Show(offer, isHot(offer), this));

    private void step(int way)
    {
        // Steps that would leave 1 to 1000 end here, before the taps are counted, so minus at a
        // count of 1 changes nothing and brings no hint.
        if (count + way is < 1 or > MostByPlus)
        {
            return;
        }

        if (way > 0)
        {
            minusClickTimes = 0;
            hintAfterTaps(ref plusClickTimes, "LongPressAdd");
        }
        else
        {
            plusClickTimes = 0;
            hintAfterTaps(ref minusClickTimes, "LongPressMinus");
        }

        setCount(count + way);
    }

    /// <summary>
    /// The third step in one direction shows the hint. The counter then falls to int.MinValue, so
    /// it won't reach 3 again until a step the other way, the maximum button or another offer sets
    /// it back to 0.
    /// </summary>
    private static void hintAfterTaps(ref int taps, string hint)
    {
        if (++taps == TapsForHint)
        {
            taps = int.MinValue;
            UI_ErrorNotice.OnNotice(Texts.Get(hint));
        }
    }

    /// <summary>
    /// Changes to the count go through here, so that the number and both totals stay in step. The
    /// field has to be set before the labels, because diamonds and spiritSouls are worked out from
    /// it.
    /// </summary>
    private void setCount(int count)
    {
        this.count = count;
        dlgNum.Text = $"{count}";
        dlgOkBtnLable.Text = dlgOrDiamonds.Text = UIManager.priced("shop.buy", "icon_diamond", diamonds);
        dlgOkJinPoBtnLabel.Text = UIManager.priced("shop.buy", "jingpo", spiritSouls);
    }

    private void buy(byte payment) =>
        this.Ask(new BuyGoods(LogicTime.frameCount, Lobby.Me, (short)chosen.type, chosen.id, count, payment), MyBuyPropResult);

    private void MyBuyPropResult(BuyGoods.Answer bought)
    {
        steps.Release();
        // The quantity in the answer only decides between failure and success; the number in the
        // text is the count of the dialog.
        lblSuccessBuy.Text = bought.quantity < 1 ? Texts.Get("MallBuyFail") : string.Format(Texts.Get("MallBuySuccessTag"), count);
        (goDlgSub_Confirm.Active, goSuccessBuy.Active) = (false, true);
        goSuccessBuy.Need<TweenScale>().Restart();
        // The cards colour their prices by what the player can pay, which a purchase may have
        // changed.
        refresh();
    }
}
