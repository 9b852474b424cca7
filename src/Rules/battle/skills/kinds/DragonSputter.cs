/*
 * Deals splash damage in fightCompute to the units that findAround returns for the target, then
 * shows the effect on them and logs their number.
 */
namespace Ostrel;

/// <summary>Splashes a share of every attack over the units around the target, less from ring to ring.</summary>
public class DragonSputter : RingSkill
{
    public override SkillComputer stubClone() => new DragonSputter { percents = percents, ranges = ranges };

    public override bool checkSub() => SkillParameters.accept(
        percents != null && ranges != null,
        $"percents={ConvertUtil.convertIntArrayToString(percents)} ranges={ConvertUtil.convertIntArrayToString(ranges)}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        var units = findAround(targetMonster, 111127);
        foreach (var unit in units)
        {
            // ringOf settles on a single ring for each unit, so a unit takes one share even if it
            // also lies within the wider ranges.
            hitRing(ringOf(unit, targetMonster), unit, monster, factor, 16);
        }

        show(monster, units, MsgLevel.Effect);
        logCount("SkillComputer:skillName={0} skillMonster={1} count={2}", monster, units.Count);
    }
}
