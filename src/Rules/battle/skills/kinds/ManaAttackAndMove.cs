/*
 * Lowers a unit's attack rate, move speed and hit point rate together for durationMS. The base
 * class supplies the casting; canTake filters the units, cast applies the changes, and
 * removeTimeLimitSkill reverts them.
 */
namespace Ostrel;

/// <summary>Spends mana to slow and drain an enemy for a while.</summary>
public class ManaAttackAndMove : SingleCastSkill
{
    public ProtectedInt attackRate = 0;
    public ProtectedInt moveSpeed = 0;
    public ProtectedInt durationMS = 0;
    public ProtectedInt hpChangeRate = 0;

    public override SkillComputer stubClone() => new ManaAttackAndMove
    {
        mana = mana,
        attackRate = attackRate,
        moveSpeed = moveSpeed,
        durationMS = durationMS,
        hpChangeRate = hpChangeRate,
    };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && range > 0 && attackRate > 0 && moveSpeed > 0,
        $"mana={mana} range={range} attackRate={attackRate} moveSpeed={moveSpeed}");

    protected override bool canTake(Monster unit) => !unit.isMagicImmune;

    /// <summary>
    /// Each change made here needs its opposite in removeTimeLimitSkill, or it would outlast the
    /// effect.
    /// </summary>
    protected override void cast(Monster holder, Monster unit)
    {
        unit.setAttackRate(-attackRate, 28);
        unit.setMoveSpeed(-moveSpeed, 19);
        unit.changeHPRate(-hpChangeRate, this);
        unit.lastMonster = holder;
        show(holder, unit);
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        // Keeps the effect until its age reaches durationMS; an age equal to it already ends it.
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        // Same three amounts with the sign turned, taken from this skill's own fields.
        monster.setAttackRate(attackRate, 29);
        monster.setMoveSpeed(moveSpeed, 20);
        monster.changeHPRate(hpChangeRate, this);
        hide(monster);
        return true;
    }
}
