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
        strong.monster.minAttack = strong.monster.maxAttack = 25;

        Assert.True(field.runUntil(() => strong.CurrentStateID == AgentStateID.Attack && weak.CurrentStateID == AgentStateID.Attack));
        Assert.Contains(weak, strong.getAttackers());
        Assert.True(field.runUntil(() => weak.monster.isDead));
        field.frames(40);

        Assert.Equal((AgentStateID.Idle, AgentStateID.Dead), (strong.CurrentStateID, weak.CurrentStateID));
        Assert.False(strong.monster.isDead);
        Assert.Empty(strong.getAttackers());
        Assert.Null(strong.getTarget());
    }
    [Fact]
    public void Who_went_through_a_portal_is_attacked_no_more()
    {
        var kind = field.battle.kind("fighter");
        var left = field.fighter(kind, 1, UnitField.at(0, 0));
        var gone = field.fighter(kind, 5, UnitField.at(12_000, 3_000));
        Assert.True(field.runUntil(() => left.CurrentStateID == AgentStateID.Attack));

        gone.monster.leaked = true;

        Assert.True(field.runUntil(() => left.CurrentStateID == AgentStateID.Idle, 64));
    }
}
