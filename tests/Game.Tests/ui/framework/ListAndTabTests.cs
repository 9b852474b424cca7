/*
 * Checks the parts that lists and tabs are built from: choosing tabs, stepping with a held button,
 * marking rows, cutting names and loading pages. Each test puts bare components under the root of
 * a fresh `TestInterface` and drives them by taps, drags or single frames. `Pages` and
 * `MovingPages` override the tab hooks to record which page was shown, the second for tabs whose
 * captions move before the page changes.
 */
namespace Ostrel.Game.Tests;

public sealed class ListAndTabTests : IDisposable
{
    private sealed class Pages : Tool_MainTab_Btn
    {
        public readonly List<string> Heard = [];

        public override void Out_OnTabClickPrev(int idx) => Heard.Add($"leave for {idx}");

        public override void Out_OnTabClick(int idx) => Heard.Add($"show {idx}");
    }

    private sealed class MovingPages : Tool_MainTab
    {
        public readonly List<int> Shown = [];

        public override void Out_OnTabClick(int idx) => Shown.Add(idx);
    }

    private readonly TestInterface screen = new();

    public void Dispose() => screen.Dispose();

    private T Add<T>(string name, SceneObject? parent = null) where T : Component, new() => new SceneObject(name, parent ?? screen.Root).Add<T>();

    [Fact]
    public void A_tab_is_shown_when_it_is_chosen_and_again_when_code_asks()
    {
        var pages = Add<Pages>("pages");
        pages.tabItems = [Add<UI_Tab_BtnItem>("0"), Add<UI_Tab_BtnItem>("1")];
        pages.InitTabs(0);
        pages.tabItems[0].OnTap();
        // Neither the first choice by `InitTabs` nor a tap on the tab already chosen reaches the
        // hooks.
        Assert.Empty(pages.Heard);
        pages.tabItems[1].OnTap();
        pages.tabItems[1].OnTap();
        pages.Internal_OnTabClickStart(1);
        pages.Internal_OnTabClickEnd(1);
        // The second tap on tab 1 adds nothing, while the start and end called by code add one
        // more "show 1" and no further leaving.
        Assert.Equal(["leave for 1", "show 1", "show 1"], pages.Heard);
    }

    /// <summary>Hurrying counts step in frames of their own; others keep their pace.</summary>
    [Theory]
    [InlineData(0.2f, 0.2f, 0.2f, 15)]
    [InlineData(0.45f, 0.1f, 0, 5)]
    public void A_button_held_for_a_second_counts_so_far(float patience, float pause, float hurry, int expected)
    {
        const int FramesPerSecond = 60;
        var count = 0;
        // `Hold(1)` makes each step add one, so `count` is the number of steps.
        var steps = new HeldSteps(way => count += way, patience, pause, hurry);
        steps.Hold(1);
        for (var i = 0; i < FramesPerSecond; i++)
        {
            Frame.Step(1f / FramesPerSecond);
            // Comes after the frame step, so that the new frame's time is what gets counted; sixty
            // such frames make the second.
            steps.Update();
        }

        Assert.Equal(expected, count);
    }

    [Fact]
    public void The_mark_stays_with_its_record_when_rows_change_theirs()
    {
        ItemMemberClickStyle[] rows = [.. Enumerable.Range(0, 2).Select(i =>
        {
            var row = Add<ItemMemberClickStyle>($"{i}");
            row.backGround = new SceneObject("mark", row.Object);
            row.Follow(i);
            return row;
        })];
        rows[1].onItemMemberClickSetStyle();
        Assert.Equal([false, true], rows.Select(static row => row.backGround.Active));
        // The mark belongs to record 1, not to row 1. Row 0 now shows that record and takes the
        // mark, while row 1 moves on to record 2 and loses it.
        rows[0].Follow(1);
        rows[1].Follow(2);
        Assert.Equal([true, false], rows.Select(static row => row.backGround.Active));
    }

    /// <summary>
    /// With too little room the name is cut to its first eight characters, and one of exactly eight
    /// stays as it is.
    /// </summary>
    [Theory]
    [InlineData(400, "Guest12345678", "Guest12345678")]
    [InlineData(60, "Guest12345678", "Guest123")]
    [InlineData(60, "Guest123", "Guest123")]
    public void A_name_is_whole_where_there_is_room_and_else_cut(float room, string name, string shown)
    {
        var label = Add<Label>("name");
        (label.Size, label.Wraps) = (new Vector2(room, 30), false);
        NameLengthHelper.Show(label, name);
        Assert.Equal(shown, label.Text);
    }

