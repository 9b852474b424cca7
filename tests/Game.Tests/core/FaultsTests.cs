/*
 * Tests the fault collector that the other tests rely on: its verdict is null only if the faults
 * heard match those expected. It also has to hear faults raised on other threads.
 */
namespace Ostrel.Game.Tests;

public sealed class FaultsTests
{
    [Theory]
    [InlineData("", "", null)]
    [InlineData("no king", "king", null)]
    [InlineData("no king", "", "no king")]
    [InlineData("", "king", "never came: king")]
    [InlineData("no king", "queen", "never came: queen")]
    public void Only_what_was_expected_may_come_and_must(string heard, string expected, string? told)
    {
        TestFaults test = new();
        test.Heard.AddRange(heard == "" ? [] : [(heard, "")]);
        test.Expected.AddRange(expected == "" ? [] : [expected]);

        Assert.Equal(told == null, test.Verdict() == null);
        // Without a complaint both sides fall back to "", which contains itself.
        Assert.Contains(told ?? "", test.Verdict() ?? "");
    }

    [Fact]
    public void What_fails_beside_a_test_is_heard_in_it()
    {
        Thread beside = new(() => Logger.Assert(false, "no king"));
        beside.Start();
        // Join makes sure the fault has been raised before Take asks for it.
        beside.Join();

        Assert.Equal(["Assertion failed: no king"], Faults.Take());
    }
}
