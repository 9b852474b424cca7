/*
 * Starts a battle, gives the comma-separated orders of the options one after the other to
 * PlayerManager's player, and prints for each how gold and lumber moved and where food stands. The
 * public Give splits and reports; the private one picks the call by the words of the order. An
 * order refused with an InvalidOperationException is printed and counted, and the rest still run.
 */
namespace Ostrel.Battles;

/// <summary>Gives single orders at the beginning of a battle, for the player in the west, and tells what each did to his purse.</summary>
public static class Orders
{
    public static int Give(Options options)
    {
        ComputerBattle.loadTables();
        var battle = Opening.Begin(options);
        var player = PlayerManager.player;
        var failed = 0;
        foreach (var order in options.Orders!.Split(','))
        {
            var before = (player.golds, player.lumbers, player.foods, player.maxFoods);
            try
            {
                Give(order.Split(':', 2), player.playerID);
                Console.WriteLine($"{order}: gold {player.golds - before.golds:+0;-0;0}, lumber {player.lumbers - before.lumbers:+0;-0;0}, food {player.foods}/{player.maxFoods}");
            }
            catch (InvalidOperationException failure)
            {
                failed++;
                Console.WriteLine($"{order}: {failure.Message}");
            }
        }

        battle.end();
        return failed == 0 ? 0 : 1;
    }

    private static void Give(string[] order, long player)
    {
        switch (order)
        {
            // "fighter:abc" fits here as two words; "fighter" alone has no second one and ends at
            // the default.
            case ["fighter", var kind]:
                CreateMonsterTest.create(player, kind);
                break;
            case ["creep", var kind]:
                CreateWoodMonsterTest.test(player, kind);
                break;
            case ["food"]:
                UpgradeFoodTest.upgradeFood(player);
                break;
            case ["lumber"]:
                UpgradeTechTest.upgradeTech(player);
                break;
            default:
                throw new InvalidOperationException("no such order");
        }
    }
}
