namespace Ostrel.Game;

// The draw of the kinds that can be built. The first one is free.
public partial class UI_Controler_BattleField
{
    /// <summary>The first draw waits for the curtain to rise.</summary>
    private const float FirstDrawDelay = 1.3f;

    private const string CardGoods = "s_yuyanka";
    private const int CardId = 1;

    public UI_BattlefieldBtn btnRandom;
    public TweenAlpha taaBtnCreatMonsters;

    public int curProphesyIndex;
    public int randomCardMax = 10;

    /// <summary>Prophecies that a race still allows; -1 while unknown.</summary>
    public int raceRandomCardMax_ = -1;
    public bool RandomCardInited;

    /// <summary>The cards have kinds; gold and lumber are shown from now on.</summary>
    public bool ProphesyResultReady;

    private int pvpProphesyCardNum_ = 1;
    private int cacheParm_cardNum;
    private LinkedList<string> cacheParm_monsterNames;
    private bool firstTimeProphesy = true;

    /// <summary>Cards that can still be played among people.</summary>
    private int pvpProphesyCardNum
    {
        get
        {
            if (raceRandomCardMax_ < 0 && queryRaceLimit() >= 1)
            {
                raceRandomCardMax_ = queryRaceLimit();
            }

            return raceRandomCardMax_ < 0 ? pvpProphesyCardNum_ : Math.Min(raceRandomCardMax_, pvpProphesyCardNum_);
        }
    }

    public void OnClickRandomCard()
    {
        if (replay)
        {
            return;
        }

        if (!RandomCardInited)
        {
            UI_ErrorNotice.OnNotice(Texts.Get("RandomCardUnInited"));
            return;
        }

        if (App._pvc ? mayDrawFromComputer() : mayDrawAmongPeople())
        {
            UIAction.Instance.prophesy((byte)curProphesyIndex, selectedMonsterMId);
        }
    }

    private static int queryRaceLimit() =>
        ComputeContext.battleManager?.table is { } table && table.raceTeamID != 0 ? table.predictionLimit : 0;

    private bool mayDrawFromComputer()
    {
        if (curProphesyIndex >= randomCardMax && !App.robotTest)
        {
            UIManager.ShowAlertMsgAtCenter(string.Format(Texts.Get("RandomCardMaxNum"), randomCardMax), true);
            return false;
        }

        return tuhook.preProphesyAction();
    }

    private bool mayDrawAmongPeople()
    {
        if (curProphesyIndex <= 0 || pvpProphesyCardNum >= 1)
        {
            return true;
        }

        if (pvpProphesyCardNum_ < 1)
        {
            InitQuickBuy(CardGoods);
        }
        else
        {
            tellRaceLimit();
        }

        return false;
    }

    private static void tellRaceLimit()
    {
        if (queryRaceLimit() is >= 1 and var limit)
        {
            UIManager.ShowAlertMsgAtCenter(string.Format(Texts.Get("raceCardLimit"), limit), true);
        }
    }

    private void SetupProphesyResult(LinkedList<string> monsterNames, int cardNum)
    {
        if (monsterNames == null)
        {
            Logger.LogError("SetupProphesyResult: monsterNames is null from logic");
            return;
        }

        (cacheParm_cardNum, cacheParm_monsterNames) = (cardNum, monsterNames);
        if (raceRandomCardMax_ > 0)
        {
            raceRandomCardMax_--;
        }

        if (firstTimeProphesy)
        {
            firstTimeProphesy = false;
            StartRoutine(delayDoProphesyResult());
        }
        else if (RandomCardInited)
        {
            DoProphesyResult();
        }
    }

    private IEnumerator delayDoProphesyResult()
    {
        yield return Wait.Seconds(FirstDrawDelay);
        btnRandom.InitCardAni();
        DoProphesyResult();
    }

    private void DoProphesyResult()
    {
        curProphesyIndex = _myPlayer.curProphesyIndex;
        if (!App._pvc)
        {
            pvpProphesyCardNum_ = randomCardMax = cacheParm_cardNum;
            btnRandom.LabelA.Text = cardText();
        }
        else
        {
            if (ProphesyResultReady)
            {
                tuhook.prophesiedAction();
            }

            btnRandom.LabelA.Text = $"{curProphesyIndex}/{randomCardMax}";
        }

        foreach (var (card, name) in btnCreatMonster.Zip(cacheParm_monsterNames))
        {
            deal(card, name);
        }

        RandomCardInited = true;
        if (!ProphesyResultReady)
        {
            ProphesyResultReady = true;
            taaBtnCreatMonsters.Restart();
        }
    }

    private string cardText()
    {
        if (curProphesyIndex < 1)
        {
            return Texts.Get("freeRandomCard");
        }

        if (pvpProphesyCardNum >= 1)
        {
            return $"{pvpProphesyCardNum}";
        }

        if (pvpProphesyCardNum_ < 1)
        {
            return Texts.Get("btn_herowear_buy");
        }

        tellRaceLimit();
        return $"{pvpProphesyCardNum}";
    }

    public void SetOwnFighter(string kindName, int price) => deal(btnCreatMonster[^1], kindName, price);

    private void deal(UI_BattlefieldBtn card, string kindName) => deal(card, kindName, UIAction.Instance.getMonsterBasic(kindName)?.gold ?? 0);

    private void deal(UI_BattlefieldBtn card, string kindName, int price)
    {
        card.SetIco(kindName);
        card.LabelA.Text = $"{price}";
        (card.numTmp, card.strName) = (price, kindName);
        showWhetherPaid(card);
    }

    private static void InitQuickBuy(string goodsName)
    {
        if (UI_PrefabMgr.getWndVisable(WND.WND_QUICKBUY))
        {
            return;
        }

        UI_PrefabMgr.showWnd(WND.WND_QUICKBUY);
        if (UI_PrefabMgr.getWndComponent<UI_QuickBuy_Manager>(WND.WND_QUICKBUY) is { } offer)
        {
            offer.goodsName = goodsName;
            offer.ShowUI();
        }
    }

    private void MyBuyPropResult(Goods.GoodsType type, int id, int quantity)
    {
        if (type == Goods.GoodsType.Prop && id == CardId && quantity > 0)
        {
            pvpProphesyCardNum_ += quantity;
            btnRandom.LabelA.Text = $"{pvpProphesyCardNum}";
        }
    }
}
