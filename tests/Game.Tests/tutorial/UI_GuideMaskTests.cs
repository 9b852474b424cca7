/*
 * Checks that the guide's notice finds its target by name, waits until it has been steady, and
 * hides when it goes. Time passes only through TestInterface.Wait.
 */
namespace Ostrel.Game.Tests;

public sealed class UI_GuideMaskTests : IDisposable
{
    private const float Steady = 1.6f;

    private readonly TestInterface screen = new();

    public void Dispose() => screen.Dispose();

    [Fact]
    public void It_points_at_a_steady_target_from_the_middle_of_the_screen_and_hides_without_one()
    {
        var root = UI_Root.Instance.go;
        var mask = Templates.Load("ui/battle/guide/guide_mask").Copy(parent: root).Get<UI_GuideMask>();
        SceneObject purse = new("Purse", root) { LocalPosition = new Vector3(500, 100, 0) };
        purse.Add<Image>().Size = new Vector2(80, 80);
        mask.Found().Setup("Purse", "Here is your gold.", false);
        TestInterface.Wait(0.2f);
        // After 0.2 seconds the target hasn't been steady for long enough.
        Assert.False(mask.wgtNotice.Object.Active);

        TestInterface.Wait(Steady);
        Assert.True(mask.wgtNotice.Object.Active);
        // The purse is at 500, right of the middle, so the notice starts 60 to 120 to the left of
        // it and at the same height.
        Assert.InRange(mask.noticeWay.From.X, 380, 440);
        Assert.Equal(100, mask.noticeWay.From.Y, 1);

        purse.Active = false;
        TestInterface.Wait(Steady);
        Assert.False(mask.wgtNotice.Object.Active || mask.goTxt.Active);
    }
}
