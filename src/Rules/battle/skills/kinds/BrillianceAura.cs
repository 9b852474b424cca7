namespace Ostrel;

/// <summary>Raises the mana regeneration of the carrier and its friends in range.</summary>
public class BrillianceAura : LevelAura
{
    public ProtectedInt[] percents;

    protected override ProtectedInt[] levelValues => percents;

    public override SkillComputer stubClone() => new BrillianceAura { percents = percents };

    protected override List<Monster> findUnits(Monster skillMonster) => skillMonster.searchSurroundings(false, true, range, 111115);

    protected override void change(Monster unit, int value, Step step) => unit.mpChangePercent += value;
}
