/*
 * Buys through the shop window and the quick-purchase window, and checks the BuyGoods messages
 * that leave or what the windows then show. openShop sets both balances, opens the shop and picks
 * the first row, after which part reaches into the order form by path. Sent messages are read back
 * through asked, and the server's side is played by tell and refuse. Other tests compare offers,
 * prices, marks and VIP values with the data they come from. Balances and server data sit in
 * shared managers, so they are set before a window opens.
 */
namespace Ostrel.Game.Tests;

/// <summary>The shop and its small sister for one missing thing: what a purchase sends, and what is never sent.</summary>
public sealed class ShopTests : LobbyScreenTest
{
    /// <summary>
    /// The shift binds tighter than the or, so the stone is 65536 | 1 = 65537.
    /// </summary>
    private const int FirstSeed = 1, SynthesisStone = 1 << 16 | 1;

    [Theory]
    [InlineData("OrDiamonds", 0, 5, 0)]
    [InlineData("Souls", 1, 0, 100)]
    public void As_many_as_chosen_are_bought_with_what_was_chosen(string payment, byte type, int diamonds, int souls)
    {
        // Only the chosen currency is in the purse, so an order that goes out with the other type
        // could not have been paid.
        openShop(diamonds, souls);
        // The form starts at one, and a single tap makes it the 2 that the order must carry.
        tap(part("Order/More"));
        tap(part($"Order/Pay/{payment}"));
        Assert.Equal(((short)Goods.GoodsType.Seed, FirstSeed, 2, type), purchase);

        tell(new BuyGoods.Answer((short)Goods.GoodsType.Seed, FirstSeed, 2, 90, 0, [], 0, []));
        tap(part("Done/Ok"));
        // Half a second gives the form the time to go after Ok.
        TestInterface.Wait(0.5f);
        Assert.False(UI_PrefabMgr.getWnd(WND.SHOPPINGCENTER).ChildByPath("Centre/Shop/Buy").Found().Active);
    }

    [Theory]
    [InlineData("OrDiamonds")]
    [InlineData("Souls")]
    public void What_is_too_dear_is_not_asked_for(string payment)
    {
        // One seed has to cost more than 1 diamond and more than 39 souls for this to hold. The
        // test above gives the upper bound: 5 diamonds or 100 souls pay for two.
        openShop(1, 39);
        tap(part($"Order/Pay/{payment}"));
        Assert.Empty(asked<BuyGoods>());
    }

    [Fact]
    public void After_a_refusal_the_missing_stone_can_be_bought_again()
    {
        PlayerManager.player.diamonds = 5;
        UI_PrefabMgr.showWnd(WND.WND_QUICKBUY);
        var shop = UI_PrefabMgr.getWndComponent<UI_QuickBuy_Manager>(WND.WND_QUICKBUY);
        // ShowUI takes no argument, so the goods must be named before it.
        shop.goodsName = "s_hechengshi";
        shop.ShowUI();
        TestInterface.Wait(0.5f);
        // The second round is the real test: the button must send again after the refusal of the
        // first.
        for (var time = 1; time <= 2; time++)
        {
            tap(UI_PrefabMgr.getWnd(WND.WND_QUICKBUY).ChildByPath("Content/Order/Pay/Diamonds"));
            Assert.Equal(((short)Goods.GoodsType.Stone, SynthesisStone, 1, (byte)0), purchase);
            // purchase accepts one order only, so the first must be gone before the second round
            // is read.
            sent.calls.Clear();
            refuse();
            TestInterface.Wait(0.1f);
        }
    }

    [Fact]
    public void The_number_of_a_purchase_stays_until_its_answer()
    {
        PlayerManager.player.diamonds = 50;
        UI_PrefabMgr.showWnd(WND.WND_QUICKBUY);
        var shop = UI_PrefabMgr.getWndComponent<UI_QuickBuy_Manager>(WND.WND_QUICKBUY);
        shop.goodsName = "s_hechengshi";
        shop.ShowUI();
        shop.OnDlgOkClicked();
        // No answer has come yet, so the number must hold. The stone is bought with 5 diamonds
        // above, so 50 would pay for at least ten and Max would show it.
        shop.OnConfirmDlgMaxBtnClicked();
        Assert.Equal("1", shop.dlgNum.Text);
    }

