/*
 * Tests how PathTrailRenderer records the way of a moving thing and turns it into a ribbon. The
 * helper move lets a frame pass and hands a new place to updatePointData, which updates points and
 * count; updateTrailRenderer then builds the mesh from both. The newest place is always at index
 * 0.
 */
namespace Ostrel.Game.Tests;

public sealed class PathTrailTests : IDisposable
{
    private readonly SceneObject thing = new("Trailing");
    private readonly PathTrailRenderer trail;
    private PathTrailRenderer.Point[] points = new PathTrailRenderer.Point[2];
    private int count;

    public PathTrailTests()
    {
        trail = thing.Add<PathTrailRenderer>();
        Frame.Step(0.025f);
    }

    public void Dispose() => thing.ReleaseNow();

    [Fact]
    public void A_way_keeps_its_turns_and_forgets_what_is_old()
    {
        move(0, 0);
        // A first place already fills two points, since a ribbon needs a beginning and an end.
        Assert.Equal(2, count);

        // Straight on, a place is kept after the longest distance; after a turn at once.
        for (var z = 0.3f; z < 2; z += 0.3f)
        {
            move(z, 0);
        }

        Assert.Equal(3, count);
        move(2.1f, 30);
        Assert.Equal(4, count);
        Assert.Equal(2.1f, points[0].position.Z);

        // It has grown beyond the room that it was given.
        Assert.True(points.Length > 4);
        for (var i = 0; i < 60; i++)
        {
            // Standing still for 60 frames, 1.5 s, lets the older places expire until the minimum
            // of two is left.
            move(2.1f, 30);
        }

        Assert.Equal(2, count);
    }

    [Fact]
    public void The_ribbon_fades_from_its_head_and_two_become_one()
    {
        trail.colors = [new Vector4(1, 0, 0, 1), new Vector4(0, 1, 0, 1), new Vector4(0, 0, 1, 1)];
        trail.widths = [2, 0];
        for (var z = 0f; z < 3; z += 0.1f)
        {
            move(z, 0);
        }

        var ribbon = trail.updateTrailRenderer(points, count);
        Assert.Equal(trail.colors[0], ribbon.colors[0]);
        Assert.Equal(2, ribbon.vertices[0].X - ribbon.vertices[1].X);
        Assert.True(ribbon.colors[^1].X < 0.5f && ribbon.vertices[^2].X < 0.7f);
        Assert.Equal(1, ribbon.uvs[^1].X);

        // Read before Merge, which changes ribbon in place. The added triangles must point past
        // the corners already there: with 20 corners, a last index of 19 becomes 39.
        var (corners, last) = (ribbon.vertices.Length, ribbon.triangles[^1]);
        PathTrailRenderer.MeshData.Merge(trail.updateTrailRenderer(points, count), ref ribbon);
        Assert.Equal(last + corners, ribbon.triangles[^1]);
    }

    private void move(float z, float yaw)
    {
        Frame.Step(0.025f);
        count = trail.updatePointData(new Vector3(0, 0, z), Space.Turn(0, yaw, 0), ref points, count);
    }
}
