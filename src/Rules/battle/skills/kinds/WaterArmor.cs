namespace Ostrel;

/// <summary>Each attack puts armour on the healthiest friend in range; attackers of one class are slowed when they hit it.</summary>
public class WaterArmor : HookSkill
{
    public ProtectedInt mana = 0;
    public ProtectedInt armor = 0;

    /// <summary>How long the armour lasts.</summary>
    public ProtectedInt durationMS = 0;

    /// <summary>By how much an attacker is slowed, and for how long.</summary>
    public ProtectedInt percent = 0;
    public ProtectedInt slowMS = 0;
    public byte farOrNear;

    private string slowName => field ??= skillName + SLOW_EFFECT;

    public override SkillComputer stubClone() => new WaterArmor
    {
        mana = mana,
        armor = armor,
        durationMS = durationMS,
        percent = percent,
        slowMS = slowMS,
        farOrNear = farOrNear,
    };

    public override bool checkSub() => SkillParameters.accept(
        armor > 0 && percent > 0 && durationMS > 0 && slowMS > 0 && range > 0 && mana > 0 && farOrNear != 0,
        $"armor={armor} percent={percent} durationMS={durationMS} slowMS={slowMS} range={range} mana={mana} farOrNear={farOrNear}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (mana != 0 && monster.residualMP < mana)
        {
            return;
        }

        Monster? chosen = null;
        foreach (var friend in monster.searchSurroundings(false, true, range, 111127))
        {
            if (!friend.contiansSkill(skillID) && (chosen == null || friend.residualHP > chosen.residualHP))
            {
                chosen = friend;
            }
        }

        if (chosen != null && chosen.addSkillInfoNoRepeat(this, LogicTime.frameCount, monster, true, true))
        {
            monster.residualMP -= mana;
            chosen.addArmorPoint(armor, 30);
            show(monster, chosen);
        }
    }

    public override void beSkillCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // A named effect never finds an earlier one, so the slows of several hits add up.
        if (monster.basicFarOrNear == farOrNear
            && monster.addSkillInfoHasGet(this, LogicTime.frameCount, monster, true, false, slowName))
        {
            monster.setMoveSpeed(-percent, 40);
            targetMonster.notifyOfAddSkill(monster, slowName, Monster.SkillType.kNormal, 0);
        }
    }

    /// <summary>The slow on an attacker.</summary>
    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < slowMS)
        {
            return false;
        }

        monster.setMoveSpeed(percent, 41);
        monster.notifyOfRemoveSkill(monster, slowName, Monster.SkillType.kNormal);
        return true;
    }

    /// <summary>The armour on a friend.</summary>
    public override bool removeTimeLimitBeSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        monster.addArmorPoint(-armor, 31);
        hide(monster);
        return true;
    }
}
