/*
 * Checks how a scene object's angles, position and scale map to the world, alone and under a
 * parent. Float vectors go through Near with its small tolerance, while whole yaws are compared
 * exactly. Each object made is released at the end of its test, or goes with its parent.
 */
namespace Ostrel.Engine.Tests;

public class PlacementTests
{
    [Fact]
    public void SpaceIsLeftHanded()
    {
        var thing = new SceneObject();
        Near(Vector3.UnitZ, thing.Forward);
        thing.Yaw = 90;
        Near(Vector3.UnitX, thing.Forward);
        Near(new Vector3(0, 0, -1), thing.Right);
        thing.Angles = new Vector3(30, 0, 0);
        // Setting Angles replaces the yaw of 90 too; a pitch of 30 tips forward down to Y = -sin
        // 30° = -0.5.
        Assert.True(thing.Forward.Y < -0.49f);
        thing.ReleaseNow();
    }

    [Fact]
    public void WholeYawsStayWhole()
    {
        var parent = new SceneObject { Yaw = 77, Position = new Vector3(3, 1, 4) };
        var thing = new SceneObject("", parent);
        for (var yaw = -360; yaw < 720; yaw++)
        {
            thing.Yaw = yaw;
            // Yaw reads back in 0 to 359: -1 gives 719 % 360 = 359, and 360 gives 0.
            Assert.Equal((yaw + 720) % 360, thing.Yaw);
        }

        parent.ReleaseNow();
    }

    [Theory]
    [InlineData(10, 20, 30)]
    [InlineData(350, 190, 5)]
    [InlineData(90, 45, 0)]
    [InlineData(270, 200, 0)]
    public void AnglesReadBack(float pitch, float yaw, float roll) =>
        Near(new Vector3(pitch, yaw, roll), Space.Angles(Space.Turn(pitch, yaw, roll)));

    [Fact]
    public void ParentingKeepsTheWorldPlacementUnlessAskedOtherwise()
    {
        var parent = new SceneObject { Position = new Vector3(10, 0, 0), Yaw = 90, LocalScale = new Vector3(2) };
        var thing = new SceneObject { Position = new Vector3(1, 2, 3), Yaw = 30 };
        thing.Parent = parent;
        Near(new Vector3(1, 2, 3), thing.Position);
        Assert.Equal(30, thing.Yaw);
        Near(Vector3.One, thing.WorldScale);

        thing.Parent = null;
        thing.SetParent(parent, keepWorldPlacement: false);
        Near(new Vector3(1, 2, 3), thing.LocalPosition);
        // Scale, turn, then shift: (1, 2, 3) doubles to (2, 4, 6), yaw 90 makes it (6, 4, -2), and
        // the parent's place gives (16, 4, -2).
        Near(parent.ToWorld(new Vector3(1, 2, 3)), thing.Position);
        Near(new Vector3(1, 2, 3), parent.ToLocal(thing.Position));

        parent.Position += Vector3.UnitY;
        Near(parent.ToWorld(new Vector3(1, 2, 3)), thing.Position);
        parent.ReleaseNow();
    }

    internal static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"expected {expected}, is {actual}");
}
