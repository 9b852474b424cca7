/*
 * Deals one burst of damage to a list of units that the caller supplies, and lays a timed mark on
 * them. setSkillStatus tells whether the king can pay, and doQuakeGround queues the cost and the
 * hits without comparing mana again. The mark ends later in removeTimeLimitSkill, unit by unit.
 */
namespace Ostrel;

/// <summary>The king's quake: it hurts the enemies around him and marks them as frozen for a while.</summary>
public class KingQuakeGround : LoopSkill
{
    public ProtectedInt mana = 0;
    public ProtectedInt point = 0;
    public ProtectedInt durationMS = 0;
    public ProtectedInt bossDurationMS = 0;
    public ProtectedInt cdMS = 0;

    public override SkillComputer stubClone() => new KingQuakeGround
    {
        mana = mana,
        point = point,
        durationMS = durationMS,
        bossDurationMS = bossDurationMS,
        cdMS = cdMS,
    };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && point > 0 && durationMS > 0 && cdMS > 0 && range > 0,
        $"mana={mana} point={point} durationMS={durationMS} cdMS={cdMS} range={range}");

    public override int getCDMS() => cdMS;

    /// <summary>
    /// Exactly enough mana counts as enough: with mana 50, 50 left gives Enabled and 49 gives
    /// Disabled.
    /// </summary>
    public void setSkillStatus(Monster monster, out KingMananger.KingSkillStatus status) =>
        status = monster.residualMP < mana ? KingMananger.KingSkillStatus.Disabled : KingMananger.KingSkillStatus.Enabled;

    public void doQuakeGround(Monster skillMonster, List<Monster> monsters)
    {
        // Charged once per cast, however many units follow, even for an empty list.
        ComputeContext.battleManager.pendingManager.addPendingKingMP(delayFrame, -mana, skillMonster, null);

        using var marked = HitList.take();
        foreach (var unit in monsters)
        {
            if (unit.isMagicImmune)
            {
                continue;
            }

            unit.queueHP(-point, delayFrame, skillMonster, 27);
            // Damage is queued either way; this result decides only who is shown as frozen.
            if (layOrRenew(unit, skillMonster))
            {
                marked.units.Add(unit);
            }
        }

        show(skillMonster, marked.units, MsgLevel.Effect, Monster.SkillType.kFreeze);
    }

    /// <summary>
    /// The marked unit picks the duration, so a boss can hold the mark for a different time than
    /// others.
    /// </summary>
    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo) =>
        endAfter(monster.isBoss ? bossDurationMS : durationMS, monster, skillInfo, Monster.SkillType.kFreeze);
}