    /// <summary>The way there would lead out of the room, too.</summary>
    [Theory]
    [InlineData(false, UISTATE.LOBBY)]
    [InlineData(true, UISTATE.READY)]
    public void Nobody_is_asked_to_a_shop_without_diamonds_or_away_from_those_who_wait_with_him(bool sellsDiamonds, UISTATE where)
    {
        open(where);
        // Each case lacks one condition: the lobby has no products to sell, and the room has a
        // product but is the wrong place.
        ComputeContext.scriptDataManager.comData = new ComPack { productlist_ = sellsDiamonds ? new([new ProductPack()]) : [] };
        PlayerManager.player.diamonds = 0;
        UI_PrefabMgr.showWnd(WND.WND_QUICKBUY);
        var shop = UI_PrefabMgr.getWndComponent<UI_QuickBuy_Manager>(WND.WND_QUICKBUY);
        shop.goodsName = "s_hechengshi";
        shop.ShowUI();
        // The price is taken from the offer itself, so the expected text follows when a price
        // changes.
        var price = GoodsOffer.stones.First(static stone => stone.name == "s_hechengshi").diamonds;
        Assert.Equal(GoodsOffer.tooDear("AccountCanNotAffordDiamondBtl", price), shop.goDlgCanNotAffordTitle.Text);
        Assert.False(shop.goDlgCanNotAffordNo.Active);
    }

    /// <summary>Whoever pays for a stone must find somebody who takes it.</summary>
    [Fact]
    public void No_stone_is_sold_that_the_smithy_has_no_use_for()
    {
        var data = ComputeContext.scriptDataManager.goodsData;
        // A stone may serve several kinds of work, hence Distinct below. Order puts the ids in
        // ascending order, and the offer must list its stones in that order too.
        int[] used = [.. data.fruitSmelts.Select(static work => work.stoneid), .. data.equipmentUpgrades.Select(static work => work.stoneid), .. data.equipmentTransforms.Select(static work => work.stoneid)];
        // Equality works both ways: no useless stone has a price in diamonds, and no needed one
        // lacks it.
        Assert.Equal(used.Distinct().Order(), GoodsOffer.stones.Where(static stone => stone.diamonds > 0).Select(static stone => stone.id));
    }

    /// <summary>Whatever language he reads, he pays in the server's money.</summary>
    [Fact]
    public void Prices_are_in_the_currency_that_the_server_names()
    {
        var data = ComputeContext.scriptDataManager;
        var before = data.comData;
        data.comData = new ComPack { productlist_ = new([new ProductPack { attachment_ = "€"u8.ToArray() }]) };
        var price = UI_Controler_DiamondMall.price(600);
        // The data is shared with other tests, so it is put back before the assertion can fail.
        data.comData = before;
        Assert.Equal("€ 6", price);
    }

    /// <summary>Seeds and items count from 1, both.</summary>
    [Fact]
    public void Only_the_goods_that_the_server_praises_are_marked()
    {
        // The praised prop has the id 1, as FirstSeed has. The shop opens on seeds, so a
        // comparison by id without the type would mark a card there.
        Session.Current.Part<ServerOffer>().settings = new ComPack { hotsalegoods_ = new([new GoodsPack { type_ = (byte)Goods.GoodsType.Prop, id_ = 1 }]) };
        open(UISTATE.SHOPPINGCENTER);
        TestInterface.Wait(0.5f);
        Assert.DoesNotContain(marks, static mark => mark);
        tap(UI_PrefabMgr.getWnd(WND.SHOPPINGCENTER).ChildByPath("Tabs/Stones"));
        TestInterface.Wait(0.5f);
        Assert.Single(marks, static mark => mark);
    }

    [Fact]
    public void A_bar_shows_nothing_until_a_server_has_told_how_far_it_is()
    {
        open(UISTATE.VIP);
        // No answer about VIP is told here, so the bar has to stand at 0 by itself.
        Assert.Equal(0, UI_PrefabMgr.getWndComponent<UI_Vip_Controller>(WND.WND_VIP).progress.SliderGoNextVip.Value);
    }

    [Fact]
    public void Gifts_of_VIP_levels_are_known_before_a_server_tells_them() =>
        Assert.Equal([3, 3], VipInfoHelper.GetInstance().EachDayGift(3).Select(static gift => (int)gift.addedquantity_));

    /// <summary>
    /// Single throws when no order or more than one was sent, so each use also checks the count.
    /// </summary>
    private (short, int, int, byte) purchase => asked<BuyGoods>().Select(static order => (order.goodsType, order.id, order.quantity, order.buyType)).Single();

    /// <summary>
    /// Looks at the cards that are in the tree at that moment, so it must be read again after a
    /// change of tab.
    /// </summary>
    private static bool[] marks => [.. UI_PrefabMgr.getWnd(WND.SHOPPINGCENTER).GetAllInTree<UI_ItemShoppingMall>().Select(static card => card.hot.Active)];

    private static void openShop(int diamonds, int souls)
    {
        (PlayerManager.player.diamonds, PlayerManager.player.jinPo) = (diamonds, souls);
        open(UISTATE.SHOPPINGCENTER);
        // The first row has to be chosen before part can be used, as the order form belongs to the
        // chosen goods.
        tap(UI_PrefabMgr.getWnd(WND.SHOPPINGCENTER).ChildByPath("Centre/Shop/List/Rows/1"));
        TestInterface.Wait(0.5f);
    }

    private static SceneObject part(string path) => UI_PrefabMgr.getWnd(WND.SHOPPINGCENTER).ChildByPath($"Centre/Shop/Buy/Content/{path}").Found();
}
