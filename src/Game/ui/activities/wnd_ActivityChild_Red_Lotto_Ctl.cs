namespace Ostrel.Game;

/// <summary>The lottery with a pot. A turn costs a ticket or diamonds, and several can be played one after another.</summary>
public class wnd_ActivityChild_Red_Lotto_Ctl : UI_ActivityLottery
{
    private const byte WithTicket = 1, WithDiamonds = 2;
    private const int Places = 12, InARow = 6, Rounds = 3, MostWins = 20;
    private const float AskEvery = 2;

    /// <summary>By the rank of a share of the pot.</summary>
    private static readonly string[] colours = ["ffffff", "a754ff", "2792f7", "5fb959"];

    public Label ActTimeInfo, DiamondCount, TicketCount, Prize_Level, RuleDetailInfo, priceOne, priceTen;
    public Button btn_loopOne, btn_loopTen;

    /// <summary>Who has won a share, the last one first.</summary>
    public RecordList TextGrid;
    public SceneObject rules, nobody;
    public Image ticket;

    private PondPack? pond;
    private RewardInfo? ticketInfo;
    private string[] Level_list = [];

    /// <summary>Turns that were paid for together and are still to come.</summary>
    private int loopTime;
    private byte useType;

    /// <summary>What the player has agreed to pay for each of them.</summary>
    private int agreedPrice;

    /// <summary>The server knows of no pot any more. To ask on would say so every other second.</summary>
    private bool isOver;

    protected override SpecialActivity kind => SpecialActivity.RedLottery;

    private static int ticketsFor(PondPack pond) => GoodsAction.Instance.getGoods(Goods.GoodsType.Prop, pond.propid_)?.quantity ?? 0;

    protected override void updateData(ActivityPack activity)
    {
        base.updateData(activity);
        Level_list = (activity.detaildesc_ ?? "").Split('|');
        RuleDetailInfo.Text = Markup.Literal(activity.desc_);
        ActTimeInfo.Text = ActivityManager.TimeProcess(activity);
        updateButtons();
    }

    public void ClickedLoopOnce() => play(1);

    public void ClickedLoopTen() => play(pond?.maxcount_ ?? 0);

    /// <summary>Packages from before have no movement for it.</summary>
    public void OpenRule()
    {
        rules.Active = true;
        rules.Get<TweenAlpha>()?.Restart();
    }

    public void CloseRule() => rules.Active = false;

    protected override void OnCreated()
    {
        base.OnCreated();
        WhenRefused(() => isOver = true, GetPond.ID);
        CloseRule();
    }

    protected override void OnStarted()
    {
        if (activity != null)
        {
            ask();
            StartRoutine(watchPot());
        }

        IEnumerator watchPot()
        {
            while (!isOver)
            {
                yield return Wait.Seconds(AskEvery);

                // Without the first answer nobody can play, so he waits for that one.
                if (pond != null && !isOver)
                {
                    ask(quietly: true);
                }
            }
        }

        void ask(bool quietly = false) => this.Ask(new GetPond(Lobby.Me, activity.id_), answer => GetPondResponse(answer.pond), quietly);
    }

    /// <summary>No price is known before the pot is.</summary>
    protected override void updateButtons()
    {
        btn_loopOne.Usable = btn_loopTen.Usable = pond != null && !isSpinning;
        if (pond == null)
        {
            return;
        }

        TicketCount.Text = UIManager.amount(ticketsFor(pond));
        priceOne.Text = priceOf(pond, 1);
        priceTen.Text = priceOf(pond, pond.maxcount_);
    }

    protected override IEnumerator show(int normalIndex, int bigIndex, LinkedList<GoodsPack> normalGoods, LinkedList<GoodsPack> bigGoods)
    {
        const int SlowSteps = 3;
        updateButtons();
        Prize_Level.Text = "";

        // The marker goes around the board: the lower row comes from its end.
        var ring = normalIndex <= InARow ? normalIndex : Places + InARow + 1 - normalIndex;
        yield return run(Rounds * Places + ring, SlowSteps, SlowSteps,
            static step => step % Places is var place && place < InARow ? place : Places + InARow - 1 - place);
        Prize_Level.Text = Markup.Literal(Level_list[bigIndex > 0 && bigIndex < Level_list.Length ? bigIndex : 0]);
        yield return isLarge(normalGoods) ? hand(normalGoods) : fly(normalIndex - 1);
        yield return hand(bigGoods);
    }

    protected override void finished(bool isRefused)
    {
        loopTime = isRefused ? 0 : loopTime - 1;
        if (loopTime > 0)
        {
            spin(useType, agreedPrice);
        }
        else
        {
            updateButtons();
        }
    }

    private string priceOf(PondPack pond, int turns) => ticketsFor(pond) >= turns ? $"{turns} [={ticketInfo?.spriteString ?? ""}]" : $"{pond.singlediamond_ * turns} [=icon_diamond]";

    private void play(int turns)
    {
        if (pond == null || isSpinning)
        {
            return;
        }

        if (ticketsFor(pond) >= turns)
        {
            begin(turns, WithTicket, 0);
            return;
        }

        var one = pond.singlediamond_;
        var price = one * turns;
        UIManager.CreatMessageBox(true, string.Format(Texts.Get("SpecialActivity_Activity1_UseDiamondInfo"), price), agreed =>
        {
            if (!agreed || !this.Alive() || isSpinning)
            {
                return;
            }

            if (PlayerManager.myPlayer.diamonds < price)
            {
                UI_ShoppingCenter_Manager.offerDiamonds(Texts.Get("MsgBoxNeedDiaToast"));
            }
            else if (one == pond.singlediamond_)
            {
                begin(turns, WithDiamonds, one);
            }
            else
            {
                play(turns);
            }
        }, 1);
    }

    private void begin(int turns, byte payment, int price)
    {
        SoundHelper.PlaySoundClick();

        // The marker runs where they lie.
        CloseRule();
        (loopTime, useType, agreedPrice) = (turns, payment, price);
        spin(payment, price);
    }

    private void GetPondResponse(PondPack pondPack)
    {
        pond = pondPack;
        ticketInfo = RewardInfo.of(new GoodsPack { type_ = (byte)Goods.GoodsType.Prop, id_ = pond.propid_ })!;
        ticket.Picture = ticketInfo?.spriteString ?? "";
        if (grid.Count == 0)
        {
            grid.Fill((pond.activitygoods_ ?? []).Select(RewardInfo.of), static (ItemMailRewardGoodCtl cell, RewardInfo reward) => cell.ShowUI(reward));
        }

        if (!isSecret)
        {
            showPot(pond);
        }

        if (!isSpinning)
        {
            updateButtons();
        }
    }

    /// <summary>What is left of it, and who has the rest.</summary>
    private void showPot(PondPack pond)
    {
        if (pond.pondleft_ != 0)
        {
            DiamondCount.Text = UIManager.amount(pond.pondleft_);
        }

        TextGrid.Fill((pond.bonuslist_ ?? []).Where(static win => win.name_ != null).OrderByDescending(static win => win.bonusid_).Take(MostWins),
            static (row, win) => row.GetInTree<Label>()!.Text = textOf(win), static win => win.bonusid_);
        nobody.Active = TextGrid.Count == 0;
    }

    private static string textOf(PondDtlPack win)
    {
        var isKnown = win.index_ > 0 && win.index_ < colours.Length;
        return string.Format(Texts.Get("SpecialActivity_Activity1_RewardInfo"), Markup.Literal(win.name_), colours[isKnown ? win.index_ : 0],
            isKnown ? Texts.Get($"levelReward{win.index_}") : "", win.quantity_);
    }
}
