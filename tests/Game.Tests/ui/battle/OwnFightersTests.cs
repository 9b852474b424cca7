/*
 * Stores an order, lets the window's code merge the owned fighters into it, and checks both the
 * saved text and what is read back.
 */
namespace Ostrel.Game.Tests;

/// <summary>The order in which a player finds his own fighters, kept from battle to battle.</summary>
public sealed class OwnFightersTests
{
    /// <summary>
    /// A name stored twice counts once, at its last place. New names go to the front one after
    /// another, so the last one owned ends up first.
    /// </summary>
    [Theory]
    [InlineData("b,a,b", "a,b", "a,b")]
    [InlineData("a,x", "a", "a")]
    [InlineData("a", "a,c,d", "d,c,a")]
    [InlineData("", "a,b", "b,a")]
    [InlineData("a,,x", "", "")]
    public void New_fighters_come_first_and_lost_ones_fall_out(string stored, string owned, string order)
    {
        UI_ControlerBtlCollectedMonster.playerPrefsCollectedMonster = "testcollected";
        List<string> names = [.. owned.Split(',', StringSplitOptions.RemoveEmptyEntries)];
        UI_ControlerBtlCollectedMonster.collectedMonsters_ = names;
        Preferences.SetText("testcollected", stored);

        UI_ControlerBtlCollectedMonster.writeToLocalPlayerprefs(names);

        Assert.Equal(order, Preferences.GetText("testcollected"));
        Assert.Equal(order, string.Join(',', UI_ControlerBtlCollectedMonster.readFromLocalPlayerprefs()));
    }
}
