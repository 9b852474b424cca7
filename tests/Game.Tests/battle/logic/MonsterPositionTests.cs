/*
 * Checks the ground height on the large map and how the view follows the logic position. The scene
 * is static, so Dispose puts the small map back for other tests.
 */
namespace Ostrel.Game.Tests;

public sealed class MonsterPositionTests : IDisposable
{
    public MonsterPositionTests() => SceneSwitcher.change(SceneSwitcher.k4V4, null, null);

    public void Dispose() => SceneSwitcher.change(SceneSwitcher.k1V1, null, null);

    /// <summary>
    /// The slope starts at z 192000 and climbs 7380 over 17000: 8000 in gives 3472, cut down. At x
    /// 284200 there is no slope; one unit further there is.
    /// </summary>
    [Theory]
    [InlineData(0, 191999, false, 0)]
    [InlineData(0, 200500, false, 3690)]
    [InlineData(0, 209000, false, 7380)]
    [InlineData(284200, 200000, false, 0)]
    [InlineData(284201, 200000, false, 3472)]
    [InlineData(0, 209000, true, -8500)]
    public void The_height_of_the_large_map(int x, int z, bool inStagingArea, int height) =>
        Assert.Equal(height, MonsterPosition.computeY(1, inStagingArea, new V2(x, z)));

    [Fact]
    public void The_view_glides_after_a_short_step_and_jumps_after_a_long_one()
    {
        Frame.Step(0.02f);
        var position = new MonsterPosition(new MonsterBasic { type = MonsterBasic.Type.PLAYER_MONSTER }, 1);
        Assert.True(position.setLogicPosition(1, new V2(-100, 0), out _));
        Assert.False(position.setLogicPosition(1, new V2(-100, 0), out _));

        position.updateUIPosition(out _);
        Assert.Equal(-20, position.uiPosV2.x);
        position.updateUIPosition(out _);
        Assert.Equal(-39, position.uiPosV2.x);

        position.setLogicPosition(1, new V2(4000, -1), out var old);
        position.updateUIPosition(out var seen);
        // The view jumps, and its coordinate is a thousandth of the logic one.
        Assert.Equal((new V2(-100, 0), new V2(4000, -1), 4f), (old, position.uiPosV2, seen.X));
    }
}
