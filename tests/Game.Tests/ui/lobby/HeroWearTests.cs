/*
 * Checks the hall where heroes are dressed and bought. The constructor answers with one hero who
 * wears a gold helmet and a silver weapon, stores him as the chosen one, opens the hall and puts
 * weapons into the backpack. The tests tap by path, compare the requests with what was tapped, and
 * tell the server's answer themselves. What a hero wears changes with that answer and not with the
 * tap, which is why several tests look at the time between the two.
 */
namespace Ostrel.Game.Tests;

/// <summary>The heroes' hall: what is worn, put on, taken off and bought.</summary>
public sealed class HeroWearTests : LobbyScreenTest
{
    private const string Hero = "h_shengqishi", Other = "h_dafashi";
    /// <summary>
    /// Place, set and level are packed as place &lt;&lt; 24, set &lt;&lt; 16 and level. The two
    /// weapons differ only in level, 2 for silver and 3 for gold, and the helmet shares set and
    /// level with the gold one.
    /// </summary>
    private const int SilverFrostWeapon = 3 << 24 | 3 << 16 | 2, GoldFrostWeapon = 3 << 24 | 3 << 16 | 3, GoldFrostHelmet = 1 << 24 | 3 << 16 | 3;

    public HeroWearTests()
    {
        // The list and the stored choice come before the hall is opened, as it starts with the
        // hero found there.
        answers.heroEquipmentList(new([new HeroEquipmentPack { heroname_ = Hero, helmet_ = GoldFrostHelmet, weapon_ = SilverFrostWeapon }]));
        Preferences.SetText(PlayerManager.myPlayer.playerID + HeroLobbyController.ChosenHero, Hero);
        open(UISTATE.HERO_WEAR);
        // Both kinds are for place 3, so the list for the weapon has two rows, with the gold one
        // first.
        give((Goods.GoodsType.Equipment, GoldFrostWeapon, 1), (Goods.GoodsType.Equipment, 3 << 24 | 1 << 16 | 1, 2));
    }

    private static SceneObject window => UI_PrefabMgr.getWnd(WND.HEROWEAR);

