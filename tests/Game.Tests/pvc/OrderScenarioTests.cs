/*
 * Checks orders against the game data in a real ComputerBattle. The constructor loads the tables,
 * steps the battle until the table is building and only then sets the player's gold and lumber.
 * The tests leave the comparing of prices to the driver classes, which throw when an order brings
 * nothing.
 */
namespace Ostrel.Game.Tests;

/// <summary>Orders at the beginning of a real battle take and give what the game data says; the drivers compare.</summary>
public sealed class OrderScenarioTests : IDisposable
{
    private readonly ComputerBattle battle;
    private readonly Player player;

    public OrderScenarioTests()
    {
        ComputerBattle.loadTables();
        battle = new ComputerBattle(new(false, 1, ComputerBattle.Side.Normal, ComputerBattle.Side.Normal), false);
        while (!battle.table.isBuilding())
        {
            battle.fixedUpdate();
        }

        player = PlayerManager.player;
        player.changeGold(1000, true, true);
        player.changeLumber(1000, true, true);
    }

    public void Dispose() => battle.end();

    [Fact]
    public void Every_order_costs_its_price()
    {
        CreateMonsterTest.create(player.playerID, "1_kulou");
        CreateWoodMonsterTest.test(player.playerID, "7_minbing");
        UpgradeFoodTest.upgradeFood(player.playerID);
        player.changeTroops(100_000, true);
        UpgradeTechTest.upgradeTech(player.playerID);
    }

    [Fact]
    public void What_cannot_be_paid_is_not_done()
    {
        // The refused orders report these faults, so both texts must be announced before the
        // orders are given.
        Faults.Expect("no fighter came of 1_kulou");
        Faults.Expect("gold: ");
        // With these flags the call sets the gold rather than adding to it: the 1000 from the
        // constructor becomes 0, as the last assertion requires.
        player.changeGold(0, true, true);
        Assert.Throws<InvalidOperationException>(() => CreateMonsterTest.create(player.playerID, "1_kulou"));
        Assert.Throws<InvalidOperationException>(() => UpgradeFoodTest.upgradeFood(player.playerID));
        Assert.Equal(0, player.golds);
    }

    [Fact]
    public void A_record_of_the_kings_comes_back_as_it_was() => KingRec.test();
}
