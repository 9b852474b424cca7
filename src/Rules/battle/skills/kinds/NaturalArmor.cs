/*
 * Rolls a chance when the carrier, here targetMonster, is attacked, and on success lowers the hit
 * by a fixed number of points.
 */
namespace Ostrel;

/// <summary>Takes points off a hit, by chance.</summary>
public class NaturalArmor : HookSkill
{
    public ProtectedInt probability = 0;
    public ProtectedInt point = 0;

    public override SkillComputer stubClone() => new NaturalArmor { probability = probability, point = point };

    public override bool checkSub() => SkillParameters.accept(
        point > 0 && probability > 0,
        $"point={point} probability={probability}");

    public override void befightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (chance(targetMonster, probability, 16))
        {
            // Added rather than assigned, so reductions already on this factor are kept.
            factor.decreaseAttackPoint += point;
            show(targetMonster, targetMonster);
        }
    }
}
