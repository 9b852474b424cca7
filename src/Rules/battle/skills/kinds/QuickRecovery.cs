/*
 * Raises the carrier's hit point rate at the start of a fight, but only if addSkillInfoNoRepeat
 * accepts the skill, so a repeated start does not stack the healing.
 */
namespace Ostrel;

/// <summary>Heals the carrier second by second, for the fight.</summary>
public class QuickRecovery : HookSkill
{
    public ProtectedInt point = 0;

    public override SkillComputer stubClone() => new QuickRecovery { point = point };

    public override bool checkSub() => SkillParameters.accept(point > 0, $"point={point}");

    public override void startCompute(Monster monster)
    {
        if (monster.addSkillInfoNoRepeat(this, 0, monster, false, false))
        {
            monster.changeHPRate(point, this);
            show(monster, monster);
        }
    }
}
