namespace Ostrel;

/// <summary>One skill effect on a monster; a monster's effects form a chain in the order of their skill ids.</summary>
public class SkillInfo
{
    /// <summary>The computer that put the effect.</summary>
    public SkillComputer skill;

    /// <summary>The logic frame in which the effect began.</summary>
    public int frame;

    /// <summary>The monster that cast it.</summary>
    public Monster skillMonster;

    public bool isTimeLimit;

    /// <summary>The effect was received from an attacker rather than given by a friend or by the monster itself.</summary>
    public bool isBeSkill;

    public string? skillName;
    public SkillInfo? next;

    public SkillInfo(SkillComputer skill, int frame, Monster skillMonster, bool isTimeLimit, bool isBeSkill, string? skillName)
    {
        this.skill = skill;
        this.frame = frame;
        this.skillMonster = skillMonster;
        this.isTimeLimit = isTimeLimit;
        this.isBeSkill = isBeSkill;
        this.skillName = skillName;
    }

    public int getDurationMS() => (LogicTime.frameCount - frame) * ComputeContext.FIX_UPDATE_TIME;
}
