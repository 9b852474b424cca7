/*
 * Tests the states that hold a unit: the freeze of AgentLockUp, the net of AgentImmovable and the
 * hiding of AgentHide. The unit of seat 1 stands at Middle, and enemies of seat 5 are placed at
 * offsets from it, frozen themselves so that they stay there. act() plays a short script of holds
 * and releases on the unit, tied to skill names, since a hold lasts until the skills behind it
 * have let go. What came of it is read from the unit's state and position and from the enemy's hit
 * points.
 */
namespace Ostrel.Game.Tests;

public sealed class HeldStateTests : IDisposable
{
    private readonly UnitField field = new();
    private readonly TestFighter unit;

    public HeldStateTests() => unit = field.fighter(field.battle.kind("fighter"), 1, UnitField.Middle);

    public void Dispose() => field.Dispose();

    /// <summary>
    /// Plays actions parted by a comma and a space, each a verb and a name. The name is read before
    /// the verb is looked at, so round needs a second word too, though its value goes unused. An
    /// unknown verb does nothing.
    /// </summary>
    private void act(string actions)
    {
        foreach (var action in actions.Split(", "))
        {
            var skill = action.Split(' ')[1];
            switch (action.Split(' ')[0])
            {
                case "freeze":
                    AgentLockUp.freezeAgent(skill, unit);
                    break;
                case "thaw":
                    AgentLockUp.activeAgent(skill, unit);
                    break;
                case "net":
                    AgentImmovable.immovableAgent(skill, unit);
                    break;
                case "free":
                    AgentImmovable.moveableAgent(skill, unit);
                    break;
                case "round":
                    unit.resetStatus();
                    unit.setCurrentStateWithID(AgentStateID.Idle);
                    break;
            }
        }
    }

    [Theory]
    [InlineData("thaw A", AgentStateID.Idle)]
    [InlineData("freeze A", AgentStateID.kSkillState)]
    [InlineData("freeze A, freeze B, thaw A", AgentStateID.kSkillState)]
    [InlineData("freeze A, freeze B, thaw A, thaw B", AgentStateID.Idle)]
    [InlineData("freeze A, freeze A, thaw A", AgentStateID.Idle)]
    [InlineData("net A, freeze B, thaw B", AgentStateID.kImmoveable)]
    [InlineData("net A, freeze B, thaw B, free A", AgentStateID.Idle)]
    [InlineData("freeze A, net B, free B, thaw A", AgentStateID.Idle)]
    [InlineData("freeze A, net B", AgentStateID.kSkillState)]
    [InlineData("freeze A, net B, thaw A", AgentStateID.kImmoveable)]
    [InlineData("freeze A, net B, thaw A, free B", AgentStateID.Idle)]

    // A round's end drops the effect without a notice; the next one must not hold the unit for ever.
    [InlineData("freeze A, round 2, freeze B, thaw B", AgentStateID.Idle)]
    [InlineData("net A, round 2, net B, free B", AgentStateID.Idle)]
    public void A_unit_is_free_when_the_last_skill_lets_go(string actions, AgentStateID state)
    {
        // Holds go by name, not by number: freeze A twice needs one thaw A, while freeze A and
        // freeze B need both thaws. A freeze covers a net: after freeze A, net B the unit is in
        // kSkillState, and thaw A then leaves it to the net in kImmoveable.
        act(actions);
        Assert.Equal(state, unit.CurrentStateID);
    }

    [Fact]
    public void A_forced_return_frees_a_frozen_unit_at_once()
    {
        act("freeze A");
        var lockUp = Assert.IsType<AgentLockUp>(unit.CurrentState);
        // With true the return is forced: the state is left and removed although A has not let go,
        // so the next freeze has to make a new AgentLockUp.
        lockUp.setPrevious(unit.getStateWithID(AgentStateID.Walk), true);

        Assert.NotEqual(AgentStateID.kSkillState, unit.CurrentStateID);
        Assert.Null(unit.getStateWithID(AgentStateID.kSkillState));
        Assert.NotSame(lockUp, AgentLockUp.freezeAgent("B", unit));
    }

    [Theory]
    [InlineData(Monster.SkillType.kFreeze, AgentStateID.kSkillState)]
    [InlineData(Monster.SkillType.kNet, AgentStateID.kImmoveable)]
    public void Whoever_rises_from_the_dead_is_free(Monster.SkillType hold, AgentStateID held)
    {
        var phoenix = field.fighter(field.battle.kind("phoenix", new Immortal { skillName = "rebirth", revivalMS = 1000 }), 1, UnitField.at(9_000, 0));
        var stun = new ScriptedSkill("stun");
        field.battle.register(stun);
        // The stun is first put on the monster as a skill; the notice below then makes the unit
        // take up the hold by the next frame.
        phoenix.monster.addSkillInfo(stun, LogicTime.frameCount, unit.monster, true, false);
        unit.monster.notifyOfAddSkill(phoenix.monster, stun.skillName, hold, 0);
        field.frames(1);
        Assert.Equal(held, phoenix.CurrentStateID);

        // Takes all hit points at once. Immortal brings the phoenix back, and the hold must not
        // outlast the death.
        phoenix.monster.addResidualHP(-phoenix.monster.hp, null, 0, null);
        field.frames(1);

        Assert.Equal((false, AgentStateID.Idle), (phoenix.monster.isDead, phoenix.CurrentStateID));
    }

