/*
 * Calls the entry point of the battle tool directly and checks its exit code: 0 for a request that
 * ran, 1 for one that was refused without an exception getting out.
 */
namespace Ostrel.Game.Tests;

/// <summary>Who tries something out in a battle without a window hears in one line what was wrong with his words.</summary>
public sealed class BattleToolTests
{
    /// <summary>
    /// 99999999999 is beyond the range of an int, so number parsing must refuse it too. The other
    /// refusals name unknown things or unfit values.
    /// </summary>
    [Theory]
    [InlineData("--run", "UpgradeTechTest", 0)]
    [InlineData("--run", "CreateMonsterTest:1_kulou:100:100", 0)]
    [InlineData("--run", "CreateMonsterTest:1_kulou:99999999999", 1)]
    [InlineData("--run", "UpgradeFoodTest:5", 1)]
    [InlineData("--run", "UpgradeKingTest:99", 1)]
    [InlineData("--run", "Nobody.test", 1)]
    [InlineData("--weigh", "nobody", 1)]
    [InlineData("--replay", "missing", 1)]
    public void Whatever_is_asked_for_runs_or_is_refused(string option, string value, int result)
    {
        Assert.Equal(result, Battles.Program.Main([option, value]));
    }

    [Fact]
    public void What_is_no_kept_run_is_compared_with_nothing()
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, "a text that nobody has compressed");
        Assert.Equal(1, Battles.Program.Main(["--compare", file, "--with", file]));
        File.Delete(file);
        // The same call again, now with a path where no file is left.
        Assert.Equal(1, Battles.Program.Main(["--compare", file, "--with", file]));
    }
}
