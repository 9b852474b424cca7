/*
 * Replaces an attack with a strike on the enemies in range that are not immune to magic, paid for
 * once in mana. fightCompute queues the damage, slows units newly affected and starts the cooldown
 * kept in lastFrame. removeTimeLimitSkill later gives each unit its attack rate and speed back,
 * with a separate duration for bosses.
 */
namespace Ostrel;

/// <summary>Spends mana to hurt and slow the enemies around the attacker in place of its attack.</summary>
public class QuakeGround : HookSkill
{
    public ProtectedInt mana = 0;
    public ProtectedInt point = 0;
    public ProtectedInt durationMS = 0;
    public ProtectedInt bossDurationMS = 0;
    public ProtectedInt cdMS = 0;
    public ProtectedInt attackRate = 0;
    public ProtectedInt speedPercent = 0;

    private int lastFrame;

    public override SkillComputer stubClone() => new QuakeGround
    {
        mana = mana,
        point = point,
        durationMS = durationMS,
        bossDurationMS = bossDurationMS,
        cdMS = cdMS,
        attackRate = attackRate,
        speedPercent = speedPercent,
    };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && point > 0 && durationMS > 0 && bossDurationMS > 0 && cdMS > 0 && range > 0 && attackRate > 0 && speedPercent > 0,
        $"mana={mana} point={point} durationMS={durationMS} bossDurationMS={bossDurationMS} cdMS={cdMS} range={range} " +
        $"attackRate={attackRate} speedPercent={speedPercent}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // The carrier's attackCount must have reached 2, and mana and cooldown must allow the
        // strike; otherwise the normal attack goes on.
        if (monster.attackCount < 2 || monster.residualMP < mana || isWithin(lastFrame, cdMS))
        {
            return;
        }

        using var slowed = HitList.take();
        var hasHit = false;
        foreach (var unit in monster.searchSurroundings(true, false, range, 111151))
        {
            if (unit.isMagicImmune)
            {
                continue;
            }

            // Kept apart from slowed, because a unit whose slow is only renewed is hurt without
            // joining that list. With one immune enemy, one already slowed and one fresh, two are
            // hurt and slowed holds one.
            hasHit = true;
            unit.queueHP(-point, delayFrame, monster, 35);
            if (layOrRenew(unit, monster))
            {
                unit.setAttackRate(-attackRate, 36);
                unit.setMoveSpeed(-speedPercent, 25);
                slowed.units.Add(unit);
            }
        }

        if (!hasHit)
        {
            return;
        }

        // Reached only after a hit, so a strike that finds nobody costs no mana or cooldown and
        // leaves the attack in place.
        factor.isContinue = false;
        monster.residualMP -= mana;
        lastFrame = LogicTime.frameCount;
        show(monster, slowed.units, MsgLevel.Animation);
        logCount("Remove aura:skillName={0}  skillMonster={1} count={2}", monster, slowed.units.Count);
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        // The duration depends on the unit that carries the slow, not on the attacker.
        if (skillInfo.getDurationMS() < (monster.isBoss ? bossDurationMS : durationMS))
        {
            return false;
        }

        monster.setAttackRate(attackRate, 37);
        monster.setMoveSpeed(speedPercent, 26);
        hide(monster);
        return true;
    }

    public override void resetSkill(Monster monster) => lastFrame = 0;
}
