/*
 * Applies two slowdowns in fightCompute and ends them by separate paths. The attack rate follows
 * the skill info: it drops when layOrRenew reports a new one and comes back in
 * removeTimeLimitSkill. The step speed follows this instance's monsterIDs: it drops when the
 * target is not found there and comes back in removeMonsterID.
 */
namespace Ostrel.Game;

/// <summary>A hit slows the target's attacks and steps for a while.</summary>
/// <remarks>The slower attacks are one effect for all carriers of the skill; each carrier slows the steps by itself.</remarks>
public class ParalyticToxin : HookSkill
{
    public ProtectedInt attackRate = 0;
    public ProtectedInt moveSpeed = 0;
    public ProtectedInt durationMS = 0;

    private readonly LinkedList<IntKeyValuePair> monsterIDs = new();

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
        // A target already in the list is not slowed again, so repeated hits by one carrier do not
        // stack.
        if (!findMonsterID(monsterIDs, targetMonster.monsterID))
        {
            targetMonster.setMoveSpeed(-moveSpeed, 23);
        }

        targetMonster.lastMonster = monster;
        if (isNew)
        {
            targetMonster.setAttackRate(-attackRate, 34);
            show(monster, targetMonster);
        }
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        // With durationMS 3000, a value of 2999 keeps the effect and 3000 ends it.
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        monster.setAttackRate(attackRate, 35);
        hide(monster);
        return true;
    }

    public override bool removeMonsterID()
    {
        // Gives back exactly what fightCompute took; a null result means that nobody's time is up
        // and no speed changes.
        removeMonsterID(monsterIDs, durationMS)?.setMoveSpeed(moveSpeed, 24);
        return monsterIDs.Count == 0;
    }

    public override void resetSkill(Monster monster) => monsterIDs.Clear();
}
