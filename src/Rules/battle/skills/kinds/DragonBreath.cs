/*
 * Deals splash damage around the target and slows the units it finds. multiCompute walks through
 * the rings for each unit, calls hitRing for those that contain it, and collects the newly slowed
 * units for display and log. removeTimeLimitSkill gives the speed back after durationMS.
 */
namespace Ostrel;

/// <summary>Splashes shares of every attack over the units around the target, one for each ring they stand in, and slows them.</summary>
public class DragonBreath : RingSkill
{
    public ProtectedInt durationMS = 0;
    public ProtectedInt speedPercent = 0;

    /// <summary>
    /// skillType is set to Loop here instead of being copied, so each clone has that type.
    /// </summary>
    public override SkillComputer stubClone() => new DragonBreath
    {
        percents = percents,
        ranges = ranges,
        durationMS = durationMS,
        speedPercent = speedPercent,
        skillType = SkillType.Loop,
    };

    public override bool checkSub() => SkillParameters.accept(
        percents != null && speedPercent > 0 && durationMS > 0 && range > 0 && ranges != null,
        $"percents={ConvertUtil.convertIntArrayToString(percents)} speedPercent={speedPercent} durationMS={durationMS} " +
        $"range={range} ranges={ConvertUtil.convertIntArrayToString(ranges)}");

    public override void multiCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        using var slowed = HitList.take();
        foreach (var unit in findAround(targetMonster, 111126))
        {
            for (var ring = 0; ring < ranges.Length; ring++)
            {
                // The rings are tested one by one without stopping at the first match, so shares
                // add up: with ranges 100 and 200, a unit at 80 is hit for both rings and one at
                // 150 for the second only.
                if (unit.isInRange(targetMonster, ranges[ring]))
                {
                    hitRing(ring, unit, monster, factor, 15);
                }

                // This stands outside the range test, so a found unit is slowed whichever ring it
                // is in. Later rounds of the loop only renew the effect, which keeps the slowdown
                // and the list entry single.
                if (layOrRenew(unit, monster))
                {
                    unit.setMoveSpeed(-speedPercent, 33);
                    slowed.units.Add(unit);
                }
            }
        }

        show(monster, slowed.units, MsgLevel.Effect);
        logCount("SkillComputer:skillName={0} skillMonster={1} count={2}", monster, slowed.units.Count);
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        monster.setMoveSpeed(speedPercent, 34);
        hide(monster);
        return true;
    }
}
