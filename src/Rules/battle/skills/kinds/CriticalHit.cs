/*
 * Rolls a chance in fightCompute and, on success, adds points to the attack and lays a freeze on
 * the target. The freeze ends through removeTimeLimitSkill, with a separate duration for bosses.
 */
namespace Ostrel;

/// <summary>Adds points to an attack and freezes the target, by chance.</summary>
public class CriticalHit : HookSkill
{
    public ProtectedInt probability = 0;
    public ProtectedInt point = 0;
    public ProtectedInt durationMS = 0;
    public ProtectedInt bossDurationMS = 0;

    public override SkillComputer stubClone() => new CriticalHit
    {
        probability = probability,
        point = point,
        durationMS = durationMS,
        bossDurationMS = bossDurationMS,
    };

    /// <summary>
    /// Only probability is required; point may stay 0 for a hit that freezes without extra damage.
    /// </summary>
    public override bool checkSub() => SkillParameters.accept(probability > 0, $"probability={probability}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (!chance(targetMonster, probability, 8))
        {
            return;
        }

        // The points count on each successful roll, even if the target is already frozen; only
        // showing the freeze depends on layOrRenew.
        factor.increaseAttackPoint += point;
        if (layOrRenew(targetMonster, monster))
        {
            show(monster, targetMonster, Monster.SkillType.kFreeze);
        }
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo) =>
        endAfter(monster.isBoss ? bossDurationMS : durationMS, monster, skillInfo, Monster.SkillType.kFreeze);
}
