/*
 * Handles two linked effects. loopCompute gives armour to the friend with the most hit points
 * among those without the skill. When that friend is attacked, beSkillCompute slows the attacker
 * if it is of the kind farOrNear names. The armour ends in removeTimeLimitBeSkill after
 * durationMS, the slow in removeTimeLimitSkill after slowMS.
 */
namespace Ostrel;

/// <summary>Now and then gives the strongest unprotected friend armour that also slows near or far attackers.</summary>
public class SeniorWaterArmor : LoopSkill
{
    public ProtectedInt armor = 0;
    public ProtectedInt durationMS = 0;
    public ProtectedInt percent = 0;
    public ProtectedInt slowMS = 0;
    public ProtectedInt cdMS = 0;
    /// <summary>
    /// Compared with the attacker's basicFarOrNear; checkSub refuses 0.
    /// </summary>
    public byte farOrNear;

    private int lastFrame;

    /// <summary>
    /// Built on first use and then kept, so skillName must be set before that. The separate name
    /// tells the slow from the armour.
    /// </summary>
    private string slowEffect => field ??= skillName + SLOW_EFFECT;

    public override SkillComputer stubClone() => new SeniorWaterArmor
    {
        armor = armor,
        durationMS = durationMS,
        percent = percent,
        slowMS = slowMS,
        cdMS = cdMS,
        farOrNear = farOrNear,
    };

    public override bool checkSub() => SkillParameters.accept(
        armor > 0 && percent > 0 && durationMS > 0 && slowMS > 0 && range > 0 && cdMS > 0 && farOrNear != 0,
        $"armor={armor} percent={percent} durationMS={durationMS} slowMS={slowMS} range={range} cdMS={cdMS} farOrNear={farOrNear}");

    public override bool loopCompute(Monster skillMonster)
    {
        if (isWithin(lastFrame, cdMS))
        {
            return false;
        }

        Monster? strongest = null;
        foreach (var unit in skillMonster.searchSurroundings(false, true, range, 111155))
        {
            // The strict comparison keeps the first of equals: of 300, 500 and 500 the second unit
            // wins.
            if (!unit.contiansSkill(skillID) && (strongest == null || unit.residualHP > strongest.residualHP))
            {
                strongest = unit;
            }
        }

        if (strongest != null && strongest.addSkillInfoNoRepeat(this, LogicTime.frameCount, skillMonster, true, true))
        {
            strongest.addArmorPoint(armor, 27);
            // The cooldown starts only when armour was given, so a search without a candidate is
            // repeated on the next call.
            lastFrame = LogicTime.frameCount;
            show(skillMonster, strongest);
        }

        return true;
    }

    public override void beSkillCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // The kind is tested first, so no slow is laid on other attackers. The speed drops only if
        // the info was added, which keeps it matched with the one restoration.
        if (monster.basicFarOrNear == farOrNear &&
            monster.addSkillInfoHasGet(this, LogicTime.frameCount, monster, true, false, slowEffect))
        {
            monster.setMoveSpeed(-percent, 27);
            targetMonster.notifyOfAddSkill(monster, slowEffect, Monster.SkillType.kNormal, 0);
        }
    }

    /// <summary>Ends the slow of an attacker.</summary>
    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < slowMS)
        {
            return false;
        }

        monster.setMoveSpeed(percent, 28);
        monster.notifyOfRemoveSkill(monster, slowEffect, Monster.SkillType.kNormal);
        return true;
    }

    /// <summary>Ends the armour of the protected unit.</summary>
    public override bool removeTimeLimitBeSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        monster.addArmorPoint(-armor, 29);
        hide(monster);
        return true;
    }

    public override void resetSkill(Monster monster) => lastFrame = 0;
}
