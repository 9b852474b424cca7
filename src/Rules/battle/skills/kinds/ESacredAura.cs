namespace Ostrel;

/// <summary>The sacred set: the hero and its friends in range gain attack and armour.</summary>
public class ESacredAura : SetAura
{
    public override SkillComputer stubClone() => new ESacredAura { firstPoints = firstPoints, secondPoints = secondPoints };

    protected override void change(Monster unit, int first, int second, Step step)
    {
        unit.addAttackPercent(first, 9 + (int)step);
        unit.addArmorPoint(second, 20 + (int)step);
    }
}
