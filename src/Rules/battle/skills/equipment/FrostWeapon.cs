/*
 * Slows the target's attacks and steps together under one timed entry, so both begin and end at
 * the same moment.
 */
namespace Ostrel;

/// <summary>The target strikes and walks more slowly for a while.</summary>
public class FrostWeapon : TimedEquipment
{
    /// <summary>
    /// The first value slows the attacks, the second the steps.
    /// </summary>
    protected override int pointCount => 2;

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor) => hit(targetMonster, monster);

    protected override void weaken(Monster unit, Monster wearer)
    {
        unit.setAttackRate(-firstPoint, 3);
        unit.setMoveSpeed(-equipment.points[1], 1);
    }

    /// <summary>
    /// Both changes must mirror weaken, or a unit stays slowed.
    /// </summary>
    protected override void restore(Monster unit)
    {
        unit.setAttackRate(firstPoint, 4);
        unit.setMoveSpeed(equipment.points[1], 2);
    }
}
