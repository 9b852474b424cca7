/*
 * Pins down the whole-number mathematics that path finding rests on: sine, tangent and angle, the
 * rounding of world positions, cells and stop distances. The expected values are exact, down to
 * the direction of rounding, because clients that compute a battle separately must not differ by
 * one. Angles are in hundredths of a degree, sines are scaled by 10000, and a cell is 600 wide.
 * The methods under test are static and need no Field.
 */
namespace Ostrel.Game.Tests;

public class GeometryTests
{
    [Fact]
    public void Trigonometric_tables_hold_what_all_clients_compute_with()
    {
        // Results are cut toward zero: 30 degrees give 4999 and 210 degrees give -4999. Angles
        // outside one turn wrap, so 45000 is taken as 9000.
        Assert.Equal([0, 4999, 7071, 8660, 10000], new[] { 0, 3000, 4500, 6000, 9000 }.Select(AstarMath.sin));
        Assert.Equal([-10000, 10000, 0, -4999], new[] { -9000, 45000, 18000, 21000 }.Select(AstarMath.sin));
        // Sums over the whole tables: a single entry that rounds otherwise on some machine would part the clients.
        Assert.Equal(57296278L, Enumerable.Range(0, 9001).Sum(angle => (long)AstarMath.sin(angle)));
        AstarMath.angle(new V2(1, 1));
        // Stops before entry 9000, the right angle, whose tangent has no finite value.
        Assert.Equal(528870594L, AstarMath.TanValues[..9000].Sum(value => (long)value));
        Assert.Equal(new V2(707, 707), AstarMath.rotate(new V2(1000, 0), 4500));
        Assert.Equal(new V2(0, 1000), AstarMath.rotate(new V2(1000, 0), 9000));
        // A chord as long as the radius spans 60 degrees.
        Assert.Equal(6000, AstarMath.angleOfPointsOnCircle(1000, 1000));
        Assert.Equal([9, 10], new[] { AstarMath.sqrt(99), AstarMath.sqrt(100) });
    }

    /// <summary>
    /// The last case shows that 36000 itself can come out: the angle is just short of a full turn
    /// and rounds up instead of becoming 0. The zero vector has no direction and gives 0.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 4500)]
    [InlineData(-5, 0, 18000)]
    [InlineData(0, -5, 27000)]
    [InlineData(0, 0, 0)]
    [InlineData(-1000, 1000, 13500)]
    [InlineData(-1000, -1000, 22500)]
    [InlineData(1000, -1000, 31500)]
    [InlineData(100000, -1, 36000)]
    public void Angles_count_from_x_toward_z(int x, int z, int expected) => Assert.Equal(expected, AstarMath.angle(new V2(x, z)));

    /// <summary>
    /// The two axes treat a half differently: 12.5 becomes 13 in x but 12 in z, and -12.5 becomes
    /// -13 and -12. At 12.6 both give 13, so z isn't simply cut off. The height of 7 plays no part.
    /// </summary>
    [Theory]
    [InlineData(0.0125f, 0.0125f, 13, 12)]
    [InlineData(0.0126f, 0.0126f, 13, 13)]
    [InlineData(-0.0125f, -0.0125f, -13, -12)]
    [InlineData(1.0125f, 1.0125f, 1013, 1012)]
    public void World_positions_round_as_peers_round_them(float x, float z, int expectedX, int expectedZ) =>
        Assert.Equal(new V2(expectedX, expectedZ), AstarDef.v3ToV2(new Vector3(x, 7, z)));

    [Fact]
    public void Points_lie_in_cells_that_round_down()
    {
        // Announced beforehand, because turning the negative point into a cell below reports this
        // fault.
        Faults.Expect("Assertion failed: -1");
        Assert.Equal("0_1", AstarDef.pointToGrid(new V2(599, 600)).ToString());
        // Plain division would put -1 into cell 0; it has to land in -1.
        Assert.Equal("-1_0", AstarDef.pointToGrid(new V2(-1, 0)).ToString());
        // z goes into the upper 16 bits and x into the lower, which makes 262147 here.
        Assert.Equal(4 * 65536 + 3, new GridIndex(3, 4).toInt());
    }

    /// <summary>
    /// For 6 cells the plain square is 36 * 360000 = 12960000, and the wider one is 49 * 360000 -
    /// 10 = 17639990. Each is asked for twice, so a repeated question must get the same answer.
    /// </summary>
    [Theory]
    [InlineData(50, 0, 5)]
    [InlineData(100, 2, 6)]
    [InlineData(1000, 8, 54)]
    public void Stop_distances_come_in_whole_cells(int range, int radius, int cells)
    {
        Assert.Equal(cells, AstarDef.getStopDistCells(range, radius));
        for (var time = 0; time < 2; time++)
        {
            Assert.Equal(cells * cells * 360000, AstarDef.getStopDistanceSquare(range, radius, false, out var found));
            Assert.Equal((cells + 1) * (cells + 1) * 360000 - 10, AstarDef.getStopDistanceSquare(range, radius, true));
            Assert.Equal(cells, found);
        }
    }
}
