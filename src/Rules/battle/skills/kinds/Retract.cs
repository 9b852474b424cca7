/*
 * Slows the carrier's attacks once its hit points fall to a share of the maximum, and softens the
 * hits it takes meanwhile. hpCompute starts the effect, befightCompute recognises it by the
 * skill's presence on the carrier, and removeTimeLimitSkill ends it.
 */
namespace Ostrel;

/// <summary>A badly hurt carrier draws back into its shell: it attacks slower and is hit less hard for a while.</summary>
public class Retract : HookSkill
{
    public ProtectedInt hp = 0;
    public ProtectedInt attackRate = 0;
    public ProtectedInt attactPercent = 0;
    public ProtectedInt durationMS = 0;

    public override SkillComputer stubClone() => new Retract
    {
        hp = hp,
        attackRate = attackRate,
        attactPercent = attactPercent,
        durationMS = durationMS,
    };

    public override bool checkSub() => SkillParameters.accept(
        hp > 0 && attackRate > 0 && attactPercent > 0 && durationMS > 0,
        $"hp={hp} attackRate={attackRate} attactPercent={attactPercent} durationMS={durationMS}");

    public override void hpCompute(Monster monster)
    {
        // hp is a percentage: with 30 and a maximum of 250 the limit is 30 * 250 / 100 = 75, and
        // exactly 75 already triggers it.
        if (monster.residualHP <= hp * monster.hp / 100 && layOnce(monster, monster))
        {
            monster.setAttackRate(-attackRate, 40);
            show(monster, monster);
        }
    }

    public override void befightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // The defender is the carrier here, so its own skill list is asked.
        if (targetMonster.contiansSkill(skillID))
        {
            factor.decreaseAttackPercent += attactPercent;
        }
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        monster.setAttackRate(attackRate, 41);
        hide(monster);
        return true;
    }
}
