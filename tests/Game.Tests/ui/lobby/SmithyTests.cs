/*
 * Plays the smithy from the player's side: goods are put into his backpack, buttons are tapped,
 * and the orders that went out are compared with what he had. The tests hand in the server's
 * answers themselves, and the page has to follow the counts in them. The constructor opens the
 * equipment window on the Make tab, and from there a test turns to another tab where it needs one.
 * Time moves on through TestInterface.Wait, because the message, the glow and the locked tabs
 * depend on it.
 */
namespace Ostrel.Game.Tests;

/// <summary>The smithy: what goes into the fire, what is sent, and what comes out.</summary>
public sealed class SmithyTests : LobbyScreenTest
{
    /// <summary>
    /// An equipment id holds the position from bit 24 up, the set from bit 16 up and the level in
    /// the lowest bits. SilverFrostWeapon is position 3, set 3, level 2, so adding 1 gives level 3,
    /// the gold piece of the same kind.
    /// </summary>
    private const int FrostFruit = 3 << 16 | 1, SilverFrostWeapon = 3 << 24 | 3 << 16 | 2, Raised = SilverFrostWeapon + 1;
    private const int SilverBloodHelmet = 1 << 24 | 1 << 16 | 2, SilverGhostWeapon = 3 << 24 | 4 << 16 | 2;
    private const int SmeltStone = 1 << 16 | 1, ChangeStone = 3 << 16 | 1, RaiseStone = 4 << 16 | 1;

    /// <summary>
    /// xUnit builds a new instance for each test case, so this runs before every one of them.
    /// </summary>
    public SmithyTests()
    {
        open(UISTATE.EQUIPMENT);
        stopWaiting();
        tap(UI_PrefabMgr.getWnd(WND.EQUIPMENT).ChildByPath("Tabs/Make"));
    }

    /// <summary>
    /// Ten fruit are enough for one smelting: with 9 stones at hand, 10 fruit send an order of
    /// quantity 1 and 9 fruit send none. The last case has the fruit but no stone.
    /// </summary>
    [Theory]
    [InlineData(10, 9, true)]
    [InlineData(9, 9, false)]
    [InlineData(10, 0, false)]
    public void Fruit_is_smelted_when_there_is_enough(int fruit, int stones, bool isSent)
    {
        give((Goods.GoodsType.Fruit, FrostFruit, fruit), (Goods.GoodsType.Stone, SmeltStone, stones));
        room.Part<Button>("Do").Tap();
        Assert.Equal(isSent ? [(FrostFruit, 1)] : [], asked<SmeltFruit>().Select(static order => (order.fruitID, order.quantity)));
    }

    [Fact]
    public void An_order_without_an_answer_can_be_given_again()
    {
        give((Goods.GoodsType.Fruit, FrostFruit, 10), (Goods.GoodsType.Stone, SmeltStone, 9));
        tap(room.ChildByPath("Do"));
        // Half a second past the time-out the window that reports it is up, and No puts it away so
        // that Do can be tapped again.
        TestInterface.Wait(UI_TolvManager._instance.timeOfOut + 0.5f);
        tap(UI_PrefabMgr.getWnd(WND.WND_ERRORVALIDTIMEOUT).Below("No"));
        tap(room.ChildByPath("Do"));
        Assert.Equal(2, asked<SmeltFruit>().Length);
    }

    [Fact]
    public void A_piece_shows_its_next_level_before_it_is_raised_and_the_room_rests_while_the_new_one_glows()
    {
        var raise = UI_PrefabMgr.getWnd(WND.EQUIPMENT).ChildByPath("Tabs/Raise");
        TestInterface.Wait(0.1f);
        stopWaiting();
        TestInterface.Tap(raise);
        give((Goods.GoodsType.Equipment, SilverFrostWeapon, 5), (Goods.GoodsType.Stone, RaiseStone, 9));
        Assert.Equal(["Silver Frost Weapon", "Gold Frost Weapon"], [text("Sheet/Compare/Now/Name"), text("Sheet/Compare/Then/Name")]);
        Assert.NotEqual(text("Sheet/Compare/Now/Effect"), text("Sheet/Compare/Then/Effect"));

        TestInterface.Tap(room.ChildByPath("Do"));
        Assert.Equal(SilverFrostWeapon, asked<UpgradeEquipment>().Single().equipmentID);
        // The answer names the new piece, then the used one with 3 left of 5 and the stone with 6
        // left of 9.
        tell(new UpgradeEquipment.Answer(Raised, 1, SilverFrostWeapon, 3, RaiseStone, 6, 90));
        TestInterface.Wait(0.6f);
        Assert.Equal("Gold Frost Weapon", text("Message"));
        Assert.False(raise.Found().Need<TouchArea>().Enabled);
        // This is 2.4 seconds after the answer, when the glow has to be over.
        TestInterface.Wait(1.8f);
        Assert.True(raise.Need<TouchArea>().Enabled && room.Part<Button>("Do").Usable);
        // Three pieces are left, and the next raise takes two.
        Assert.Equal("3/2", text("Material/Count/Text"));
    }

