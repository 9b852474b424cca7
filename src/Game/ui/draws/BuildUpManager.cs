/*
 * Runs the window that sells draws of fighters and goods for spirit souls or diamonds. A press
 * goes through draw, which looks first for a free draw, then at the day's limit for diamonds, then
 * at the money, and ends in send or in a message. send keeps the choice in last, and
 * CollectMonsterResponse reads it back to fill the result view and offer another draw. Prices and
 * counts are written by refresh: on opening, when the VIP data arrives, after each answer, and
 * when OnUpdate sees that the day's counts have started or stopped being valid.
 */
using ButtonId = Ostrel.Game.UI_TolvManager.EM_UI_BTN_ID;

namespace Ostrel.Game;

/// <summary>Two gates out of which fighters and goods come, once or ten times: one for spirit souls, one for diamonds.</summary>
public class BuildUpManager : UI_Window
{
    /// <summary>
    /// The numbers go out as bytes in DrawFighters, so changing one changes the message.
    /// </summary>
    public enum MoneyType : byte { JingPo = 1, Diamond = 2 }

    /// <summary>
    /// The value is the number of draws itself: the two DrawFor methods cast their int straight to
    /// it. The cast checks nothing, so callers must pass 1 or 10.
    /// </summary>
    public enum CollectCount : byte { Once = 1, Ten = 10 }

    public static BuildUpManager? _instance;

    public DrawGate souls, diamonds;
    public EffectLotteryTenCtl result;

    /// <summary>
    /// Written in send and read when the answer comes, which is how the answer finds its gate, its
    /// count and whether it was free.
    /// </summary>
    private (MoneyType money, CollectCount count, bool isFree) last;

    /// <summary>The counts on the gate are of this day.</summary>
    private bool wereCounted;

    private static UI_TolvManager hub => UI_TolvManager._instance;

    private static Player player => PlayerManager.myPlayer;

    /// <summary>Ten cost a fifth less from a VIP level on.</summary>
    private static bool isCheaper => player.vipLv <= VipInfoHelper.VipMaxLv && VipInfoHelper.GetInstance().MonstercollectDisCount?.ElementAtOrDefault(player.vipLv) == 1;

    /// <summary>With the day its counts end. How many the new one has, the next draw tells.</summary>
    private static bool areCounted => DateTime.UtcNow < player.drawsRenewed;

    public void DrawForSouls(int count) => draw(MoneyType.JingPo, (CollectCount)count);

    public void DrawForDiamonds(int count) => draw(MoneyType.Diamond, (CollectCount)count);

    /// <summary>
    /// Runs through the checks in draw once more, so money and the day's limit are looked at
    /// afresh.
    /// </summary>
    public void Again() => draw(last.money, last.count);

    [NoCaller("for draws that need a second thought")]
    public void AskFirst(MoneyType money, CollectCount count)
    {
        // Only opens the box; the player's answer comes back through OnInternalBtnClicked.
        var question = questionOf(money, count);
        UI_PrefabMgr.showWnd(question, Object);
        UI_PrefabMgr.getWndComponent<MsgLabelDiamondOrJingpoCount>(question).LabelCount.Text = string.Format(
            Texts.Get(count == CollectCount.Once ? "draw.ask.once" : "draw.ask.ten"), $"[={coinOf(money)}]{UIManager.amount(priceOf(money, count))}");
    }

    /// <summary>The answers of the boxes that ask before a draw.</summary>
    public override void OnInternalBtnClicked(UI_BtnEventInfo evtInfo)
    {
        switch (evtInfo.btnTolvID)
        {
            case ButtonId.MSG_DIAMOND_ONCE_OK:
                agree(MoneyType.Diamond, CollectCount.Once);
                break;
            case ButtonId.MSG_DIAMOND_TEN_OK:
                agree(MoneyType.Diamond, CollectCount.Ten);
                break;
            case ButtonId.MSG_DIAMOND_CANCEL:
                // One cancel button id serves both boxes of a currency, so both are closed.
                UI_PrefabMgr.destroyWnd(WND.MSG_DIAMOND_ONCE, WND.MSG_DIAMOND_TEN);
                break;
            case ButtonId.MSG_JINGPO_ONCE_OK:
                agree(MoneyType.JingPo, CollectCount.Once);
                break;
            case ButtonId.MSG_JINGPO_TEN_OK:
                agree(MoneyType.JingPo, CollectCount.Ten);
                break;
            case ButtonId.MSG_JINGPO_CANCE:
                UI_PrefabMgr.destroyWnd(WND.MSG_JINGPO_ONCE, WND.MSG_JINGPO_TEN);
                break;
        }
    }

    protected override void OnCreated()
    {
        _instance = this;
        souls.ShowKinds();
        diamonds.ShowKinds();
        refresh();

        this.Ask(new GetBackpack(Lobby.Me), quietly: true);
        // The discount comes from the VIP data. Until its list is there isCheaper is false and the
        // full price shows, hence the second refresh.
        VipInfoHelper.GetInstance().Ask(this, refresh);
    }

    protected override void OnUpdate()
    {
        // Souls must come first: ShowTime sets souls.isFree, which the next line reads to decide
        // whether the diamond gate stands back.
        souls.ShowTime(PlayerAction.Instance.getNextJinPoCollectSec());
        diamonds.ShowTime(PlayerAction.Instance.getNextDiamondsCollectSec(), standsBack: souls.isFree);
        // Compares with what refresh last wrote, so the labels are rewritten only when the
        // validity of the counts flips, not in each frame.
        if (wereCounted != areCounted)
        {
            refresh();
        }
    }

