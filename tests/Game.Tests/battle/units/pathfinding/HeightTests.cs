/*
 * Checks how the height of the ground in the one-against-one map follows from a few reference
 * points. The team helper builds a small scene tree with an AstartYRef that holds those points,
 * and LaneSlopes.yFor1v1 is then asked for single places. The scene objects are collected in teams
 * and released after the test, so they don't reach into others.
 */
namespace Ostrel.Game.Tests;

public sealed class HeightTests : IDisposable
{
    private readonly List<SceneObject> teams = [];

    public void Dispose() => teams.ForEach(team => team.ReleaseNow());

    private void team(string name, params (string name, float x, float y, float z)[] points)
    {
        var top = new SceneObject(name);
        teams.Add(top);
        // Stays inactive until its points and staging area are set, so the component doesn't start
        // with empty fields. The frame step afterwards lets it start.
        var heights = new SceneObject("heights", new SceneObject("ground", top)) { Active = false };
        var reference = heights.Add<AstartYRef>();
        reference.m_stagingArea = new SceneObject("staging", top) { Position = new Vector3(0, -3, 0) };
        reference.m_refPoints = [.. points.Select(point => new SceneObject(point.name, top) { Position = new Vector3(point.x, point.y, point.z) })];
        heights.Active = true;
        Frame.Step(0.03f);
    }

    [Fact]
    public void The_ground_slopes_between_points()
    {
        team("WestTeam", ("a", 10, 0, 10), ("b", 20, 0, 50), ("z1", 10, 4, 60), ("x1", 30, 8, 70));
        float y(int x, int z, byte seat = 1, bool staging = false) => LaneSlopes.yFor1v1(seat, staging, new V2(x, z));
        // Heights run linearly between points: z 55000 is half way from b at 0 to z1 at 4 and
        // gives 2, and x 20000 is half way from z1 to x1 at 8 and gives 6. Past x1 the result is
        // 0.
        Assert.Equal([0f, 0f, 2f, 4f, 6f, 8f, 0f], new[] { y(15000, 30000), y(20000, 50000), y(12000, 55000), y(12000, 60000), y(20000, 65000), y(30000, 70000), y(40000, 65000) });
        Assert.Equal(-3, y(0, 0, 1, true));
        // No team was set up for seat 5, so its ground is flat; seat 0 gets the same slope as seat
        // 1.
        Assert.Equal(0, y(20000, 65000, 5));
        Assert.Equal(6, y(20000, 65000, 0));
        // The height of the highest point, 8, in thousandths.
        Assert.Equal(8000, LaneSlopes.kingPlaneY);
    }
}
