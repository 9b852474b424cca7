namespace Ostrel;

/// <summary>Gives the carrier lasting armour when it is built, and slows near or far attackers.</summary>
public class IceArmor : HookSkill
{
    public ProtectedInt percent = 0;
    public ProtectedInt point = 0;
    public byte farOrNear;

    /// <summary>Stays with the prototype: a carrier's slow ends at the attacker's next time-limit check.</summary>
    public ProtectedInt durationMS = 0;

    private string slowEffect => field ??= skillName + SLOW_EFFECT;

    public override SkillComputer stubClone() => new IceArmor { percent = percent, farOrNear = farOrNear, point = point };

    public override bool checkSub() => SkillParameters.accept(
        percent > 0 && farOrNear != 0,
        $"percent={percent} farOrNear={farOrNear}");

    /// <summary>The buff record outlives the resets between the rounds, and the armour with it.</summary>
    public override void buildCompute(Monster monster)
    {
        monster.buff ??= new SkillBuff();
        monster.buff.armorPoint += point;
    }

    public override void beSkillCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (monster.basicFarOrNear == farOrNear &&
            monster.addSkillInfoHasGet(this, LogicTime.frameCount, targetMonster, true, false, slowEffect))
        {
            monster.setMoveSpeed(-percent, 39);
            targetMonster.notifyOfAddSkill(monster, slowEffect, Monster.SkillType.kNormal, 0);
        }
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        monster.setMoveSpeed(percent, 40);
        monster.notifyOfRemoveSkill(monster, slowEffect, Monster.SkillType.kNormal);
        return true;
    }
}
