namespace Ostrel;

/// <summary>A hit marks the target: attackers of one armour type hurt it more.</summary>
public class ShootingMark : HookSkill
{
    public ProtectedInt percent = 0;

    /// <summary>
    /// These two stay with the prototype. A carrier's mark serves attackers of type 0 and goes at the target's next
    /// time-limit check.
    /// </summary>
    public byte attackType;
    public ProtectedInt durationMS = 0;

    public override SkillComputer stubClone() => new ShootingMark { percent = percent };

    public override bool checkSub() => SkillParameters.accept(
        percent > 0 && attackType != 0,
        $"percent={percent} attackType={attackType}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (targetMonster.addSkillInfoHasGet(this, LogicTime.frameCount, monster, true, true))
        {
            show(monster, targetMonster);
        }
    }

    public override void beSkillCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (monster.basicArmorType == attackType)
        {
            factor.increaseAttackPercent += percent;
        }
    }

    public override bool removeTimeLimitBeSkill(Monster monster, SkillInfo skillInfo) => skillInfo.getDurationMS() >= durationMS;
}
