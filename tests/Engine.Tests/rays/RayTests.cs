/*
 * Checks rays against planes, boxes and capsules, the bounds of renderers, and the way between
 * world and screen through a camera. Collider.Nearest and Collider.All search without being given
 * a scene, so every object hangs below top and is released with it after each test. Otherwise
 * colliders of one test could be hit in another.
 */
using static Ostrel.Engine.Tests.PlacementTests;

namespace Ostrel.Engine.Tests;

public sealed class RayTests : IDisposable
{
    private readonly SceneObject top = new();

    public void Dispose() => top.ReleaseNow();

    [Fact]
    public void APlaneAlwaysTellsTheDistance()
    {
        var ground = new Plane3(Vector3.UnitY, Vector3.Zero);
        var above = new Vector3(0, 5, 0);
        Assert.True(ground.Hit(new Ray(above, -Vector3.UnitY), out var distance));
        Assert.Equal(5, distance);
        // A plane behind the ray is no hit, yet its distance is given as negative, and a parallel
        // ray gives 0. The distance alone therefore doesn't tell whether there was a hit.
        Assert.False(ground.Hit(new Ray(above, Vector3.UnitY), out distance));
        Assert.Equal(-5, distance);
        Assert.False(ground.Hit(new Ray(above, Vector3.UnitX), out distance));
        Assert.Equal(0, distance);
    }

    [Fact]
    public void ABoxIsHitWhereItStandsNow()
    {
        var box = new SceneObject("", top) { Position = new Vector3(0, 0, 10), Yaw = 90 }.Add<BoxCollider>();
        box.Size = new Vector3(2, 2, 6);
        // Scaled, the box measures 4, 2 and 6. Turned by 90 degrees, its 4 lie along the ray and
        // its 6 across it, so the front is at 10 - 2 = 8 and the sides are at 3 and -3.
        box.Object.LocalScale = new Vector3(2, 1, 1);
        var ray = new Ray(Vector3.Zero, Vector3.UnitZ);
        Assert.True(Collider.Nearest(ray, 100, out var hit));
        Near(new Vector3(0, 0, 8), hit.Point);
        Assert.False(Collider.Nearest(ray, 7, out _));

        // Its long side lies across now.
        Assert.True(box.Hit(new Ray(new Vector3(2.9f, 0, 0), Vector3.UnitZ), 100, out _));
        Assert.False(box.Hit(new Ray(new Vector3(3.1f, 0, 0), Vector3.UnitZ), 100, out _));

        // Raised to 5, the box spans heights 4 to 6 and the ray at 0 passes below it. The collider
        // must follow its object without a frame in between.
        box.Object.Position = new Vector3(0, 5, 10);
        Assert.False(Collider.Nearest(ray, 100, out _));
    }

    [Fact]
    public void TheNearestOnTheWantedLayersIsFound()
    {
        // The far one is made first, so the order found below comes from the distance and not from
        // the order of making.
        var far = new SceneObject("", top) { Position = new Vector3(0, 0, 20), Layer = 3 }.Add<BoxCollider>();
        var near = new SceneObject("", top) { Position = new Vector3(0, 0, 10) }.Add<CapsuleCollider>();
        var ray = new Ray(Vector3.Zero, Vector3.UnitZ);
        Assert.True(Collider.Nearest(ray, 100, out var hit));
        Assert.Same(near, hit.Collider);
        // The capsule's radius is 0.5, so the ray meets it at 10 - 0.5.
        Near(new Vector3(0, 0, 9.5f), hit.Point);
        // The last argument is a mask with one bit for each layer; 1 << 3 leaves only layer 3, so
        // the nearer capsule is passed over.
        Assert.True(Collider.Nearest(ray, 100, out hit, 1 << 3));
        Assert.Same(far, hit.Collider);
        Assert.Equal([near, far], Collider.All(ray, 100).Select(found => found.Collider));
        near.Object.Active = false;
        Assert.Equal([far], Collider.All(ray, 100).Select(found => found.Collider));
    }

    [Theory]
    [InlineData(0.4f, true)]
    [InlineData(0.99f, true)]
    [InlineData(1.01f, false)]
    public void ACapsuleHasRoundEnds(float height, bool isHit)
    {
        var capsule = new SceneObject("", top).Add<CapsuleCollider>();
        Assert.Equal(isHit, capsule.Hit(new Ray(new Vector3(0, height, -5), Vector3.UnitZ), 100, out _));
        // The upper ball has its centre at 0.5 and a radius of 0.5. This ray passes 0.45 beside
        // and 0.49 above it, about 0.67 away, where a flat end would have been hit.
        Assert.False(capsule.Hit(new Ray(new Vector3(0.45f, 0.99f, -5), Vector3.UnitZ), 100, out _));
        Assert.True(capsule.Hit(new Ray(new Vector3(0, 5, 0), -Vector3.UnitY), 100, out var hit));
        // From 5 down to the top at 1.
        Assert.Equal(4, hit.Distance, 3);
    }

    [Fact]
    public void WorldBoundsAreRightWhileTheRendererIsOff()
    {
        // The turn by 90 degrees swaps the sides of 8 and 4 in the world. Neither an inactive
        // object nor a disabled renderer may leave the bounds out of date.
        var area = new SceneObject("", top) { Position = new Vector3(10, 0, 5), Yaw = 90, LocalScale = new Vector3(8, 1, 4), Active = false };
        var renderer = area.Add<MeshRenderer>();
        renderer.Mesh = Mesh.Plane;
        renderer.Enabled = false;
        Near(new Vector3(10, 0, 5), renderer.WorldBounds.Centre);
        Near(new Vector3(4, 0, 8), renderer.WorldBounds.Size);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(12)]
    public void ACameraConvertsThereAndBack(float parallelSize)
    {
        var camera = new SceneObject("", top) { Position = new Vector3(1, 20, -10), Angles = new Vector3(60, 15, 0) }.Add<Camera>();
        camera.IsMain = true;
        camera.ParallelSize = parallelSize;
        // The camera fills only the middle half of the screen's width, so each conversion has to
        // reckon with the offset and the size of that part.
        camera.Part = new Vector4(0.25f, 0, 0.5f, 1);
        Assert.Same(camera, Camera.Main);

        var point = new Vector3(3, 0, 4);
        var seen = camera.WorldToScreen(point);
        // The way back needs all of what WorldToScreen gave, including the third number, the
        // depth.
        Near(point, camera.ScreenToWorld(seen));
        var ray = camera.ScreenRay(new Vector2(seen.X, seen.Y));
        // The point lies at height 0, so the ray through its place on the screen must meet the
        // ground exactly there.
        new Plane3(Vector3.UnitY, Vector3.Zero).Hit(ray, out var distance);
        Near(point, ray.At(distance));
        Near(new Vector3(0.5f, 0.5f, 7), camera.WorldToViewport(camera.Object.Position + camera.Object.Forward * 7));
    }
}
