namespace Ostrel.Game.Tests;

public class CrowdTests
{
    /// <summary>Overlap that a step may lead to, and the room in which another unit can be in the way of the next step.</summary>
    private const int OverlapAllowed = 150, InTheWay = 3600;

    /// <summary>A unit that was blocked looks again after so many frames, at the latest.</summary>
    private const int LongestWait = 40;

    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(7)]
    [InlineData(8)]
    [InlineData(9)]
    public void Crowds_from_all_lanes_of_the_big_map_reach_the_king(int radius)
    {
        using Field field = new Field().bigMap();
        for (int lane = 0; lane < 4; lane++)
            addColumn(field, Field.laneTops[lane], lane % 2 == 0 ? -1 : 1, 15, radius, (byte)(lane + 1), Field.wayFrom(lane));

        walkToTheEnd(field, 2000);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(5)]
    [InlineData(9)]
    public void Crowds_turn_the_corner_of_the_small_map(int radius)
    {
        using Field field = new Field(SceneSwitcher.k1V1).plane("lane_path_to_wp1", 49, 60, 76, 165).plane("path_to_wp2", 49, 40, 135, 75)
            .plane("king_battle_room", 115, 40, 150, 75);
        addColumn(field, new V2(62500, 160000), -1, 20, radius, 1, [new V2(62500, 67500), new V2(125000, 57500)]);

        walkToTheEnd(field, 2000);
    }

    /// <summary>Everyone arrives, keeps to the ground, stands in nobody, and waits only behind others.</summary>
    private static void walkToTheEnd(Field field, int frames)
    {
        var last = new V2[field.walkers.Count];
        var waiting = new int[last.Length];
        for (int frame = 0; frame < frames && !field.walkers.TrueForAll(walker => walker.arrived); frame++)
        {
            field.frame();
            for (int i = 0; i < last.Length; i++)
            {
                Walker walker = field.walkers[i];
                if (walker.arrived)
                    continue;
                Assert.True(AstarObstacles.isOnPlane(AstarDef.pointToGrid(walker.position)), $"{walker.record} left the ground");
                bool hasReason = walker.position != last[i] || field.others(walker).Any(other => field.gap(walker, other) < InTheWay);
                waiting[i] = hasReason ? 0 : waiting[i] + 1;
                last[i] = walker.position;
                Assert.True(waiting[i] <= LongestWait, $"{walker.record} stands for no reason");
                if (walker.stands)
                    Assert.DoesNotContain(field.others(walker), other => other.stands && field.gap(walker, other) < -OverlapAllowed);
            }
        }
        Assert.All(field.walkers, walker => Assert.True(walker.arrived, walker.monster.name));
    }

    private static void addColumn(Field field, V2 top, int direction, int count, int radius, byte seat, V2[] way)
    {
        int step = 600 * radius + 300;
        for (int i = 0; i < count; i++)
        {
            Walker walker = field.add(new V2(top.x + (i % 3 - 1) * step, top.z + direction * (i / 3) * step), radius, seat);
            walker.leavesAtEnd = true;
            walker.walk(way);
        }
    }

    [Theory]
    [InlineData(2, 3, 14)]
    [InlineData(3, 3, 14)]
    [InlineData(5, 8, 14)]
    public void Attackers_spread_around_their_target(int radius, int targetRadius, int count)
    {
        using Field field = new Field().plane("ground", 20, 20, 120, 120);
        Walker target = field.add(new V2(70000, 70000), targetRadius, 5);
        for (int i = 0; i < count; i++)
        {
            int step = 600 * radius + 300;
            field.add(new V2(30000 + i % 4 * step, 40000 + i / 4 * step), radius, 1, 200).attack(target.monster);
        }

        field.frames(900);

        foreach (Walker walker in field.walkers.Skip(1))
        {
            Assert.Equal([AstarDef.ReachState.Reached], walker.heard);
            Assert.True(V2.distSquare(walker.position, target.position) <= AstarDef.getStopDistanceSquare(200, targetRadius, true),
                $"{walker.monster.name} stands {field.gap(walker, target)} from its target");
            Assert.DoesNotContain(field.others(walker), other => field.gap(walker, other) < -OverlapAllowed);
        }
    }

    [Fact]
    public void A_crowd_walks_the_same_way_whatever_was_played_before()
    {
        List<V2> first = playMixedCrowd();
        using (Field other = new Field().plane("ground", 10, 10, 100, 100))
        {
            // Steps that begin off the cells' centres, in every direction.
            for (int i = 0; i < 24; i++)
            {
                V2 offset = AstarMath.rotate(new V2(20000, 0), i * 1500);
                other.add(new V2(55137, 54871) + offset, 2 + i % 8).walk(new V2(55001, 55409) - offset);
            }
            other.frames(300);
        }
        Assert.Equal(first, playMixedCrowd());
    }

    [Fact]
    public void A_crowd_on_ground_that_was_walked_before_allocates_nothing()
    {
        using Field field = new Field().bigMap();
        long allocated = 0;
        for (int time = 0; time < 2; time++)
        {
            foreach (Walker walker in field.walkers)
                walker.handle.removeFromView();
            for (int lane = 0; lane < 4; lane++)
                addColumn(field, Field.laneTops[lane], lane % 2 == 0 ? -1 : 1, 15, 2 + lane, (byte)(lane + 1), Field.wayFrom(lane)[..1]);
            field.frames(50);
            allocated = GC.GetAllocatedBytesForCurrentThread();
            field.frames(50);
            allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        }
        Assert.Equal(0, allocated);
        Assert.Contains(field.walkers, walker => !walker.arrived && !walker.stands);
    }

    private static List<V2> playMixedCrowd()
    {
        using Field field = new Field().bigMap();
        for (int lane = 0; lane < 4; lane++)
            addColumn(field, Field.laneTops[lane], lane % 2 == 0 ? -1 : 1, 12, 2 + 2 * lane, (byte)(lane + 1), Field.wayFrom(lane));
        Walker target = field.add(new V2(111111, 99999), 4, 5);
        for (int i = 0; i < 12; i++)
            field.add(new V2(70123 + 3000 * i, 95017), 2 + i % 4, 2, 150).attack(target.monster);
        var positions = new List<V2>();
        for (int frame = 0; frame < 800; frame++)
        {
            field.frame();
            foreach (Walker walker in field.walkers)
            {
                positions.Add(walker.position);
                positions.Add(new V2(walker.monster.eulerAngleY, 0));
            }
        }
        return positions;
    }
}
