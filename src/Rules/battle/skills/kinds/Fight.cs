/*
 * Adds point to an attack when the target's basicLandOrAir equals landOrAir, and leaves attacks on
 * other targets unchanged.
 */
namespace Ostrel;

/// <summary>Adds points to every attack on ground units or on air units.</summary>
public class Fight : HookSkill
{
    public ProtectedInt point = 0;
    public byte landOrAir;

    public override SkillComputer stubClone() => new Fight { point = point, landOrAir = landOrAir };

    /// <summary>
    /// A landOrAir left at its default of 0 is refused, as is a bonus of 0.
    /// </summary>
    public override bool checkSub() => SkillParameters.accept(
        point > 0 && landOrAir != 0,
        $"point={point} landOrAir={landOrAir}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (landOrAir == targetMonster.basicLandOrAir)
        {
            factor.increaseAttackPoint += point;
        }
    }
}
