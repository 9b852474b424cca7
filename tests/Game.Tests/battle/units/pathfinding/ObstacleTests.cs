/*
 * Checks which cells are ground, which cells a body holds and when a step is blocked. The plane
 * tests build scene objects and call initPlaneRange before they ask, because the ranges are
 * computed there from the scene. The step tests put units on a Field and either ask its obstacle
 * map directly or let the frames run. Cells are 600 wide, while planes are given in world units of
 * 1000.
 */
namespace Ostrel.Game.Tests;

public class ObstacleTests
{
    [Fact]
    public void A_plane_covers_the_cells_that_lie_wholly_on_it()
    {
        using var field = new Field().plane("ground", 1, 1, 5, 5).plane("ArmorPlane", 1, 1, 5, 5);
        AstarObstacles.initPlaneRange();
        // The plane runs from 1000 to 5000. Cell 1 starts at 600 and cell 8 ends at 5400, so both
        // stick out and only 2 to 7 count.
        bool[] expected = [false, false, true, true, true, true, true, true, false];
        Assert.Equal(expected, Enumerable.Range(0, 9).Select(x => AstarObstacles.isOnPlane(new GridIndex(x, 4))));
        Assert.Equal(expected, Enumerable.Range(0, 9).Select(z => AstarObstacles.isOnPlane(new GridIndex(4, z))));
        // The armor plane also takes in cell 8, which lies only partly on it, and it isn't listed
        // among the planes.
        Assert.True(AstarObstacles.inArmorPlane(new GridIndex(8, 8)));
        Assert.Single(AstarObstacles.planes);
    }

    [Fact]
    public void A_round_plane_has_no_corners()
    {
        using var field = new Field();
        var ground = new SceneObject("camp") { Position = new Vector3(30, 0, 30), LocalScale = new Vector3(24, 1, 30) };
        // Switched off while m_circle is set, so that the component already knows its shape when
        // it becomes active.
        ground.Active = false;
        ground.Add<AstarMoveRange>().m_circle = true;
        ground.Active = true;
        AstarObstacles.initPlaneRange();
        bool on(float x, float z) => AstarObstacles.isOnPlane(AstarDef.pointToGrid(AstarDef.v3ToV2(new Vector3(x, 0, z))));
        Assert.True(on(30, 30) && on(30, 41) && on(20, 30) && on(38, 37));
        // The radius is 12, half the width in x, and the greater length in z doesn't count: (30,
        // 43) is 13 from the middle. All three points would lie on a rectangle of the same size.
        Assert.False(on(39.5f, 39.5f) || on(30, 43) || on(20, 20));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(3, 9)]
    [InlineData(4, 17)]
    [InlineData(7, 33)]
    [InlineData(9, 49)]
    public void Big_bodies_hold_rings_of_cells(int radius, int cells)
    {
        var offsets = AstarObstacles.computeOccupyOffset(radius);
        // Equal counts with and without duplicates mean that no cell is listed twice.
        Assert.Equal(cells, offsets.Distinct(Comparer.cells).Count());
        Assert.Equal(cells, offsets.Length);
    }

    private sealed class Comparer : IEqualityComparer<GridIndex>
    {
        public static readonly Comparer cells = new();
        public bool Equals(GridIndex a, GridIndex b) => a == b;
        public int GetHashCode(GridIndex cell) => cell.GetHashCode();
    }

    [Theory]
    // Straight steps look at their end, long diagonal ones also half way.
    [InlineData(2, 0, 2250, 0, true)]
    [InlineData(2, 0, 2249, 0, false)]
    [InlineData(2, 2, 600, 600, false)]
    public void A_step_may_come_near_another_unit_but_not_into_it(int dx, int dz, int otherX, int otherZ, bool free)
    {
        using var field = new Field().plane("ground", 10, 10, 50, 50);
        // The exact centre of cell 50, as 50 * 600 + 300 = 30300, so the offsets below are true
        // distances from a cell centre.
        V2 from = new(30300, 30300);
        var unit = field.add(from, 2).record;
        var other = field.add(from + new V2(otherX, otherZ), 2).record;
        // Two cells are 1200, so another at 2250 is 1050 from the end of the step and leaves it
        // free, while 2249 blocks it. In the diagonal case the other stands exactly half way.
        var to = new GridIndex(unit.move.curCenterAt.x + dx, unit.move.curCenterAt.z + dz);
        var obs = AstarPathBehaviour.objAdmin_.obs_;

        var result = obs.checkBlock(unit, unit.move.curCenterAt, from, to, AstarDef.getCenterPointPos(to), [], false,
            out var blockBy);

        Assert.Equal(free ? AstarObstacles.CheckResult.NoBlock : AstarObstacles.CheckResult.ByStatic, result);
        Assert.Equal(free ? null : other, blockBy);
    }

    [Fact]
    public void Units_that_stand_in_each_other_walk_apart()
    {
        using var field = new Field().plane("ground", 10, 10, 90, 90);
        for (var i = 0; i < 5; i++)
        {
            // All five start on one spot and leave in directions 72 degrees apart. If overlapping
            // bodies blocked each other's first step, nobody would get away.
            field.add(new V2(50300, 50300), 3).walk(new V2(50300, 50300) + AstarMath.rotate(new V2(30000, 0), i * 7200));
        }

        field.frames(300);
        Assert.All(field.walkers, walker => Assert.True(walker.arrived));
    }
}
