/*
 * Walks crowds of units over the shipped 1v1 and 4v4 maps and checks that they keep to the ground
 * and don't get stuck. Each test makes its kinds with walker, seats the players, then builds or
 * sends units and runs the battle frame by frame through ShippedMap. The two walking tests hand
 * their crowd and a test of arrival to walk, which checks the units after each frame. The arena
 * test has its own loop, because it ends when a side is dead and not when units arrive.
 */
namespace Ostrel.Game.Tests;

public class MapCrowdTests
{
    /// <summary>Room in which another unit can be in the way of the next step.</summary>
    private const int InTheWay = 3600;

    /// <summary>A unit that was blocked looks again after so many frames, at the latest.</summary>
    private const int LongestWait = 40;

    /// <summary>
    /// Range takes a start and a count, so the radii are 2 to 9, which makes 16 cases for the two
    /// maps.
    /// </summary>
    public static IEnumerable<object[]> Crowds => from map in new[] { SceneSwitcher.k1V1, SceneSwitcher.k4V4 }
                                                  from radius in Enumerable.Range(2, 8)
                                                  select new object[] { map, radius };

    [Theory]
    [MemberData(nameof(Crowds))]
    public void Creeps_of_every_size_come_to_the_king(int type, int radius)
    {
        using ShippedMap map = new(type);
        var kind = walker(map, "creep", radius);
        kind.type = MonsterBasic.Type.COMPUTER_MONSTER;
        map.seat();
        // Bigger creeps come in smaller numbers: the whole division gives 12 to a seat at radius 2
        // and 2 at radius 9.
        map.sendCreeps(kind, 24 / radius);
        map.frame();

        walk(map, () => map.creeps, hasArrived);

        // An empty crowd would satisfy walk, since All is true of nothing. The count proves that
        // the creeps were made for each seated player and are still on the table.
        Assert.Equal(24 / radius * map.battle.table.players.Count(player => player != null), map.creeps.Count());
    }

    [Theory]
    [MemberData(nameof(Crowds))]
    public void Fighters_of_every_size_leave_all_build_areas_through_the_portal(int type, int radius)
    {
        using ShippedMap map = new(type);
        var kind = walker(map, "fighter", radius);
        var creep = walker(map, "creep", 2);
        creep.type = MonsterBasic.Type.COMPUTER_MONSTER;
        map.seat();
        var fighters = map.buildEverywhere(kind);
        // This also puts the table into the fight step. The creeps are killed two frames later, so
        // the fighters have nobody left to fight and must walk on until they are marked as leaked.
        map.sendCreeps(creep, 1);
        map.frame();
        map.frame();
        // The creeps are read straight from the table's monsters, so the loop needs a copy in case
        // monsterIsDead takes one out.
        foreach (var monster in map.creeps.ToList())
        {
            monster.setDead(Monster.DeadCaller.Network);
            map.battle.table.monsterIsDead(monster);
        }

        walk(map, () => fighters, fighter => fighter.leaked);
    }

    [Theory]
    [InlineData(SceneSwitcher.k1V1, 2)]
    [InlineData(SceneSwitcher.k1V1, 9)]
    [InlineData(SceneSwitcher.k4V4, 2)]
    [InlineData(SceneSwitcher.k4V4, 6)]
    [InlineData(SceneSwitcher.k4V4, 9)]
    public void A_PK_is_fought_out_in_the_arena(int type, int radius)
    {
        using ShippedMap map = new(type);
        var kind = walker(map, "fighter", radius);
        // Replaces the million hit points from walker, with which the fight would hardly end
        // within the 4000 frames below.
        kind.hp = 150;
        map.seat();
        var fighters = map.buildEverywhere(kind);
        map.startPK();
        map.frame();
        var arena = Scenes.Any<PKManager>().Found().Object.Child("Arena").Found().Need<AstarMoveRange>().pgr;

        int alive(KingPos side) => fighters.Count(unit => !unit.isDead && unit.kingPos == side);
        for (var frame = 0; frame < 4000 && alive(KingPos.East) > 0 && alive(KingPos.West) > 0; frame++)
        {
            map.frame();
            Assert.All(fighters.Where(unit => !unit.isDead), unit => Assert.True(arena.contains(AstarDef.pointToGrid(unit.logicPosV2)), $"{unit} is at {unit.logicPosV2}"));
        }

        // The smaller count is zero as soon as one side is gone. With 3 against 2 left after 4000
        // frames it is 2, and the test fails.
        Assert.Equal(0, Math.Min(alive(KingPos.East), alive(KingPos.West)));
    }

    private static MonsterBasic walker(ShippedMap map, string name, int radius)
    {
        var kind = map.battle.kind(name);
        kind.hp = 1_000_000;
        kind.attackRadius = radius;
        kind.attackRange = 200;
        kind.moveSpeed = 650;
        return kind;
    }

    /// <summary>Everyone arrives, keeps to the ground and waits only behind others.</summary>
    private static void walk(ShippedMap map, Func<IEnumerable<Monster>> crowd, Func<Monster, bool> arrived)
    {
        // A unit not seen before yields the default place and a count of zero, so its first frame
        // normally counts as a move.
        Dictionary<Monster, (V2 place, int waiting)> last = [];
        for (var frame = 0; frame < 3000 && !crowd().All(arrived); frame++)
        {
            map.frame();
            // Units whose position is still zero are left out, both from the checks and as a
            // reason for others to wait.
            Monster[] units = [.. crowd().Where(unit => unit.logicPosV2 != AstarDef.v2Zero)];
            foreach (var unit in units)
            {
                Assert.True(AstarObstacles.isOnPlane(AstarDef.pointToGrid(unit.logicPosV2)), $"{unit} left the ground at {unit.logicPosV2}");
                (var place, var waiting) = last.GetValueOrDefault(unit);
                var hasReason = unit.logicPosV2 != place || arrived(unit) || units.Any(other => other != unit && gap(unit, other) < InTheWay);
                // The count is of frames in a row, and a single move or a neighbour in the way
                // sets it back. A unit may stand 40 frames without a reason; the 41st fails.
                waiting = hasReason ? 0 : waiting + 1;
                last[unit] = (unit.logicPosV2, waiting);
                Assert.True(waiting <= LongestWait, $"{unit} of seat {unit.sendToPlayerPos} stands at {unit.logicPosV2}");
            }
        }

        // The loop also ends silently after 3000 frames, so this is where late units are found and
        // named.
        Assert.All(crowd(), unit => Assert.True(arrived(unit), $"{unit} of seat {unit.sendToPlayerPos} is at {unit.logicPosV2}"));
    }

    /// <summary>A king has room around him for a few; the others press on behind them.</summary>
    private static bool hasArrived(Monster creep) => fightsKing(creep)
        || V2.distSquare(creep.logicPosV2, KingBattle.Instance.getKingMonster(KingBattle.opposite(creep.kingPos)).Found().logicPosV2) < 15_000L * 15_000;

    private static bool fightsKing(Monster creep) => creep.getLogicBehaviour<KingAttackerLogic>()?.State == KingAttackerLogic.Status.ATTACK;

    /// <summary>
    /// The room between the rims of two units, not their centres; it is negative when they overlap,
    /// which still counts as in the way. If the centres are 5000 apart and the radius lengths 1000
    /// and 500, the gap is 3500, just below InTheWay.
    /// </summary>
    private static int gap(Monster a, Monster b) => AstarMath.sqrt(V2.distSquare(a.logicPosV2, b.logicPosV2)) -
        AstarDef.RadiusLen[a.basicAttackRadius] - AstarDef.RadiusLen[b.basicAttackRadius];
}
