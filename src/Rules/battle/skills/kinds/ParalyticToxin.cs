namespace Ostrel;

/// <summary>A hit slows the target's attacks and steps for a while.</summary>
/// <remarks>The slower attacks are one effect for all carriers of the skill; each carrier slows the steps by itself.</remarks>
public class ParalyticToxin : LastingHitSkill
{
    public ProtectedInt attackRate = 0;
    public ProtectedInt moveSpeed = 0;

    public override SkillComputer stubClone() => new ParalyticToxin
    {
        attackRate = attackRate,
        moveSpeed = moveSpeed,
        durationMS = durationMS,
    };

    public override bool checkSub() => SkillParameters.accept(
        attackRate > 0 && moveSpeed > 0 && durationMS > 0,
        $"attackRate={attackRate} moveSpeed={moveSpeed} durationMS={durationMS}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        var isNew = layOrRenew(targetMonster, monster);
        hit(targetMonster);
        targetMonster.lastMonster = monster;
        if (isNew)
        {
            targetMonster.setAttackRate(-attackRate, 34);
            show(monster, targetMonster);
        }
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        monster.setAttackRate(attackRate, 35);
        hide(monster);
        return true;
    }

    protected override void weaken(Monster unit) => unit.setMoveSpeed(-moveSpeed, 23);

    protected override void restore(Monster unit) => unit.setMoveSpeed(moveSpeed, 24);
}
