namespace Ostrel;

/// <summary>The blood set: the hero and its friends in range regenerate hit points and attack faster.</summary>
public class EBloodAura : SetAura
{
    public override SkillComputer stubClone() => new EBloodAura { firstPoints = firstPoints, secondPoints = secondPoints };

    protected override void change(Monster unit, int first, int second, Step step)
    {
        unit.addHpChangeRate(first);
        unit.addAttackRatePercent(second, 2 + (int)step);
    }
}
