/*
 * Adds a huge number of points to the attack when a chance roll succeeds, and shows it as a
 * critical hit.
 */
namespace Ostrel;

/// <summary>Kills with one blow, by chance.</summary>
public class Behead : HookSkill
{
    private const int deadlyPoints = short.MaxValue;

    public ProtectedInt probability = 0;

    public override SkillComputer stubClone() => new Behead { probability = probability };

    public override bool checkSub() => SkillParameters.accept(probability > 0, $"probability={probability}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (chance(targetMonster, probability, 7))
        {
            // Nothing here marks the target dead: the kill rests on these 32767 points exceeding
            // what it has left.
            factor.increaseAttackPoint += deadlyPoints;
            show(monster, targetMonster, Monster.SkillType.kCrit, deadlyPoints);
        }
    }
}
