/*
 * Plays the lottery window against a server that the test itself speaks for. The constructor opens
 * the window through its parent and gives the player 500 diamonds, but sends no pot, so a test
 * decides when the pot arrives. After that a turn has three moments: the tap that sends it, the
 * answer with the prize, and the marker's arrival some seconds later. The tests place leaving,
 * refusals and lost answers between these moments and compare what was sent and shown.
 */
namespace Ostrel.Game.Tests;

/// <summary>The lottery with a pot: what it costs, and that it goes on whatever the server says.</summary>
public sealed class LotteryTests : LobbyScreenTest
{
    private const int Lottery = 201, Ticket = 1, Price = 20;
    private const byte WithTicket = 1, WithDiamonds = 2;

    public LotteryTests()
    {
        UI_PrefabMgr.showWnd(WND.ACTIVITY_SPECIALACTIVITY);
        TestInterface.Wait(0.1f);
        // The list has to name the lottery before the lottery's own window is opened below.
        tell(new GetSpecialActivities.Answer(new([new ActivityPack { id_ = Lottery, type_ = 3, detaildesc_ = "none" }])));
        UI_PrefabMgr.showWnd(WND.ACTIVITYCHILD_REDLOTTO);
        TestInterface.Wait(0.5f);
        PlayerManager.player.diamonds = 500;
    }

    [Fact]
    public void Ten_turns_cost_what_was_asked_for_and_a_refusal_ends_them()
    {
        // No pot has come yet, so the tap must send nothing.
        ten.Tap();
        Assert.Empty(turns);

        // Three tickets don't cover ten turns. The question therefore names 10 * 20 = 200
        // diamonds, and the turns are paid with diamonds.
        give((Goods.GoodsType.Prop, Ticket, 3));
        open();
        ten.Tap();
        TestInterface.Wait(0.5f);
        var question = Scenes.All<UI_MessageBoxBtnHandler>().Single();
        // The blank after the number keeps a longer one such as 2000 from passing for 200.
        Assert.Contains($"{10 * Price} ", question.textMsg.Text);
        tap(question.goOkBtn);
        TestInterface.Wait(0.5f);
        Assert.Equal([WithDiamonds], turns);

        // The answer to the first turn lets the second go out once the marker has had its time,
        // without another tap.
        win();
        TestInterface.Wait(5);
        Assert.Equal([WithDiamonds, WithDiamonds], turns);
        Assert.All(asked<SpinPond>(), static turn => Assert.Equal(Price, turn.price));
        Assert.False(ten.Usable);

        // Ends the row of turns: nothing more is sent in five seconds, and the button can be used
        // again.
        refuse(SpinPond.ID, ErrorCodes.Ec_Diamond_Not_Enough);
        TestInterface.Wait(5);
        Assert.Equal(2, turns.Length);
        Assert.True(ten.Usable);
    }

    [Fact]
    public void The_back_key_closes_the_rules_before_the_window()
    {
        // No pot is sent in this test, so the waiting for it is ended by hand.
        stopWaiting();
        var lottery = Scenes.All<wnd_ActivityChild_Red_Lotto_Ctl>().Single();
        lottery.OpenRule();
        TestInterface.Wait(0.5f);
        Assert.True(UI_WayOut.GoBack());
        TestInterface.Wait(0.5f);
        Assert.Equal((false, true), (lottery.rules.Active, UI_PrefabMgr.getWndVisable(WND.ACTIVITYCHILD_REDLOTTO)));
    }

