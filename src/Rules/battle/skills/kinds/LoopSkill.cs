namespace Ostrel;

/// <summary>A skill that the skill manager offers a turn again and again while the table fights.</summary>
public abstract class LoopSkill : HookSkill
{
    protected LoopSkill() => skillType = SkillType.Loop;
}