    [Fact]
    public void A_piece_tells_what_it_changes_and_is_worn_once_the_server_says_so()
    {
        // A place shows all that fits there, whichever page and set he was looking at.
        tap("Sheet/Wear/Kinds/Ghost");
        tap("Sheet/Tabs/About");
        tap("Places/Weapon");
        Assert.True(part("Sheet/Wear").Active);
        Assert.Equal("Silver Frost Weapon", text("Sheet/Wear/Now/Name"));
        tap("Sheet/Wear/List/Rows/1");
        Assert.Equal("Gold Frost Weapon", text("Sheet/Wear/Then/Name"));
        // The gold helmet is one piece of the gold set, and the gold weapon would be the second of
        // six. The silver weapon he wears doesn't count towards it.
        Assert.Equal("1 > 2/6", text("Sheet/Wear/Set/Count"));

        tap("Sheet/Wear/Equip");
        // The request carries the new piece, then the one it replaces, then the hero, and is
        // compared by value.
        Assert.Equal(new PutOnEquipment(Lobby.Me, GoldFrostWeapon, SilverFrostWeapon, Hero), asked<PutOnEquipment>().Single());

        var worn = new HeroEquipmentPack { heroname_ = Hero, helmet_ = GoldFrostHelmet, weapon_ = GoldFrostWeapon };
        // After each id comes how many of it the backpack now holds: no gold weapon any more, and
        // one silver weapon that has come back.
        tell(new PutOnEquipment.Answer(worn, GoldFrostWeapon, 0, SilverFrostWeapon, 1, 90));
        Assert.Equal("Gold Frost Weapon", text("Sheet/Wear/Now/Name"));
        Assert.True(part("Message").Active);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.CACHEROTATE));

        tap("Sheet/Wear/TakeOff");
        Assert.Equal(new TakeOffEquipment(Lobby.Me, GoldFrostWeapon, Hero), asked<TakeOffEquipment>().Single());
    }

    /// <summary>He has given up waiting, and has gone on to the next hero.</summary>
    [Fact]
    public void A_late_answer_shows_nothing_on_a_hero_who_has_put_on_nothing()
    {
        // The hero who asks wears nothing, while the next one has a weapon, so a mix-up between
        // the two would show.
        answers.heroEquipmentList(new([new HeroEquipmentPack { heroname_ = Hero }, new HeroEquipmentPack { heroname_ = Other, weapon_ = SilverFrostWeapon }]));
        tap("Places/Weapon");
        tap("Sheet/Wear/List/Rows/1");
        tap("Sheet/Wear/Equip");
        stopWaiting();
        // Goes on through the heroes until the other one's name is shown, however many lie
        // between; it relies on his being among them.
        while (text("Foot/Name/Text") != Texts.Get(Other))
        {
            tap("Foot/Next");
        }

        // The answer is about the first hero while the second is in view, so it must not bring up
        // the message.
        tell(new PutOnEquipment.Answer(new HeroEquipmentPack { heroname_ = Hero, weapon_ = GoldFrostWeapon }, GoldFrostWeapon, 0, 0, 0, 90));
        Assert.False(part("Message").Active);
    }

    [Fact]
    public void Each_hero_brings_his_things_in_also_to_who_had_cleared_the_view()
    {
        TestInterface.Wait(0.5f);
        // Remembers where the sheet rests, to tell later whether it is in sight.
        var inSight = part("Sheet").Position;
        tap("Foot/Look");
        TestInterface.Wait(0.5f);
        Assert.NotEqual(inSight, part("Sheet").Position);
        for (var hero = 0; hero < 2; hero++)
        {
            tap("Foot/Next");
            // Right after the tap the sheet is out of sight. In the first round the cleared view
            // had already sent it away; in the second the change of hero does so itself.
            Assert.NotEqual(inSight, part("Sheet").Position);
            TestInterface.Wait(0.5f);
            Assert.Equal(inSight, part("Sheet").Position);
        }
    }

    [Fact]
    public void Only_places_that_the_backpack_can_fill_call()
    {
        var weapon = window.GetInTree<UI_Controler_DetialInfo>(hiddenToo: true).Found().weareItems[0];
        // The weapon's place is filled, so it shows no dot, even with a gold weapon waiting in the
        // backpack.
        Assert.True(weapon.gotItem && !dot("Places/Weapon"));
        tap("Places/Weapon");
        tap("Sheet/Wear/TakeOff");
        // The pack names no weapon, which leaves the place empty, and now the weapons in the
        // backpack make it call.
        tell(new TakeOffEquipment.Answer(new HeroEquipmentPack { heroname_ = Hero, helmet_ = GoldFrostHelmet }, SilverFrostWeapon, 1, 90));
        Assert.True(dot("Places/Weapon") && dot("Sheet/Tabs/Wear"));
        Assert.False(weapon.gotItem);
        // The boots' place is empty as well, but the backpack has nothing for it.
        Assert.False(dot("Places/Boots"));

        static bool dot(string place) => part(place + "/Dot").Active;
    }

    [Fact]
    public void Whoever_could_wear_something_is_shown_first_and_the_chosen_hero_stays_in_the_camp()
    {
        answers.heroEquipmentList(new([new HeroEquipmentPack { heroname_ = Hero }, new HeroEquipmentPack { heroname_ = Other }]));
        open(UISTATE.LOBBY);
        // Names the hero to show at the next opening, in place of the stored one.
        UI_TolvManager._instance.HeroNameCurCanWear = Other;
        open(UISTATE.HERO_WEAR);
        Assert.Equal(Texts.Get(Other), text("Foot/Name/Text"));
        // Being shown by the game is not a choice, so the stored hero stays. Only after the player
        // has gone on and back himself is the other one stored.
        Assert.Equal(Hero, inCamp());
        stopWaiting();
        tap("Foot/Next");
        tap("Foot/Before");
        Assert.Equal(Other, inCamp());

        static string inCamp() => Preferences.GetText(PlayerManager.myPlayer.playerID + HeroLobbyController.ChosenHero);
    }

    /// <summary>
    /// The price is set to 500 below, so the two cases lie on the limit and one under it.
    /// </summary>
    [Theory]
    [InlineData(500, true)]
    [InlineData(499, false)]
    public void A_hero_is_bought_with_just_enough_souls(int souls, bool bought)
    {
        UI_TolvManager._instance.herocollectneedspiritsoul = 500;
        PlayerManager.player.jinPo = souls;
        while (text("Foot/Name/Text") != Texts.Get(Other))
        {
            tap("Foot/Next");
        }

        // He isn't owned yet, so nothing can be put on him.
        Assert.False(part("Sheet/Wear/Equip").Need<Button>().Usable);
        tap("Foot/Cost/Buy");
        TestInterface.Wait(0.5f);
        tap("Buy/Content/Souls");
        // Paying with souls is currency 1. With one soul too few no order is sent, and the window
        // about the lack appears instead.
        Assert.Equal(bought ? [(1, Other)] : [], asked<BuyHero>().Select(static order => ((int)order.currency, order.heroName)));
        Assert.Equal(!bought, UI_PrefabMgr.getWndVisable(WND.MSG_JINGPO_LACK));
        if (bought)
        {
            tell(new BuyHero.Answer(0, 0, new HeroEquipmentPack { heroname_ = Other }));
            Assert.False(part("Foot/Cost").Active);

            // He stands in the camp from now on.
            Assert.Equal(Other, Preferences.GetText(PlayerManager.myPlayer.playerID + HeroLobbyController.ChosenHero));
        }
    }

    private static SceneObject part(string path) => window.ChildByPath(path).Found();

    private static string text(string path) => part(path).Need<Label>().Text;

    /// <summary>
    /// Takes a path inside the window and hands what it finds to the inherited tap.
    /// </summary>
    private static void tap(string path) => tap(part(path));
}
