/*
 * Checks OstrelTable, through which computer players see and command the battle, against a real
 * battle between two computers instead of a fake. The constructor loads the tables and then sets
 * up the battle, and Dispose ends it. Calls go in by player ID, and the tests read the results
 * from return codes or, after a tick, from the battle. Some tests also switch static flags that
 * decide how the table answers.
 */
namespace Ostrel.Game.Tests;

public sealed class OstrelTableTests : IDisposable
{
    private readonly ComputerBattle battle;

    public OstrelTableTests()
    {
        ComputerBattle.loadTables();
        battle = new ComputerBattle(new ComputerBattle.Setup(false, 3, ComputerBattle.Side.Normal, ComputerBattle.Side.Normal), false);
    }

    public void Dispose() => battle.end();

    [Fact]
    public void Among_computers_each_side_sees_its_own_creeps_and_otherwise_the_player_s()
    {
        OstrelTable table = new();
        Player of(KingPos side) => battle.table.players.First(player => player?.eastOrWest == side).Found();
        var (west, east) = (of(KingPos.West), of(KingPos.East));
        west.changeLumber(100, true, true);
        Assert.NotEqual(-1, table.createWoodMonster(west.playerID, "7_minbing"));
        battle.fixedUpdate();

        var lumber = table.ourWoodlumbersInStagingArea(west.playerID);
        Assert.True(lumber > 0);
        // The same creep is counted from both ends: as west's own and as east's enemy. The two
        // zeros make sure that no side counts it twice.
        Assert.Equal((0, lumber, 0), (table.enemyWoodlumbersInStagingArea(west.playerID), table.enemyWoodlumbersInStagingArea(east.playerID), table.ourWoodlumbersInStagingArea(east.playerID)));

        // What a person sends is answered from both sides.
        App.robotTest = false;
        // With robotTest off, the sides no longer matter: both players get the creep as their own,
        // and east has no enemy lumber left.
        Assert.Equal((lumber, lumber, 0), (table.ourWoodlumbersInStagingArea(west.playerID), table.ourWoodlumbersInStagingArea(east.playerID), table.enemyWoodlumbersInStagingArea(east.playerID)));
    }

    /// <summary>Its wood was gone, and the server took it for a liar when it spent the income.</summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void At_a_server_no_computer_sends_a_creep_before_its_round(bool isPractice, bool isSent)
    {
        var player = battle.table.players.First(static player => player?.eastOrWest == KingPos.West).Found();
        player.changeLumber(1000, true, true);
        BattleMode.pvc = isPractice;
        try
        {
            OstrelTable table = new();
            // Both creeps are ordered from the same 1000 lumber. As practice sends both, the
            // refusal of 7_tufu at a server can't come from a lack of wood.
            Assert.Equal((true, isSent), (table.createWoodMonster(player.playerID, "7_minbing") != -1, table.createWoodMonster(player.playerID, "7_tufu") != -1));
        }
        finally
        {
            // The flag is static, so it is set back even if the assertion throws; later tests
            // would otherwise run under a server's rules.
            BattleMode.pvc = true;
        }
    }

    /// <summary>My own seat is played by a computer here.</summary>
    [Theory]
    [InlineData(KingPos.West)]
    [InlineData(KingPos.East)]
    public void Among_computers_either_king_is_saved_once(KingPos side)
    {
        var king = KingBattle.Instance.getKingMonster(side).Found();
        // The king is made weak and given the other king as opponent before the table is asked to
        // heal him. The result is read only after a tick, and the range leaves up to 100 hit
        // points for whatever else that tick adds.
        king.residualHP_ = 500;
        king.imFighting = KingBattle.Instance.getKingMonster(KingBattle.opposite(side));
        new OstrelTable().healKingIfNeed();
        ComputeContext.getInstance().fixedUpdate();
        var healed = 500 + (int)ComputeContext.scriptDataManager.scriptData.kingUpgradeInfo.kingTreatAddHP;
        Assert.InRange(king.residualHP, healed, healed + 100);

        king.residualHP_ = 500;
        // A new OstrelTable is used on purpose: that the king has been saved must be remembered
        // outside of it. A second treatment would lift him above 600, provided that kingTreatAddHP
        // is more than 100.
        new OstrelTable().healKingIfNeed();
        ComputeContext.getInstance().fixedUpdate();
        Assert.InRange(king.residualHP, 500, 600);
    }

    [Fact]
    public void What_the_battle_refuses_comes_back_as_a_failed_result()
    {
        // The refused calls below report these faults, so they are announced first.
        Faults.Expect("Create monster failed");
        Faults.Expect("player == null");
        Faults.Expect("Not found:monsterName=nobody");
        Faults.Expect("mb == null");
        OstrelTable table = new();
        var player = battle.table.players.First(player => player?.eastOrWest == KingPos.East);
        var name = player.Found().buildMonsterNames.First.Found().Value;
        // With gold and lumber at zero, the calls for the real player fail for want of means; 999
        // is a player who doesn't exist.
        player.changeGold(0, true, true);
        player.changeLumber(0, true, true);

        // Failure has two codes: building and upgrading a monster give 0, the others here -1. A
        // caller that tests for only one of them would take some refusals for success.
        Assert.Equal((-1, -1, -1), (table.upgradeTech(player.playerID), table.upgradeFood(player.playerID), table.buildFeller(player.playerID)));
        Assert.Equal((0, 0), (table.buildMonster(player.playerID, name, 0, 0), table.upgradeMonster(player.playerID, name, 12345, name)));
        Assert.Equal((0, -1, -1), (table.buildMonster(999, name, 0, 0), table.getCurrentGold(999), table.createWoodMonster(999, "7_minbing")));
        Assert.Null(table.getMonsterBasic(0, "nobody"));
    }
}
