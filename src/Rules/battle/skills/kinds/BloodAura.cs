/*
 * Speeds up the attacks and steps of the carrier and its friends for as long as they are in range,
 * the carrier being part of its own search.
 */
namespace Ostrel;

/// <summary>Makes the carrier and its friends in range attack and walk faster.</summary>
public class BloodAura : AuraSkill
{
    public ProtectedInt attackRate = 0;
    public ProtectedInt moveSpeed = 0;

    public override SkillComputer stubClone() => new BloodAura { attackRate = attackRate, moveSpeed = moveSpeed };

    public override bool checkSub() => SkillParameters.accept(
        attackRate > 0 && moveSpeed > 0 && range > 0,
        $"attackRate={attackRate} moveSpeed={moveSpeed} range={range}");

    public override List<Monster> getMonsters(Monster skillMonster, int caller) =>
        skillMonster.searchSurroundings(false, true, range, caller);

    /// <summary>
    /// Both amounts go on as they are, since checkSub demands positive ones.
    /// </summary>
    public override void addAura(Monster monster)
    {
        monster.setAttackRate(attackRate, 12);
        monster.setMoveSpeed(moveSpeed, 7);
    }

    /// <summary>
    /// Takes off what addAura put on; a change to one must be made in the other too, or units keep
    /// some of the speed after leaving.
    /// </summary>
    public override void removeAura(Monster monster, int maxLevelIndex)
    {
        monster.setAttackRate(-attackRate, 13);
        monster.setMoveSpeed(-moveSpeed, 8);
    }
}
