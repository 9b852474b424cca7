/*
 * Each attack that the carrier can pay for gets extra points, and the mana is taken at once.
 */
namespace Ostrel;

/// <summary>Spends mana to add points to an attack.</summary>
public class ManaAttack : HookSkill
{
    public ProtectedInt mana = 0;
    public ProtectedInt point = 0;

    public override SkillComputer stubClone() => new ManaAttack { mana = mana, point = point };

    /// <summary>
    /// Mana may be 0, which makes the bonus free.
    /// </summary>
    public override bool checkSub() => SkillParameters.accept(point > 0, $"point={point}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // Leaving here keeps both the attack and the mana unchanged.
        if (targetMonster.isMagicImmune || monster.residualMP < mana)
        {
            return;
        }

        factor.increaseAttackPoint += point;
        monster.residualMP -= mana;
        if (hasEffects())
        {
            show(monster, targetMonster);
        }
    }
}
