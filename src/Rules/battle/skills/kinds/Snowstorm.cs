/*
 * An attack only sets isTriggered; loopCompute later starts the storm when mana and enemies
 * suffice, and pulses it every cdMS. The skill's record on the holder marks a raging storm and
 * gives its age. The storm ends in loopCompute when too few enemies remain, or in
 * removeTimeLimitSkill when its time is up. Both ways clear isTriggered, so another attack must
 * arm the next storm.
 */
namespace Ostrel;

/// <summary>
/// Armed by an attack, the holder stands still and lets a storm rage as long as enough enemies are in range.
/// </summary>
public class Snowstorm : LoopSkill
{
    /// <summary>However many storms an enemy stands in, it is hurt once in this time.</summary>
    private const int guardMS = 800;

    public ProtectedInt mana = 0;
    public ProtectedInt point = 0;
    public ProtectedInt durationMS = 0;
    public ProtectedInt leastCount = 0;

    /// <summary>The time between two pulses.</summary>
    public ProtectedInt cdMS = 0;

    private int lastFrame;
    private bool isTriggered;

    public override SkillComputer stubClone() => new Snowstorm
    {
        mana = mana,
        point = point,
        durationMS = durationMS,
        leastCount = leastCount,
        cdMS = cdMS,
    };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && point > 0 && range > 0 && durationMS > 0 && leastCount > 0 && cdMS > 0,
        $"mana={mana} point={point} range={range} durationMS={durationMS} leastCount={leastCount} cdMS={cdMS}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor) => isTriggered = true;

    public override bool loopCompute(Monster skillMonster)
    {
        var rages = skillMonster.contiansSkill(skillID);
        // The test depends on the state. A raging storm waits only for cdMS and neither needs nor
        // pays mana again; an idle holder needs both the mana and an attack, and lastFrame plays
        // no part.
        if (rages ? isWithin(lastFrame, cdMS) : skillMonster.residualMP < mana || !isTriggered)
        {
            return false;
        }

        var enemies = skillMonster.searchSurroundings(true, false, range, 111129);
        if (enemies.Count >= leastCount)
        {
            if (!rages)
            {
                skillMonster.residualMP -= mana;
                skillMonster.addSkillInfo(this, LogicTime.frameCount, skillMonster, true, false);
            }

            // A new storm pulses in the same call that starts it.
            pulse(skillMonster, enemies);
        }
        else if (rages)
        {
            isTriggered = false;
            skillMonster.removeSkillInfo(skillID);
            hide(skillMonster, Monster.SkillType.kFreezeSelf);
        }

        return true;
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        hide(monster, Monster.SkillType.kFreezeSelf);
        isTriggered = false;
        return true;
    }

    public override void resetSkill(Monster monster)
    {
        lastFrame = 0;
        isTriggered = false;
        monster.removeSkillInfo(skillID);
    }

    private void pulse(Monster holder, List<Monster> enemies)
    {
        var now = LogicTime.frameCount;
        foreach (var enemy in enemies)
        {
            // The frame is stored on the enemy, so storms of different holders share it, and 0
            // means not hit yet. If one storm hits at 0 ms and another pulses at 500 ms, the
            // second skips this enemy; from 800 ms on it can be hurt again.
            if (enemy.lastSnowStormFrame != 0 && FrameManager.fixedFrameToMS(now - enemy.lastSnowStormFrame) < guardMS)
            {
                continue;
            }

            enemy.lastSnowStormFrame = now;
            enemy.queueHP(-point, delayFrame, holder, 42);
        }

        lastFrame = now;
        // Shows and counts all enemies in range, including those the guard time spared.
        show(holder, enemies, LogicInfo.MsgLevel.Effect, Monster.SkillType.kFreezeSelf);
        logCount("SkillComputer:skillName={0} skillMonster={1} count={2}", holder, enemies.Count);
    }
}
