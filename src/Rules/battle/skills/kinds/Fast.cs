/*
 * Runs a cycle of phases held in step and lastFrame, which enter sets together. A hit on the
 * carrier moves Idle, or a finished cool-down, to Guarding and lays one timed effect on the
 * carrier. The checks of that effect in removeTimeLimitSkill then lead on to Fast and to
 * CoolingDown, adding the attack rate and taking it back.
 */
namespace Ostrel;

/// <summary>The first hit starts a guard that weakens hits; a spell of faster attacks and a cool-down follow.</summary>
public class Fast : HookSkill
{
    private enum Phase
    {
        Idle,
        Guarding,
        Fast,
        CoolingDown,
    }

    public ProtectedInt attackRate = 0;
    public ProtectedInt percent = 0;
    public ProtectedInt durationMS = 0;
    public ProtectedInt fastDurationMS = 0;
    public ProtectedInt cdMS = 0;

    private Phase step;
    private int lastFrame;

    /// <summary>
    /// Frames since the current phase began, turned into milliseconds.
    /// </summary>
    private int elapsedMS => (LogicTime.frameCount - lastFrame) * ComputeContext.FIX_UPDATE_TIME;

    public override SkillComputer stubClone() => new Fast
    {
        attackRate = attackRate,
        percent = percent,
        durationMS = durationMS,
        fastDurationMS = fastDurationMS,
        cdMS = cdMS,
    };

    public override bool checkSub() => SkillParameters.accept(
        attackRate > 0 && durationMS > 0 && fastDurationMS > 0 && cdMS > 0,
        $"attackRate={attackRate} durationMS={durationMS} fastDurationMS={fastDurationMS} cdMS={cdMS}");

    public override void befightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // With cdMS = 5000, a hit 4900 ms into the cool-down goes unguarded, while one at 5000 ms
        // starts a new guard.
        if (step == Phase.Fast || (step == Phase.CoolingDown && elapsedMS < cdMS))
        {
            return;
        }

        factor.decreaseAttackPercent += percent;
        // Hits during a running guard are weakened too, but must not restart its time.
        if (step != Phase.Guarding)
        {
            enter(Phase.Guarding);
            layOnce(targetMonster, monster);
            show(targetMonster, targetMonster);
        }
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (step == Phase.Guarding && elapsedMS >= durationMS)
        {
            enter(Phase.Fast);
            monster.setAttackRate(attackRate, 26);
            hide(monster);
        }
        else if (step == Phase.Fast && elapsedMS >= fastDurationMS)
        {
            // Takes back exactly what the change to Fast added. Only here is the result true, so
            // the single effect laid with the guard spans both timed phases.
            enter(Phase.CoolingDown);
            monster.setAttackRate(-attackRate, 27);
            return true;
        }

        return false;
    }

    public override void resetSkill(Monster monster)
    {
        step = Phase.Idle;
        lastFrame = 0;
    }

    private void enter(Phase phase)
    {
        step = phase;
        lastFrame = LogicTime.frameCount;
    }
}
