/*
 * Slows enemies while they are in range: getMonsters finds them, addAura subtracts both amounts
 * and removeAura adds them back.
 */
namespace Ostrel;

/// <summary>Slows the attacks and the steps of enemies in range.</summary>
public class AttackAndMoveAura : AuraSkill
{
    public ProtectedInt attackRate = 0;
    public ProtectedInt moveSpeed = 0;

    public override SkillComputer stubClone() => new AttackAndMoveAura { attackRate = attackRate, moveSpeed = moveSpeed };

    /// <summary>
    /// Both amounts must be above zero, as addAura turns the sign itself; a negative one would
    /// speed enemies up.
    /// </summary>
    public override bool checkSub() => SkillParameters.accept(
        attackRate > 0 && moveSpeed > 0 && range > 0,
        $"attackRate={attackRate} moveSpeed={moveSpeed} range={range}");

    public override List<Monster> getMonsters(Monster skillMonster, int caller) =>
        skillMonster.searchSurroundings(true, false, range, caller);

    public override void addAura(Monster monster)
    {
        monster.setAttackRate(-attackRate, 7);
        monster.setMoveSpeed(-moveSpeed, 5);
    }

    /// <summary>
    /// Needs exactly one earlier addAura for the same unit, or the unit ends up faster than before.
    /// </summary>
    public override void removeAura(Monster monster, int maxLevelIndex)
    {
        monster.setAttackRate(attackRate, 8);
        monster.setMoveSpeed(moveSpeed, 6);
    }
}
