/*
 * Plays the backpack screen as a player would and compares what it shows with the requests it
 * sends. The constructor opens the screen, sets the price of a thing and fills the bag with one
 * weapon and 14 fruits; the tests then tap parts found by their path in the window. Requests are
 * read back with asked, and the server's answer comes only when a test tells it, so a test decides
 * what happens before, during and after the wait. Waits between taps give windows time to open and
 * close.
 */
namespace Ostrel.Game.Tests;

/// <summary>The backpack: what it holds, where a thing is used, and what a sale sends.</summary>
public sealed class BackpackTests : LobbyScreenTest
{
    /// <summary>
    /// An equipment id holds the place on the body from bit 24, the set from bit 16 and the level
    /// in the lowest bits. The weapon is thus place 3, set 3, level 2.
    /// </summary>
    private const int BloodFruit = 1 << 16 | 1, SilverFrostWeapon = 3 << 24 | 3 << 16 | 2;

    public BackpackTests()
    {
        open(UISTATE.BACK_PACK);
        UI_TolvManager._instance.jingpoPerGood = 15;
        // The fruit is given last but stands first and is the thing described, so a test that taps
        // Sell without choosing sells fruit. The weapon is row 2.
        give((Goods.GoodsType.Equipment, SilverFrostWeapon, 1), (Goods.GoodsType.Fruit, BloodFruit, 14));
    }

    /// <summary>Only three rows did, when the bag was opened.</summary>
    [Fact]
    public void All_things_come_one_after_another()
    {
        // Thirty different pieces: i = 7 gives place 2 and set 2, i = 29 gives place 6 and set 5,
        // each of level 2.
        give([.. Enumerable.Range(0, 30).Select(static i => (Goods.GoodsType.Equipment, ((i % 6) + 1) << 24 | ((i / 6) + 1) << 16 | 2, 1))]);
        // Leaves and comes back, because it is the opening with a full bag that is looked at.
        open(UISTATE.LOBBY);
        open(UISTATE.BACK_PACK);
        TestInterface.Wait(0.2f);
        var rows = part("Content/List/Rows").GetAllInTree<GoodsCell>().ToArray();
        Assert.True(rows.Length > 18);
        // Rows are named from 1 and each starts 0.02 s after the one before: row 1 at 0, row 19 at
        // 0.36 s.
        Assert.All(rows, static row => Assert.Equal((int.Parse(row.Object.Name) - 1) * 0.02f, row.Need<TweenAlpha>().Delay, 0.001f));
    }

    [Fact]
    public void No_more_is_sold_than_there_is()
    {
        TestInterface.Tap(part("Content/About/Sell"));
        TestInterface.Wait(0.5f);
        TestInterface.Tap(part("Sell/Content/More"));
        // One tap on More makes it two things, at 15 each.
        Assert.Equal("30", part("Sell/Content/Total").Need<Label>().Text);
        part("Sell/Content/Count").Need<InputField>().Text = "99";
        TestInterface.Tap(part("Sell/Content/Ok"));
        // Single fails as well when the tap sent more than one request.
        var sold = asked<SellGoods>().Single().goods;
        Assert.Equal((BloodFruit, 14), (sold.Found().id_, sold.quantity_));
        tell(sale);
        TestInterface.Wait(0.5f);
        Assert.False(part("Sell").Active);
        // The fruit's row is gone and the weapon's is left. The 210 comes from the answer and is
        // the price of 14 fruits at 15.
        Assert.Equal((1, 210), (part("Content/List/Rows").Need<RecordList>().Count, PlayerManager.myPlayer.jinPo));
    }

    /// <summary>
    /// Zero and an empty field stay as they were written but send nothing, while 99 is cut down to
    /// the 14 in the bag both on the screen and in the request.
    /// </summary>
    [Theory]
    [InlineData("0", "0", null)]
    [InlineData("", "", null)]
    [InlineData("99", "14", 14)]
    public void What_is_written_is_what_is_sold(string written, string shown, int? quantity)
    {
        TestInterface.Tap(part("Content/About/Sell"));
        TestInterface.Wait(0.5f);
        var count = part("Sell/Content/Count").Get<InputField>();
        count.Found().Text = written;
        // Runs what listens for a change by hand, as the text is set by the test and not typed.
        count.Changed.Run(count.Object);
        Assert.Equal(shown, count.Text);
        part("Sell/Content/Ok").Need<Button>().Tap();
        // No request gives null here, which is what the first two cases expect; two requests would
        // throw.
        Assert.Equal(quantity, (int?)asked<SellGoods>().SingleOrDefault()?.goods.Found().quantity_);
    }