    protected override void OnDestroyed() => _instance = null;

    /// <summary>
    /// The cheaper ten multiplies before it divides, in whole numbers that round down: a full price
    /// of 99 gives 792 / 10 = 79.
    /// </summary>
    private static int priceOf(MoneyType money, CollectCount count) => (money, count) switch
    {
        (MoneyType.JingPo, CollectCount.Once) => hub.monstercollectneedspiritsoul,
        (MoneyType.JingPo, _) => hub.monstercollecttenneedspiritsoul,
        (_, CollectCount.Once) => hub.monstercollectneeddiamond,
        _ => isCheaper ? 8 * hub.monstercollecttenneeddiamond / 10 : hub.monstercollecttenneeddiamond,
    };

    private static WND questionOf(MoneyType money, CollectCount count) => (money, count) switch
    {
        (MoneyType.JingPo, CollectCount.Once) => WND.MSG_JINGPO_ONCE,
        (MoneyType.JingPo, _) => WND.MSG_JINGPO_TEN,
        (_, CollectCount.Once) => WND.MSG_DIAMOND_ONCE,
        _ => WND.MSG_DIAMOND_TEN,
    };

    private static bool canPay(MoneyType money, CollectCount count) =>
        money == MoneyType.JingPo ? UIManager.CheckdSpiritsoulEnough(priceOf(money, count)) : UIManager.CheckDiamondEnough(priceOf(money, count));

    /// <summary>A day has only so many draws for diamonds.</summary>
    private static bool isLeft(MoneyType money, CollectCount count) =>
        money == MoneyType.JingPo || !areCounted || (count == CollectCount.Once ? player.leftCount : player.tenLeftCount) > 0;

    private static string coinOf(MoneyType money) => money == MoneyType.Diamond ? "icon_diamond" : "jingpo";

    /// <summary>A free one needs neither money nor one of the day's draws.</summary>
    private void draw(MoneyType money, CollectCount count)
    {
        // Only a single draw can be free; ten always go on to the checks below.
        if (count == CollectCount.Once && (money == MoneyType.JingPo ? souls : diamonds).isFree)
        {
            if (UIManager.novicePacksStateInLogin)
            {
                send(money, count, isFree: true);
            }
            else
            {
                UIManager.CreatMessageBox(false, Texts.Get("GuideNotFinishedToBuildup"), null, 1);
            }
        }
        else if (money == MoneyType.JingPo)
        {
            if (canPay(money, count))
            {
                send(money, count);
            }
            else
            {
                UI_Control_HeroWear.ToastJingPoLack();
            }
        }
        else if (!isLeft(money, count))
        {
            // The day's limit is checked before the money, so nobody is sent to buy diamonds for a
            // draw that the day no longer has.
            hub.ToastRemainNotEnough();
        }
        else if (canPay(money, count))
        {
            send(money, count);
        }
        else
        {
            UI_ShoppingCenter_Manager.offerDiamonds(Texts.Get("MsgBoxNeedDiaToast"));
        }
    }

    private void agree(MoneyType money, CollectCount count)
    {
        UI_PrefabMgr.destroyWnd(questionOf(money, count));
        send(money, count);
    }

    private void send(MoneyType money, CollectCount count, bool isFree = false)
    {
        // Must be set before the request, since the response relies on it.
        last = (money, count, isFree);
        this.Ask(new DrawFighters(LogicTime.frameCount, Lobby.Me, (byte)money, (byte)count), CollectMonsterResponse);
    }

    private void refresh()
    {
        souls.ShowPrices(priceOf(MoneyType.JingPo, CollectCount.Once), priceOf(MoneyType.JingPo, CollectCount.Ten), 0);
        diamonds.ShowPrices(priceOf(MoneyType.Diamond, CollectCount.Once), priceOf(MoneyType.Diamond, CollectCount.Ten), isCheaper ? hub.monstercollecttenneeddiamond : 0);
        wereCounted = areCounted;
        // Null leaves the labels blank once the counts have run out, instead of showing
        // yesterday's numbers.
        diamonds.ShowLeft(wereCounted ? player.leftCount : null, wereCounted ? player.tenLeftCount : null);
    }

    private void CollectMonsterResponse(DrawFighters.Answer drawn)
    {
        // An empty name means that only goods were drawn; basic then stays null and the result
        // view gives the best place to the last of the goods.
        var basic = string.IsNullOrEmpty(drawn.fighter) ? null : UIAction.Instance.getMonsterBasic(drawn.fighter);
        if (basic != null)
        {
            hub.TellOfWon(basic);
        }

        UI_MonsterCenter_Manager._instance?.BuildUpSetRedDot();
        // Has to run before the gate's labels are read below, because their text is passed on to
        // the result view.
        refresh();
        (result.basic, result.goodsList) = (basic, [.. (drawn.goods ?? []).Select(Goods.ofReward)]);

        // Nobody is offered what he can't pay, or what the day doesn't have any more.
        var (money, count, isFree) = last;
        var isOffered = !isFree && isLeft(money, count) && canPay(money, count);
        var gate = money == MoneyType.Diamond ? diamonds : souls;
        var left = count == CollectCount.Once ? gate.left : gate.leftTen;
        // Comes before ShowUI, which picks the gate to open from what is set here. An empty offer
        // leaves a single closing button.
        result.OfferAnother(gate == diamonds, isOffered ? UIManager.priced("draw.again", coinOf(money), priceOf(money, count)) : "", left?.Text ?? "");
        result.ShowUI(Texts.Get("CongratulationFont"));
    }
}
