/*
 * Runs the static path search AstarBuildWalk.findPath, and its helper cutCorners, on small maps
 * typed in as rows of text. Area stands in for the game's own blocks: the search asks it about
 * points, and it answers with the centre of the block and who uses it. The walk helper hands back
 * the route as an array, which each test compares with what the drawing allows. No battle or scene
 * is set up.
 */
namespace Ostrel.Game.Tests;

public class BuildWalkTests
{
    /// <summary>One build area drawn as text, rows from the far side: a dot is free, a letter a fighter, a blank no ground.</summary>
    private sealed class Area(params string[] rows) : AstarBuildWalk.Blocks
    {
        public bool find(V2 point, out V2 center, out int usedBy)
        {
            // Blocks are 1500 wide and the last row lies at z 0, so in six rows a z of 3000 gives
            // h = 5 - 2 = 3.
            var w = point.x / 1500;
            var h = rows.Length - 1 - point.z / 1500;
            // The signs are checked apart because division cuts toward zero: an x of -1 would give
            // column 0 and pass for ground.
            var onGround = point.x >= 0 && point.z >= 0 && h >= 0 && w < rows[0].Length && rows[h][w] != ' ';
            center = onGround ? new V2(w * 1500 + 750, point.z / 1500 * 1500 + 750) : default;
            // A letter's character code serves as the fighter's number, just as 'm' does for the
            // walker in findPath.
            usedBy = onGround && rows[h][w] != '.' ? rows[h][w] : 0;
            return onGround;
        }
    }

    private static readonly Area open = new("..........", "..........", "..........", "..........", "..........", "..........");

    private static V2[] walk(Area area, V2 from, V2 to)
    {
        // Only the route is kept, so a failed search shows up as an empty array.
        AstarBuildWalk.findPath(area, 'm', from, to, out var route);
        return [.. route];
    }

    [Fact]
    public void A_near_target_is_walked_to_directly()
    {
        V2 from = new(3000, 3000);
        // The limit holds per axis: 3000 and 2999 together are some 4240 away and still one point,
        // while 3001 along x alone needs more.
        Assert.Equal([from + new V2(3000, 2999)], walk(open, from, from + new V2(3000, 2999)));
        Assert.True(walk(open, from, from + new V2(3001, 0)).Length > 1);
    }

    [Fact]
    public void A_walk_goes_around_others_where_it_can_and_through_them_where_it_must()
    {
        V2 from = new(1500, 3000);
        V2 to = new(12000, 3000);
        // The fighters fill the four near rows, up to z 6000, so the way round leads over the two
        // far rows.
        var gap = new Area("..........", "..........", "....ab....", "....ab....", "....ab....", "....ab....");
        var around = walk(gap, from, to);
        Assert.Equal(to, around[^1]);
        Assert.Contains(around, point => point.z >= 7500);

        var wall = new Area("....ab....", "....ab....", "....ab....", "....ab....", "....ab....", "....ab....");
        Assert.All(walk(wall, from, to), point => Assert.Equal(3000, point.z));
    }

    [Fact]
    public void Without_ground_between_there_is_no_way()
    {
        var ditch = new Area("....  ....", "....  ....", "....  ....", "....  ....");
        Assert.Empty(walk(ditch, new V2(1500, 3000), new V2(12000, 3000)));
    }

    [Fact]
    public void Right_angled_corners_are_cut()
    {
        // Seen from (0, 0), the route turns at (1500, 0), which is dropped; (1500, 1500) lies on a
        // straight line and stays.
        var route = new LinkedList<V2>([new V2(1500, 0), new V2(1500, 1500), new V2(1500, 3000)]);
        AstarBuildWalk.cutCorners(default, route);
        Assert.Equal([new V2(1500, 1500), new V2(1500, 3000)], route);
    }
}
