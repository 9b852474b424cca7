/*
 * Drives the window of activities by answering its requests as a server would and tapping what it
 * shows. The constructor opens the window, but its tabs are read only after a test has sent a
 * list. From there a test taps a tab and a row or the page for gift codes, checks the request that
 * went out, and sends an answer or a refusal. Window, tabs and rows are looked up anew at each
 * use, so they reflect the latest answer.
 */
namespace Ostrel.Game.Tests;

/// <summary>The room of activities: who has earned something finds it, gets it once, and sees what is left.</summary>
public sealed class ActivityRoomTests : LobbyScreenTest
{
    private const byte Claimable = 1, Unfinished = 2, Claimed = 3;
    private const int Victories = 101, Gifts = 103;

    public ActivityRoomTests()
    {
        open(UISTATE.ACTIVITY);
    }

    [Fact]
    public void Each_claim_marks_its_own_step_and_the_last_one_takes_the_dot()
    {
        // The listed activities start at index 1, so Victories is tab 1 and Gifts tab 2. A list
        // with one activity makes three tabs, as other tests here check, so two of them don't come
        // from the list.
        list(activity(Victories, 1, Claimable, Claimable, Unfinished), activity(Gifts, 2, Claimable));
        tap(tabs[1].Object);
        // Rows count from 0 and steps from 1: the second row asks for step 2.
        tap(rows[1].Reached);
        Assert.Equal(new CashActivity(Lobby.Me, Victories, 2), asked<CashActivity>().Single());
        tell(new CashActivity.Answer(Victories, 2, Claimed, goods(5), []));
        // The second step has just been claimed and the third is unfinished, which leaves the
        // first. Because of it the tab keeps its dot until the next answer.
        Assert.Equal([true, false, false], rows.Select(static row => row.Reached.Active));
        Assert.True(tabs[1].RedDot.Active);

        // The window with the gain is taken away, so that the next tap can reach the row.
        UI_PrefabMgr.destroyWnd(WND.BOXEFFECT);
        tap(rows[0].Reached);
        tell(new CashActivity.Answer(Victories, 1, Claimed, goods(5), []));
        Assert.False(tabs[1].RedDot.Active);
        Assert.True(tabs[2].RedDot.Active);
    }

    [Fact]
    public void What_waits_further_down_comes_into_sight()
    {
        // Twelve claimed steps, one claimable and three unfinished make 16 rows. The one that
        // waits is number 13, which is the step asked for below.
        list(activity(Victories, 1, [.. Enumerable.Repeat(Claimed, 12), Claimable, .. Enumerable.Repeat(Unfinished, 3)]));
        tap(tabs[1].Object);
        TestInterface.Wait(0.3f);
        tap(rows.Single(static row => row.Reached.Active).Reached);
        Assert.Equal(13, asked<CashActivity>().Single().detailID);
    }

    /// <summary>Its time may have ended while the player read.</summary>
    [Fact]
    public void A_refused_claim_shows_what_is_left()
    {
        list(activity(Victories, 1, Claimable), activity(Gifts, 2, Claimable));
        tap(tabs[1].Object);
        tap(rows[0].Reached);
        refuse(CashActivity.ID, 483);
        // The list after the refusal lacks the activity that was open, so the selection has to
        // fall back to the first tab instead of keeping an index that now means another activity.
        list(activity(Gifts, 2, Claimable));
        Assert.Equal(3, tabs.Length);
        Assert.Equal(0, window.Need<ActivityManager>().prevSelIdx);
    }

    [Fact]
    public void A_late_answer_to_another_window_may_come_before_the_list()
    {
        // The sign-in result arrives while the window has no list yet, and must not keep the list
        // that follows from being shown.
        PlayerDelegate.Instance.showSignInResult(1);
        list(activity(Gifts, 2, Claimable));
        Assert.Equal(3, tabs.Length);
    }