    [Fact]
    public void A_piece_that_comes_when_he_has_turned_to_another_work_is_no_result_of_that_one()
    {
        give((Goods.GoodsType.Equipment, SilverFrostWeapon, 5), (Goods.GoodsType.Fruit, FrostFruit, 10));
        // No order went before this answer and the Make page is open, so the message names the
        // piece while the result's place has to stay unknown.
        answers.upgradeEquipment(Raised, 1, SilverFrostWeapon, 3, RaiseStone, 6, 90);
        TestInterface.Wait(0.6f);
        Assert.Equal("Gold Frost Weapon", text("Message"));
        Assert.True(room.Need<UI_GH_SmeltRoom_Manager>().result.unknown.Active);
    }

    /// <summary>His other pieces stay as they are, however often he presses.</summary>
    [Fact]
    public void Who_presses_again_changes_the_new_piece_once_more()
    {
        turnTo("Change");
        give((Goods.GoodsType.Equipment, SilverBloodHelmet, 1), (Goods.GoodsType.Equipment, SilverFrostWeapon, 1), (Goods.GoodsType.Stone, ChangeStone, 9));
        tap(room.ChildByPath("Sheet/Pieces/Rows/2"));
        tap(room.ChildByPath("Do"));
        tell(new TransformEquipment.Answer(SilverGhostWeapon, 1, SilverFrostWeapon, 0, ChangeStone, 7, 90));

        // What flies hasn't reached it yet.
        Assert.True(room.Need<UI_GH_SmeltRoom_Manager>().result.unknown.Active);
        // The new piece must have arrived before the second tap, which takes it as its material.
        TestInterface.Wait(1.8f);
        tap(room.ChildByPath("Do"));
        // The second order carries the id that came with the answer; the helmet in the backpack
        // must not slip in.
        Assert.Equal([SilverFrostWeapon, SilverGhostWeapon], asked<TransformEquipment>().Select(static order => order.equipmentID));
    }

    [Fact]
    public void Nothing_takes_the_place_of_a_piece_that_is_used_up()
    {
        turnTo("Raise");
        give((Goods.GoodsType.Equipment, SilverBloodHelmet, 2), (Goods.GoodsType.Equipment, SilverFrostWeapon, 2), (Goods.GoodsType.Stone, RaiseStone, 9));
        tap(room.ChildByPath("Do"));
        // The page has chosen a piece by itself, so the id is read from its order. The answer then
        // leaves 0 of that piece, while 2 of the other are still there to be taken by mistake.
        var raised = asked<UpgradeEquipment>().Single().equipmentID;
        tell(new UpgradeEquipment.Answer(raised + 1, 1, raised, 0, RaiseStone, 6, 90));
        TestInterface.Wait(1.8f);
        Assert.True(room.Need<UI_GH_SmeltRoom_Manager>().material.unknown.Active);
        Assert.False(room.Part<Button>("Do").Usable);
    }

    [Fact]
    public void Each_work_shows_its_pieces_from_the_first_one_on()
    {
        const int Places = 6, Sets = 5;
        // Makes one id for each pair of position and set, 30 in all, with two pieces of each:
        // number 7 becomes position 2, set 2.
        give([.. Enumerable.Range(0, Places * Sets).Select(static piece => (Goods.GoodsType.Equipment, ((piece % Places) + 1) << 24 | ((piece / Places) + 1) << 16 | 2, 2))]);
        var rows = room.ChildByPath("Sheet/Pieces/Rows").Found();
        // Raise comes twice, so that a scroll position kept from its first visit would show.
        foreach (var work in new[] { "Raise", "Change", "Raise" })
        {
            turnTo(work);
            TestInterface.Wait(0.5f);
            Assert.Equal(0, rows.Need<ScrollView>().Position.Y, 0.001f);
            rows.Need<ScrollView>().Position = Vector2.One;
            TestInterface.Wait(0.5f);
            Assert.Equal(1, rows.Need<ScrollView>().Position.Y, 0.001f);
        }

        // He was looking at one set only.
        stopWaiting();
        // Narrows the list to one set; turning to another work has to lift that choice, so all 30
        // are counted again.
        tap(room.ChildByPath("Sheet/Kinds/Ghost"));
        turnTo("Change");
        Assert.Equal(Places * Sets, rows.Need<RecordList>().Count);
    }

    [Fact]
    public void A_page_calls_as_long_as_there_is_enough_for_its_work()
    {
        static bool[] calls() => [.. new[] { "Make", "Raise" }.Select(static tab => UI_PrefabMgr.getWnd(WND.EQUIPMENT).Part<UI_Tab_BtnItem>($"Tabs/{tab}").RedDot.Active)];
        give((Goods.GoodsType.Equipment, SilverFrostWeapon, 2), (Goods.GoodsType.Fruit, FrostFruit, 10), (Goods.GoodsType.Stone, RaiseStone, 9));
        Assert.Equal([true, true], calls());
        // The last two silver weapons are used up, so Raise goes out, while the fruit keeps Make
        // lit.
        answers.upgradeEquipment(Raised, 1, SilverFrostWeapon, 0, RaiseStone, 6, 90);
        Assert.Equal([true, false], calls());
    }

    private static void turnTo(string work)
    {
        TestInterface.Wait(0.1f);
        stopWaiting();
        tap(UI_PrefabMgr.getWnd(WND.EQUIPMENT).ChildByPath($"Tabs/{work}"));
    }

    /// <summary>
    /// Looked up anew at each use, by its component and not by a path.
    /// </summary>
    private static SceneObject room => UI_PrefabMgr.getWnd(WND.EQUIPMENT).GetInTree<UI_GH_SmeltRoom_Manager>().Found().Object;

    private static string text(string path) => room.Part<Label>(path).Text;
}
