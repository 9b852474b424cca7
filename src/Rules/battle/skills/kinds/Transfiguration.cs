/*
 * Freezes a unit for a limited time, with a cooldown between casts. cast stores the current frame
 * in lastFrame, isReady checks it against cdMS, and removeTimeLimitSkill has endAfter finish the
 * freeze by the normal or the boss duration.
 */
namespace Ostrel;

/// <summary>Turns an enemy into something harmless: it freezes.</summary>
public class Transfiguration : SingleCastSkill
{
    public ProtectedInt durationMS = 0;
    public ProtectedInt bossDurationMS = 0;
    public ProtectedInt cdMS = 0;

    /// <summary>
    /// Frame of the latest cast, 0 before the first one and after a reset; stubClone leaves it out,
    /// so a clone starts with no cast of its own.
    /// </summary>
    private int lastFrame;

    protected override bool isReady => !isWithin(lastFrame, cdMS);

    public override SkillComputer stubClone() =>
        new Transfiguration { mana = mana, durationMS = durationMS, bossDurationMS = bossDurationMS, cdMS = cdMS };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && durationMS > 0 && bossDurationMS > 0 && range > 0,
        $"mana={mana} transMS={durationMS} bossTransMS={bossDurationMS} range={range}");

    /// <summary>In battles under older rules magic immunity does not protect.</summary>
    protected override bool canTake(Monster unit) => !unit.isMagicImmune || BattleMode.logicVersion < 11;

    protected override void cast(Monster holder, Monster unit)
    {
        lastFrame = LogicTime.frameCount;
        show(holder, unit, Monster.SkillType.kFreeze);
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo) =>
        endAfter(monster.isBoss ? bossDurationMS : durationMS, monster, skillInfo, Monster.SkillType.kFreeze);

    public override void resetSkill(Monster monster) => lastFrame = 0;
}
