/*
 * Marks the target with a timed entry at the moment of attack, but slows and poisons it only when
 * the pending projectile calls delayCompute. removeTimeLimitSkill undoes the three changes when
 * the time is up. A hit on a unit already marked renews the entry and sends no second projectile.
 */
namespace Ostrel;

/// <summary>A projectile that slows and poisons its target when it lands; the attacker then turns to a fresh target.</summary>
public class AttackAndMove : HookSkill
{
    private const string rateLog = "monster={0} hpChangeRate={1}";

    /// <summary>
    /// These are positive amounts; delayCompute subtracts them and the removal adds them back.
    /// </summary>
    public ProtectedInt attackRate = 0;
    public ProtectedInt moveSpeed = 0;
    public ProtectedInt durationMS = 0;
    public ProtectedInt bossDurationMS = 0;
    public ProtectedInt hpChangeRate = 0;

    public override SkillComputer stubClone() => new AttackAndMove
    {
        attackRate = attackRate,
        moveSpeed = moveSpeed,
        durationMS = durationMS,
        bossDurationMS = bossDurationMS,
        hpChangeRate = hpChangeRate,
    };

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        targetMonster.lastMonster = monster;
        // Queuing only for a new entry keeps the changes from piling up, since the removal takes
        // them back just once.
        if (layOrRenew(targetMonster, monster))
        {
            ComputeContext.battleManager.pendingManager.addSkillPending(this, monster, targetMonster, factor.hpChangeDelayFrame);
            show(monster, targetMonster);
        }

        // The first living enemy in attack range without this skill becomes the new target. The
        // entry is laid before this search, so the unit just hit is passed over. If all are
        // marked, no change is announced.
        foreach (var unit in monster.searchSurroundings(true, false, monster.attackRange, 52))
        {
            if (!unit.isDead && !unit.contiansSkill(skillID))
            {
                show(monster, unit, Monster.SkillType.kChangeTarget);
                break;
            }
        }
    }

    public override void delayCompute(Monster monster, Monster targetMonster)
    {
        targetMonster.setAttackRate(-attackRate, 5);
        targetMonster.setMoveSpeed(-moveSpeed, 3);
        targetMonster.changeHPRate(-hpChangeRate, this, rateLog);
        show(monster, targetMonster);
    }

    /// <summary>A skill with either duration 0 never lets go of a unit, boss or not.</summary>
    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        // With durations of 4000 and 1500, a boss is freed after 1500 ms and other units after
        // 4000.
        if (durationMS == 0 || bossDurationMS == 0 ||
            skillInfo.getDurationMS() < (monster.isBoss ? bossDurationMS : durationMS))
        {
            return false;
        }

        monster.setAttackRate(attackRate, 6);
        monster.setMoveSpeed(moveSpeed, 4);
        monster.changeHPRate(hpChangeRate, this, rateLog);
        hide(monster);
        return true;
    }
}
