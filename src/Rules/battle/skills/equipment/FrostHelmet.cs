/*
 * Lowers the target's hit point rate on a first hit and raises it again by the same amount when
 * the time is up.
 */
namespace Ostrel;

/// <summary>The target loses hit points for a while.</summary>
public class FrostHelmet : TimedEquipment
{
    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor) => hit(targetMonster, monster);

    protected override void weaken(Monster unit, Monster wearer)
    {
        unit.changeHPRate(-firstPoint, this);
        // Runs only for a newly laid effect, so a renewing hit doesn't set it.
        unit.lastMonster = wearer;
    }

    protected override void restore(Monster unit) => unit.changeHPRate(firstPoint, this);
}
