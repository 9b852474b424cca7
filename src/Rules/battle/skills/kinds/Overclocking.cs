/*
 * Raises the carrier's attack rate and move speed together when it attacks, at most once per cdMS.
 * fightCompute starts the effect and notes the frame in lastFrame; removeTimeLimitSkill undoes
 * both changes after durationMS.
 */
namespace Ostrel;

/// <summary>An attack sets the carrier racing for a while: it attacks and walks faster.</summary>
public class Overclocking : HookSkill
{
    public ProtectedInt attackRate = 0;
    public ProtectedInt moveSpeed = 0;
    public ProtectedInt durationMS = 0;
    public ProtectedInt cdMS = 0;

    private int lastFrame;

    public override SkillComputer stubClone() => new Overclocking
    {
        attackRate = attackRate,
        moveSpeed = moveSpeed,
        durationMS = durationMS,
        cdMS = cdMS,
    };

    public override bool checkSub() => SkillParameters.accept(
        attackRate > 0 && moveSpeed > 0 && durationMS > 0 && cdMS > 0,
        $"attackRate={attackRate} moveSpeed={moveSpeed} durationMS={durationMS} cdMS={cdMS}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // The cooldown is tested first, so layOnce is not even called while it runs. If layOnce
        // refuses, neither the stats nor lastFrame change.
        if (isWithin(lastFrame, cdMS) || !layOnce(monster, monster))
        {
            return;
        }

        monster.setAttackRate(attackRate, 32);
        monster.setMoveSpeed(moveSpeed, 21);
        lastFrame = LogicTime.frameCount;
        show(monster, monster);
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        // Both amounts must equal those of fightCompute, or the carrier would keep a remainder.
        monster.setAttackRate(-attackRate, 33);
        monster.setMoveSpeed(-moveSpeed, 22);
        hide(monster);
        return true;
    }

    public override void resetSkill(Monster monster) => lastFrame = 0;
}
