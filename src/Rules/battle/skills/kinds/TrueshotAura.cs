namespace Ostrel;

/// <summary>Strengthens the attacks of one attack class.</summary>
public class TrueshotAura : AttackClassAura
{
    public override SkillComputer stubClone() => new TrueshotAura { percents = percents, farOrNear = farOrNear };

    protected override void change(Monster unit, int value, Step step) => unit.addAttackPercent(value, 30 + (int)step);
}
