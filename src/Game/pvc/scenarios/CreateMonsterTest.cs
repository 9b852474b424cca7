namespace Ostrel.Game;

/// <summary>Builds one fighter: it costs gold and takes food.</summary>
public static class CreateMonsterTest
{
    private const int Place = 100;

    /// <param name="x">The place in thousandths; only an order of a screen must name a free one.</param>
    public static Monster create(long playerID, string name, int x = Place, int z = Place)
    {
        var player = Scenario.playerOf(playerID);
        var (foods, golds) = (player.foods, player.golds);
        var monster = UIAction.Instance.createMonster(playerID, name, x, z) ?? throw Scenario.failure($"no fighter came of {name}");
        Scenario.check("food", foods + monster.monsterBasic.food, player.foods);
        Scenario.check("gold", golds - monster.monsterBasic.gold, player.golds);
        return monster;
    }
}
