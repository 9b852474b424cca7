/*
 * Tests where BuildPositionCompute puts a computer player's next fighter. The search only writes a
 * place into the object it is given, so each test calls stand to add a fighter there before it
 * searches again. Repeating this fills an area, and the tests check its borders, that no two
 * places overlap, and the choice for supporting and weak players.
 */
namespace Ostrel.Game.Tests;

public sealed class BuildPositionTests
{
    /// <summary>
    /// The side of a fighter's square: centres keep half of it, 1500, from the border of the area.
    /// </summary>
    private const int Size = 3000;

    private readonly FakeTable table = new();
    private readonly BuildPositionCompute search = new();

    /// <summary>
    /// The next search sees a place as taken only through player.monsters, so a test that skips
    /// this call would search an unchanged area.
    /// </summary>
    private static void stand(OstrelDef.RobotPlayer player, OstrelDef.XAndZ place, OstrelDef.MonsterBasic kind) =>
        player.monsters.add(new OstrelDef.OstrelMonster { monsterID = player.monsters.count() + 1, posX = place.x, posZ = place.z, basic = kind, limit = new OstrelMonsterLimit() });

    [Theory]
    [InlineData(7, OstrelTable.OneAgainstOne, 0)]
    [InlineData(1, OstrelTable.OneAgainstOne, 2)]
    [InlineData(4, OstrelTable.FourAgainstFour, 3)]
    [InlineData(5, OstrelTable.FourAgainstFour, 4)]
    public void Fighters_fill_the_seat_s_area_side_by_side(byte seat, int rule, byte preferPosition)
    {
        table.ms = 3;
        var player = table.player(seat, rule: rule);
        var (from, to) = BuildPositionCompute.areaOf(seat, rule == OstrelTable.OneAgainstOne);
        var taken = new List<OstrelDef.XAndZ>();
        // A false result means the area is full and ends the loop. Each round needs a new object,
        // because the search writes into it and taken keeps the reference.
        for (var place = new OstrelDef.XAndZ(); search.compute(table, player, preferPosition, false, false, false, false, null, place); place = new())
        {
            Assert.InRange(place.x, from.x + Size / 2, to.x - Size / 2);
            Assert.InRange(place.z, from.z + Size / 2, to.z - Size / 2);
            // Two squares overlap only if they are closer than 3000 on both axes; neighbours at a
            // distance of (3000, 0) touch and are allowed.
            Assert.DoesNotContain(taken, other => Math.Abs(other.x - place.x) < Size && Math.Abs(other.z - place.z) < Size);
            taken.Add(place);
            stand(player, place, table.kind("knight"));
        }

        // Whole rows of nine, from the player's first one to the far edge.
        Assert.True(taken.Count >= 45 && taken.Count % 9 == 0, taken.Count + " places");
    }

    [Theory]
    [InlineData(1, OstrelDef.DifficultyLevel.Hard)]
    [InlineData(3, OstrelDef.DifficultyLevel.Normal)]
    [InlineData(5, OstrelDef.DifficultyLevel.Idiot)]
    [InlineData(7, OstrelDef.DifficultyLevel.Easy)]
    public void Who_plays_two_against_two_stands_where_both_of_his_lanes_meet(byte seat, OstrelDef.DifficultyLevel level)
    {
        var player = table.player(seat, level, OstrelTable.TwoAgainstTwo);
        var plan = MapPlan.read(isSmall: false).seatOf(seat);
        // Areas 1 and 2 of the seat's plan are the ones that must be used up before his own lane.
        BarrackLogic[] meeting = [plan.areas[1].toLogic(), plan.areas[2].toLogic()];
        var taken = new List<OstrelDef.XAndZ>();
        // Exactly 57 places must come from the two meeting areas, whichever of the four preferred
        // positions is asked for; the 58th is checked below.
        for (var i = 0; i < 57; i++)
        {
            var place = new OstrelDef.XAndZ();
            Assert.True(search.compute(table, player, (byte)(i % 4), false, false, false, false, null, place));
            Assert.Contains(meeting, area => area.isInside(place.x, place.z));
            Assert.DoesNotContain(taken, other => Math.Abs(other.x - place.x) < Size && Math.Abs(other.z - place.z) < Size);
            taken.Add(place);
            stand(player, place, table.kind("knight"));
        }

        // Then his own lane fills.
        var (from, to) = BuildPositionCompute.areaOf(seat, false);
        var next = new OstrelDef.XAndZ();
        Assert.True(search.compute(table, player, 0, false, false, false, false, null, next));
        Assert.InRange(next.z, from.z, to.z);
    }

    [Fact]
    public void A_fighter_that_serves_its_neighbours_stands_between_strong_ones()
    {
        var player = table.player(7);
        // The x of 1 shows that a failed search resets the place to (0, 0) and does not just leave
        // it untouched.
        var place = new OstrelDef.XAndZ { x = 1 };
        Assert.False(search.compute(table, player, 1, true, false, false, false, null, place));
        Assert.Equal((0, 0), (place.x, place.z));

        var strong = new OstrelDef.XAndZ();
        search.compute(table, player, 2, false, false, false, false, null, strong);
        stand(player, strong, table.kind("giant"));
        // Kinds are shared objects, so this changes the giant that already stands there. The limit
        // lies between the two values: 1000 hit points do not count as strong, 1001 do.
        table.kind("giant").hp = 1000;
        Assert.False(search.compute(table, player, 1, true, false, false, false, null, place));
        table.kind("giant").hp = 1001;
        Assert.True(search.compute(table, player, 1, true, false, false, false, null, place));

        // The new place must touch the giant's square, either in line with it or shifted by half a
        // side: (3000, 1500) passes, (3000, 3000) does not.
        var (x, z) = (Math.Abs(place.x - strong.x), Math.Abs(place.z - strong.z));
        Assert.Contains((x, z), new[] { (Size, Size / 2), (Size / 2, Size), (Size, 0), (0, Size) });
    }

    [Fact]
    public void Weak_players_take_a_free_cell_of_their_first_row()
    {
        var player = table.player(7, OstrelDef.DifficultyLevel.Idiot);
        var taken = new HashSet<(int, int)>();
        for (var i = 0; i < 40; i++)
        {
            // The clock differs for each search, 0, 17, 34 and so on, and still no cell may be
            // given out twice; Add returns false for a repeat.
            table.ms = i * 17;
            var place = new OstrelDef.XAndZ();
            Assert.True(search.compute(table, player, 0, false, false, false, false, null, place));
            Assert.True(taken.Add((place.x, place.z)));
            stand(player, place, table.kind("knight"));
        }
    }
}
