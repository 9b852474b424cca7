/*
 * Buys one level of technology and compares the level and both payments with the game data.
 */
namespace Ostrel.Game;

/// <summary>Raises the level at which lumber is cut.</summary>
public static class UpgradeTechTest
{
    public static void upgradeTech(long playerID)
    {
        var (player, prices) = (Scenario.playerOf(playerID), Scenario.prices);
        // The old level is also the index of the price: going from 2 to 3 pays entry 2 of both
        // lists.
        var (golds, lumbers, level) = (player.golds, player.lumbers, player.techs);
        UIAction.Instance.upgradeTech(player);
        Scenario.check("level", level + 1, player.techs);
        Scenario.check("gold", golds - prices.upTechNeedGold[level], player.golds);
        Scenario.check("lumber", lumbers - prices.upTechNeedLumber[level], player.lumbers);
    }
}
