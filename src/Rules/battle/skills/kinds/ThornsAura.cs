namespace Ostrel;

/// <summary>The carrier and its friends in range return a part of the damage to near attackers; at the highest level to far ones, too.</summary>
public class ThornsAura : LevelAura
{
    private const int farBounceLevel = 10;

    public ProtectedInt[] percents;

    protected override ProtectedInt[] levelValues => percents;

    public override SkillComputer stubClone() => new ThornsAura { percents = percents };

    protected override List<Monster> findUnits(Monster skillMonster) => skillMonster.searchSurroundings(false, true, range, 111121);

    protected override void change(Monster unit, int value, Step step) => unit.addBouncePercent(value, 20 + (int)step);

    protected override void changeLevel(Monster unit, int from, int to, Step step)
    {
        base.changeLevel(unit, from, to, step);
        if (to == farBounceLevel)
        {
            unit.addFarBouncePercent(valueAt(to), 20 + (int)step);
        }

        if (from == farBounceLevel)
        {
            unit.addFarBouncePercent(-valueAt(from), 20 + (int)step);
        }
    }
}
