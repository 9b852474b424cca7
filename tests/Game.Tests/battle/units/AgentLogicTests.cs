/*
 * Tests what units do around a fight: calling bodyguards, keeping a target and leaving after
 * death. A test starts from a UnitField with one fighter in the middle and runs the frames by
 * hand. summon() puts guards into the battle and notifies the summoner's monster; after a delay
 * they turn up in TestFighter.bodyguards through spawnBodyguard, or die if they have no place or
 * the battle's step has changed meanwhile.
 */
namespace Ostrel.Game.Tests;

public sealed class AgentLogicTests : IDisposable
{
    private readonly UnitField field = new();
    private readonly TestFighter unit;
    private readonly MonsterBasic guardKind;

    public AgentLogicTests()
    {
        unit = field.fighter(field.battle.kind("fighter"), 1, UnitField.Middle);
        guardKind = field.battle.kind("guard");
        guardKind.type = MonsterBasic.Type.SUMMON_MONSTER;
    }

    public void Dispose() => field.Dispose();

    private Monster[] summon(int count) => summon(unit, count);

    private Monster[] summon(TestFighter summoner, int count)
    {
        var guards = new Monster[count];
        for (var i = 0; i < count; i++)
        {
            guards[i] = field.battle.put(guardKind);
        }

        summoner.monster.notifyOfAddSkills([.. guards], "call", Monster.SkillType.kSummonFront, MsgLevel.Effect);
        return guards;
    }

    [Fact]
    public void Bodyguards_take_places_of_their_own_and_come_after_seventeen_frames()
    {
        var guards = summon(3);
        field.frames(17);
        Assert.Empty(unit.bodyguards);
        // The places are given out before anybody has arrived: three guards and the summoner make
        // four different positions.
        Assert.Equal(4, guards.Append(unit.monster).Select(monster => monster.logicPosV2).Distinct().Count());

        // Frame 18 brings them, all at once and in the order in which they were called.
        field.frames(1);
        Assert.Equal(guards, unit.bodyguards);
    }

    /// <summary>Whoever was called before stands nowhere yet, but will.</summary>
    [Fact]
    public void Two_that_summon_in_the_same_moment_use_different_places()
    {
        var other = field.fighter(field.battle.kind("other"), 1, UnitField.at(600, 0));
        // Both calls come before any frame runs. Of the six guards no two may end up closer than
        // 1200, compared as squares so that no root is needed.
        Monster[] all = [.. summon(unit, 3), .. summon(other, 3)];
        field.frames(2);
        Assert.All(all, guard => Assert.DoesNotContain(all, next => next != guard && V2.distSquare(guard.logicPosV2, next.logicPosV2) < 1200L * 1200));
    }

    [Fact]
    public void A_bodyguard_without_a_place_dies()
    {
        Faults.Expect("monster out of plane");
        // The field's ground ends at 180_000 by 120_000, so there is no plane around the summoner
        // for a guard to stand on.
        unit.monster.setPosition(new V2(400_000, 400_000), false);
        var guards = summon(2);
        field.frames(20);
        Assert.All(guards, guard => Assert.True(guard.isDead));
        Assert.Empty(unit.bodyguards);
    }

    [Fact]
    public void Bodyguards_that_come_too_late_for_the_battle_die()
    {
        var guards = summon(2);
        field.frames(5);
        // Guards come with frame 18, so after five frames they are still on their way when the
        // step changes.
        field.battle.table.roundInfo.step_ = TestBattle.BuildStep;
        field.frames(20);
        Assert.Empty(unit.bodyguards);
        Assert.All(guards, guard => Assert.True(guard.isDead));
    }

    [Fact]
    public void A_unit_keeps_the_prey_that_it_is_fighting()
    {
        Faults.Expect("can't change target");
        var kind = field.battle.kind("prey");
        var prey = field.fighter(kind, 5, UnitField.at(3_000, 0));
        var other = field.fighter(kind, 5, UnitField.at(3_000, 3_000));
        AgentAndTransform target = new() { monster = prey.monster, agent = prey };
        AgentAndTransform next = new() { monster = other.monster, agent = other };
        Assert.True(unit.setTarget(target));
        // The attached attacker is what ties the unit to its prey: another target is refused until
        // the present one has been cleared with null.
        prey.attachAttacker(unit);

        Assert.False(unit.setTarget(next));
        Assert.Same(target, unit.getTarget());
        Assert.True(unit.setTarget(null));
        Assert.True(unit.setTarget(next));
    }

    [Fact]
    public void A_dead_fighter_rests_and_a_dead_creep_is_gone()
    {
        var creepKind = field.battle.kind("creep");
        creepKind.type = MonsterBasic.Type.COMPUTER_MONSTER;
        var creep = field.fighter(creepKind, 1, UnitField.at(40_000, 0));
        unit.monster.setDead(Monster.DeadCaller.AddRhp);
        creep.monster.setDead(Monster.DeadCaller.AddRhp);
        field.frames(2);
        // The type of the kind makes the difference: the fighter stays in Dead, while the
        // COMPUTER_MONSTER gives up its state and its monster data within two frames.
        Assert.Equal((AgentStateID.Dead, AgentStateID.None), (unit.CurrentStateID, creep.CurrentStateID));
        Assert.Null(creep.getMonsterData());
    }
}
