/*
 * Plays a PK, the duel between the west and the east camp, on a SmallMap with an arena. xUnit
 * makes a new instance for each test, so the constructor builds the map and Dispose takes it down
 * around every one. The duel tests take the seats first, then build units on the lanes, run two
 * frames and call startPK, after which the map's frames drive the march and the fight. The later
 * tests ask PKManagerLogic directly where a unit runs next and which place in a camp it gets.
 */
namespace Ostrel.Game.Tests;

public sealed class PKTests : IDisposable
{
    private readonly SmallMap map = new();

    public PKTests() => map.withArena();

    public void Dispose() => map.Dispose();

    /// <summary>
    /// Properties, because a static field would be filled before the constructor has built the
    /// arena with its camps.
    /// </summary>
    private static V2 west => PKManager.westCampPos;
    private static V2 east => PKManager.eastCampPos;

    /// <summary>
    /// Puts the table into the PK step of round 1 and starts the duel. The step must be set before
    /// the units are dispatched, and stepChangeHandler comes last, as in SmallMap.startFight. Units
    /// have to be built beforehand, since dispatching works on what the table already holds.
    /// </summary>
    private void startPK()
    {
        var table = map.battle.table;
        table.setRoundInfo(new RoundInfoPack { curround_ = 1, step_ = TestBattle.PKStep }, 0);
        table.dispatchToBattleField();
        PKManagerLogic.startPK();
        table.stepChangeHandler();
    }

    [Fact]
    public void Both_sides_line_up_march_and_fight_until_one_is_gone()
    {
        map.seated();
        map.battle.kind("fighter").moveSpeed = 500;
        var strong = map.battle.kind("strong");
        strong.moveSpeed = 500;
        // With 1000 hit points the west is meant to win, so the checks below can name the losers
        // in advance.
        strong.hp = 1000;
        Monster[] mine = [.. Enumerable.Range(0, 4).Select(i => map.build(map.west, "strong", i))];
        Monster[] theirs = [.. Enumerable.Range(0, 4).Select(i => map.build(map.east, "fighter", i))];
        map.frames(2);

        startPK();
        map.frames(2);
        // Yaw 90 looks towards positive x, where the east camp lies, and -90 looks back, so the
        // two lines face each other.
        Assert.All(mine, unit => Assert.Equal((true, 90), (isIn(west, unit), unit.eulerAngleY)));
        Assert.All(theirs, unit => Assert.Equal((true, -90), (isIn(east, unit), unit.eulerAngleY)));
        // Eight different positions for eight units: no two share a place in the line.
        Assert.Equal(8, mine.Concat(theirs).Select(unit => unit.logicPosV2).Distinct().Count());
        // Two frames have passed already, so the march begins after frame 92 and, by the wait
        // below, no later than frame 102.
        map.frames(90);
        Assert.All(mine, unit => Assert.True(isIn(west, unit)));
        Assert.False(PKManagerLogic.battling);

        Assert.True(map.runUntil(() => PKManagerLogic.battling, 10));
        Assert.True(map.runUntil(() => theirs.All(unit => unit.isDead), 4000));
        Assert.True(map.runUntil(() => map.sent.names.Contains("battleInfo"), 40));
        Assert.False(PKManagerLogic.battling);
        Assert.True(PKManagerLogic.cameraToPKGround == false);

        // The winners stroll on until the step ends.
        var before = mine.Where(unit => !unit.isDead).Select(unit => unit.logicPosV2).ToList();
        map.frames(200);
        // Compares the positions as a sequence, so one winner who has moved is enough.
        Assert.NotEqual(before, mine.Where(unit => !unit.isDead).Select(unit => unit.logicPosV2));

        map.battle.table.setRoundInfo(new RoundInfoPack { curround_ = 2, step_ = TestBattle.BuildStep }, 0);
        // The new build step has to bring back survivors and dead alike, each to the place where
        // it was built.
        BattleLogicDelegate.Instance.startRound(map.battle.data.needLevelInfo(2), TestBattle.BuildStep);
        map.frames(2);
        Assert.Null(map.battle.table.getLogicBehaviour<PKManagerLogic>());
        Assert.All(mine, (unit, i) => Assert.Equal(map.place(map.west, i), unit.logicPosV2));
        Assert.All(theirs, (unit, i) => Assert.Equal((false, map.place(map.east, i)), (unit.isDead, unit.logicPosV2)));
    }

    /// <summary>
    /// With both camps filled the wait lasts more than 92 frames. Here the east has no units, and
    /// the battle begins with the seventh frame.
    /// </summary>
    [Fact]
    public void Nobody_waits_for_an_empty_camp()
    {
        map.seated();
        map.battle.kind("fighter").moveSpeed = 500;
        map.build(map.west, "fighter", 0);
        map.frames(2);
        startPK();
        map.frames(6);
        Assert.False(PKManagerLogic.battling);
        map.frames(1);
        Assert.True(PKManagerLogic.battling);
    }

