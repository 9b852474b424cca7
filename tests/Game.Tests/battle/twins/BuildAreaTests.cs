/*
 * Checks the block grid of a build area and the search for a free place on it. Blocks are 1500
 * wide in the logic's thousandths, and a fighter needs two by two of them, so his place is named
 * by the corner they share. BarrackLogic keeps who holds which block, and BlockFinder offers only
 * places whose blocks are free.
 */
namespace Ostrel.Game.Tests;

public class BuildAreaTests
{
    private static BarrackLogic area(float width, float depth, BarrackDir.Type direction = BarrackDir.Type.kUp) =>
        new(new Bounds(new Vector3(50, 0, 60), new Vector3(width / 2, 0, depth / 2)), new Vector3(width, 1, depth)) { direction = new BarrackDir(direction) };

    [Theory]
    [InlineData(9f, 6, 4)]
    [InlineData(9.1f, 7, 4)]
    public void Blocks_cover_the_whole_area(float width, int columns, int rows)
    {
        var logic = area(width, 6);

        // 9 / 1.5 gives 6 columns, and the 0.1 more starts a seventh. The lower corner of the 9 by
        // 6 area is 50 - 4.5 = 45.5 and 60 - 3 = 57, so one thousandth less in depth is outside.
        Assert.Equal((columns, rows), (logic.width_segment, logic.height_segment));
        Assert.True(logic.getBlockIndex(45_500, 57_000, out var w, out var h));
        Assert.Equal((0, 0), (w, h));
        Assert.False(logic.getBlockIndex(45_500, 56_999, out w, out h));
        Assert.Equal((-1, -1), (w, h));
    }

    [Fact]
    public void A_block_belongs_to_one_fighter()
    {
        var logic = area(9, 6);
        logic.setBlockUsed(1, 1, 7);
        logic.setBlockUsed(1, 1, 0);
        logic.resetBlock(1, 1, 8);
        // Neither writing 0 nor a reset by 8 takes the block from 7.
        Assert.Equal(7, logic.blockUsedBy(1, 1));

        logic.setBlockUsed(1, 1, -1);
        logic.resetBlock(1, 1, 8);
        Assert.False(logic.isBlockUsed(1, 1));
        // Outside the grid a block reads as used, with 0 for its owner.
        Assert.True(logic.isBlockUsed(-1, 0));
        Assert.Equal(0, logic.blockUsedBy(-1, 0));
    }

    [Theory]
    [InlineData(1, false, 0)]
    [InlineData(2, false, 180)]
    [InlineData(7, false, 0)]
    [InlineData(8, false, 180)]
    [InlineData(1, true, -90)]
    [InlineData(6, true, -90)]
    [InlineData(3, true, 90)]
    [InlineData(8, true, 90)]
    public void Fighters_look_where_their_creeps_come_from(byte seat, bool aisle, int yaw) =>
        Assert.Equal(yaw, BarrackDir.ofSeat(seat, aisle).eulerAngleY);

    /// <summary>
    /// Four rows hold places that start in row 0, 1 or 2. Row 3 taken leaves 1; row 2 taken blocks
    /// both 1 and 2, and the free place at 0 is not offered.
    /// </summary>
    [Theory]
    [InlineData(-1, 2)]
    [InlineData(3, 1)]
    [InlineData(1, 2)]
    [InlineData(2, null)]
    public void A_free_place_is_looked_for_from_the_middle_row_on(int takenRow, int? foundRow)
    {
        var view = areaWithFighter(depth: 6, takenRow);

        V2? place = null;
        Assert.Equal(foundRow != null, new BlockFinder([view]).find(AstarDef.v2Zero, found => place = found));

        // A footprint's centre is the corner that its four blocks share.
        Assert.Equal(foundRow is { } row ? new V2(50_000, 57_000 + (row + 1) * 1500) : null, place);
        view.Object.ReleaseNow();
    }

    [Fact]
    public void Whoever_is_built_by_two_taps_stands_at_the_edge_of_the_lane()
    {
        var view = areaWithFighter(depth: 6, takenRow: -1, width: 9);
        V2? place = null;
        new BlockFinder([view]).find(AstarDef.v2Zero, found => place = found);
        Assert.Equal(45_500 + 1500, place?.x);
        view.Object.ReleaseNow();
    }

    /// <summary>The guide's hand lets a fighter go there.</summary>
    [Theory]
    [InlineData(0, 3)]
    [InlineData(1, 4)]
    [InlineData(4, null)]
    public void The_nearest_free_place_keeps_its_distance(int apart, int? foundRow)
    {
        var view = areaWithFighter(depth: 9, takenRow: 2);

        // Asked for the very place that is taken, a little to its upper side.
        var middle = view.logic.getBlockCenter(0, 2);
        // The place at row 3 is 1450 away and the one at row 0 is 3050, so 3 wins. With one block
        // of space demanded, both touch the taken row and 4 is left.
        var place = new BlockFinder([view]).findNearest(middle + new V2(750, 800), apart);
        Assert.Equal(foundRow is { } row ? view.logic.getBlockCenter(0, row) + new V2(750, 750) : null, place);
        view.Object.ReleaseNow();
    }

    private static Barrack areaWithFighter(float depth, int takenRow, float width = 3)
    {
        var thing = new SceneObject("area") { Position = new Vector3(50, 0, 60), LocalScale = new Vector3(width, 1, depth) };
        thing.Add<MeshRenderer>().Mesh = Mesh.Plane;
        var view = thing.Add<Barrack>();
        view.logic.direction = BarrackDir.ofSeat(1, false);
        // Row -1 is outside the grid and leaves all of it free. At width 3 there are two columns,
        // so one taken block closes its row to any fighter.
        view.logic.setBlockUsed(0, takenRow, 1);
        return view;
    }
}
