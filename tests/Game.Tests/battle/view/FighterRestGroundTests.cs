/*
 * Lets a ground build its cells over a few frames, then checks their order, their places and the
 * collider of the last one.
 */
namespace Ostrel.Game.Tests;

public class FighterRestGroundTests
{
    [Fact]
    public void Cells_fill_the_ground_row_by_row()
    {
        // The ground stays inactive until its mesh and component are both in place.
        var ground = new SceneObject("Ground") { Active = false, Position = new Vector3(10, 0, 20), LocalScale = new Vector3(4, 1, 3) };
        ground.Add<MeshRenderer>().Mesh = Mesh.Plane;
        ground.Add<FighterRestGround>();
        ground.Active = true;
        for (var i = 0; i < 12; i++)
        {
            Frame.Step(0.06f);
        }

        // The centres lie 0.75 to either side of (10, 20), x running faster than z.
        Vector3[] expected = [new(9.25f, 0, 19.25f), new(10.75f, 0, 19.25f), new(9.25f, 0, 20.75f), new(10.75f, 0, 20.75f)];
        Assert.Equal(expected, ground.Children.Select(cell => cell.Position));
        Assert.True(Collider.Nearest(new Ray(new Vector3(11.4f, 5, 21.4f), -Vector3.UnitY), 10, out var hit));
        Assert.Equal("Node4", hit.Collider.Name);
        ground.ReleaseNow();
    }
}