    /// <summary>The server knows a turn by its tag. Another one would be paid as well.</summary>
    [Fact]
    public void An_answer_that_was_lost_is_asked_for_again_and_not_paid_again()
    {
        give((Goods.GoodsType.Prop, Ticket, 2));
        open();
        one.Tap();
        // Long enough without an answer for the question to appear whose "Yes" repeats the
        // request.
        TestInterface.Wait(10.5f);
        tap(UI_PrefabMgr.getWnd(WND.WND_ERRORVALIDTIMEOUT).Below("Yes"));
        TestInterface.Wait(1);
        // The first turn is still open, so this tap must not begin a second one.
        one.Tap();
        // The repeated request goes out with another second argument than 0, and turns takes only
        // calls with 0 there. So one turn stands against two requests.
        Assert.Equal([WithTicket], turns);
        Assert.Equal(2, asked<SpinPond>().Length);

        win();
        TestInterface.Wait(5);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.CACHEROTATE));
        one.Tap();
        // With the first turn answered, the same button begins a new one, which is counted again.
        Assert.Equal([WithTicket, WithTicket], turns);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(8, false)] // he has seen it
    public void Who_leaves_before_the_marker_has_arrived_sees_what_he_has_won(int seconds, bool isShown)
    {
        // The answer comes right after the tap, so the seconds are the marker's running time.
        // After 1 it is still under way and leaving shows the prize. After 8 it has arrived, and
        // the prize isn't shown a second time.
        give((Goods.GoodsType.Prop, Ticket, 2));
        open();
        one.Tap();
        win();
        TestInterface.Wait(seconds);
        UI_PrefabMgr.getWndComponent<wnd_ActivityChild_Red_Lotto_Ctl>(WND.ACTIVITYCHILD_REDLOTTO).OnReturnLobbyClicked();
        Assert.Equal(isShown, UI_PrefabMgr.getWndVisable(WND.BOXEFFECT));
    }

    /// <summary>The diamonds of a prize stood there at once, and so did its winner and what he had left of the pot.</summary>
    [Fact]
    public void Purse_and_pot_wait_for_the_marker()
    {
        give((Goods.GoodsType.Prop, Ticket, 2));
        open();
        one.Tap();
        win();
        PlayerManager.player.diamonds = 550;
        List<(string, string, int)> told = [];
        // The waits add up: the first look is after 1 second, the second after 8.
        foreach (var seconds in new[] { 1, 7 })
        {
            TestInterface.Wait(seconds);
            // The new pot is sent in both rounds. In the first it comes while the marker runs, so
            // the old 500, 1,000 and empty list of winners must stay. In the second they turn into
            // 550, 900 and one winner.
            open(left: 900, new PondDtlPack { name_ = "ann", quantity_ = 100, bonusid_ = 1, index_ = 2 });
            told.Add((wnd_Activity_SpecialActivity_Manager.instance_.Found().Need<CommonTitleUI>().numDiamond.Text, window.DiamondCount.Text, window.TextGrid.Count));
        }

        Assert.Equal([("500", "1,000", 0), ("550", "900", 1)], told);
    }

    [Fact]
    public void Who_leaves_before_the_answer_sees_what_he_has_won()
    {
        give((Goods.GoodsType.Prop, Ticket, 2));
        open();
        one.Tap();
        UI_PrefabMgr.getWndComponent<wnd_ActivityChild_Red_Lotto_Ctl>(WND.ACTIVITYCHILD_REDLOTTO).OnReturnLobbyClicked();
        // The window has been left by now, so the prize must be shown without it.
        win();
        Assert.True(UI_PrefabMgr.getWndVisable(WND.BOXEFFECT));
    }

    [Fact]
    public void A_pot_that_didnt_come_is_asked_for_once_more()
    {
        TestInterface.Wait(10.5f);
        // Drops the request from the opening, so that only the repeated one is found below.
        sent.calls.Clear();
        tap(UI_PrefabMgr.getWnd(WND.WND_ERRORVALIDTIMEOUT).Below("Yes"));
        TestInterface.Wait(0.3f);
        Assert.Equal(Lottery, Assert.Single(asked<GetPond>()).activityID);
        Assert.True(UI_PrefabMgr.getWndVisable(WND.CACHEROTATE));

        open();
        Assert.False(UI_PrefabMgr.getWndVisable(WND.CACHEROTATE));
        Assert.True(one.Usable);
    }

    [Fact]
    public void Whoever_stays_when_it_ends_is_told_once()
    {
        open();
        TestInterface.Wait(2.5f);
        refuse(GetPond.ID, 483);
        // Counted after the refusal, so the comparison covers just the five seconds that follow:
        // the window must have stopped asking.
        var questions = asked<GetPond>().Length;
        TestInterface.Wait(5);
        Assert.Equal(questions, asked<GetPond>().Length);
    }

    private static wnd_ActivityChild_Red_Lotto_Ctl window => UI_PrefabMgr.getWndComponent<wnd_ActivityChild_Red_Lotto_Ctl>(WND.ACTIVITYCHILD_REDLOTTO);

    private static Button one => window.btn_loopOne;

    private static Button ten => window.btn_loopTen;

    /// <summary>How each turn was paid.</summary>
    private byte[] turns => [.. sent.calls.Select(static call => call.args is [SpinPond turn, 0L] ? turn.payment : default(byte?)).OfType<byte>()];

    /// <summary>
    /// Answers the request for the pot. Without arguments it is the full pot of 1000 without
    /// winners. Tests send it again with other values to show what a later answer changes.
    /// </summary>
    private void open(int left = 1000, params PondDtlPack[] wins) => tell(new GetPond.Answer(new PondPack
    {
        activityid_ = Lottery,
        pondleft_ = left,
        bonuslist_ = new(wins),
        propid_ = Ticket,
        singlediamond_ = Price,
        maxcount_ = 10,
        activitygoods_ = new(Enumerable.Range(1, 12).Select(static count => coin(count))),
    }));

    /// <summary>
    /// The prize is one of the twelve goods that open puts into the pot.
    /// </summary>
    private void win() => tell(new SpinPond.Answer(Lottery, 9, 0, new([coin(9)]), [], new(), null, 400));

    private static GoodsPack coin(int count) => new() { type_ = 6, id_ = 2, quantity_ = count, addedquantity_ = count };
}
