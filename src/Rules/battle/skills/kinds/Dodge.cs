/*
 * Rolls a chance when the carrier is attacked and, on success, cancels the attack through the
 * factor.
 */
namespace Ostrel;

/// <summary>Lets attacks on the carrier miss, by chance.</summary>
public class Dodge : HookSkill
{
    public ProtectedInt probability = 0;

    private string dodgeEffect => field ??= skillName + DODGE_EFFECT;

    public override SkillComputer stubClone() => new Dodge { probability = probability };

    public override bool checkSub() => SkillParameters.accept(probability > 0, $"probability={probability}");

    public override void dodgeCompute(Monster targetMonster, ComputeFactor factor)
    {
        if (!chance(targetMonster, probability, 10))
        {
            return;
        }

        // The miss is decided here, before the effect check, so it also holds for a skill without
        // effects, which merely shows nothing.
        factor.isContinue = false;
        if (hasEffects())
        {
            targetMonster.notifyOfAddSkill(targetMonster, dodgeEffect, Monster.SkillType.kMiss, 0);
        }
    }
}
