/*
 * Supplies the target test and the effect for a single-target cast whose mana field comes from the
 * base class. canTake narrows the choice of units, cast lowers the attack rate and move speed of
 * the chosen one, and removeTimeLimitSkill restores both after durationMS.
 */
namespace Ostrel;

/// <summary>Spends mana to catch a ground or an air enemy in a web that slows it for a while.</summary>
public class Cobweb : SingleCastSkill
{
    public ProtectedInt attackRate = 0;
    public ProtectedInt moveSpeed = 0;
    public ProtectedInt durationMS = 0;
    public byte landOrAir;

    public override SkillComputer stubClone() => new Cobweb
    {
        mana = mana,
        attackRate = attackRate,
        moveSpeed = moveSpeed,
        durationMS = durationMS,
        landOrAir = landOrAir,
    };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && attackRate > 0 && moveSpeed > 0 && durationMS > 0 && range > 0,
        $"mana={mana} attackRate={attackRate} moveSpeed={moveSpeed} durationMS={durationMS} range={range} landOrAir={landOrAir}");

    /// <summary>
    /// One configured skill catches one kind of unit only, since landOrAir must equal the unit's
    /// own value; magic immune units are passed over.
    /// </summary>
    protected override bool canTake(Monster unit) => unit.basicLandOrAir == landOrAir && !unit.isMagicImmune;

    protected override void cast(Monster holder, Monster unit)
    {
        unit.setAttackRate(-attackRate, 19);
        unit.setMoveSpeed(-moveSpeed, 12);
        unit.lastMonster = holder;
        show(holder, unit);
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        // Parameters are stored as positive numbers, so cast subtracts them and this step adds
        // them: an attackRate of 40 goes -40, then +40.
        monster.setAttackRate(attackRate, 20);
        monster.setMoveSpeed(moveSpeed, 13);
        hide(monster);
        return true;
    }
}
