/*
 * Checks who finds whom on open ground: the view search that reports to a callback while frames
 * run, the direct searches around a unit, in a sector, in a band and at a point, and the search
 * for free places for summons. The tests put walkers around a middle point, where those of seat 5
 * are the enemies, and compare what is found with a list known beforehand or worked out by plain
 * distance. seenBy wraps the view search: it starts it, runs 32 frames and stops it again.
 */
namespace Ostrel.Game.Tests;

public class ViewSearchTests
{
    /// <summary>
    /// The centre of the plane from ground(), which reaches from 20 to 280, so that its edges stay
    /// out of the searches.
    /// </summary>
    private static readonly V2 middle = new(150000, 150000);

    private static Field ground() => new Field().plane("ground", 20, 20, 280, 280);

    /// <summary>Everyone that a unit is told of within a second.</summary>
    private static List<int> seenBy(Field field, Walker walker)
    {
        var seen = new List<int>();
        // The callback may name the same target more than once, so the ids are made distinct at
        // the end.
        AstarMonsterSearch.startViewSearch(walker.monster.monsterID, 0, target => seen.Add(target.monster.Found().monsterID), "test");
        field.frames(32);
        // Tests call this several times for one walker, so each search is stopped under the id and
        // name it was started with.
        AstarMonsterSearch.stopViewSearch(walker.monster.monsterID, "test");
        return seen.Distinct().ToList();
    }

    [Fact]
    public void A_unit_sees_the_nearest_enemy_wherever_it_stands()
    {
        using var field = ground();
        var looker = field.add(middle, 3);
        // A friend, nearer than the enemies below; he must not be reported.
        field.add(middle + new V2(1500, 0), 3);
        // Angles are hundredths of a degree: 24 directions, 15 degrees apart. The farther enemy
        // stands a quarter turn on from the nearer one.
        for (var angle = 0; angle < 36000; angle += 1500)
        {
            // The farther one is added first, so the nearer can't win by being first in some list.
            var far = field.add(middle + AstarMath.rotate(new V2(16000, 0), angle + 9000), 3, 5);
            var near = field.add(middle + AstarMath.rotate(new V2(11000, 0), angle), 3, 5);
            Assert.Equal([near.monster.monsterID], seenBy(field, looker));
            // Without this the enemies of earlier rounds would still stand there, as near as the
            // new one.
            near.handle.logicDestroy();
            far.handle.logicDestroy();
        }
    }

    /// <summary>
    /// Less 450 for half the body, the first two rows set the view at 17000 for a range of 100. For
    /// 500 it reaches at least 19000, and for 600 it ends before 21001.
    /// </summary>
    [Theory]
    // The view range grows with the attack range; half the target's body counts as nearer.
    [InlineData(100, 17450, true)]
    [InlineData(100, 17451, false)]
    [InlineData(500, 19450, true)]
    [InlineData(600, 21451, false)]
    public void A_view_ends_somewhere(int range, int distance, bool seen)
    {
        using var field = ground();
        var looker = field.add(middle, 3, 1, range);
        field.add(middle + new V2(0, distance), 3, 5);
        Assert.Equal(seen, seenBy(field, looker).Count == 1);
    }

    [Fact]
    public void Leaked_units_and_others_dont_see_each_other()
    {
        using var field = ground();
        var looker = field.add(middle, 3);
        var leaked = field.add(middle + new V2(5000, 0), 3, 5);
        var other = field.add(middle + new V2(9000, 0), 3, 5);
        // The leaked one stands at 5000 and the other at 9000, so by distance alone the leaked one
        // would be reported.
        leaked.monster.leaked = true;
        Assert.Equal([other.monster.monsterID], seenBy(field, looker));
    }

    [Fact]
    public void A_unit_comes_to_the_help_of_a_friend_of_its_lane()
    {
        using var field = ground();
        var looker = field.add(middle, 3);
        var friend = field.add(middle + new V2(15000, 0), 3);
        var attacker = field.add(middle + new V2(25000, 0), 3, 5);
        // The enemy is 25000 away, beyond the looker's own view, and the friend in between isn't
        // reported either.
        Assert.Empty(seenBy(field, looker));

        friend.monster.lastFightedBy = attacker.monster;
        // The report names only the friend who was struck, not his attacker, so lastFightedBy has
        // to be set before it.
        field.path.monsterFightedByChange(friend.monster);
        Assert.Equal([attacker.monster.monsterID], seenBy(field, looker));

        attacker.monster.setDead(Monster.DeadCaller.AddRhp);
        // A dead attacker calls for no help, although the friend's lastFightedBy still names him.
        Assert.Empty(seenBy(field, looker));
    }

