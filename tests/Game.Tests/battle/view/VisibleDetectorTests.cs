/*
 * Checks on a shipped map that a camera move under way yields to the player, and that isInVision
 * agrees with what the camera shows. The points to test come from the camera's own viewport, so
 * they follow each angle and width.
 */
namespace Ostrel.Game.Tests;

public sealed class VisibleDetectorTests
{
    [Fact]
    public void The_camera_on_its_way_to_a_new_fighter_stays_where_the_player_drags_it()
    {
        using ShippedMap map = new(SceneSwitcher.k1V1);
        PlayerControllerLogic.timeCountDown = 30;
        CameraHelper.mainCameraFollowAt(new Vector3(60, 0, 160));
        Frame.Step(0.1f);
        CameraHelper.mainCameraLookAt(new Vector3(200, 0, 200));
        var chosen = CameraHelper.getCurrentCenter();
        Frame.Step(0.1f);
        // Two more seconds would let a move that is still alive pull the camera away.
        Frame.Step(2);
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
                // The picture spans 0 to 1. Each corner is tried just inside it and, at the same
                // height, 0.4 beyond its side.
                var (inside, outside) = (ground(x, y), ground(x < 0.5f ? -0.4f : 1.4f, y));
                Assert.True(CameraHelper.isInVision(inside, false), $"{view} {yaw}: {x} {y}");
                Assert.False(CameraHelper.isInVision(outside, false), $"{view} {yaw}: beside {x} {y}");
            }
        }

        Vector3 ground(float x, float y)
        {
            var from = camera.Object.Position;
            var way = camera.ViewportToWorld(new Vector3(x, y, 1)) - from;
            // Follows the ray down to height 0: from height 10 with a slope of -2 the factor is
            // -5, and 10 + 5 * -2 = 0.
            return from - way * (from.Y / way.Y);
        }
    }
}
