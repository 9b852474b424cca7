/*
 * Tests how ServerHelper draws the fighters on offer and when it lets the computer players think.
 * Both tests use the ServerHelper singleton on top of a TestBattle with the shipped data, and set
 * its state themselves before calling it.
 */
namespace Ostrel.Game.Tests;

public sealed class ServerHelperTests : IDisposable
{
    private readonly TestBattle battle = new(shipped: ScriptDataManagerTests.load());
    private readonly ServerHelper helper = ServerHelper.Instance;

    public void Dispose()
    {
        // The difficulty is static and would otherwise carry over into later tests.
        BattleMode.pvcDifficulty = 0;
        battle.Dispose();
    }

    [Fact]
    public void Each_player_draws_one_fighter_a_tier_from_his_own_pool()
    {
        var all = battle.data.getBuildMonsters();
        var account = PlayerManager.Instance;
        // The first kind of each tier is free and the second of tier one is collected, so tier one
        // has two candidates and the others have one.
        account.freeEthnicIds = [.. all.Select(tier => tier[0].name)];
        account.collectedMonsters = [all[0][1].name];
        helper.seed(1);
        helper.init();
        var computer = battle.table.players[5];
        computer.Found().robotLevel = OstrelDef.DifficultyLevel.Hard;

        var mine = draws(PlayerManager.player, 0);
        var theirs = draws(computer, 0);

        Assert.All(mine, names => Assert.Equal([1, 2, 3, 4, 5, 6], names.Select(name => (int)battle.data.needMonsterBasic(name).level)));
        // Over 60 draws the distinct names must equal the whole pool, including both candidates of
        // tier one; the fixed seed keeps the outcome repeatable.
        Assert.Equal(account.freeEthnicIds.Concat(account.collectedMonsters).Order(), mine.SelectMany(names => names).Distinct().Order());
        Assert.Empty(theirs.SelectMany(names => names).Intersect(account.freeEthnicIds));

        // The kind that a player gives back does not come again while there is another.
        var avoided = all[0][0];
        Assert.All(draws(PlayerManager.player, avoided.mID), names => Assert.DoesNotContain(avoided.name, names));
    }

    /// <summary>A king falls for some seconds, and everybody sees what comes into the lanes meanwhile.</summary>
    [Theory]
    [InlineData(CommandLayer.RoundStep.PK, 1)]
    [InlineData(CommandLayer.RoundStep.Showdown, 0)]
    public void Computers_rest_once_the_battle_is_decided(CommandLayer.RoundStep step, int thoughts)
    {
        battle.table.roundInfo.step_ = (byte)step;
        // The recorder takes the robot's place, so one robotUpdate shows up as a count of calls:
        // one during PK, none at the showdown.
        helper.ostrelRobot = CallRecorder.Of<OstrelRobotIF>(out var robot);

        helper.robotUpdate();

        Assert.Equal(thoughts, robot.calls.Count);
    }

    private List<LinkedList<string>> draws(Player player, short avoided) =>
        [.. Enumerable.Range(0, 60).Select(_ => helper.getBuildMonsterNames(player, avoided, 1))];
}
