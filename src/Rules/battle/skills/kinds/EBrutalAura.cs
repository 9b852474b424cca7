namespace Ostrel;

/// <summary>The brutal set: enemies in range lose attack and armour.</summary>
public class EBrutalAura : SetAura
{
    protected override bool toEnemies => true;

    public override SkillComputer stubClone() => new EBrutalAura { firstPoints = firstPoints, secondPoints = secondPoints };

    protected override void change(Monster unit, int first, int second, Step step)
    {
        unit.addAttackPercent(-first, 6 + (int)step);
        unit.addArmorPoint(-second, 17 + (int)step);
    }
}