    /// <summary>They would leave the places where they were built, in the middle of the next building.</summary>
    [Fact]
    public void Nobody_marches_to_a_duel_that_is_over()
    {
        map.seated();
        map.battle.kind("fighter").moveSpeed = 500;
        Monster[] units = [map.build(map.west, "fighter", 0), map.build(map.east, "fighter", 0)];
        map.frames(2);
        startPK();
        map.frames(10);
        map.battle.table.setRoundInfo(new RoundInfoPack { curround_ = 2, step_ = TestBattle.BuildStep }, 0);
        BattleLogicDelegate.Instance.startRound(map.battle.data.needLevelInfo(2), TestBattle.BuildStep);
        // Together with the ten frames before, this outlasts the 102 frames within which a march
        // begins in the first test, so an order left over from the duel would show.
        map.frames(110);
        Assert.All(units, static unit => Assert.Equal(AgentStateID.Idle, unit.getLogicBehaviour<FighterLogic>().Found().CurrentStateID));
        Assert.Equal([map.place(map.west, 0), map.place(map.east, 0)], units.Select(static unit => unit.logicPosV2));
    }

    [Fact]
    public void A_skill_turns_a_unit_from_one_enemy_to_the_other()
    {
        map.seated();
        var kind = map.battle.kind("fighter");
        (kind.moveSpeed, kind.hp) = (500, 10_000);
        var mine = map.build(map.west, "fighter", 0);
        Monster[] theirs = [map.build(map.east, "fighter", 0), map.build(map.east, "fighter", 1)];
        map.frames(2);
        startPK();
        var logic = mine.getLogicBehaviour<FighterLogic>().Found();
        Assert.True(map.runUntil(() => logic.CurrentStateID == AgentStateID.Attack));
        // Which of the two is attacked first isn't fixed, so the other one is picked by comparing
        // with the present target.
        var other = theirs.First(enemy => enemy != logic.getTarget()?.monster);

        mine.notifyOfAddSkill(other, "turn", Monster.SkillType.kChangeTarget, 0);
        map.frames(1);

        Assert.Same(other, logic.getTarget()?.monster);
    }

    /// <summary>From the ground a unit goes on to the camp that it faces, and from there back.</summary>
    [Theory]
    [InlineData(-90, "westCampWP_h")]
    [InlineData(270, "westCampWP_h")]
    [InlineData(90, "eastCampWP_h")]
    [InlineData(180, "eastCampWP_h")]
    [InlineData(450, "eastCampWP_h")]
    public void Units_run_through_the_ground_into_the_other_camp(int facing, string camp)
    {
        var unit = map.battle.put(map.battle.kind("unit"));
        unit.eulerAngleY = facing;
        // Angles count modulo a full turn: 270 is the same as -90 and leads west, 450 the same as
        // 90 and leads east. Facing 180, along neither side, goes east.
        PKManagerLogic.nextTarget(unit, PKManagerLogic.pkGround, false, out var name, out var place);
        Assert.Equal((camp, camp[0] == 'w' ? west : east), (name, place));

        PKManagerLogic.nextTarget(unit, place, false, out name, out place);
        Assert.Equal((PKManagerLogic.GroundName, PKManagerLogic.pkGround), (name, place));
    }

    /// <summary>The first places stand apart in rows, so that a few units fill the camp evenly.</summary>
    [Fact]
    public void Places_of_a_camp_are_taken_from_a_wide_lattice_inwards()
    {
        // Each call hands out the next place, so the four are stored in an array and not asked for
        // again.
        V2[] first = [.. Enumerable.Range(0, 4).Select(_ => PKManagerLogic.getLineupPosition(KingPos.West) - west)];
        // Offsets from the middle are multiples of 3600 and 4800, that is 3.6 by 4.8 world units.
        // A negative multiple leaves zero as well.
        Assert.All(first, place => Assert.Equal((0, 0), (place.x % 3600, place.z % 4800)));
        PKManagerLogic.resetPKPosition();
        Assert.Equal(first[0], PKManagerLogic.getLineupPosition(KingPos.West) - west);
    }

    /// <summary>
    /// Half of the camp's side in logic units: 24 world units of 1000 each, halved, give 12,000
    /// either way, with the edge counted in.
    /// </summary>
    private static bool isIn(V2 camp, Monster unit) =>
        Math.Abs(unit.logicPosV2.x - camp.x) <= SmallMap.CampSize * 500 && Math.Abs(unit.logicPosV2.z - camp.z) <= SmallMap.CampSize * 500;
}
