namespace Ostrel;

/// <summary>Strengthens an attack by a percentage, by chance, against ground or air units or both.</summary>
public class HitPercent : HookSkill
{
    private const int landAndAir = 2;

    public ProtectedInt point = 0;
    public ProtectedInt probability = 0;
    public byte landOrAir;

    /// <summary>The look of the notice. It stays with the prototype: carriers show the plain one.</summary>
    public byte effectType;

    public override SkillComputer stubClone() => new HitPercent { point = point, probability = probability, landOrAir = landOrAir };

    public override bool checkSub() => SkillParameters.accept(
        point > 0 && probability > 0,
        $"point={point} probability={probability}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (landOrAir != landAndAir && landOrAir != targetMonster.basicLandOrAir)
        {
            return;
        }

        if (chance(targetMonster, probability, 14))
        {
            factor.increaseAttackPercent += point;
            if (hasEffects())
            {
                show(monster, targetMonster, (Monster.SkillType)effectType);
            }
        }
    }
}
