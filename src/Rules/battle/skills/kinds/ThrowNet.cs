/*
 * Holds a unit that isn't magic immune with a timed net: cast shows the kNet effect, and
 * removeTimeLimitSkill hands the time limit to endAfter.
 */
namespace Ostrel;

/// <summary>Nets an enemy, which then can't leave its place.</summary>
public class ThrowNet : SingleCastSkill
{
    public ProtectedInt durationMS = 0;
    public ProtectedInt bossDurationMS = 0;

    public override SkillComputer stubClone() => new ThrowNet { mana = mana, durationMS = durationMS, bossDurationMS = bossDurationMS };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && durationMS > 0 && range > 0,
        $"mana={mana} durationMS={durationMS} range={range}");

    protected override bool canTake(Monster unit) => !unit.isMagicImmune;

    protected override void cast(Monster holder, Monster unit) => show(holder, unit, Monster.SkillType.kNet);

    /// <summary>
    /// Names the same effect type as cast, so that what ends is what was shown; bosses have a limit
    /// of their own.
    /// </summary>
    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo) =>
        endAfter(monster.isBoss ? bossDurationMS : durationMS, monster, skillInfo, Monster.SkillType.kNet);
}