    [Fact]
    public void A_unit_that_is_netted_again_does_not_strike_where_its_prey_stood()
    {
        act("net A");
        var enemy = field.fighter(field.battle.kind("target"), 5, UnitField.at(2_000, 0));
        AgentLockUp.freezeAgent("held", enemy);
        Assert.True(field.runUntil(() => enemy.monster.residualHP < 100));
        // Freed and netted again with no frame between, so a strike left over from the first net
        // would show as lost hit points once the enemy has been moved off.
        act("free A, net B");
        enemy.monster.setPosition(UnitField.at(14_000, 0), false);
        var hp = enemy.monster.residualHP;
        field.frames(200);

        Assert.Equal(hp, enemy.monster.residualHP);
    }

    [Theory]
    [InlineData("freeze A", "thaw A")]
    [InlineData("net A", "free A")]
    public void Who_is_released_follows_a_prey_that_has_got_away(string hold, string release)
    {
        var enemy = field.fighter(field.battle.kind("target"), 5, UnitField.at(2_000, 0));
        AgentLockUp.freezeAgent("held", enemy);
        Assert.True(field.runUntil(() => enemy.monster.residualHP < 100));
        act(hold);
        enemy.monster.setPosition(UnitField.at(14_000, 0), false);
        act(release);
        var hp = enemy.monster.residualHP;

        Assert.True(field.runUntil(() => enemy.monster.residualHP < hp));
        // The enemy is held at 14_000, so the unit must have covered at least 8_000 to be within
        // 6_000 of it.
        Assert.InRange(enemy.monster.logicPosV2.x - unit.monster.logicPosV2.x, 0, 6_000);
    }

    [Fact]
    public void A_netted_unit_leaves_an_enemy_out_of_reach_for_one_who_comes_near()
    {
        act("net A");
        var kind = field.battle.kind("target");
        AgentLockUp.freezeAgent("held", field.fighter(kind, 5, UnitField.at(14_000, 0)));
        // Gives the unit time to turn to the far enemy before a near one appears on the other
        // side.
        field.frames(100);
        var near = field.fighter(kind, 5, UnitField.at(-2_000, 0));
        AgentLockUp.freezeAgent("held", near);

        Assert.True(field.runUntil(() => near.monster.residualHP < 100));
    }

    [Fact]
    public void Who_was_faster_in_the_last_net_is_not_so_in_the_next()
    {
        var kind = field.battle.kind("target");
        // The enemy has to outlast both nets, or its death would cut the count of strikes short.
        kind.hp = 10_000;
        AgentLockUp.freezeAgent("held", field.fighter(kind, 5, UnitField.at(2_000, 0)));
        act("net A");
        unit.monster.setAttackRate(100, 0);
        field.frames(100);
        unit.monster.setAttackRate(-100, 0);
        act("free A, net B");
        var before = unit.monster.attackCount;
        field.frames(320);

        // 8 to 11 strikes in 320 frames mean one in every 29 to 40 frames, the pace without the
        // raised attack rate.
        Assert.InRange(unit.monster.attackCount - before, 8, 11);
    }

    [Fact]
    public void A_netted_unit_goes_on_to_the_next_enemy_when_one_has_fallen()
    {
        var kind = field.battle.kind("target");
        TestFighter[] enemies = [field.fighter(kind, 5, UnitField.at(2_000, 0)), field.fighter(kind, 5, UnitField.at(-2_000, 0))];
        Array.ForEach(enemies, static enemy => AgentLockUp.freezeAgent("held", enemy));
        act("net A");

        Assert.True(field.runUntil(() => Array.TrueForAll(enemies, static enemy => enemy.monster.isDead)));
    }

    [Fact]
    public void Who_comes_out_of_hiding_fights_again()
    {
        var enemy = field.fighter(field.battle.kind("target"), 5, UnitField.at(2_000, 0));
        AgentLockUp.freezeAgent("held", enemy);
        AgentHide.hideAgent("veil", unit, null);
        field.frames(100);
        // The enemy stands within reach, so its full hit points show that hiding alone keeps the
        // unit from striking.
        Assert.Equal(100, enemy.monster.residualHP);

        AgentHide.showAgent("veil", unit);
        Assert.True(field.runUntil(() => enemy.monster.residualHP < 100));
    }

    [Theory]
    [InlineData(true, 2_000, false, false)]
    [InlineData(false, 2_000, false, true)]
    [InlineData(false, 14_000, false, false)]
    public void A_frozen_unit_does_nothing_and_a_netted_one_strikes_what_is_near(bool frozen, int distance, bool moves, bool strikes)
    {
        act(frozen ? "freeze A" : "net A");
        var enemy = field.fighter(field.battle.kind("target"), 5, UnitField.at(distance, 0));
        AgentLockUp.freezeAgent("held", enemy);
        field.frames(200);

        // No row expects the unit to move. The netted one strikes at 2_000 but not at 14_000, the
        // frozen one not even at 2_000.
        Assert.Equal(moves, unit.monster.logicPosV2 != UnitField.Middle);
        Assert.Equal(strikes, enemy.monster.residualHP < 100);
    }
}
