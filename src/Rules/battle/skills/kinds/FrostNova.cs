/*
 * Each successful cast hits and slows one enemy that is not magic immune, then searches around
 * that enemy for the burst. The method slow lays the timed effect and lowers the speed, and
 * removeTimeLimitSkill restores it. The mana is paid once per cast, however many units the burst
 * reaches.
 */
namespace Ostrel;

/// <summary>Spends mana to freeze an enemy; the frost bursts over its friends, hurts and slows them.</summary>
public class FrostNova : LoopSkill
{
    public ProtectedInt mana = 0;
    public ProtectedInt point = 0;
    public ProtectedInt rangePoint = 0;
    public ProtectedInt durationMS = 0;
    public ProtectedInt speedPercent = 0;
    public ProtectedInt frostNovaRange = 0;

    public override SkillComputer stubClone() => new FrostNova
    {
        mana = mana,
        point = point,
        rangePoint = rangePoint,
        durationMS = durationMS,
        speedPercent = speedPercent,
        frostNovaRange = frostNovaRange,
    };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && point > 0 && rangePoint > 0 && durationMS > 0 && speedPercent > 0 && frostNovaRange > 0,
        $"mana={mana} point={point} rangePoint={rangePoint} range={range} frostNovaRange={frostNovaRange} speedPercent={speedPercent}");

    public override bool loopCompute(Monster skillMonster)
    {
        if (skillMonster.residualMP < mana)
        {
            return false;
        }

        // Without a target the loop still returns true but costs no mana; false is kept for a lack
        // of mana.
        var target = skillMonster.searchSurroundings(true, false, range, 111133).Find(unit => !unit.isMagicImmune);
        if (target == null)
        {
            return true;
        }

        using var slowed = HitList.take();
        target.queueHP(-point, delayFrame, skillMonster, 20);
        // The hit may have killed the target already. A dead target is not slowed, yet the mana is
        // spent and the burst still starts from it.
        if (!target.isDead)
        {
            slow(target, skillMonster, slowed, 36);
        }

        skillMonster.residualMP -= mana;
        foreach (var unit in target.searchSurroundings(false, false, frostNovaRange, 111134))
        {
            if (unit.isMagicImmune)
            {
                continue;
            }

            unit.queueHP(-rangePoint, delayFrame, skillMonster, 21);
            // The burst spends itself on the first unit that it kills.
            if (unit.isDead)
            {
                break;
            }

            slow(unit, skillMonster, slowed, 37);
        }

        show(skillMonster, slowed.units, MsgLevel.Animation);
        return true;
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        // Reverses the change made in slow: with speedPercent = 30, -30 was applied and +30
        // follows.
        monster.setMoveSpeed(speedPercent, 38);
        return true;
    }

    /// <summary>
    /// Only a newly laid effect changes the speed; a renewed one just lasts longer. As the speed is
    /// restored once, a second reduction would remain. The list, and so the notice, holds only
    /// newly slowed units.
    /// </summary>
    private void slow(Monster unit, Monster skillMonster, HitList slowed, int caller)
    {
        if (layOrRenew(unit, skillMonster))
        {
            unit.setMoveSpeed(-speedPercent, caller);
            slowed.units.Add(unit);
        }
    }
}
