/*
 * Checks how far the picture is reduced for a slow machine, and when the screen may go dark. Time
 * is moved by hand, so ten minutes pass in two steps.
 */
namespace Ostrel.Game.Tests;

public sealed class ScreenTests
{
    /// <summary>
    /// The picture shrinks until one side reaches 1280 by 720 and the other is still no smaller.
    /// 2340 by 1080 is divided by 1.5, as the height stops it at 720, while 1920 by 1200 is stopped
    /// by the width and keeps a height of 800. With 1440 by 700 the height is below 720 already, so
    /// nothing changes.
    /// </summary>
    [Theory]
    [InlineData(2560, 1440, 1280, 720)]
    [InlineData(2340, 1080, 1560, 720)]
    [InlineData(1920, 1200, 1280, 800)]
    [InlineData(1280, 720, 1280, 720)]
    [InlineData(1440, 700, 1440, 700)]
    public void A_slow_machine_draws_no_finer_than_the_design(int width, int height, int lessWidth, int lessHeight) =>
        Assert.Equal((lessWidth, lessHeight), FrameManagerScreen.scaleResolution(width, height));

    [Fact]
    public void The_screen_may_sleep_when_nobody_has_touched_anything_for_ten_minutes()
    {
        // Where an earlier test has left the pointer is no touch.
        step(0);
        FrameManager.reset();
        step(599);
        Assert.True(Screen.StaysAwake);
        // 599 and 2 seconds make 601, just beyond the ten minutes.
        step(2);
        Assert.False(Screen.StaysAwake);

        Input.ReportPointer(Input.Pointer + new Vector2(5, 0));
        step(0.1f);
        Assert.True(Screen.StaysAwake);

        static void step(float seconds)
        {
            Frame.Step(seconds);
            FrameManager.checkOperateTimer();
        }
    }
}
