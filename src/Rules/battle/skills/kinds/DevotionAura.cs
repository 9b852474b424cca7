namespace Ostrel;

/// <summary>Raises the armour of the carrier and its friends in range.</summary>
public class DevotionAura : LevelAura
{
    public ProtectedInt[] points;

    protected override ProtectedInt[] levelValues => points;

    public override SkillComputer stubClone() => new DevotionAura { points = points };

    public override bool checkSub() => SkillParameters.accept(
        points is { Length: > 0 } && range > 0,
        $"points={ConvertUtil.convertIntArrayToString(points)} range={range}");

    /// <summary>A carrier whose level has no armour to give does nothing at all.</summary>
    public override bool auraCompute(Monster skillMonster) => valueAt(skillMonster.level) != 0 && base.auraCompute(skillMonster);

    protected override List<Monster> findUnits(Monster skillMonster) => skillMonster.searchSurroundings(false, true, range, 111123);

    protected override void change(Monster unit, int value, Step step) => unit.addArmorPoint(value, 14 + (int)step);
}
