/*
 * Lets TestFighters of opposing seats, 1 and 5, fight on a UnitField and follows their states
 * through the fight. A test places its units and then runs frames until a condition holds, so it
 * does not depend on the exact frame of a hit.
 */
namespace Ostrel.Game.Tests;

public sealed class FightTests : IDisposable
{
    private readonly UnitField field = new();

    public void Dispose() => field.Dispose();

    [Fact]
    public void Two_fighters_meet_and_one_survives()
    {
        var kind = field.battle.kind("fighter");
        var strong = field.fighter(kind, 1, UnitField.at(0, 0));
        var weak = field.fighter(kind, 5, UnitField.at(12_000, 3_000));
        // Both units come from the same kind, so this attack value is what decides who falls.
        strong.monster.minAttack = strong.monster.maxAttack = 25;

        Assert.True(field.runUntil(() => strong.CurrentStateID == AgentStateID.Attack && weak.CurrentStateID == AgentStateID.Attack));
        Assert.Contains(weak, strong.getAttackers());
        Assert.True(field.runUntil(() => weak.monster.isDead));
        // Gives the winner time to drop the dead target and go back to Idle.
        field.frames(40);

        Assert.Equal((AgentStateID.Idle, AgentStateID.Dead), (strong.CurrentStateID, weak.CurrentStateID));
        Assert.False(strong.monster.isDead);
        Assert.Empty(strong.getAttackers());
        Assert.Null(strong.getTarget());
    }

    [Fact]
    public void A_prey_that_got_away_is_hunted_again()
    {
        var hunter = field.fighter(field.battle.kind("hunter"), 1, UnitField.at(0, 0));
        var prey = field.fighter(field.battle.kind("prey"), 5, UnitField.at(3_000, 0));
        AgentLockUp.freezeAgent("held", prey);
        Assert.True(field.runUntil(() => prey.monster.residualHP < 100));

        prey.monster.setPosition(UnitField.at(12_000, 0), false);
        Assert.True(field.runUntil(() => hunter.CurrentStateID != AgentStateID.Attack));
        // Read after the hunter has left Attack, so a later loss proves a new hunt and not the end
        // of the old one.
        var hp = prey.monster.residualHP;

        Assert.True(field.runUntil(() => prey.monster.residualHP < hp));
    }

    [Fact]
    public void Who_went_through_a_portal_is_attacked_no_more()
    {
        var kind = field.battle.kind("fighter");
        var left = field.fighter(kind, 1, UnitField.at(0, 0));
        var gone = field.fighter(kind, 5, UnitField.at(12_000, 3_000));
        Assert.True(field.runUntil(() => left.CurrentStateID == AgentStateID.Attack));

        gone.monster.leaked = true;

        // The short limit matters: the fight has to stop soon, and not merely when one of the two
        // has died.
        Assert.True(field.runUntil(() => left.CurrentStateID == AgentStateID.Idle, 64));
    }
}
