namespace Ostrel.Game.Tests;

public sealed class VisibleDetectorTests
{
    /// <summary>A fighter was built out of sight, and the player drags the ground meanwhile.</summary>
    [Fact]
    public void A_glide_ends_as_soon_as_somebody_else_moves_the_camera()
    {
        using ShippedMap map = new(SceneSwitcher.k1V1);
        PlayerControllerLogic.timeCountDown = 30;
        CameraHelper.mainCameraLookAt(new Vector3(60, 0, 100));
        CameraHelper.mainCameraFollowAt(new Vector3(90, 0, 100));
        Frame.Step(0.3f);
        Assert.InRange(CameraHelper.getCurrentCenter().X, 61, 89);

        CameraHelper.mainCameraLookAt(new Vector3(70, 0, 90));
        var chosen = CameraHelper.getCurrentCenter();
        Frame.Step(0.3f);
        Assert.Equal(chosen, CameraHelper.getCurrentCenter());
    }

    [Fact]
    public void Whatever_the_camera_shows_counts_as_seen_however_it_turns_and_narrows_its_view()
    {
        using ShippedMap map = new(SceneSwitcher.k1V1);
        var camera = CameraHelper.MainCamera.Found();
        CameraHelper.mainCameraLookAt(new Vector3(200, 0, 200));
        foreach (var (view, yaw) in new[] { (32f, 0f), (CameraHelper.kFieldView, 0), (CameraHelper.kFieldView, 60), (32, -60) })
        {
            camera.FieldOfView = view;
            camera.Object.Angles = CameraHelper.kEuler with { Y = yaw };
            Frame.Step(0.03f);
            for (var corner = 0; corner < 4; corner++)
            {
                var (x, y) = (corner % 2 == 0 ? 0.01f : 0.99f, corner < 2 ? 0.01f : 0.99f);
                var (inside, outside) = (ground(x, y), ground(x < 0.5f ? -0.4f : 1.4f, y));
                Assert.True(CameraHelper.isInVision(inside, false), $"{view} {yaw}: {x} {y}");
                Assert.False(CameraHelper.isInVision(outside, false), $"{view} {yaw}: beside {x} {y}");
            }
        }

        Vector3 ground(float x, float y)
        {
            var from = camera.Object.Position;
            var way = camera.ViewportToWorld(new Vector3(x, y, 1)) - from;
            return from - way * (from.Y / way.Y);
        }
    }
}
