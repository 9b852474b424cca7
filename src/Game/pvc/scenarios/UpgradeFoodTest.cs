/*
 * Buys one food upgrade and compares gold, lumber and the limit with the game data's prices.
 */
namespace Ostrel.Game;

/// <summary>Raises the limit of food.</summary>
public static class UpgradeFoodTest
{
    public static void upgradeFood(long playerID)
    {
        var (player, prices) = (Scenario.playerOf(playerID), Scenario.prices);
        // Taken before the order, as the player's own values change with it: a limit of 30 and a
        // step of 5 must give 35.
        var (golds, lumbers, limit) = (player.golds, player.lumbers, player.maxFoods);
        UIAction.Instance.upgradeFood(player);
        Scenario.check("gold", golds - prices.upFoodNeedGold, player.golds);
        Scenario.check("lumber", lumbers - prices.upFoodNeedLumber, player.lumbers);
        Scenario.check("food limit", limit + prices.upFoodAddFood, player.maxFoods);
    }
}
