namespace Ostrel.Game;

/// <summary>The kinds that can be built, and the prophecy that deals them. The first draw is free.</summary>
public class UI_BtlCards : UI_BtlPart
{
    /// <summary>The first draw waits for the curtain to rise.</summary>
    private const float FirstDrawDelay = 1.3f;

    private const string CardGoods = "s_yuyanka";
    private const int CardId = 1;

    public UI_BattlefieldBtn prophecy, hero;

    /// <summary>Six kinds of the prophecy, then the player's own one.</summary>
    public UI_BattlefieldBtn[] cards;
    public TweenAlpha dealt;

    /// <summary>Of a price that the player can pay, and of one that he can't.</summary>
    public Vector4 payable = Vector4.One, tooDear = Vector4.One;

    /// <summary>Prophecies so far, and how many there can be.</summary>
    public int drawn, most = 10;

    /// <summary>The first draw has come.</summary>
    public bool isDealt;

    /// <summary>The cards have kinds; gold and lumber are shown from now on.</summary>
    public bool isReady;

    /// <summary>Prophecy cards of the player's.</summary>
    private int owned = 1;
    private int toldCards;
    private LinkedList<string> toldKinds;
    private bool isFirst = true;

    /// <summary>The hero's card leads to him instead of telling his price.</summary>
    private bool isHeroShown;

    /// <summary>The player's own card.</summary>
    public UI_BattlefieldBtn own => cards[^1];

    /// <summary>Prophecy cards that can still be played among people. A race allows only some, beside the free prophecy.</summary>
    public int left => queryRaceLimit() is >= 1 and var limit ? Math.Min(limit - Math.Max(0, drawn - 1), owned) : owned;

    /// <summary>Against the computer their number ends; among people the first is free, and each other one takes a card.</summary>
    private bool canDraw => App._pvc ? drawn < most || App.robotTest : drawn <= 0 || left >= 1;

    internal static bool heroStands => View.PlayerManager.Instance.CurrentPlayer?.isHeroCreated() == true;

    /// <summary>None shows any more how to drag it.</summary>
    public void HideDragHints() => Array.ForEach(cards, static card => card.HideDragGuide());

    public void Begin()
    {
        var isNormalMode = UI_Controler_BattleField.isNormalMode;
        drawn = screen._myPlayer.curProphesyIndex;
        most = !isNormalMode ? 1 : App._pvc ? most : ComputeContext.scriptDataManager.comData.maxprophesycount_;
        prophecy.LabelA?.Text = isNormalMode && !App._pvc ? Texts.Get("freeRandomCard") : $"0/{most}";
    }

    public void Draw()
    {
        if (screen.replay)
        {
            return;
        }

        if (!isDealt)
        {
            UI_ErrorNotice.OnNotice(Texts.Get("RandomCardUnInited"));
            return;
        }

        if (App._pvc ? mayDrawFromComputer() : mayDrawAmongPeople())
        {
            UIAction.Instance.prophesy((byte)drawn, screen.building.ownKind);
        }
    }

    public void Take(LinkedList<string>? monsterNames, int cardNum)
    {
        if (monsterNames == null)
        {
            Logger.LogError("SetupProphesyResult: monsterNames is null from logic");
            return;
        }

        (toldCards, toldKinds) = (cardNum, monsterNames);
        if (isFirst)
        {
            isFirst = false;
            screen.StartRoutine(dealLater());
        }
        else if (isDealt)
        {
            deal();
        }
    }

    public void SetOwn(string kindName, int price) => deal(own, kindName, price);

    /// <summary>From now on the card builds that hero.</summary>
    public void SetHero(string kindName)
    {
        hero.SetIco(kindName);
        hero.strName = kindName;
        showHeroPrice();
    }

    /// <param name="card">0 for the hero, 1 to 7 for the others.</param>
    public Vector2 PixelOf(int card, out SceneObject? found)
    {
        found = card switch { 0 => hero.Object, >= 1 and <= 7 => cards[card - 1].Object, _ => null };
        return found == null ? default : InterfaceRoot.ToPixel(found.Position);
    }

    /// <returns>The number of the card that builds it; 0 for none.</returns>
    public int Find(string kindName) => Array.Find(cards, card => card.strName == kindName)?.idx ?? 0;

    public Vector4 ColourOf(int price) => price > screen.purse.shownGold ? tooDear : payable;

