/*
 * Checks two watchdogs that look at a table of units again and again and return sentences about
 * trouble: Overlaps for units that stand in each other, and StuckUnits for a unit that wants to
 * walk and can't. Both get the frame number from the caller, and one instance is asked through a
 * whole test, because a lasting trouble has to be told once and not at every look. In the second
 * test UnitField runs the frames between two looks.
 */
using Ostrel.Battles;

namespace Ostrel.Game.Tests;

public sealed class StuckUnitsTests : IDisposable
{
    private const int Minute = 60 * FrameManager.kFixedFrameCount;

    private readonly UnitField field = new();
    private readonly StuckUnits stuck = new();

    public void Dispose() => field.Dispose();

    [Fact]
    public void Two_units_on_one_point_are_told_once_and_side_by_side_they_are_not()
    {
        var kind = field.battle.kind("fighter");
        var (one, other) = (field.battle.put(kind), field.battle.put(kind));
        field.battle.put(kind).setPosition(UnitField.at(2_000, 0), false);
        one.setPosition(UnitField.at(0, 0), false);
        other.setPosition(UnitField.at(200, 100), false);
        Overlaps overlaps = new();

        var found = Enumerable.Range(0, 20).SelectMany(second => overlaps.Look(field.battle.table, second * Overlaps.LookFrames).ToList()).ToList();

        Assert.Contains($"{one.name} and {other.name} stand in each other", Assert.Single(found));
    }

    [Fact]
    public void Only_a_unit_that_wants_to_walk_and_cannot_is_stuck()
    {
        var kind = field.battle.kind("fighter");
        // A strike takes 10, so the duel would need 10,000 of them to end, and both are still
        // fighting after two minutes.
        kind.hp = 100_000;
        var duelists = new[] { fighter(kind, 1, UnitField.at(0, 0)), fighter(kind, 5, UnitField.at(3_000, 0)) };
        var guard = fighter(kind, 1, UnitField.at(-50_000, 0));
        var lame = fighter(kind, 1, UnitField.at(60_000, 40_000));
        var prey = fighter(kind, 5, UnitField.at(90_000, 40_000));
        lame.monster.moveSpeed = 0;
        lame.setTarget(new AgentAndTransform { monster = prey.monster, agent = prey, transformName = "prey" });
        lame.setCurrentStateWithID(AgentStateID.Walk);

        var shutIn = fighter(kind, 1, UnitField.at(-50_000, 40_000));
        for (var i = 0; i < 9; i++)
        {
            // The middle of the 3 by 3 grid, i = 4, is the unit shut in; i = 0 stands at (-51,700,
            // 38,300) and i = 8 at (-48,300, 41,700).
            if (i != 4)
            {
                fighter(kind, 1, UnitField.at(-50_000 + (i / 3 - 1) * 1_700, 40_000 + (i % 3 - 1) * 1_700));
            }
        }

        shutIn.setTarget(new AgentAndTransform { monster = prey.monster, agent = prey, transformName = "prey" });
        shutIn.setCurrentStateWithID(AgentStateID.Walk);

        List<string> found = [];
        for (var frame = 0; frame < 2 * Minute; frame += StuckUnits.LookFrames)
        {
            found.AddRange(stuck.Look(field.battle.table, frame));
            field.frames(StuckUnits.LookFrames);
        }

        // The states prove that the silent units were in the cases meant for them: one fights, one
        // has nothing to do, and one still walks inside its ring.
        Assert.Equal(AgentStateID.Attack, duelists[0].CurrentStateID);
        Assert.Equal(AgentStateID.Idle, guard.CurrentStateID);
        Assert.Equal(AgentStateID.Walk, shutIn.CurrentStateID);
        Assert.StartsWith(lame.monster.name + " is stuck", Assert.Single(found));
    }

    private TestFighter fighter(MonsterBasic kind, byte seat, V2 place)
    {
        var monster = field.battle.put(kind, seat);
        return field.add(monster.needLogicBehaviour<TestFighter>(), monster, place);
    }
}
