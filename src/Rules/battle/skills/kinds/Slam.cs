/*
 * A won roll does two things: it raises the percentage of the current attack, and it lays or
 * renews this skill's record on the target. The record itself adds no damage here;
 * removeTimeLimitSkill measures its age and lets it end.
 */
namespace Ostrel;

/// <summary>By chance an attack hits harder and leaves its mark on the target for a while.</summary>
public class Slam : HookSkill
{
    public ProtectedInt probability = 0;

    /// <summary>Extra attack in percent.</summary>
    public ProtectedInt point = 0;
    public ProtectedInt durationMS = 0;
    public ProtectedInt bossDurationMS = 0;

    public override SkillComputer stubClone() =>
        new Slam { probability = probability, point = point, durationMS = durationMS, bossDurationMS = bossDurationMS };

    public override bool checkSub() => SkillParameters.accept(
        probability > 0 && point > 0 && durationMS > 0 && bossDurationMS > 0,
        $"probability={probability} point={point} durationMS={durationMS} bossDurationMS={bossDurationMS}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (!chance(targetMonster, probability, 40))
        {
            return;
        }

        var isNew = layOrRenew(targetMonster, monster);
        // A renewed mark earns the bonus as well; only the display depends on isNew. With point
        // 30, a factor at 20 goes to 50.
        factor.increaseAttackPercent += point;
        if (isNew)
        {
            show(monster, targetMonster);
        }
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo) =>
        endAfter(monster.isBoss ? bossDurationMS : durationMS, monster, skillInfo);
}
