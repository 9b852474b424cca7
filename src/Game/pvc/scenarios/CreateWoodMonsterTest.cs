/*
 * Orders a creep through UIAction and throws if none comes or the lumber paid differs from its
 * price.
 */
namespace Ostrel.Game;

/// <summary>Sends one creep: it costs lumber.</summary>
public static class CreateWoodMonsterTest
{
    private const int Place = 200;

    public static Monster test(long playerID, string name)
    {
        var player = Scenario.playerOf(playerID);
        // Taken before the order changes the player: 120 lumber and a price of 30 must leave 90.
        var lumbers = player.lumbers;
        var monster = UIAction.Instance.createWoodMonster(playerID, name, Place, Place) ?? throw Scenario.failure($"no creep came of {name}");
        Scenario.check("lumber", lumbers - monster.monsterBasic.lumber, player.lumbers);
        return monster;
    }
}