    /// <summary>The server may have counted entries that it doesn't send.</summary>
    [Theory]
    [InlineData(20, 45, false)]
    [InlineData(19, 45, true)]
    [InlineData(20, 20, true)]
    public void A_page_that_isnt_full_is_the_last(int came, int total, bool isLast)
    {
        var list = Add<ScrollViewDragHandler>("list");
        // Twenty entries of 45 leave more to fetch. Nineteen don't fill the page, so it is the
        // last whatever the total says, and a full page is the last once the total of 20 is
        // reached.
        list.TakePage([], new PagePack { curpage_ = 1, pagesize_ = 20, totalcount_ = total }, Enumerable.Range(0, came), static entry => entry);
        Assert.Equal(!isLast, list.hasMore);
    }

    /// <summary>The second choice comes while the first one's caption still moves.</summary>
    [Fact]
    public void Of_two_quick_choices_the_last_one_counts_and_the_first_can_be_chosen_again()
    {
        var pages = Add<MovingPages>("pages");
        pages.tabItems = [.. Enumerable.Range(0, 3).Select(i =>
        {
            var item = new SceneObject($"{i}", screen.Root);
            // The item sleeps while its tab is put together, so the component doesn't start before
            // its caption, tween and host are set.
            item.Active = false;
            var tab = item.Add<UI_TabItem>();
            (tab.tsLbl, tab.lbl, tab.host) = (item.Add<TweenScale>(), item.Add<Label>(), pages);
            item.Active = true;
            return tab;
        })];
        pages.InitTabs(0);
        // Lets the first choice finish, so that its page isn't counted among those recorded after
        // the clearing.
        TestInterface.Wait(0.5f);
        pages.Shown.Clear();
        pages.tabItems[1].OnTap();
        TestInterface.Wait(0.1f);
        pages.tabItems[2].OnTap();
        TestInterface.Wait(1);
        Assert.Equal([2], pages.Shown);
        Assert.Equal([false, false, true], pages.tabItems.Select(tab => tab.selected));
        pages.tabItems[1].OnTap();
        TestInterface.Wait(1);
        // Tab 1 lost its turn to tab 2 but was left unselected, so this tap isn't taken for one on
        // the chosen tab.
        Assert.Equal([2, 1], pages.Shown);
    }

    [Fact]
    public void A_list_that_is_drawn_far_enough_asks_for_its_next_page()
    {
        var list = Add<ScrollViewDragHandler>("list");
        var asked = 0;
        list.onLoadItem += () => asked++;
        var records = new List<int>();
        take(1, 0);
        for (var i = 0; i < 26; i++)
        {
            list.OnDragToDirection(new(0, 20));
        }

        // The 26 pulls add up to 520, which brings one request and moves the list on to page 2.
        Assert.Equal((1, 2), (asked, list.currPage));

        // Somebody has moved from one page to the next; and one that was asked for before the list began anew comes too late.
        take(2, 9);
        // The list waits for page 2, so page 3 is dropped. Page 2 brought 9 to 18, and the 9 that
        // was there already isn't added twice, which leaves 0 to 18.
        take(3, 30);
        Assert.Equal(Enumerable.Range(0, 19), records);

        // Going back begins the count anew.
        for (var i = 0; i < 60; i++)
        {
            // Each run of 19 pulls reaches 380 before a pull back ends it. Together they come to
            // more than the 520 that sufficed above, so a sum kept across the runs would ask
            // again.
            list.OnDragToDirection(new(0, i % 20 == 19 ? -2 : 20));
        }

        Assert.Equal(1, asked);

        // The entry serves as its own key, by which `TakePage` knows those it already has.
        void take(int page, int first) =>
            list.TakePage(records, new PagePack { curpage_ = page, pagesize_ = 10, totalcount_ = 90 }, Enumerable.Range(first, 10), static record => record);
    }

    [Fact]
    public void Rows_come_a_page_in_each_frame()
    {
        var list = Add<ScrollViewDragHandler>("list");
        list.grid = Add<GridLayout>("grid", list.Object);
        (list.isDragPowerLoadUIPerFrame, list.pageCount) = (true, 3);
        var waiting = Enumerable.Range(0, 23).ToList();
        var made = new List<int>();
        for (var frame = 0; frame < 5; frame++)
        {
            list.UpdateShowUIPerFrame<int, ErrorValidManager>(waiting, WND.ERRORVALID, (row, number) => row.LabelError.Text = $"{number}");
            made.Add(list.grid.Object.Children.Count);
        }

        // Ten rows are made in a frame, so 23 take three frames, the last with only three. Later
        // calls with the same list add no row twice.
        Assert.Equal([10, 20, 23, 23, 23], made);
    }
}
