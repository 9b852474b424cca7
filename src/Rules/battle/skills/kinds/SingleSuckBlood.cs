/*
 * Adds the skill's percentage to the carrier's life steal in startCompute, and shows this only
 * when the skill has an effect to show.
 */
namespace Ostrel;

/// <summary>Gives the carrier life steal for the fight.</summary>
public class SingleSuckBlood : HookSkill
{
    public ProtectedInt percent = 0;

    public override SkillComputer stubClone() => new SingleSuckBlood { percent = percent };

    public override bool checkSub() => SkillParameters.accept(percent > 0, $"percent={percent}");

    public override void startCompute(Monster monster)
    {
        monster.addSuckBloodPercent(percent, 1);
        if (hasEffects())
        {
            show(monster, monster);
        }
    }
}
