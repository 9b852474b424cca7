/*
 * Each attack gains flat points through the compute factor, and a target for which layOrRenew
 * returns true is also slowed until removeTimeLimitSkill gives the speed back.
 */
namespace Ostrel;

/// <summary>Adds points to every attack and slows the target's steps for a while.</summary>
public class IceLance : HookSkill
{
    public ProtectedInt point = 0;
    public ProtectedInt moveSpeed = 0;
    public ProtectedInt durationMS = 0;

    public override SkillComputer stubClone() => new IceLance { point = point, moveSpeed = moveSpeed, durationMS = durationMS };

    public override bool checkSub() => SkillParameters.accept(
        point > 0 && moveSpeed > 0 && durationMS > 0,
        $"point={point} moveSpeed={moveSpeed} durationMS={durationMS}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // Guards the slow alone; the added points below go into every attack.
        if (layOrRenew(targetMonster, monster))
        {
            targetMonster.setMoveSpeed(-moveSpeed, 41);
            show(monster, targetMonster);
        }

        factor.increaseAttackPoint += point;
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        // With durationMS 3000, an info aged 2999 stays and one aged 3000 ends.
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        // Must return exactly what fightCompute took.
        monster.setMoveSpeed(moveSpeed, 42);
        hide(monster);
        return true;
    }
}
