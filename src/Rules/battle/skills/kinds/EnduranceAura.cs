/*
 * Supplies LevelAura with the values per level, the friends to search for and the change of attack
 * rate to make.
 */
namespace Ostrel;

/// <summary>Makes the carrier and its friends in range attack faster.</summary>
public class EnduranceAura : LevelAura
{
    public ProtectedInt[] percents;

    protected override ProtectedInt[] levelValues => percents;

    /// <summary>
    /// The clone shares the percents array, so an element written through one instance shows in the
    /// other.
    /// </summary>
    public override SkillComputer stubClone() => new EnduranceAura { percents = percents };

    protected override List<Monster> findUnits(Monster skillMonster) => skillMonster.searchSurroundings(false, true, range, 111129);

    protected override void change(Monster unit, int value, Step step) => unit.setAttackRate(value, 23 + (int)step);
}
