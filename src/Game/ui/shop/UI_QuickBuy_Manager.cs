/*
 * Sells one goods item for diamonds in a small window of three panels, of which show leaves only
 * the given one active. The caller sets goodsName before ShowUI, which looks the offer up by it
 * and opens either the confirm panel or the too-dear one. The plus, minus and max buttons change
 * count, and total and the labels follow from it. OK checks the price, sends the purchase and sets
 * bussy, which keeps the count and the OK button still until MyBuyPropResult or OnUpdate clears
 * it.
 */
namespace Ostrel.Game;

/// <summary>Sells the one thing that is missing where the player is, without a way through the shop.</summary>
public class UI_QuickBuy_Manager : UI_Window
{
    /// <summary>
    /// Bounds the steps by plus and minus only; the max button takes offer.affordable as it comes.
    /// </summary>
    private const int MostByPlus = 999;

    public static UI_QuickBuy_Manager? _instance;

    public string goodsName = "";

    public SceneObject bkg, goDlgSub_Confirm, goDlgSub_CanNotAfford, goDlgCanNotAffordNo, goSuccessBuy;
    public Image dlgIco, splSuccessBuy;
    public GoodsEffect goDlgIcoEffect, goDlgIcoEffectSuccess;
    public Label dlgName, LabelGoodsDes, dlgPrice, dlgNum, dlgOkBtnLable, goDlgCanNotAffordTitle, goDlgCanNotAffordYes, lblSuccessBuy;

    /// <summary>Nothing that is sold has the name.</summary>
    private GoodsOffer? offer;
    private int count = 1;

    /// <summary>A purchase waits for its answer.</summary>
    private bool bussy;

    private HeldSteps steps;

    public delegate void NotifyBuySucess();

    /// <summary>It is his, however he closes the window.</summary>
    public event NotifyBuySucess? notityBuySuc;

    /// <summary>There is a way to the shop, and diamonds at its end. From a room it would lead away from those who wait there for a battle.</summary>
    private static bool isShopNear => !inBattle && UI_PrefabMgr.getCurState() != UISTATE.READY && UI_Controler_DiamondMall.isOpen;

    private static bool inBattle => UI_PrefabMgr.getCurState() == UISTATE.BATTLE;

    /// <summary>
    /// Widened before the multiplication, because 999 pieces at 3,000,000 make 2,997,000,000, which
    /// no int holds. Without an offer it is 0.
    /// </summary>
    private long total => (long)count * (offer?.diamonds ?? 0);

    public void ShowUI()
    {
        // The last match wins, so outside a battle a stone goes before a prop of the same name.
        // Offers with a price of 0 are passed over.
        this.offer = (inBattle ? GoodsOffer.props : [.. GoodsOffer.props, .. GoodsOffer.stones]).LastOrDefault(offer => offer.name == goodsName && offer.diamonds > 0);
        if (this.offer == null)
        {
            Logger.Log($"nobody sells '{goodsName}'");
            Close();
            return;
        }

        dlgIco.Picture = splSuccessBuy.Picture = this.offer.name;
        goDlgIcoEffect.ShowGoods(this.offer.name);
        goDlgIcoEffectSuccess.ShowGoods(this.offer.name);
        (dlgName.Text, LabelGoodsDes.Text, dlgPrice.Text) = (this.offer.title, this.offer.description, UIManager.amount(this.offer.diamonds));
        // Has to come before the check below, since total still reckons with the count of the
        // previous showing until then.
        setCount(1);
        if (UIManager.CheckDiamondEnough(total))
        {
            show(goDlgSub_Confirm);
        }
        else
        {
            sayTooDear();
        }
    }

    public void OnDlgPlusClicked() => steps.Tap(1);

    public void OnDlgMinusClicked() => steps.Tap(-1);

    public void SelfPlusPress() => steps.Hold(1);

    public void SelfMinusPress() => steps.Hold(-1);

    public void SelfRelease() => steps.Release();

    public void OnConfirmDlgMaxBtnClicked()
    {
        if (!bussy)
        {
            setCount(offer?.affordable ?? 1);
        }
    }

