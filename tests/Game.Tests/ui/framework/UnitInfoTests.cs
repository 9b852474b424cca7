/*
 * Checks what UIManager shows of units: life bars and names over the field, and the window with a
 * unit's details. The bar tests hand positions or a table of units to UIManager and look at the
 * resulting UI_PB objects. The detail tests fill UI_Controler_DetialInfo, taken from UI_PrefabMgr,
 * and read its labels or press its places. Each test has its own TestInterface, which is disposed
 * after it.
 */
namespace Ostrel.Game.Tests;

/// <summary>What the interface tells of units: their bars, and what they cost and can do.</summary>
public sealed class UnitInfoTests : IDisposable
{
    private readonly TestInterface screen = new();

    public void Dispose() => screen.Dispose();

    [Fact]
    public void A_bar_glides_to_its_unit_but_jumps_when_that_is_far()
    {
        var bar = new SceneObject("bar").Add<UI_PB>();
        UIManager.follow(bar, new Vector3(30, 0, 0), false);
        Assert.Equal(6, bar.Object.LocalPosition.X, 0.001f);
        UIManager.follow(bar, new Vector3(30, 0, 0), false);
        // The first step covers 6 of the 30 units, the second 5.7 of the 24 that are left, so the
        // steps shrink as the gap closes.
        Assert.Equal(11.7f, bar.Object.LocalPosition.X, 0.001f);
        // The last argument asks for a jump, here over a short way that would otherwise be glided.
        UIManager.follow(bar, new Vector3(13, 5, 0), true);
        Assert.Equal(new Vector3(13, 5, 0), bar.Object.LocalPosition);
        // The bar jumps without being asked, since 45 units are too far to glide, while the 30
        // above were not.
        UIManager.follow(bar, new Vector3(13, 50, 0), false);
        Assert.Equal(new Vector3(13, 50, 0), bar.Object.LocalPosition);
    }

    [Fact]
    public void Each_unit_in_sight_shows_its_life_and_nobody_else()
    {
        const int Crowd = 30, Few = 12;
        StableIKeyHash<UIManager.HpBarInfo> units = new();
        for (var id = 1; id <= Crowd; id++)
        {
            units[id] = new UIManager.HpBarInfo { hp = 1 };
        }

        SceneObject panel = new("Bars", InterfaceRoot.Main.Object);
        UIManager.ShowMonstersHPBar(units, panel);
        Assert.Equal(Crowd, shown());
        for (var id = Crowd; id > Few; id--)
        {
            units.Remove(id);
        }

        // The second call must take away the bars of the 18 units that are no longer in the table;
        // they are counted after one more frame.
        UIManager.ShowMonstersHPBar(units, panel);
        Frame.Step(0.02f);
        Assert.Equal(Few, shown());
        UIManager.ClearHpBars();

        int shown() => panel.GetAllInTree<UI_PB>().Count(static bar => bar.Object.ActiveInTree);
    }

    /// <summary>The king's view tells his commander in every frame, also then.</summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void A_king_s_end_is_seen_without_the_name_of_his_commander(bool isEnd, int names)
    {
        KingBattle.Instance.kingCamRotating_ = isEnd;
        UIManager.SetKingControlerInfo(new UIManager.KingControlerInfo { playerNick = "Rowan" });
        Assert.Equal(names, UI_Root.Instance.tsSubPanel.GetAllInTree<UI_PB>().Count(static name => name.Object.ActiveInTree));
        // KingBattle.Instance is shared between tests, so the name and the flag are cleared for
        // whoever comes next.
        UIManager.SetKingControlerInfo(null);
        KingBattle.Instance.kingCamRotating_ = false;
    }

    [Fact]
    public void A_thing_that_a_hero_wears_tells_what_it_does_and_an_empty_place_is_silent()
    {
        var places = UI_PrefabMgr.getWndComponent<UI_Controler_DetialInfo>(WND.DETIAL_INFO).weareItems;
        (places[0].ico.Picture, places[0].gotItem) = ("e_bingshuangwuqi3", true);
        // The empty place is pressed first, because afterwards the hint of the other one would be
        // open and hide a mistake.
        places[1].Need<TouchArea>().Pressed.Run();
        Assert.False(UI_PrefabMgr.getWndVisable(WND.BACK_PACK_ITEM_HINT));
        places[0].Need<TouchArea>().Pressed.Run();
        Assert.Equal(Texts.Get("e_bingshuangwuqi3description"), UI_PrefabMgr.getWndComponent<UI_BackPackItemHint>(WND.BACK_PACK_ITEM_HINT).content.Text);
    }

    [Fact]
    public void A_hero_on_the_field_tells_the_health_of_his_level()
    {
        var details = UI_PrefabMgr.getWndComponent<UI_Controler_DetialInfo>(WND.DETIAL_INFO);
        var kind = new MonsterBasic { name = "x", hp = 300, attackRange = 50, skillNames = [] };
        // The hero's own 900 must win over the 300 of his kind.
        UIManager.SetDetialInfo(details, kind, new Hero(7, kind, KingBattle.KingPos.West, 1) { hp = 900 });
        Assert.Equal("900", details.hp.Text);
    }

    [Theory]
    [InlineData(600, 550, "MdtTypeVeryFast", "MdtTypeSlow")]
    [InlineData(800, 551, "MdtTypeFast", "MdtTypeMiddle")]
    [InlineData(801, 651, "MdtTypeMiddle", "MdtTypeFast")]
    [InlineData(1001, 751, "MdtTypeSlow", "MdtTypeVeryFast")]
    public void Speeds_have_words(int attackRate, int moveSpeed, string attack, string move)
    {
        using var ui = new TestInterface();
        // The rows stand at the edges between two words. An attackRate of 800 is still fast and
        // 801 is middle, so a smaller number is quicker; with moveSpeed it is the other way round,
        // 550 being slow and 551 middle.
        var details = UI_PrefabMgr.getWndComponent<UI_Controler_DetialInfo>(WND.DETIAL_INFO);
        UIManager.SetDetialInfo(details, new MonsterBasic { name = "x", attackRate = (short)attackRate, moveSpeed = (short)moveSpeed, skillNames = [] }, null);
        Assert.Contains(Texts.Get(attack), details.attackSpeed.Text);
        Assert.Contains(Texts.Get(move), details.moveSpeed.Text);
    }
}
