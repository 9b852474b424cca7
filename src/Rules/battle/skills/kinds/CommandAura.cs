namespace Ostrel;

/// <summary>Strengthens the attacks of the carrier and its friends in range.</summary>
public class CommandAura : LevelAura
{
    public ProtectedInt[] percents;

    protected override ProtectedInt[] levelValues => percents;

    public override SkillComputer stubClone() => new CommandAura { percents = percents };

    protected override List<Monster> findUnits(Monster skillMonster) => skillMonster.searchSurroundings(false, true, range, 111119);

    protected override void change(Monster unit, int value, Step step) => unit.addAttackPercent(value, 18 + (int)step);
}
