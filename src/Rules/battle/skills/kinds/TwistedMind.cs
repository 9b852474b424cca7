/*
 * Raises a friend's attack rate by percent and takes the same amount back once durationMS has
 * passed. cast applies the change and removeTimeLimitSkill undoes it.
 */
namespace Ostrel;

/// <summary>Drives a friend to attack faster for a while.</summary>
public class TwistedMind : SingleCastSkill
{
    public ProtectedInt percent = 0;
    public ProtectedInt durationMS = 0;

    protected override bool toEnemies => false;

    public override SkillComputer stubClone() => new TwistedMind { mana = mana, percent = percent, durationMS = durationMS };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && percent > 0 && durationMS > 0,
        $"mana={mana} percent={percent} durationMS={durationMS}");

    protected override void cast(Monster holder, Monster unit)
    {
        unit.setAttackRate(percent, 40);
        show(holder, unit);
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        // The effect lasts while less than durationMS has passed; at exactly durationMS it ends.
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        // Mirrors the change made in cast: 30 given there is -30 here.
        monster.setAttackRate(-percent, 41);
        hide(monster);
        return true;
    }
}
