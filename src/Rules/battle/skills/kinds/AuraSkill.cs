namespace Ostrel;

/// <summary>A skill that changes the units around its carrier for as long as they stay in range.</summary>
public abstract class AuraSkill : SkillComputer
{
    /// <summary>What a growing aura does to a unit; added to an aura's first caller code, it tells the log lines apart.</summary>
    protected enum Step
    {
        Raised,
        Entered,
        Left,
    }

    protected AuraSkill()
    {
        skillType = SkillType.Aura;
    }

    public override int getRange() => range;
}
