/*
 * Lets computer players fight whole battles without a window, once through Match with its fault
 * list and once frame by frame through ComputerBattle.
 */
using Ostrel.Battles;

namespace Ostrel.Game.Tests;

public sealed class ComputerBattleTests
{
    [Theory]
    [InlineData("1v1", 30, "normal", "normal")]
    [InlineData("1v1", 30, "easy", "hard")]
    [InlineData("4v4", 12, "normal", "idiot")]
    public void A_long_battle_runs_without_a_fault(string map, int rounds, string west, string east)
    {
        StringWriter output = new();
        Match match = new(new Options { Map = map, Rounds = rounds, West = west, East = east }, output);

        // The faults serve as the message, so a failure tells what went wrong in the battle.
        Assert.True(match.Play() == 0, string.Join('\n', match.Faults));
        Assert.Contains("result=", output.ToString());
    }

    [Fact]
    public void A_battle_may_go_on_past_the_last_planned_round()
    {
        ComputerBattle.loadTables();
        ComputerBattle battle = new(new ComputerBattle.Setup(false, 3, ComputerBattle.Side.Normal, ComputerBattle.Side.Normal), false);
        var opponent = battle.table.players.First(player => player?.eastOrWest == KingPos.East);
        // Jumps from round 1 straight to 31 instead of playing the rounds between.
        ServerHelper.Instance.nextRound = 31;
        runWhile(() => battle.table.roundInfo.curround_ == 1);
        // Taken as round 31 opens and compared after its build step, so growth shows that the
        // computer still buys.
        var before = opponent.Found().troops;
        runWhile(() => battle.table.roundInfo.step_ == TestBattle.BuildStep);
        var (round, after) = (battle.table.roundInfo.curround_, opponent.troops);
        battle.end();

        Assert.Equal(31, round);
        Assert.True(after > before);

        void runWhile(Func<bool> condition)
        {
            // The limit turns a battle that hangs into a failed assertion. The frame count must
            // advance with each update, as logic time hangs on it.
            for (var frame = 0; frame < 10_000 && condition(); frame++)
            {
                battle.fixedUpdate();
                LogicTime.incFrameCount();
            }
        }
    }
}
