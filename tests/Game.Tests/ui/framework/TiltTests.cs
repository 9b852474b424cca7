/*
 * Checks that Acceleration_Controller turns a view with the reported acceleration, within its two
 * limits. Both sides go through the same steps, with side as the sign.
 */
namespace Ostrel.Game.Tests;

public sealed class TiltTests : IDisposable
{
    private const float Limit = 4, Slack = 0.5f;

    private readonly TestInterface screen = new();

    public void Dispose()
    {
        // The last report would outlive the test, so it is set back to rest.
        Input.ReportAcceleration(Vector3.Zero);
        screen.Dispose();
    }

    /// <summary>Angles to the left read as those just below a whole turn.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void A_view_follows_the_machine_up_to_its_limit_and_comes_back(int side)
    {
        var view = new SceneObject("View");
        var turning = view.Add<Acceleration_Controller>();
        (turning.mineulerAngleY, turning.maxeulerAngleY) = (-Limit, Limit);
        Input.ReportAcceleration(new Vector3(side, 0, 0));
        TestInterface.Wait(5);
        Assert.InRange(side * yaw(), Limit, Limit + Slack);

        Input.ReportAcceleration(new Vector3(-side, 0, 0));
        TestInterface.Wait(0.2f);
        // After 0.2 seconds the view has left its limit but not yet crossed the middle, so it
        // glides back and doesn't jump.
        Assert.InRange(side * yaw(), 0, Limit - Slack);

        float yaw() => view.LocalAngles.Y > 180 ? view.LocalAngles.Y - 360 : view.LocalAngles.Y;
    }
}
