/*
 * Lets many units walk, attack and crowd each other on a Field and checks what holds for them
 * together: they arrive, stay on the ground, hardly overlap and don't wait without a reason. Most
 * tests place units, give orders through Walker and then step the field frame by frame.
 * walkToTheEnd checks its rules after each frame, while other tests look only at the outcome. The
 * last two tests guard properties of the engine itself: equal seeds give equal battles, and a
 * warmed-up crowd allocates no memory.
 */
namespace Ostrel.Game.Tests;

public class CrowdTests
{
    /// <summary>Overlap that a step may lead to, and the room in which another unit can be in the way of the next step.</summary>
    private const int OverlapAllowed = 150, InTheWay = 3600;

    /// <summary>Overlap of units that didn't stop on the middle of a cell.</summary>
    private const int HardlySeen = 350;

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
        using var field = new Field().bigMap();
        for (var lane = 0; lane < 4; lane++)
        {
            // Even lanes begin at their high z end and odd ones at their low end, so the sign
            // makes each column reach from there toward the bar.
            addColumn(field, Field.laneTops[lane], lane % 2 == 0 ? -1 : 1, 15, radius, (byte)(lane + 1), Field.wayFrom(lane));
        }

        walkToTheEnd(field, 2000);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(5)]
    [InlineData(9)]
    public void Crowds_turn_the_corner_of_the_small_map(int radius)
    {
        // Neighbouring planes overlap, the first two between z 60 and 75, so that the ground is
        // unbroken around the corner.
        using var field = new Field(SceneSwitcher.k1V1).plane("lane_path_to_wp1", 49, 60, 76, 165).plane("path_to_wp2", 49, 40, 135, 75)
            .plane("king_battle_room", 115, 40, 150, 75);
        addColumn(field, new V2(62500, 160000), -1, 20, radius, 1, [new V2(62500, 67500), new V2(125000, 57500)]);

        walkToTheEnd(field, 2000);
    }

    [Fact]
    public void A_unit_on_the_way_of_another_gets_a_route_from_where_it_stands()
    {
        using var field = new Field().plane("ground", 10, 10, 150, 150);
        var prey = field.add(new V2(80_000, 80_000), 9, 5).monster;
        // Some places are closer together than bodies of this size need: the last two are about
        // 1990 apart, where addColumn would leave 3300.
        V2[] places = [new(78_543, 65_503), new(84_000, 61_800), new(73_200, 67_800), new(78_709, 69_909), new(79_436, 68_061)];
        foreach (var place in places)
        {
            field.add(place, 5).attack(prey);
        }

        field.frames(40);

        // Where the units end up doesn't matter here, only that the path finding reported no fault
        // on the way.
        Assert.Empty(Faults.Take());
    }

    [Fact]
    public void Nobody_walks_into_one_who_still_turns_where_he_stands()
    {
        using var field = new Field().plane("ground", 10, 10, 150, 150);
        var front = field.add(new V2(80_000, 80_000), 3);
        var behind = field.add(new V2(80_000, 77_900), 3);
        // Facing away from its goal, front has to turn before it can take a step.
        front.monster.eulerAngleY = 170;
        front.walk(new V2(80_000, 120_000));
        // This frame lets front take up its order before behind asks for a way through the same
        // spot.
        field.frame();
        behind.walk(new V2(80_000, 120_000));

        field.frames(8);

        // Shows that the frames above all fell into the turn; had front left, the gap would prove
        // nothing.
        Assert.Equal(new V2(80_000, 80_000), front.position);
        Assert.InRange(field.gap(front, behind), -200, int.MaxValue);
    }

    /// <summary>Friends who guard a lane stand there for as long as the fight lasts.</summary>
    [Fact]
    public void On_the_way_to_a_point_one_goes_around_friends_who_stay()
    {
        using var field = new Field().plane("lane", 40, 20, 80, 140);
        // Nine friends from x 55000 to 79000 close the eastern part of the lane, which ends at
        // 80000. The late one starts behind them at 78000, so the opening is far to the west,
        // between 40000 and 55000.
        for (var x = 55_000; x < 80_000; x += 3_000)
        {
            field.add(new V2(x, 84_500), 5);
        }

        var late = field.add(new V2(78_000, 76_000), 5);
        var goal = new V2(78_000, 125_000);
        // Set on the handle directly because Walker.walk would make the goal a WayPoint, and this
        // case is about a Terminal.
        late.handle.setTarget(new AstarDef.UserSetTarget { type = AstarDef.TargetType.Terminal, target = new AgentAndTransform { transformPos_ = goal } },
            (_, state) => late.heard.Add(state), "test");

        field.frames(1200);

        Assert.Equal([AstarDef.ReachState.Reached], late.heard);
    }

    /// <summary>Everyone arrives, keeps to the ground, stands in nobody, and waits only behind others.</summary>
    private static void walkToTheEnd(Field field, int frames)
    {
        // Starts at (0, 0) for everyone, so the first frame counts as a move and nobody begins
        // with a wait.
        var last = new V2[field.walkers.Count];
        var waiting = new int[last.Length];
        // Ends early once all have arrived; running out of frames is caught by the assertion after
        // the loop.
        for (var frame = 0; frame < frames && !field.walkers.TrueForAll(walker => walker.arrived); frame++)
        {
            field.frame();
            for (var i = 0; i < last.Length; i++)
            {
                var walker = field.walkers[i];
                if (walker.arrived)
                {
                    continue;
                }

                Assert.True(AstarObstacles.isOnPlane(AstarDef.pointToGrid(walker.position)), $"{walker.record} left the ground");
                // Standing still is excused while another unit is less than InTheWay off, and any
                // excused frame sets the count back to 0. The 41st frame in a row without an
                // excuse fails.
                var hasReason = walker.position != last[i] || field.others(walker).Any(other => field.gap(walker, other) < InTheWay);
                waiting[i] = hasReason ? 0 : waiting[i] + 1;
                last[i] = walker.position;
                Assert.True(waiting[i] <= LongestWait, $"{walker.record} stands for no reason");
                // Overlap is judged only where both units have finished their step; a unit in the
                // middle of one is left out.
                if (walker.stands)
                {
                    Assert.DoesNotContain(field.others(walker), other => other.stands && field.gap(walker, other) < -OverlapAllowed);
                }
            }
        }

        Assert.All(field.walkers, walker => Assert.True(walker.arrived, walker.monster.name));
    }

    /// <summary>
    /// Places units in rows of three centred on top.x, with further rows following along z in the
    /// given direction. The spacing grows with the body: 1500 for radius 2 and 5700 for radius 9.
    /// Unit 4, for example, stands in the middle of the second row.
    /// </summary>
    private static void addColumn(Field field, V2 top, int direction, int count, int radius, byte seat, V2[] way)
    {
        var step = 600 * radius + 300;
        for (var i = 0; i < count; i++)
        {
            var walker = field.add(new V2(top.x + (i % 3 - 1) * step, top.z + direction * (i / 3) * step), radius, seat);
            // Has to be set before the way ends, since Walker reads it there to take the unit off
            // the field. Field.others then leaves it out, so those who arrived block nobody and
            // excuse no waiting.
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
        // The attackers start as a block four wide on one side of the target, so the later ones
        // have to find room around those who came first.
        using var field = new Field().plane("ground", 20, 20, 120, 120);
        var target = field.add(new V2(70000, 70000), targetRadius, 5);
        for (var i = 0; i < count; i++)
        {
            var step = 600 * radius + 300;
            field.add(new V2(30000 + i % 4 * step, 40000 + i / 4 * step), radius, 1, 200).attack(target.monster);
        }

        field.frames(900);

        // The target was added first and has no order of its own, so it is skipped.
        foreach (var walker in field.walkers.Skip(1))
        {
            Assert.Equal([AstarDef.ReachState.Reached], walker.heard);
            // Passing true gives the wider bound, one cell of 600 more than the distance at which
            // a walk is planned to end.
            Assert.True(V2.distSquare(walker.position, target.position) <= AstarDef.getStopDistanceSquare(200, targetRadius, true),
                $"{walker.monster.name} stands {field.gap(walker, target)} from its target");
            Assert.DoesNotContain(field.others(walker), other => field.gap(walker, other) < -OverlapAllowed);
        }
    }

    /// <summary>They arrive in the middle of a step, because their target doesn't wait for them.</summary>
    [Theory]
    [InlineData(2, 200)]
    [InlineData(3, 400)]
    [InlineData(5, 300)]
    public void Attackers_of_a_walking_target_stand_beside_each_other_where_they_stop(int radius, int range)
    {
        using var field = new Field().plane("ground", 20, 20, 180, 120);
        // Slower than its attackers, who have the default speed of 650, so they can catch up with
        // it.
        var prey = field.add(new V2(60_000, 70_000), 3, 5, speed: 400);
        prey.walk(new V2(170_000, 72_000));
        for (var i = 0; i < 24; i++)
        {
            var step = 600 * radius + 300;
            // Two rows of six wait on either side of the prey's way, the first twelve from z 30000
            // and the others from 95000, so that it is met from both sides.
            field.add(new V2(100_000 + i % 6 * step, (i < 12 ? 30_000 : 95_000) + i / 6 % 2 * step), radius, 1, range).attack(prey.monster);
        }

        field.frames(900);

        var stopped = field.walkers.Skip(1).Where(walker => walker.heard.Count > 0).ToList();
        // Without a minimum, the checks below would also pass if nobody had stopped.
        Assert.True(stopped.Count > 12);
        Assert.All(stopped, walker =>
        {
            var cell = AstarDef.pointToGrid(walker.position);
            // A unit that stopped must hold the cell it stands in and no longer claim the one it
            // was heading for.
            Assert.Equal((cell, cell), (walker.record.move.curCenterAt, walker.record.move.nextCenterAt));
            Assert.DoesNotContain(stopped, other => other != walker && field.gap(walker, other) < -HardlySeen);
        });
    }

    /// <summary>
    /// Plays seed 1, then six other battles, then seed 1 again. Anything that an earlier battle
    /// leaves behind in static state and that sways a later one makes the two lists differ.
    /// </summary>
    [Fact]
    public void A_battle_repeats_exactly_whatever_was_played_before()
    {
        var first = playChaos(1);
        for (var seed = 2; seed < 8; seed++)
        {
            playChaos(seed);
        }

        Assert.Equal(first, playChaos(1));
    }

    /// <summary>Units of all sizes that walk, attack, vanish and come back at random, and where they stood in each frame.</summary>
    private static List<V2> playChaos(int seed)
    {
        using var field = new Field().bigMap();
        var random = new Random(seed);
        // Picks a point in the western lanes, the bar or the way to the king, at least 3000 inside
        // the edge of the ground, so that no unit starts off it.
        V2 anywhere() => random.Next(3) switch
        {
            0 => new V2(random.Next(38000, 59000), random.Next(42000, 157000)),
            1 => new V2(random.Next(38000, 185000), random.Next(90000, 109000)),
            _ => new V2(random.Next(105000, 118000), random.Next(102000, 205000)),
        };
        for (var i = 0; i < 80; i++)
        {
            // The upper bounds of Next are exclusive: radius 2 to 9, seat 1 to 8, range 100 to
            // 500, speed 300 to 999.
            field.add(anywhere(), random.Next(2, 10), (byte)random.Next(1, 9), random.Next(1, 6) * 100, random.Next(300, 1000));
        }

        var positions = new List<V2>();
        for (var frame = 0; frame < 1000; frame++)
        {
            var walker = field.walkers[random.Next(80)];
            var other = field.walkers[random.Next(80)];
            // Only 0 to 5 give an order, so about four frames in five pass without one. A unit
            // drawn as its own target does nothing either.
            switch (random.Next(30))
            {
                case 0:
                    walker.walk(anywhere());
                    break;
                case 1:
                    walker.walk(Field.wayFrom(random.Next(4)));
                    break;
                case 2 or 3 when walker != other:
                    walker.attack(other.monster);
                    break;
                case 4:
                    AstarMonsterSearch.startViewSearch(walker.monster.monsterID, 0, seen => walker.attack(seen.monster.Found()), "test");
                    break;
                case 5:
                    // The unit gives up its cells before it is moved and takes new ones in
                    // respawn, so the obstacle map never holds it at the old place.
                    walker.handle.removeFromView();
                    walker.monster.setPosition(anywhere(), false);
                    walker.handle.respawn();
                    break;
            }

            field.frame();
            foreach (var unit in field.walkers)
            {
                var move = unit.record.move;
                Assert.True(AstarObstacles.isOnPlane(AstarDef.pointToGrid(unit.position)), $"{unit.record} left the ground");
                // A step may lead at most three cells along each axis, and that is checked for all
                // 80 units in each frame.
                Assert.True(Math.Abs(move.nextCenterAt.x - move.curCenterAt.x) <= 3 && Math.Abs(move.nextCenterAt.z - move.curCenterAt.z) <= 3,
                    $"{unit.record} takes too long a step");
                positions.Add(unit.position);
                // The facing is packed into a point so that one list compares both; each frame
                // adds 160 entries.
                positions.Add(new V2(unit.monster.eulerAngleY, 0));
            }
        }

        return positions;
    }

    [Fact]
    public void A_crowd_on_ground_that_was_walked_before_allocates_nothing()
    {
        using var field = new Field().bigMap();
        long allocated = 0;
        // The first round warms up whatever is created on first use, and its figure is
        // overwritten. Only the second round, over the same ground, is judged.
        for (var time = 0; time < 2; time++)
        {
            foreach (var walker in field.walkers)
            {
                walker.handle.removeFromView();
            }

            for (var lane = 0; lane < 4; lane++)
            {
                // One waypoint is enough, as the measurement ends long before the whole way could
                // be walked.
                addColumn(field, Field.laneTops[lane], lane % 2 == 0 ? -1 : 1, 15, 2 + lane, (byte)(lane + 1), Field.wayFrom(lane)[..1]);
            }

            field.frames(50);
            // Holds the running total first and the difference afterwards. Setting up the columns
            // and the first 50 frames lie outside the measured span.
            allocated = GC.GetAllocatedBytesForCurrentThread();
            field.frames(50);
            allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        }

        Assert.Equal(0, allocated);
        // Someone must still be in the middle of a step, because a crowd at rest could allocate
        // nothing too.
        Assert.Contains(field.walkers, walker => !walker.arrived && !walker.stands);
    }
}
