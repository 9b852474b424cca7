/*
 * Rolls a chance at the end of each attack and, on success, adds percent to the carrier's attack
 * rate. The skill info laid by layOnce marks the effect as running, and removeTimeLimitSkill
 * subtracts the percent after durationMS.
 */
namespace Ostrel;

/// <summary>After an attack the carrier may attack faster for a while.</summary>
public class Rage : HookSkill
{
    public ProtectedInt percent = 0;
    public ProtectedInt probability = 0;
    public ProtectedInt durationMS = 0;

    public override SkillComputer stubClone() => new Rage { percent = percent, probability = probability, durationMS = durationMS };

    public override bool checkSub() => SkillParameters.accept(
        percent > 0 && probability > 0 && durationMS > 0,
        $"attackRate={percent} probability={probability} durationMS={durationMS}");

    public override void fightEndCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // The roll comes first, so layOnce is called only on success; when it refuses, the rate
        // stays as it is.
        if (chance(targetMonster, probability, 17) && layOnce(monster, monster))
        {
            monster.setAttackRate(percent, 38);
            show(monster, monster);
        }
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        monster.setAttackRate(-percent, 39);
        hide(monster);
        return true;
    }
}
