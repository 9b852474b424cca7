/*
 * Adds percent to the attack's increaseAttackPercent when the target is a king; bonuses already on
 * the factor stay, since it is added and not assigned.
 */
namespace Ostrel;

/// <summary>Strengthens attacks on a king.</summary>
public class Regicide : HookSkill
{
    public ProtectedInt percent = 0;

    public override SkillComputer stubClone() => new Regicide { percent = percent };

    public override bool checkSub() => SkillParameters.accept(percent > 0, $"point={percent}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (targetMonster.isKing)
        {
            factor.increaseAttackPercent += percent;
        }
    }
}