    [Fact]
    public void A_unit_strikes_back_at_who_attacks_it_from_within_reach()
    {
        using var field = ground();
        var looker = field.add(middle, 3);
        var near = field.add(middle + new V2(2500, 0), 3, 5);
        var attacker = field.add(middle + new V2(3500, 0), 3, 5);
        // By distance the one at 2500 would be chosen. The attacker at 3500 goes before him
        // because he struck the looker.
        looker.monster.lastFightedBy = attacker.monster;
        field.path.monsterFightedByChange(looker.monster);
        Assert.Equal([attacker.monster.monsterID], seenBy(field, looker));

        // With the step to battle the search forgets who struck the looker, and the nearest counts
        // again.
        field.path.changeStepToBattleEvent();
        Assert.Equal([near.monster.monsterID], seenBy(field, looker));
    }

    [Fact]
    public void Searches_find_units_after_they_have_moved_in_every_direction()
    {
        using var field = ground();
        var looker = field.add(middle, 3);
        Walker[] enemies = [.. Enumerable.Range(0, 24).Select(i => field.add(middle + AstarMath.rotate(new V2(30000, 0), i * 1500), 3, 5))];
        // A ring at 30000 lies outside this search. Asking before the walk makes sure that later
        // finds come from the movement.
        Assert.Empty(around(looker, 10000));
        for (var i = 0; i < enemies.Length; i++)
        {
            enemies[i].walk(middle + AstarMath.rotate(new V2(8000, 0), i * 1500));
        }

        field.frames(150);
        // The expected list is worked out from where each enemy stands now, so it doesn't matter
        // whether all have arrived. The distances lie inside, around and far outside the ring of
        // 8000.
        foreach (var distance in new[] { 7000, 11000, 13000, 30000 })
        {
            // Half a body counts off on each axis.
            bool isNear(V2 away) => V2.distSquare(new V2(Math.Abs(away.x) - 450, Math.Abs(away.z) - 450), default) < (long)distance * distance;
            // The last argument makes the comparison strict, so one monster too many fails as well
            // as one missing. The order doesn't matter.
            Assert.Equivalent(enemies.Where(enemy => isNear(enemy.position - middle)).Select(enemy => enemy.monster), around(looker, distance), true);
        }
    }

    /// <summary>Of a crowd with giants in it, in whichever column of the map the one in the middle stands.</summary>
    [Fact]
    public void Whoever_hits_all_around_him_misses_nobody()
    {
        using var field = ground();
        // A fixed seed gives the same crowd in each run, so a failure can be repeated.
        var chance = new Random(7);
        int[] bodies = [2, 3, 4, 6, 9];
        // Multiples of 150 up to 6000 either way for 40. Next leaves out its upper bound, hence
        // the + 1.
        int cells(int most) => chance.Next(-most, most + 1) * 150;
        var looker = field.add(middle, 3);
        Walker[] enemies = [.. Enumerable.Range(0, 40).Select(i => field.add(middle + new V2(cells(40), cells(40)), bodies[i % bodies.Length], 5))];
        for (var column = 0; column < 8; column++)
        {
            // Only the looker moves, one cell of the map at a time, so the same crowd is searched
            // from eight neighbouring columns.
            looker.monster.setPosition(middle + new V2(column * AstarDef.GridCellSize, 0), false);
            foreach (var distance in new[] { 1500, 3000, 4500 })
            {
                bool isNear(Walker enemy)
                {
                    // Half the body comes off each axis, and Max stops at 0. Without it a giant
                    // who overlaps the looker on one axis would get a negative offset, whose
                    // square counts as distance again.
                    var (away, body) = (enemy.position - looker.position, AstarDef.RadiusLen[enemy.monster.basicAttackRadius] / 2);
                    return V2.distSquare(new V2(Math.Max(Math.Abs(away.x) - body, 0), Math.Max(Math.Abs(away.z) - body, 0)), default) < (long)distance * distance;
                }

                Assert.Equivalent(enemies.Where(isNear).Select(static enemy => enemy.monster), around(looker, distance), true);
            }
        }
    }

    private static List<Monster> around(Walker walker, int distance)
    {
        AstarMonsterSearch.searchSurroundings(walker.monster, distance, true, 0, out var found);
        return found;
    }

