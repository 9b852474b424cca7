/*
 * Lowers the attack percentage of enemies in range, with the amount taken from percents and the
 * passes run by the base class.
 */
namespace Ostrel;

/// <summary>Weakens the attacks of enemies in range.</summary>
public class DarkAura : LevelAura
{
    public ProtectedInt[] percents;

    protected override ProtectedInt[] levelValues => percents;

    public override SkillComputer stubClone() => new DarkAura { percents = percents };

    protected override List<Monster> findUnits(Monster skillMonster) => skillMonster.searchSurroundings(true, false, range, 111121);

    /// <summary>
    /// The sign is turned here, so a value of 10 reaches the unit as -10.
    /// </summary>
    protected override void change(Monster unit, int value, Step step) => unit.addAttackPercent(-value, 21 + (int)step);
}
