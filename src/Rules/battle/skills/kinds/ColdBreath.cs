/*
 * Hits the units in a fan towards the target with delayed damage and a timed loss of hit points.
 * fightCompute does the search, the damage and the payment, and lets layOrRenew decide which units
 * are newly affected. Only those get the changed hp rate, which removeTimeLimitSkill gives back
 * after durationMS. If at least one unit is new, the breath takes the place of the ordinary
 * attack.
 */
namespace Ostrel;

/// <summary>From the third attack on, spends mana to breathe on the enemies before the attacker: they freeze on for a while.</summary>
public class ColdBreath : LoopSkill
{
    public ProtectedInt mana = 0;
    public ProtectedInt point = 0;
    public ProtectedInt hpChangeRate = 0;
    public ProtectedInt durationMS = 0;
    public ProtectedInt radian = 0;

    public override SkillComputer stubClone() => new ColdBreath
    {
        mana = mana,
        point = point,
        hpChangeRate = hpChangeRate,
        durationMS = durationMS,
        radian = radian,
    };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && point > 0 && durationMS > 0 && radian > 0 && range > 0 && hpChangeRate > 0,
        $"mana={mana} point={point} hpChangeRate={hpChangeRate} durationMS={durationMS} radian={radian} range={range}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // With too little mana, or on attacks 1 and 2, the method leaves before it touches the
        // factor, so the ordinary attack is unchanged.
        if (monster.residualMP < mana || monster.attackCount < 3)
        {
            return;
        }

        // The using declaration disposes the list when the method ends, so frozen.units must not
        // be kept beyond it.
        using var frozen = HitList.take();
        foreach (var unit in monster.searchFanShapedArea2Ruler(targetMonster, true, false, range, radian, 111118))
        {
            if (unit.isMagicImmune)
            {
                continue;
            }

            // Damage goes to each unit that is not immune, newly frozen or not. With three units
            // in the fan, one immune and one already frozen, two lose points and one is added to
            // the list.
            unit.queueHP(-point, factor.hpChangeDelayFrame, monster, 13);
            if (layOrRenew(unit, monster))
            {
                // The rate changes only when the effect is new; doing it on a renewal would stack
                // drains that the single restore at the end could not cancel.
                unit.changeHPRate(-hpChangeRate, this, "temp:{0} hpChangeRate:{1}");
                frozen.units.Add(unit);
            }

            unit.lastMonster = monster;
        }
        // A breath that freezes nobody anew is free, and the ordinary attack goes on.
        if (frozen.units.Count > 0)
        {
            // Mana is paid once for the whole breath, however many units were frozen.
            monster.residualMP -= mana;
            factor.isContinue = false;
            show(monster, frozen.units, MsgLevel.Animation);
        }
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        monster.changeHPRate(hpChangeRate, this, "monster={0} hpChangeRate={1}");
        hide(monster);
        return true;
    }
}
