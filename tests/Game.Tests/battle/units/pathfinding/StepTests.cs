/*
 * Checks how one step or turn of a unit is cut into the positions and angles of single frames. The
 * helpers put a unit on a field, aim it at a cell some cells away and read how far along x each
 * saved position lies from where the unit stands. Positions and angles are saved in arrays with a
 * count beside them, and only the entries below that count belong to the step.
 */
namespace Ostrel.Game.Tests;

public class StepTests
{
    private static readonly V2 centre = new(30300, 30300);

    /// <summary>A unit that has left its first cell, so that its steps go from centre to centre.</summary>
    private static AstarObjInPath onItsWay(Field field, V2 position, int speed)
    {
        var unit = field.add(position, 2, speed: speed).record;
        unit.m.reachState = AstarDef.ReachState.Going;
        unit.move.startCenterAt = default;
        return unit;
    }

    private static int[] step(AstarObjInPath unit, int dx, int dz, bool hurry = false)
    {
        var from = unit.move.curCenterAt;
        unit.move.nextCenterAt = new GridIndex(from.x + dx, from.z + dz);
        AstarObjAdmin.saveMoveStepPosition(unit, AstarDef.getCenterPointPos(unit.move.nextCenterAt), hurry);
        return ahead(unit);
    }

    private static int[] ahead(AstarObjInPath unit) =>
        [.. unit.move.framePosArr.Take(unit.move.frameArrCount).Select(position => position.x - unit.m.monster.logicPosV2.x)];

    /// <summary>
    /// Two cells are 1200. At 300 a frame that takes four frames, and in a hurry three of 400. At
    /// 335 it would take 3.6, so it becomes three longer ones of 400 that end on the target.
    /// </summary>
    [Theory]
    // Speeds of 300, 1200 and 335 a frame.
    [InlineData(873, false, new[] { 300, 600, 900, 1200 })]
    [InlineData(873, true, new[] { 400, 800, 1200 })]
    [InlineData(3491, false, new[] { 1200 })]
    [InlineData(975, false, new[] { 400, 800, 1200 })]
    public void A_step_is_cut_into_frames(int speed, bool hurry, int[] expected)
    {
        using var field = new Field().plane("ground", 10, 10, 50, 50);
        Assert.Equal(expected, step(onItsWay(field, centre, speed), 2, 0, hurry));
    }

    [Fact]
    public void The_last_position_is_the_target_even_when_frames_do_not_divide_the_way()
    {
        using var field = new Field().plane("ground", 10, 10, 50, 50);
        // The way is 1000 long: three frames of 333 leave 1 over, which gets a frame of its own.
        var unit = field.add(new V2(30100, 30300), 2, speed: 873).record;
        AstarObjAdmin.saveMoveStepPosition(unit, new V2(31100, 30300), false);
        Assert.Equal([333, 666, 999, 1000], ahead(unit));
    }

    [Fact]
    public void Facing_follows_from_the_cells_and_not_from_whoever_stepped_that_way_first()
    {
        using var field = new Field().plane("ground", 10, 10, 50, 50);
        // The table is static, and steps of other tests may have filled it.
        Array.Clear(AstarObjAdmin.stepInfoBak_);
        // This unit stands 290 off its centre on both axes, so its own line to the target lies at
        // about 46 degrees. The second unit must not take that over.
        step(onItsWay(field, centre + new V2(-290, 290), 650), 1, 2);
        var unit = onItsWay(field, centre, 650);
        step(unit, 1, 2);
        // One cell in x and two in z lie about 63 degrees from the x axis; the angle counts from
        // the z axis, hence 90 - 63 = 27.
        Assert.Equal(90 - 63, unit.move.frameRotationArr[unit.move.frameRotArrCount - 1].angleY);
    }

    /// <summary>
    /// Narrow turns go by 6 degrees a frame, those of 100 by 12, and the last frame takes what is
    /// left. From 350 to 10 the way leads over 360 up to 370, not back through 340 degrees.
    /// </summary>
    [Theory]
    [InlineData(5, 0, new int[0], 0)]
    [InlineData(30, 0, new[] { 6, 12, 18, 24, 30 }, 0)]
    [InlineData(100, 0, new[] { 12, 24, 36, 48, 60, 72, 84, 96, 100 }, 1)]
    [InlineData(-100, 0, new[] { -12, -24, -36, -48, -60, -72, -84, -96, -100 }, 9)]
    [InlineData(10, 350, new[] { 356, 362, 368, 370 }, 0)]
    public void A_turn_is_cut_into_frames_and_begins_in_place_when_it_is_wide(int to, int from, int[] angles, int inPlace)
    {
        var move = new AstarMoveInfo();
        move.saveRotationStep(0, 0, to, from, false);
        var turn = move.frameRotationArr[..move.frameRotArrCount];
        Assert.Equal(angles, turn.Select(frame => frame.angleY));
        Assert.Equal(inPlace, turn.Count(frame => frame.onlyR));
    }
}
