/*
 * Works from loopCompute: once the interval has passed, it queues damage for one enemy, the first
 * in the order the search returns. lastFrame remembers the last strike, and resetSkill clears it.
 */
namespace Ostrel;

/// <summary>Strikes the first enemy in range at a fixed interval.</summary>
public class SpringWind : LoopSkill
{
    public ProtectedInt point = 0;
    public ProtectedInt intervalMS = 0;

    private int lastFrame;

    public override SkillComputer stubClone() => new SpringWind { point = point, intervalMS = intervalMS };

    public override bool checkSub() => SkillParameters.accept(
        point > 0 && range > 0 && intervalMS > 0,
        $"point={point} range={range} intervalMS={intervalMS}");

    public override bool loopCompute(Monster skillMonster)
    {
        if (isWithin(lastFrame, intervalMS))
        {
            return false;
        }

        var enemies = skillMonster.searchSurroundings(true, false, range, 111130);
        // Leaves lastFrame alone, so an empty search costs no waiting time: the next call searches
        // again, and an enemy that walks in is struck without a new interval.
        if (enemies.Count == 0)
        {
            return false;
        }

        enemies[0].queueHP(-point, delayFrame, skillMonster, 43);
        lastFrame = LogicTime.frameCount;
        if (hasEffects())
        {
            show(skillMonster, enemies[0]);
        }

        return true;
    }

    public override void resetSkill(Monster monster) => lastFrame = 0;
}
