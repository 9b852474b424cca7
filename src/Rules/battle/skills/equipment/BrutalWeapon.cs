/*
 * Takes armour from the target when the effect is first laid; TimedEquipment calls restore once
 * the duration has passed.
 */
namespace Ostrel;

/// <summary>The target loses armour for a while.</summary>
public class BrutalWeapon : TimedEquipment
{
    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor) => hit(targetMonster, monster);

    protected override void weaken(Monster unit, Monster wearer) => unit.addArmorPoint(-firstPoint, 1);

    /// <summary>
    /// Must give back exactly what weaken took, or armour drifts with each use.
    /// </summary>
    protected override void restore(Monster unit) => unit.addArmorPoint(firstPoint, 2);
}
