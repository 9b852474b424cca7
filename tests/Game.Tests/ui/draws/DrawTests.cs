/*
 * Tests both gates from the tap to the request, and from the answer to the cards. The constructor
 * opens the screen and sets the prices: 120 and 1080 souls, 15 and 305 diamonds. Tests set the
 * player's money and counts, tap a button found by part(), and look at the DrawFighters requests
 * in asked(). For the result they feed an answer in with tell() and wait until the cards are
 * turned before they read them.
 */
namespace Ostrel.Game.Tests;

/// <summary>The two gates: what a draw needs, and what is shown of it.</summary>
public sealed class DrawTests : LobbyScreenTest
{
    /// <summary>
    /// Long enough for the cards to be turned; tests that read the result at its end wait this
    /// long.
    /// </summary>
    private const int RevealSeconds = 4;

    public DrawTests()
    {
        UIManager.novicePacksStateInLogin = true;
        open(UISTATE.MONSTERCENTER);
        var hub = UI_TolvManager._instance;
        (hub.monstercollectneedspiritsoul, hub.monstercollecttenneedspiritsoul, hub.monstercollectneeddiamond, hub.monstercollecttenneeddiamond) = (120, 1080, 15, 305);
        stopWaiting();
    }

    [Theory]
    [InlineData("Souls/Free", 0, 1, true, 1)]
    [InlineData("Souls/Once", 120, 1, false, 1)]
    [InlineData("Souls/Once", 119, 1, false, 0)]
    [InlineData("Souls/Ten", 1080, 0, true, 10)]
    [InlineData("Diamonds/FreeToo", 0, 0, true, 1)]
    [InlineData("Diamonds/Once", 15, 1, false, 1)]
    [InlineData("Diamonds/Once", 15, 0, false, 0)]
    [InlineData("Diamonds/Ten", 304, 1, true, 0)]
    [InlineData("Diamonds/Ten", 305, 1, true, 10)]
    [InlineData("Diamonds/Ten", 243, 1, true, 0, 3)]
    [InlineData("Diamonds/Ten", 244, 1, true, 10, 3)]
    public void One_draws_for_money_a_days_draw_or_the_free_one(string button, int money, byte left, bool isFree, int sentCount, short vip = 0)
    {
        // Both currencies and both counts get the same values, so the button alone decides what is
        // paid. A day's count of 0 stops a single diamond draw, but neither the ten for souls nor
        // the free one.
        var me = PlayerManager.player;
        (me.jinPo, me.diamonds, me.vipLv, me.leftCount, me.tenLeftCount) = (money, money, vip, left, left);
        me.nextJinPoCollectTime = me.nextDiamondsCollectTime = DateTime.UtcNow.AddHours(isFree ? -1 : 1);
        // The second list turns to 1 at level 3. A player of that level pays 244 for ten, four
        // fifths of 305, so 243 sends nothing.
        Lobby.Tell(new GetVipInfo.Answer(new VipInfoPack { diamond_ = new(Enumerable.Range(0, 11)), monstercollect_ = [0, 0, 0, 1, 1, 1, 1, 1, 1, 1, 1] }));
        // Gives the gates time to take in the new values before the tap.
        TestInterface.Wait(0.1f);
        tap(part(button));

        // Currency 1 stands for souls and 2 for diamonds. An empty list means that the tap must
        // not send anything.
        Assert.Equal(
            sentCount > 0 ? [(button.StartsWith("Souls", StringComparison.Ordinal) ? 1 : 2, sentCount)] : [],
            asked<DrawFighters>().Select(static draw => ((int)draw.currency, (int)draw.count)));
    }

