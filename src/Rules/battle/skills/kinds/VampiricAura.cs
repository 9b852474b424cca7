namespace Ostrel;

/// <summary>Lets one attack class steal life with its hits.</summary>
public class VampiricAura : AttackClassAura
{
    public override SkillComputer stubClone() => new VampiricAura { percents = percents, farOrNear = farOrNear };

    protected override void change(Monster unit, int value, Step step) => unit.addSuckBloodPercent(value, 10 + (int)step);
}
