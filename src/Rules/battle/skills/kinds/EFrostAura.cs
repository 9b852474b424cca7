namespace Ostrel;

/// <summary>The frost set: enemies in range lose attack and walk slower.</summary>
public class EFrostAura : SetAura
{
    protected override bool toEnemies => true;

    public override SkillComputer stubClone() => new EFrostAura { firstPoints = firstPoints, secondPoints = secondPoints };

    protected override void change(Monster unit, int first, int second, Step step)
    {
        unit.addAttackPercent(-first, 24 + (int)step);
        unit.setMoveSpeed(-second, 16 + (int)step);
    }
}
