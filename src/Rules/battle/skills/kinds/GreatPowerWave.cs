/*
 * Finds the enemies in a fan from the attacker towards the target and queues the same loss for
 * each, a percentage of the attack's points. The loss uses the attack's own delay, and the view
 * gets one notice for all units found.
 */
namespace Ostrel;

/// <summary>Sends a share of every attack through the enemies before the attacker, the same to all.</summary>
public class GreatPowerWave : HookSkill
{
    /// <summary>Only the first percentage counts.</summary>
    public ProtectedInt[] percents;
    public ProtectedInt[] ranges;
    public ProtectedInt radian = 0;

    public override SkillComputer stubClone() => new GreatPowerWave { ranges = ranges, percents = percents, radian = radian };

    public override bool checkSub() => SkillParameters.accept(
        ranges != null && percents != null && range > 0 && ranges.Length == percents.Length && radian > 0,
        $"ranges={ConvertUtil.convertIntArrayToString(ranges)} percents={ConvertUtil.convertIntArrayToString(percents)} " +
        $"range={range} radian={radian}");

    public override void multiCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // Two empty arrays have equal lengths and pass checkSub, so reading element 0 below needs
        // this guard.
        if (percents.Length == 0)
        {
            return;
        }

        // The halving is a whole-number division: a radian of 91 gives 45.
        var units = monster.searchFanShapedArea2Ruler(targetMonster, true, false, range, radian / 2, 111135);
        foreach (var unit in units)
        {
            if (ComputeContext.HPAndSkillDebug)
            {
                Logger.Log($"targetMonster={targetMonster.name} temp={unit.name} ranges[i]={ranges[0]} percents[i]={percents[0]} factor.attackPoint={factor.attackPoint}");
            }

            // With 200 attack points and a first percentage of 30, each unit loses 60; the share
            // is not divided among them.
            unit.queueHP(-share(factor, percents[0]), factor.hpChangeDelayFrame, monster, 22);
        }

        show(monster, units, MsgLevel.Effect);
        logCount("skillName={0} skillMonster={1} count[i]={2}", monster, units.Count);
    }
}
