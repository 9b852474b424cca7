/*
 * Freezes the target when a chance roll succeeds, and lets removeTimeLimitSkill end the freeze
 * when its time is up.
 */
namespace Ostrel;

/// <summary>Freezes the target, by chance.</summary>
public class BrutalNecklace : EquipmentComputer
{
    /// <summary>
    /// checkSub accepts this piece only with an empty points array, so firstPoint must not be read
    /// here.
    /// </summary>
    protected override int pointCount => 0;

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (chance(targetMonster, equipment.probability, 4))
        {
            layOrRenew(targetMonster, monster);
            targetMonster.lastMonster = monster;
            show(monster, targetMonster, Monster.SkillType.kFreeze);
        }
    }

    /// <summary>
    /// Bosses have a duration of their own.
    /// </summary>
    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo) =>
        endAfter(monster.isBoss ? equipment.bossDurationMS : equipment.durationMS, monster, skillInfo, Monster.SkillType.kFreeze);
}