    [Theory]
    [InlineData("Yes", 1)]
    [InlineData("No", 0)]
    public void Who_is_asked_first_draws_when_he_agrees(string answer, int drawn)
    {
        stopWaiting();
        BuildUpManager._instance.Found().AskFirst(BuildUpManager.MoneyType.Diamond, BuildUpManager.CollectCount.Ten);
        TestInterface.Wait(0.5f);
        // Either answer closes the question, but only Yes sends the draw.
        tap(UI_PrefabMgr.getWnd(WND.MSG_DIAMOND_TEN).ChildByPath($"Question/Box/{answer}"));
        Assert.Equal(drawn, asked<DrawFighters>().Length);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.MSG_DIAMOND_TEN));
    }

    [Fact]
    public void Yesterdays_counts_forbid_no_draw_today()
    {
        var me = PlayerManager.player;
        (me.diamonds, me.nextDiamondsCollectTime) = (100, DateTime.UtcNow.AddHours(1));
        // Both counts are 0 but dated yesterday, so they must neither be shown nor hold back the
        // draw. The free draw is an hour away, which makes this a paid one.
        me.setDrawsLeft(0, 0, DateTime.UtcNow.AddDays(-1));
        TestInterface.Wait(0.1f);
        Assert.Equal("", part("Diamonds").Need<DrawGate>().left.Found().Text);
        tap(part("Diamonds/Once"));
        Assert.Single(asked<DrawFighters>());
    }

    [Fact]
    public void A_new_player_gets_a_card_for_each_gift()
    {
        // The counts differ, so the labels also prove the order of the cards.
        UI_GuidePkgShow.goodsList = [.. Enumerable.Range(1, 3).Select(static count => new Goods(Goods.GoodsType.Seed, 1 << 16 | 1, count))];
        UI_PrefabMgr.showWnd(WND.GUIDE_PACKAGE_SHOW);
        TestInterface.Wait(RevealSeconds);
        var cards = UI_PrefabMgr.getWnd(WND.GUIDE_PACKAGE_SHOW).ChildByPath("Content/Cards").Found().Children.Where(static card => card.Active).ToArray();
        Assert.Equal(["x1", "x2", "x3"], cards.Select(static card => card.Part<Label>("Face/Count").Text));
        Assert.All(cards, static card => Assert.True(card.Child("Face").Found().Active && !card.Child("Back").Found().Active));
    }

    /// <summary>There is no way out yet, and a second press would have ended the game.</summary>
    [Fact]
    public void The_back_key_turns_the_cards_that_are_still_hidden()
    {
        // With no cards on show the key is not taken, and false is returned.
        Assert.False(EffectLotteryTenCtl.GoBack());
        UI_GuidePkgShow.goodsList = [.. Enumerable.Range(1, 10).Select(static count => new Goods(Goods.GoodsType.Seed, 1 << 16 | 1, count))];
        UI_PrefabMgr.showWnd(WND.GUIDE_PACKAGE_SHOW);
        TestInterface.Wait(0.1f);
        // Pressed after a tenth of a second, while cards are still hidden, the key is taken and
        // turns them all within a second.
        Assert.True(EffectLotteryTenCtl.GoBack());
        TestInterface.Wait(1);
        Assert.All(UI_PrefabMgr.getWnd(WND.GUIDE_PACKAGE_SHOW).ChildByPath("Content/Cards").Found().Children, static card => Assert.True(card.Child("Face").Found().Active));
    }

    [Fact]
    public void A_fighter_comes_last_and_alive_also_after_a_draw_without_one()
    {
        // Without a fighter the tenth thing takes the stage, and the first nine stay among the
        // prizes.
        draw("", Enumerable.Range(1, 10).Select(static count => new GoodsPack { type_ = (byte)Goods.GoodsType.Seed, id_ = 1 << 16 | 1, addedquantity_ = count }));
        Assert.Equal(["x1", "x9"], [text("Prizes/1/Face/Count"), text("Prizes/9/Face/Count")]);
        Assert.Equal("x10", text("Stage/Best/Thing/Count"));

        var fighter = ComputeContext.scriptDataManager.scriptData.playerMonsterBasics[0];
        // The second draw brings a fighter and no goods, so whatever the first one left on the
        // stage and among the prizes has to vanish.
        draw(fighter.name, []);
        Assert.Equal(Texts.Get(fighter.name), text("Stage/Best/Name"));
        Assert.True(part("Result/Stage/Best/Figure").ActiveInTree);
        Assert.False(part("Result/Stage/Best/Thing").Active || part("Result/Prizes/1").Active);
        Assert.False(UI_Chat_Manager.instance.Found().GoFoldUI.Object.Active); // it would shine out of the dark
        Assert.Equal(fighter, Assert.Single(UI_TolvManager._instance.RewardMonsterList).monster);

        tap(part("Result/Stage/Done"));
        TestInterface.Wait(0.5f);
        Assert.False(part("Result").Active);
    }

    [Theory]
    [InlineData("Souls", 119, 0, false)]
    [InlineData("Souls", 120, 0, true)]
    [InlineData("Diamonds", 15, 0, false)]
    [InlineData("Diamonds", 15, 1, true)]
    public void Another_draw_is_offered_to_who_can_pay_it_while_the_day_has_one(string gate, int money, byte left, bool isOffered)
    {
        var me = PlayerManager.player;
        (me.jinPo, me.diamonds, me.leftCount) = (500, 500, 5);
        me.nextJinPoCollectTime = me.nextDiamondsCollectTime = DateTime.UtcNow.AddHours(1);
        TestInterface.Wait(0.1f);
        tap(part($"{gate}/Once"));
        tell(new DrawFighters.Answer(money, money, "", new([new GoodsPack { type_ = (byte)Goods.GoodsType.Seed, id_ = 1 << 16 | 1, addedquantity_ = 1 }]), 90, 0, 0, left, 2, []));
        TestInterface.Wait(RevealSeconds);
        Assert.Equal(isOffered, part("Result").Need<EffectLotteryTenCtl>().again.Object.ActiveInTree);
        // Only the diamond gate tells how many draws the day has left.
        Assert.Equal(gate == "Diamonds" ? $"{left} left today" : "", text("Stage/Again/Left"));
    }

    [Fact]
    public void A_draw_doesnt_become_free_because_summer_time_begins()
    {
        const int FreeIn = 3600;
        BuildUpManager._instance.Found().DrawForSouls(1);
        tell(new DrawFighters.Answer(0, 0, "", [], 90, FreeIn, 0, 5, 2, []));
        try
        {
            setZone("Asia/Tokyo");
            // The free draw is 3600 seconds away whatever the zone. A moment kept in local time
            // would shift with the change; the 60 seconds of room are for the time the test itself
            // takes.
            Assert.InRange(PlayerAction.Instance.getNextJinPoCollectSec(), FreeIn - 60, FreeIn);
        }
        finally
        {
            // Null removes the variable, and finally makes sure that later tests don't run in the
            // changed zone.
            setZone(null);
        }

        static void setZone(string? zone)
        {
            Environment.SetEnvironmentVariable("TZ", zone);
            // The local zone is cached, so the new variable would have no effect without this.
            TimeZoneInfo.ClearCachedData();
        }
    }

    /// <summary>
    /// Sends a request before it feeds in the answer, then waits until the cards are turned. An
    /// empty name stands for a draw without a fighter.
    /// </summary>
    private void draw(string fighter, IEnumerable<GoodsPack> goods)
    {
        BuildUpManager._instance.Found().DrawForSouls(1);
        tell(new DrawFighters.Answer(0, 0, fighter, new(goods), 90, 0, 0, 5, 2, []));
        TestInterface.Wait(RevealSeconds);
    }

    /// <summary>
    /// Paths start at the manager's own object; text() looks below its Result.
    /// </summary>
    private static SceneObject part(string path) => BuildUpManager._instance.Found().Object.ChildByPath(path).Found();

    private static string text(string path) => part("Result/" + path).Need<Label>().Text;
}
