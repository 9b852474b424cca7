/*
 * Rolls a chance on each attack of the wearer and, on success, raises the attack percentage in the
 * shared factor.
 */
namespace Ostrel;

/// <summary>Critical hits, by chance.</summary>
public class BrutalHelmet : EquipmentComputer
{
    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (chance(targetMonster, equipment.probability, 3))
        {
            factor.increaseAttackPercent += firstPoint;
            // The factor holds the bonus as a percentage, so the points to display are worked out
            // here.
            show(monster, targetMonster, Monster.SkillType.kCrit, factor.attackPoint + share(factor, firstPoint));
        }
    }
}