    /// <summary>A newer server may know more kinds than this client.</summary>
    [Fact]
    public void An_activity_of_an_unknown_kind_hides_no_other()
    {
        // Three tabs are as many as Gifts gets alone, so the unknown kind has no tab and leaves no
        // gap: tab 1 is Gifts.
        list(activity(7, 9, Claimable), activity(Gifts, 2, Claimable));
        Assert.Equal(3, tabs.Length);
        tap(tabs[1].Object);
        Assert.Single(window.GetAllInTree<ItemActPerDayRechargeCtl>());
    }

    /// <summary>He read that he had used the code already.</summary>
    [Fact]
    public void Who_taps_twice_asks_for_his_gift_once()
    {
        var page = openCodes();
        page.InputGiftCode.Text = "SPRING";
        var take = page.Object.ChildByPath("Take").Found();
        tap(take);
        // The answer spells the code in other letters than the field does, "Spring" for "SPRING",
        // and the second tap must still send nothing.
        tell(new CashGiftCode.Answer(goods(5), 0, "Spring"));
        tap(take);
        Assert.Single(asked<CashGiftCode>());

        // Another code may follow, typed while the gift is still shown.
        page.InputGiftCode.Text = "SUMMER";
        TestInterface.Wait(1);
        tap(page.GoRootGiftList.ChildByPath("Close"));
        tap(take);
        // Requests are counted from the start of the test, so the first one is included.
        Assert.Equal(2, asked<CashGiftCode>().Count());
    }

    [Theory]
    [InlineData("SPRING", "WELCOME")]
    [InlineData(" welcome", "")]
    public void The_code_that_waits_for_him_stays_until_he_has_used_it(string used, string left)
    {
        // Set before the page opens, because the page puts the waiting code into its field when it
        // is built.
        ActivityManager.newInstallAppGift = "WELCOME";
        var page = openCodes();
        Assert.Equal("WELCOME", page.InputGiftCode.Text);
        page.InputGiftCode.Text = used;
        tap(page.Object.ChildByPath("Take"));
        tell(new CashGiftCode.Answer(goods(5), 0, ""));
        // Using "SPRING" leaves the waiting code alone and brings it back into the field. "
        // welcome" is the same code in spite of its blank and small letters, so both become empty
        // and the tab loses its dot.
        Assert.Equal((left, left), (ActivityManager.newInstallAppGift, page.InputGiftCode.Text));
        Assert.Equal(left.Length > 0, tabs[^1].RedDot.Active);
    }

    private static SceneObject window => UI_PrefabMgr.getWnd(WND.ACTIVITY);

    private static UI_Tab_BtnItem[] tabs => window.Need<ActivityManager>().tabItems;

    /// <summary>
    /// Sorted from top to bottom, since Y grows upwards. Index 0 is the uppermost row, whatever the
    /// order in the tree.
    /// </summary>
    private static ItemActNormalModelCtl[] rows =>
        [.. window.ChildByPath("Normal/List/Rows").Found().GetAllInTree<ItemActNormalModelCtl>().OrderByDescending(static row => row.Object.LocalPosition.Y)];

    private static LinkedList<GoodsPack> goods(int diamonds) => new([new GoodsPack { type_ = 6, id_ = 1, quantity_ = diamonds, addedquantity_ = diamonds }]);

    /// <summary>
    /// Numbers the steps in the order of their states, from 1: activity(Victories, 1, Claimable,
    /// Unfinished) has step 1 claimable and step 2 unfinished. The number is stored in a byte, so
    /// 255 steps are the limit.
    /// </summary>
    private static ActivityPack activity(int id, byte type, params byte[] steps) => new()
    {
        id_ = id,
        type_ = type,
        name_ = "",
        detaillist_ = new(steps.Select(static (status, i) => new ActivityDetailPack { detailid_ = (byte)(i + 1), targetno_ = i + 1, cashstatus_ = status })),
    };

    private GiftController openCodes()
    {
        list(activity(Gifts, 2, Claimable));
        // Found by its picture, because its index depends on how many activities the list has.
        tap(tabs.Single(static tab => tab.Need<TabActivityController>().icon.Picture == "icon_ticket").Object);
        return window.GetAllInTree<GiftController>().Single();
    }

    private void list(params ActivityPack[] all)
    {
        tell(new GetActivities.Answer(new(all), []));

        // The first page waits for the calendar.
        stopWaiting();
    }
}
