/*
 * Heals in two separate ways. While the carrier lives, loopCompute runs at most once per
 * intervalMS and queues hp for a limited number of wounded units and for the carrier. When it
 * dies, deadCompute fills up to goodCount wounded units completely. Both skip units at full
 * health, so these use up no place in the limit.
 */
namespace Ostrel;

/// <summary>Heals the carrier and wounded friends at an interval, and fills friends up when the carrier dies.</summary>
public class LifeWater : LoopSkill
{
    public ProtectedInt hp = 0;
    public ProtectedInt intervalMS = 0;

    /// <summary>The most friends that one heal, and that the carrier's death reaches.</summary>
    public ProtectedInt count = 0;
    public ProtectedInt goodCount = 0;

    public override SkillComputer stubClone() => new LifeWater
    {
        hp = hp,
        intervalMS = intervalMS,
        count = count,
        goodCount = goodCount,
    };

    public override bool checkSub() => SkillParameters.accept(
        hp > 0 && count > 0 && goodCount > 0 && intervalMS > 0 && range > 0,
        $"hp={hp} count={count} goodCount={goodCount} intervalMS={intervalMS} range={range}");

    /// <summary>
    /// Returns true only when a heal was made. With intervalMS 5000, the first call heals, one 4999
    /// ms later returns false, and one at 5000 ms heals again.
    /// </summary>
    public override bool loopCompute(Monster skillMonster)
    {
        if (skillMonster.isDead)
        {
            return false;
        }
        // The carrier's own info keeps the time of the last heal, so a reset lets the next one come at once.
        var info = skillMonster.getSkillInfo(skillID);
        if (info == null)
        {
            // Starts the clock and falls through, so the first heal does not wait for an interval.
            skillMonster.addSkillInfo(this, LogicTime.frameCount, skillMonster, false, false);
        }
        else if (info.getDurationMS() < intervalMS)
        {
            return false;
        }
        else
        {
            // Restarts the interval even if no friend turns out to be wounded.
            info.frame = LogicTime.frameCount;
        }

        using var healed = HitList.take();
        foreach (var unit in skillMonster.searchSurroundings(false, false, range, 111143))
        {
            if (unit.residualHP == unit.hp)
            {
                continue;
            }

            unit.queueHP(hp, delayFrame, skillMonster, 29);
            healed.units.Add(unit);
            // Compared after adding, so with count 3 the loop stops right after the third unit;
            // the order of the search decides who is left out.
            if (healed.units.Count == count)
            {
                break;
            }
        }

        // The carrier's own heal stands outside the loop and is not counted against count.
        skillMonster.queueHP(hp, delayFrame, skillMonster, 30);
        if (hasEffects())
        {
            show(skillMonster, healed.units, MsgLevel.Animation);
        }

        return true;
    }

    public override void deadCompute(Monster monster)
    {
        using var healed = HitList.take();
        foreach (var unit in monster.searchSurroundings(false, false, range, 111143))
        {
            if (unit.residualHP == unit.hp)
            {
                continue;
            }

            // The amount depends on what the unit lacks, not on hp.
            unit.makeHpFull(9);
            if (ComputeContext.HPAndSkillDebug)
            {
                Logger.Log($"{unit.name} residualHP={unit.residualHP}");
            }

            healed.units.Add(unit);
            if (healed.units.Count == goodCount)
            {
                break;
            }
        }

        if (hasEffects())
        {
            show(monster, healed.units, MsgLevel.Animation);
        }
    }
}
