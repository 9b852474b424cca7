/*
 * Adds a flat number of points to the attack in the factor, not a percentage, when the chance roll
 * succeeds.
 */
namespace Ostrel;

/// <summary>Some attacks hit harder.</summary>
public class SacredNecklace : EquipmentComputer
{
    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (chance(targetMonster, equipment.probability, 6))
        {
            factor.increaseAttackPoint += firstPoint;
        }
    }
}
