/*
 * Raises the attack points by a share of the mana the attacker holds at that moment; magic immune
 * targets get neither the bonus nor the notice.
 */
namespace Ostrel;

/// <summary>Adds a percentage of the attacker's mana to its attacks, without spending it.</summary>
public class EnergyConcentration : HookSkill
{
    public ProtectedInt percent = 0;

    public override SkillComputer stubClone() => new EnergyConcentration { percent = percent };

    public override bool checkSub() => SkillParameters.accept(percent > 0, $"percent={percent}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (targetMonster.isMagicImmune)
        {
            return;
        }

        // 200 mana at 15 percent add 30 points.
        factor.increaseAttackPoint += monster.residualMP * percent / 100;
        if (hasEffects())
        {
            show(monster, targetMonster);
        }
    }
}
