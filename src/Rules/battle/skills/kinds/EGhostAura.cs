namespace Ostrel;

/// <summary>The ghost set: the hero and its friends in range dodge and walk faster.</summary>
public class EGhostAura : SetAura
{
    public override SkillComputer stubClone() => new EGhostAura { firstPoints = firstPoints, secondPoints = secondPoints };

    /// <summary>The speed goes on top of the computed one: the next slow or haste computes it anew without the bonus.</summary>
    protected override void change(Monster unit, int first, int second, Step step)
    {
        unit.dodgePercent += first;
        unit.moveSpeed += second;
    }
}
