/*
 * Picks one enemy in range, then queues damage for it and its friends within sputterRange and
 * freezes them. Mana is paid once per bomb, however many units it reaches. The freeze is laid as a
 * timed skill info, which removeTimeLimitSkill ends after durationMS.
 */
namespace Ostrel;

/// <summary>Spends mana to drop a bomb on an enemy: it hurts and freezes everybody around.</summary>
public class RocketBomb : LoopSkill
{
    public ProtectedInt mana = 0;
    public ProtectedInt point = 0;
    public ProtectedInt sputterRange = 0;
    public ProtectedInt durationMS = 0;

    public override SkillComputer stubClone() => new RocketBomb
    {
        mana = mana,
        point = point,
        sputterRange = sputterRange,
        durationMS = durationMS,
    };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && point > 0 && durationMS > 0 && sputterRange > 0,
        $"mana={mana} point={point} range={range} sputterRange={sputterRange}");

    public override bool loopCompute(Monster skillMonster)
    {
        if (skillMonster.residualMP < mana)
        {
            return false;
        }

        // This search takes its range multiplied by RangeUnit, while searchSurroundings below gets
        // the plain number.
        var target = AstarMonsterSearch.searchOneMonsterInRange(skillMonster.monsterID, range * AstarDef.RangeUnit, true, 111153, null);
        if (target == null)
        {
            // Without a target no mana is spent, yet the call still reports true.
            return true;
        }

        var units = target.searchSurroundings(false, true, sputterRange, 111154);
        using var frozen = HitList.take();
        skillMonster.residualMP -= mana;
        foreach (var unit in units)
        {
            if (unit.isMagicImmune || unit.isDead)
            {
                continue;
            }

            unit.queueHP(-point, delayFrame, skillMonster, 36);
            // Death is tested again after the damage is queued, so a unit dead by then is not
            // frozen. Units whose freeze is merely renewed stay out of the shown list.
            if (!unit.isDead && layOrRenew(unit, skillMonster))
            {
                frozen.units.Add(unit);
            }
        }

        show(skillMonster, frozen.units, MsgLevel.Effect, Monster.SkillType.kFreeze);
        return true;
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo) =>
        endAfter(durationMS, monster, skillInfo, Monster.SkillType.kFreeze);
}
