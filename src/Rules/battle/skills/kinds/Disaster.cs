/*
 * Curses one enemy at a time with slower attacks and steps and a steady loss of hit points.
 * isReady and canTake decide whether and whom to curse, cast applies the three changes and notes
 * the frame, and removeTimeLimitSkill reverses them after durationMS. beDeadCompute handles a
 * death by spreading damage to the dead unit's friends. lastFrame is the state that links cast,
 * isReady and resetSkill.
 */
namespace Ostrel;

/// <summary>Spends mana to curse an enemy: it is slow, loses hit points, and hurts its friends if it dies.</summary>
public class Disaster : SingleCastSkill
{
    public ProtectedInt attackRate = 0;
    public ProtectedInt moveSpeed = 0;
    public ProtectedInt durationMS = 0;
    public ProtectedInt cdMS = 0;
    public ProtectedInt hpChangeRate = 0;
    public ProtectedInt deadDamage = 0;
    public ProtectedInt damageRange = 0;

    /// <summary>
    /// Frame of the latest cast by this skill object; isReady measures the pause from it.
    /// </summary>
    private int lastFrame;

    /// <summary>
    /// The name is put together on first use and then kept, so skillName must be set before that.
    /// </summary>
    private string shockEffect => field ??= skillName + SHOCK_EFFECT;

    public override SkillComputer stubClone() => new Disaster
    {
        mana = mana,
        attackRate = attackRate,
        moveSpeed = moveSpeed,
        durationMS = durationMS,
        cdMS = cdMS,
        hpChangeRate = hpChangeRate,
        deadDamage = deadDamage,
        damageRange = damageRange,
    };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && attackRate > 0 && moveSpeed > 0 && durationMS > 0 && hpChangeRate > 0 && deadDamage > 0 && damageRange > 0,
        $"mana={mana} attackRate={attackRate} moveSpeed={moveSpeed} durationMS={durationMS} hpChangeRate={hpChangeRate} " +
        $"deadDamage={deadDamage} damageRange={damageRange}");

    /// <summary>The pause between two curses follows their duration; <see cref="cdMS"/> has no part in it.</summary>
    protected override bool isReady => !isWithin(lastFrame, 2 * durationMS);

    protected override bool canTake(Monster unit) => !unit.isMagicImmune;

    protected override void cast(Monster holder, Monster unit)
    {
        unit.setAttackRate(-attackRate, 21);
        unit.setMoveSpeed(-moveSpeed, 14);
        unit.changeHPRate(-hpChangeRate, this);
        unit.lastMonster = holder;
        // This starts the pause that isReady checks: with durationMS 4000 the next curse has to
        // wait 8000 ms, so the first one has run its time by then.
        lastFrame = LogicTime.frameCount;
        show(holder, unit);
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        // All three changes from cast are undone together; a new effect added there needs its
        // counterpart here.
        monster.setAttackRate(attackRate, 22);
        monster.setMoveSpeed(moveSpeed, 15);
        monster.changeHPRate(hpChangeRate, this);
        hide(monster);
        return true;
    }

    public override void beDeadCompute(Monster monster, Monster skillMonster)
    {
        // The shock is announced on the dying unit itself, as the centre of the search that
        // follows.
        monster.notifyOfAddSkill(monster, shockEffect, Monster.SkillType.kNormal, 0);
        foreach (var unit in monster.searchSurroundings(false, false, damageRange, 111125))
        {
            // The damage is queued with delayFrame rather than applied at once, and is credited to
            // skillMonster, not to the unit that died.
            unit.queueHP(-deadDamage, delayFrame, skillMonster, 14);
        }
    }

    /// <summary>
    /// Clearing the frame keeps a cast from before the reset from holding back the next one.
    /// </summary>
    public override void resetSkill(Monster monster) => lastFrame = 0;
}
