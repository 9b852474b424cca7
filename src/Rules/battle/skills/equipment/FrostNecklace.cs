/*
 * Takes an attack percentage from the target on a first hit; later hits renew the time, and
 * restore adds the same percentage back.
 */
namespace Ostrel;

/// <summary>The target strikes more weakly for a while.</summary>
public class FrostNecklace : TimedEquipment
{
    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor) => hit(targetMonster, monster);

    protected override void weaken(Monster unit, Monster wearer) => unit.addAttackPercent(-firstPoint, 1);

    protected override void restore(Monster unit) => unit.addAttackPercent(firstPoint, 2);
}