    public void OnDlgOkClicked()
    {
        if (bussy || offer == null)
        {
            return;
        }

        // ShowUI checked the price of one piece only, and the count may have grown since.
        if (!UIManager.CheckDiamondEnough(total))
        {
            sayTooDear();
            return;
        }

        // Relies on WND.CACHEROTATE being visible as long as the purchase waits: OnUpdate clears
        // bussy in the first frame without that window.
        bussy = true;
        this.Ask(new BuyGoods(LogicTime.frameCount, Lobby.Me, (short)offer.type, offer.id, count, GoodsAction.ByDiamonds), MyBuyPropResult);
    }

    public void OnCanNotAffordDlgOkClicked()
    {
        // The same condition by which sayTooDear labels this button, so it does what it says:
        // close, or go to the shop.
        if (!isShopNear)
        {
            Close();
            return;
        }

        UI_ShoppingCenter_Manager.openDiamonds();
        UI_Chat_Manager.instance?.isShowWhoFold(false, false);
        UI_PrefabMgr.destroyWnd(WND.WND_QUICKBUY);
    }

    public void OnCanNotAffordDlgNoClicked()
    {
        if (inBattle)
        {
            Close();
        }
        else
        {
            // The count is kept, so the player can lower it and try again.
            show(goDlgSub_Confirm);
        }
    }

    public void OnSuccessBuyOkClicked() => Close();

    protected override void OnCreated()
    {
        _instance = this;
        // Taps and holds both change the count through step, so its limits and the bussy check
        // hold for either. OnUpdate drives the holds.
        steps = new HeldSteps(step);
        bkg.Active = !inBattle;
    }

    protected override void OnUpdate()
    {
        // Refusals and time-outs end the wait without a result.
        bussy &= UI_PrefabMgr.getWndVisable(WND.CACHEROTATE);
        steps.Update();
    }

    protected override void OnDestroyed()
    {
        // A newer window may have put itself here before this one is destroyed, and its entry has
        // to stay.
        if (_instance == this)
        {
            _instance = null;
        }
    }

    private void show(SceneObject panel)
    {
        foreach (var one in (ReadOnlySpan<SceneObject>)[goDlgSub_Confirm, goDlgSub_CanNotAfford, goSuccessBuy])
        {
            one.Active = one == panel;
        }
    }

    /// <summary>Offers the way to the shop. Where there is none, one button is left, in the middle.</summary>
    private void sayTooDear()
    {
        goDlgCanNotAffordTitle.Text = GoodsOffer.tooDear(isShopNear ? "AccountCanNotAffordDiamond" : "AccountCanNotAffordDiamondBtl", total);
        goDlgCanNotAffordYes.Key = isShopNear ? "DiamondLackToShop" : "DialogBtn_OK";
        goDlgCanNotAffordNo.Active = isShopNear;
        var (no, yes) = (goDlgCanNotAffordNo.LocalPosition, goDlgCanNotAffordYes.Object.Parent!);
        // With both buttons, yes mirrors no: no at X -120 puts yes at 120. Only yes is moved, so
        // repeated calls give the same places.
        yes.LocalPosition = no with { X = isShopNear ? -no.X : 0 };
        show(goDlgSub_CanNotAfford);
    }

    private void step(int way)
    {
        // At a count of 1 a minus would give 0 and is ignored, as is a plus at 999.
        if (!bussy && count + way is >= 1 and <= MostByPlus)
        {
            setCount(count + way);
        }
    }

    private void setCount(int count)
    {
        // The field goes first, because total below reads it and not the parameter.
        this.count = count;
        dlgNum.Text = $"{count}";
        dlgOkBtnLable.Text = UIManager.priced("shop.buy", "icon_diamond", offer == null ? 0 : total);
    }

    private void MyBuyPropResult(BuyGoods.Answer bought)
    {
        bussy = false;
        // The buttons leave count alone while bussy is set, so the text names the number that was
        // asked for.
        lblSuccessBuy.Text = bought.quantity < 1 ? Texts.Get("MallBuyFail") : string.Format(Texts.Get("MallBuySuccessTag"), count);
        show(goSuccessBuy);
        notityBuySuc?.Invoke();
    }
}