    [Fact]
    public void Sectors_and_bands_take_what_lies_ahead()
    {
        using var field = ground();
        var looker = field.add(middle, 3);
        Walker put(int x, int z) => field.add(middle + new V2(x, z), 3, 5);
        // Seen from the looker, beside lies about 17 degrees off east and northWest exactly 45
        // degrees off both north and west.
        Walker east = put(5000, 0), north = put(0, 5000), northWest = put(-4000, 4000), west = put(-5000, 0), beside = put(6000, 1800);

        List<Monster> sector(V2 dir, int angle, bool sweep)
        {
            AstarMonsterSearch.searchMonsterInFanShapedArea(looker.monster, 9000, true, dir, angle, sweep, 0, out var found);
            return found;
        }

        // The angle counts to either side and takes in its edge: 90 about east reaches north,
        // while northWest at 135 stays out. The next line does the same at 45, with the sweep flag
        // set.
        Assert.Equivalent(new[] { east.monster, beside.monster, north.monster }, sector(new V2(1, 0), 90, false), true);
        Assert.Equivalent(new[] { north.monster, northWest.monster }, sector(new V2(0, 1), 45, true), true);
        Assert.Equivalent(new[] { west.monster, northWest.monster }, sector(new V2(-1, 0), 50, false), true);

        // A band 3000 wide reaches 1500 to each side, so beside, 1800 off the line, isn't hit
        // although the sector took it.
        AstarMonsterSearch.searchFrontMonsters(looker.monster, 9000, 3000, true, new V2(1, 0), 0, out var band);
        Assert.Equal([east.monster], band);
        Assert.Same(north.monster, AstarMonsterSearch.searchMonsterInPosition(KingPos.East, 5, north.position));
        // The point has to be exact: 1 off finds nobody. The next line shows that the seat has to
        // match too.
        Assert.Null(AstarMonsterSearch.searchMonsterInPosition(KingPos.East, 5, north.position + new V2(1, 0)));
        Assert.Null(AstarMonsterSearch.searchMonsterInPosition(KingPos.East, 6, north.position));
    }

    [Fact]
    public void Lightning_jumps_on_from_the_fallen_but_not_in_the_next_fight()
    {
        using var field = ground();
        var fallen = field.add(middle, 3);
        var friend = field.add(middle + new V2(5000, 0), 3);
        // Searches anew at each call. It hands over only the id, which must still lead to a place
        // after the monster is destroyed.
        Monster? next() => AstarMonsterSearch.searchOneMonsterInRange(fallen.monster.monsterID, 9000, false, 0, null);
        fallen.handle.removeFromView();
        fallen.monster.logicDestroy("fallen");
        Assert.Same(friend.monster, next());

        // The step to battle drops the place kept for the fallen. The friend hasn't moved, but
        // nothing leads to him from that id any more.
        field.path.changeStepToBattleEvent();
        Assert.Null(next());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Summons_find_room_ahead_or_behind(bool front)
    {
        using var field = ground();
        var summoner = field.add(middle, 3);
        // Facing 90 looks along growing x, so ahead means an x above the middle and behind one
        // below it.
        summoner.monster.eulerAngleY = 90;
        var inTheWay = field.add(middle + new V2(front ? 3600 : -3600, 0), 3);

        Assert.True(AstarMonsterSearch.searchFreeSpace(summoner.monster, 3600, 9000, 3, front, 6, out var places));

        Assert.Equal(6, places.Count);
        Assert.All(places, place =>
        {
            // The middle line itself belongs to both sides, hence the equals sign.
            Assert.True(front ? place.x >= middle.x : place.x <= middle.x);
            // More than 1800 from the summoner and from the unit in the way; among themselves the
            // places need only more than 1200, as the next line asks.
            Assert.True(V2.distSquare(place, inTheWay.position) > 1800L * 1800 && V2.distSquare(place, middle) > 1800L * 1800);
            Assert.DoesNotContain(places, other => other != place && V2.distSquare(other, place) <= 1200L * 1200);
        });
    }

    [Fact]
    public void At_the_edge_of_the_ground_summons_stay_on_it()
    {
        using var field = ground();
        // The ground ends at 280, which is 2000 ahead of the summoner, so only a small part of the
        // space in front can be used.
        var summoner = field.add(new V2(278000, 150000), 3);
        summoner.monster.eulerAngleY = 90;
        Assert.True(AstarMonsterSearch.searchFreeSpace(summoner.monster, 3600, 9000, 3, true, 4, out var places));
        Assert.All(places, place => Assert.True(place.x < 279000));
    }

    [Fact]
    public void Creeps_on_the_armour_plane_wear_its_armour_until_they_leave_it()
    {
        using var field = new Field().bigMap();
        field.battle.table.xAlongArmor = 7;
        var kind = field.battle.kind("creep");
        kind.type = MonsterBasic.Type.COMPUTER_MONSTER;
        var creep = field.battle.put(kind);
        creep.setPosition(new V2(48500, 120000), false);
        // Made for what its constructor does with the creep, and not kept.
        _ = new Walker(creep);
        int armour() => creep.armorPoint;
        // Read at z 120000, before the plane, as the base for what follows.
        var bare = armour();
        // The creep goes down in z. At the second place the bonus is still 7 and not 14, so it's
        // given once, and past the plane it's gone.
        foreach ((var z, var bonus) in new[] { (110000, 7), (100000, 7), (70000, 0) })
        {
            creep.setPosition(new V2(48500, z), false);
            Assert.Equal(bare + bonus, armour());
        }
    }
}