    /// <summary>It lies in front of the room, and shone out of the dark.</summary>
    [Fact]
    public void The_icon_of_the_chat_gives_way_to_a_window_of_the_room()
    {
        var icon = UI_Chat_Manager.instance.Found().GoFoldUI.Object;
        Assert.True(icon.ActiveInTree);
        tap(part("Content/About/Sell"));
        // Looked at before any time passes: the icon must go with the tap, not when the window has
        // finished opening.
        Assert.False(icon.ActiveInTree);
        TestInterface.Wait(0.5f);
        tap(part("Sell/Close"));
        TestInterface.Wait(0.5f);
        Assert.True(icon.ActiveInTree);
    }

    [Fact]
    public void A_second_press_on_a_closing_window_does_nothing()
    {
        TestInterface.Tap(part("Content/About/Sell"));
        TestInterface.Wait(0.5f);
        var button = part("Sell/Content/Ok");
        // The place is kept as a pixel while the window stands open, so that later checks ask what
        // a finger would hit there, wherever the button has moved meanwhile.
        var pixel = InterfaceRoot.ToPixel(button.ToWorld(default));
        Assert.Same(button, Touches.At(pixel).Found().Object);
        TestInterface.Tap(button);
        Lobby.Tell(sale);
        // Short enough to catch the window while it is closing. Something still takes the touch at
        // that pixel, but nothing listens to it.
        TestInterface.Wait(0.04f);
        Assert.False(Touches.At(pixel).Found().Tapped.Any);
        TestInterface.Wait(0.5f);
        TestInterface.Tap(part("Content/About/Sell"));
        TestInterface.Wait(0.5f);
        // The deafness must end with the closing, or the next sale could not be confirmed.
        Assert.Same(button, Touches.At(pixel).Found().Object);
    }

    /// <summary>He has given up waiting, and may be about to sell something else.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_late_answer_tells_what_was_sold_and_leaves_the_next_sale_alone(bool isNextOpen)
    {
        openSale();
        part("Sell/Content/Count").Need<InputField>().Text = "14";
        TestInterface.Tap(part("Sell/Content/Ok"));
        // From here the sale is sent but nobody waits for it; the window is then put away without
        // an answer.
        stopWaiting();
        part("Sell").Active = false;
        if (isNextOpen)
        {
            // Chooses the weapon, so the late answer about the fruit finds a sale of another thing
            // open.
            TestInterface.Tap(part("Content/List/Rows/2"));
            openSale();
        }

        tell(sale);
        // The player still learns what he got for the fruit, whether or not another sale is open.
        Assert.Contains("210", UI_PrefabMgr.getWndComponent<ErrorValidManager>(WND.ERRORVALID).LabelError.Text);
        if (!isNextOpen)
        {
            openSale();
        }

        TestInterface.Wait(0.5f);
        Assert.True(part("Sell").Active);
        TestInterface.Tap(part("Sell/Content/Ok"));
        // The last request counts, since the first was for the fruit. Where no row was tapped, the
        // weapon is described because the fruit is sold out.
        Assert.Equal(SilverFrostWeapon, asked<SellGoods>()[^1].goods.Found().id_);

        static void openSale()
        {
            TestInterface.Tap(part("Content/About/Sell"));
            TestInterface.Wait(1);
        }
    }

    [Fact]
    public void A_piece_of_equipment_leads_to_the_smith_who_changes_it()
    {
        TestInterface.Tap(part("Content/List/Rows/2"));
        TestInterface.Tap(part("Content/About/Use"));
        Assert.Equal(UISTATE.EQUIPMENT, UI_PrefabMgr.getCurState());
        Assert.Equal("Transform", UI_PrefabMgr.getWnd(WND.EQUIPMENT).GetInTree<UI_GH_SmeltRoom_Manager>().Found().centerBtnLbl.Text);
    }