    /// <param name="quantity">How many the player has now.</param>
    public void OnBought(Goods.GoodsType type, int id, int quantity)
    {
        if (type == Goods.GoodsType.Prop && id == CardId && quantity > 0)
        {
            owned = quantity;
            prophecy.LabelA?.Text = $"x{left}";
            prophecy.ShowCardAni(canDraw);
        }
    }

    /// <summary>Gold comes and goes.</summary>
    public void ShowWhetherPaid()
    {
        Array.ForEach(cards, showWhetherPaid);
        showHeroPrice();
        if (screen.building.heroes is { isOpen: true } heroes)
        {
            heroes.ShowWhetherPaid();
        }
    }

    /// <summary>He also comes back with a battle that is entered again.</summary>
    public void FollowHero()
    {
        if (isHeroShown != heroStands)
        {
            showHeroPrice();
        }
    }

    /// <summary>Once he stands in the field there is no second one to buy.</summary>
    private void showHeroPrice()
    {
        isHeroShown = heroStands;
        if (hero.strName.Length > 0 && UIAction.Instance.getMonsterBasic(hero.strName) is { } kind)
        {
            hero.LabelA?.Text = isHeroShown ? Texts.Get("battle.hero") : $"{kind.gold}";
            hero.LabelA?.Icon = isHeroShown ? "" : UI_BattlefieldBtn.PriceIcon;
            hero.LabelA?.Colour = isHeroShown ? payable : ColourOf(kind.gold);
        }
    }

    private void showWhetherPaid(UI_BattlefieldBtn card)
    {
        card.disableDrag = card.numTmp > screen.purse.shownGold;
        card.LabelA?.Colour = ColourOf(card.numTmp);
    }

    private static int queryRaceLimit() =>
        ComputeContext.battleManager.table is { } table && table.raceTeamID != 0 ? table.predictionLimit : 0;

    private bool mayDrawFromComputer()
    {
        if (!canDraw)
        {
            UIManager.ShowAlertMsgAtCenter(string.Format(Texts.Get("RandomCardMaxNum"), most), true);
            return false;
        }

        return screen.tuhook.preProphesyAction();
    }

    private bool mayDrawAmongPeople()
    {
        if (canDraw)
        {
            return true;
        }

        if (owned < 1)
        {
            offerCards();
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

    private IEnumerator dealLater()
    {
        yield return Wait.Seconds(FirstDrawDelay);
        prophecy.InitCardAni();
        deal();
    }

    private void deal()
    {
        drawn = screen._myPlayer.curProphesyIndex;
        if (!App._pvc)
        {
            owned = most = toldCards;
            prophecy.LabelA?.Text = cardText();
        }
        else
        {
            if (isReady)
            {
                screen.tuhook.prophesiedAction();
            }

            prophecy.LabelA?.Text = $"{drawn}/{most}";
        }

        prophecy.ShowCardAni(canDraw);
        foreach (var (card, name) in cards.Zip(toldKinds))
        {
            deal(card, name);
        }

        isDealt = true;
        if (!isReady)
        {
            isReady = true;
            dealt.Restart();
        }
    }

    private string cardText()
    {
        if (drawn < 1)
        {
            return Texts.Get("freeRandomCard");
        }

        if (left >= 1)
        {
            return $"x{left}";
        }

        if (owned < 1)
        {
            return Texts.Get("btn_herowear_buy");
        }

        tellRaceLimit();
        return $"x{left}";
    }

    private void deal(UI_BattlefieldBtn card, string kindName) => deal(card, kindName, UIAction.Instance.getMonsterBasic(kindName)?.gold ?? 0);

    private void deal(UI_BattlefieldBtn card, string kindName, int price)
    {
        card.SetIco(kindName);
        card.LabelA?.Text = $"{price}";
        (card.numTmp, card.strName) = (price, kindName);
        showWhetherPaid(card);
    }

    private void offerCards()
    {
        if (UI_PrefabMgr.getWndVisable(WND.WND_QUICKBUY))
        {
            return;
        }

        screen.CloseSheets();
        UI_PrefabMgr.showWnd(WND.WND_QUICKBUY);
        var offer = UI_PrefabMgr.getWndComponent<UI_QuickBuy_Manager>(WND.WND_QUICKBUY);
        offer.goodsName = CardGoods;
        offer.ShowUI();
    }
}
