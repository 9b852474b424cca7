/*
 * Gives one friend in range, or the carrier itself, a timed bonus to attack rate and move speed,
 * paid from the carrier's mana. auraCompute looks for the first unit that layOnce accepts and
 * changes its rates. removeTimeLimitSkill later takes the same amounts back from that unit.
 */
namespace Ostrel;

/// <summary>Spends mana to make a friend attack and walk faster for a while.</summary>
/// <remarks>The cast sits in the aura hook, which the skill manager calls for auras only: it waits for a direct call.</remarks>
public class BloodLust : HookSkill
{
    public ProtectedInt mana = 0;
    public ProtectedInt moveSpeed = 0;
    public ProtectedInt attackRate = 0;
    public ProtectedInt durationMS = 0;
    public ProtectedInt bossDurationMS = 0;

    public override SkillComputer stubClone() => new BloodLust
    {
        mana = mana,
        moveSpeed = moveSpeed,
        attackRate = attackRate,
        durationMS = durationMS,
        bossDurationMS = bossDurationMS,
    };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && moveSpeed > 0 && attackRate > 0 && durationMS > 0 && bossDurationMS > 0 && range > 0,
        $"mana={mana} moveSpeed={moveSpeed} attackRate={attackRate} durationMS={durationMS} bossDurationMS={bossDurationMS} range={range}");

    public override bool auraCompute(Monster skillMonster)
    {
        // Mana is tested once before the search, which is enough because the loop pays at most
        // once.
        if (skillMonster.residualMP < mana)
        {
            return false;
        }

        foreach (var unit in skillMonster.searchSurroundings(false, true, range, 111114))
        {
            // A unit that layOnce refuses costs nothing and the search moves on, so the bonus is
            // added only where it was newly laid.
            if (layOnce(unit, skillMonster))
            {
                skillMonster.residualMP -= mana;
                unit.setAttackRate(attackRate, 16);
                unit.setMoveSpeed(moveSpeed, 9);
                show(skillMonster, unit);
                break;
            }
        }

        // The result is true even when no unit took the bonus; only missing mana gives false.
        return true;
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        // The limit depends on the unit that holds the bonus, not on the one that cast it.
        if (skillInfo.getDurationMS() < (monster.isBoss ? bossDurationMS : durationMS))
        {
            return false;
        }

        monster.setAttackRate(-attackRate, 17);
        monster.setMoveSpeed(-moveSpeed, 10);
        hide(monster);
        return true;
    }
}