    [Fact]
    public void What_is_put_aside_comes_back_with_the_next_opening_and_nothing_is_sent()
    {
        TestInterface.Tap(part("Content/About/Aside"));
        TestInterface.Wait(0.5f);
        // Leaving the question by the back key puts nothing aside, so both rows are still there.
        Assert.True(UI_WayOut.GoBack());
        TestInterface.Wait(0.5f);
        Assert.Equal(2, part("Content/List/Rows").Need<RecordList>().Count);

        TestInterface.Tap(part("Content/About/Aside"));
        TestInterface.Wait(0.5f);
        // This time the question is answered with yes, and the row goes from the list without any
        // request to sell.
        TestInterface.Tap(UI_PrefabMgr.getWnd(WND.MSG_BACKPACK_IDENTY).ChildByPath("Box/Yes"));
        TestInterface.Wait(0.1f);
        Assert.Equal(1, part("Content/List/Rows").Need<RecordList>().Count);
        Assert.Empty(asked<SellGoods>());
        open(UISTATE.LOBBY);
        open(UISTATE.BACK_PACK);
        Assert.Equal(2, part("Content/List/Rows").Need<RecordList>().Count);
    }

    [Fact]
    public void The_filter_keeps_what_nothing_new_was_chosen_for_until_all_is_shown()
    {
        // Adding 1 to the id raises only its level, from 2 to 3, which makes the second weapon a
        // gold one.
        give((Goods.GoodsType.Equipment, SilverFrostWeapon, 1), (Goods.GoodsType.Equipment, SilverFrostWeapon + 1, 1));
        UI_PrefabMgr.getWndComponent<UI_GH_BackPack_Manager>(WND.BACKPACK).ShowKind(Goods.GoodsType.Equipment);
        var filter = UI_PrefabMgr.getWndComponent<UI_GH_BackPack_Manager>(WND.BACKPACK).filter;
        TestInterface.Tap(part("Content/Filter"));
        TestInterface.Wait(0.5f);
        TestInterface.Tap(part("Filter/Content/Levels/Gold"));
        TestInterface.Tap(part("Filter/Content/Ok"));
        Assert.Equal(1, part("Content/List/Rows").Need<RecordList>().Count);
        // Switches the gold mark off without choosing another level. Confirming must then keep
        // gold as the filter; only ShowAll lifts it.
        filter.equipLevels[2].On = false;
        filter.OKClick();
        Assert.Equal(Equipment.EquipmentLevel.Gold, filter.equipLevel);
        filter.ShowAll();
        Assert.Equal(2, part("Content/List/Rows").Need<RecordList>().Count);
    }

    [Fact]
    public void Another_kind_is_seen_from_its_beginning_where_the_described_thing_stands()
    {
        int[] sets = [1, 2, 3, 4, 5], levels = [1, 2, 3, 4];
        // One fruit and 6 × 5 × 4 = 120 pieces of equipment, far more than fit in sight, so the
        // list can be scrolled before the kind is changed.
        give([
            (Goods.GoodsType.Fruit, BloodFruit, 1),
            .. Enumerable.Range(1, 6).SelectMany(place => sets.SelectMany(set => levels.Select(level => (Goods.GoodsType.Equipment, place << 24 | set << 16 | level, 1)))),
        ]);
        var list = part("Content/List/Rows").Need<ScrollView>();
        list.Position = new Vector2(0, 0.5f);
        TestInterface.Wait(0.1f);
        UI_PrefabMgr.getWndComponent<UI_GH_BackPack_Manager>(WND.BACKPACK).ShowKind(Goods.GoodsType.Equipment);
        TestInterface.Wait(0.1f);
        Assert.Equal(0, list.Position.Y, 0.01f);
    }

    /// <summary>Of all the fruit.</summary>
    private static readonly SellGoods.Answer sale = new(
        new GoodsPack { type_ = (byte)Goods.GoodsType.Fruit, id_ = BloodFruit }, new GoodsPack { type_ = (byte)Goods.GoodsType.Coin, id_ = 2, quantity_ = 210 });

    private static SceneObject part(string path) => UI_PrefabMgr.getWnd(WND.BACKPACK).ChildByPath(path).Found();
}
