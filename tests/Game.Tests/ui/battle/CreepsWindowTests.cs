/*
 * Checks a single entry of the window and the static rule for scrolling. ofThree() builds an entry
 * with a stock of three; tests empty it by sending or by takeSent, let time pass, and read the
 * stock from its label.
 */
namespace Ostrel.Game.Tests;

/// <summary>The window of creeps to send: how its stock comes back, and how far it scrolls by itself.</summary>
public sealed class CreepsWindowTests
{
    [Fact]
    public void What_was_sent_comes_back_one_by_one()
    {
        using var ui = new TestInterface();
        var entry = ofThree();
        Assert.True(entry.OnCreateWoodMonster() && entry.OnCreateWoodMonster() && entry.OnCreateWoodMonster());
        Assert.False(entry.OnCreateWoodMonster());

        // The steps add up to 1 + 1.5 + 2 + 1.5 = 6 seconds, three times two. The half second left
        // over at 2.5 is therefore carried on, although the slider reads 0 there.
        entry.UpdateCD(1);
        Assert.Equal(("x0", 0.5f), (entry.LabelB.Text, entry.cdSlider.Value));
        entry.UpdateCD(1.5f);
        Assert.Equal(("x1", 0f), (entry.LabelB.Text, entry.cdSlider.Value));
        entry.UpdateCD(2);
        Assert.Equal("x2", entry.LabelB.Text);
        entry.UpdateCD(1.5f);
        Assert.Equal("x3", entry.LabelB.Text);
    }

    /// <summary>He found them all gone for as long as they would have taken had he just sent them.</summary>
    [Theory]
    [InlineData(500, 0, "x1")]
    [InlineData(2500, 0, "x2")]
    [InlineData(1500, 1000, "x1")]
    [InlineData(9000, 1000, "x2")]
    [InlineData(9000, 5000, "x3")]
    public void Whoever_has_started_his_game_anew_finds_what_has_come_back_meanwhile(int first, int second, string stock)
    {
        using var ui = new TestInterface();
        var entry = ofThree();
        const long Now = 1_000_000;
        // The later sending stands first in the list. With 2500 and 0, the first creep is back
        // after 2000 ms and the second isn't: 3 - 2 + 1 = 2.
        entry.takeSent([Now - second, Now - first], Now);
        Assert.Equal(stock, entry.LabelB.Text);
    }

    /// <summary>Each takes two seconds.</summary>
    private static UI_ItemCreateMonsterHandler ofThree()
    {
        var entry = UI_PrefabMgr.getPrefab(WND.ITEM_WOOD_MONSTER).Copy(parent: UI_Root.Instance.go).Get<UI_ItemCreateMonsterHandler>().Found();
        entry.host = UI_PrefabMgr.getWndComponent<UI_WndWoodMonsterControler>(WND.CHOOSE_WOOD_MONSTER);
        // 3 is the full stock and 2000 the milliseconds for one creep, whereas UpdateCD takes
        // seconds.
        entry.Init(1, "7_minbing", 20, 3, 2000, 1, 100);
        return entry;
    }

    [Theory]
    [InlineData(12, 5, 0)]
    [InlineData(13, 5, 1)]
    [InlineData(20, 5, 3)]
    [InlineData(28, 10, 5)]
    [InlineData(28, 12, 6)]
    [InlineData(31, 12, 6)]
    [InlineData(31, 15, 7)]
    public void The_strongest_creeps_that_one_can_pay_are_in_sight(int canSend, int round, int rows) =>
        Assert.Equal(rows, UI_WndWoodMonsterControler.rowsToScroll(canSend, round));
}
