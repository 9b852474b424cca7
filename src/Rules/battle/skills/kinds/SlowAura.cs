/*
 * Feeds LevelAura with a percentage for each level and the enemies in range; change negates the
 * value it is handed, so 30 reaches setMoveSpeed as -30.
 */
namespace Ostrel;

/// <summary>Slows the enemies in range.</summary>
public class SlowAura : LevelAura
{
    public ProtectedInt[] percents;

    protected override ProtectedInt[] levelValues => percents;

    public override SkillComputer stubClone() => new SlowAura { percents = percents };

    protected override List<Monster> findUnits(Monster skillMonster) => skillMonster.searchSurroundings(true, false, range, 111120);

    protected override void change(Monster unit, int value, Step step) => unit.setMoveSpeed(-value, 20 + (int)step);
}
