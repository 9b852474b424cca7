/*
 * Looks for a friend below or off its full hit points each time the interval has passed and queues
 * a heal for the first one found. The amount comes from hps by the carrier's level.
 */
namespace Ostrel;

/// <summary>Heals one wounded friend at an interval, by an amount that grows with the carrier's level.</summary>
public class PaladinTreat : LoopSkill
{
    /// <summary>The heal at each level of the carrier.</summary>
    public ProtectedInt[] hps;
    public ProtectedInt intervalMS = 0;

    private int lastFrame;

    /// <summary>
    /// The clone shares the hps array with its source.
    /// </summary>
    public override SkillComputer stubClone() => new PaladinTreat { hps = hps, intervalMS = intervalMS };

    public override bool checkSub() => SkillParameters.accept(
        hps is { Length: > 0 } && range > 0 && intervalMS > 0,
        $"hps={ConvertUtil.convertIntArrayToString(hps)} range={range} intervalMS={intervalMS}");

    public override bool loopCompute(Monster skillMonster)
    {
        if (skillMonster.isDead || isWithin(lastFrame, intervalMS))
        {
            return false;
        }

        var wounded = skillMonster.searchSurroundings(false, true, range, 111150).Find(unit => unit.residualHP != unit.hp);
        if (wounded != null)
        {
            // Levels outside the table use its nearest end: with three heals, level 5 takes hps[2]
            // and level 0 takes hps[0].
            var level = Math.Clamp(skillMonster.level, 1, hps.Length);
            wounded.queueHP(hps[level - 1], delayFrame, skillMonster, 34);
            // Set only after a heal, so a search that finds nobody does not start the interval.
            lastFrame = LogicTime.frameCount;
            if (hasEffects())
            {
                show(skillMonster, wounded);
            }
        }

        return true;
    }

    public override void resetSkill(Monster monster) => lastFrame = 0;

    public override int[]? getCurrentValue(int level) => level >= 1 && level <= hps.Length ? [hps[level - 1]] : null;
}
