/*
 * Runs a battle without a view until fights are found both west and east of the middle, then
 * searches again from each of the two places. Each new result must lie within PictureReach of the
 * place watched before, though the other lane has a fight as well.
 */
namespace Ostrel.Game.Tests;

public sealed class BattleSightsTests
{
    /// <summary>Between the two lanes of the small map.</summary>
    private const float Middle = 140;
    private const int MostFrames = 4000;

    /// <summary>What one picture holds, from its middle.</summary>
    private const float PictureReach = 12;

    [Fact]
    public void Who_watches_a_fight_isnt_taken_away_from_it()
    {
        ComputerBattle.loadTables();
        ComputerBattle battle = new(new(false, 3, ComputerBattle.Side.Normal, ComputerBattle.Side.Normal), hasView: false);
        BattleSights sights = new();
        Vector3? west = null, east = null;
        for (var frame = 0; (west == null || east == null) && frame < MostFrames; frame++)
        {
            battle.fixedUpdate();
            LogicTime.incFrameCount();
            // Logic positions count in thousandths, so the border is 140 * 1000 = 140,000. Both
            // results are replaced on each pass, so the loop ends early only when both lanes fight
            // in the same frame.
            west = sights.find(battle.table, null, static unit => fights(unit) && unit.logicPosV2.x < Middle * 1000 ? 1 : 0);
            east = sights.find(battle.table, null, static unit => fights(unit) && unit.logicPosV2.x > Middle * 1000 ? 1 : 0);
        }

        // If MostFrames ran out first, one of these is still null and the test fails here.
        foreach (var watched in (Vector3[])[Assert.NotNull(west), Assert.NotNull(east)])
        {
            var next = sights.find(battle.table, watched, static unit => fights(unit) ? 1 : 0);
            Assert.InRange(Vector3.Distance(watched, Assert.NotNull(next)), 0, PictureReach);
        }

        battle.end();
    }

    private static bool fights(Monster unit) => unit.imFighting != null;
}
