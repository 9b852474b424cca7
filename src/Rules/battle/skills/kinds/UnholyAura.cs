namespace Ostrel;

/// <summary>The carrier and its friends in range walk faster and regain hit points.</summary>
public class UnholyAura : LevelAura
{
    /// <summary>Move speed in percent, and hit points a second, for each level of the carrier.</summary>
    public ProtectedInt[] percents;
    public ProtectedInt[] points;

    protected override ProtectedInt[] levelValues => percents;

    public override SkillComputer stubClone() => new UnholyAura { percents = percents, points = points };

    public override bool checkSub() => SkillParameters.accept(
        percents is { Length: > 0 } && range > 0,
        $"percents={ConvertUtil.convertIntArrayToString(percents)} points={ConvertUtil.convertIntArrayToString(points)} range={range}");

    public override int[]? getCurrentValue(int level) =>
        level >= 1 && level <= percents.Length ? [percents[level - 1], pointsAt(level)] : null;

    protected override List<Monster> findUnits(Monster skillMonster) => skillMonster.searchSurroundings(false, true, range, 111123);

    protected override void change(Monster unit, int value, Step step) => unit.setMoveSpeed(value, 30 + (int)step);

    protected override void changeLevel(Monster unit, int from, int to, Step step)
    {
        unit.changeHPRate(pointsAt(to) - pointsAt(from), this);
        base.changeLevel(unit, from, to, step);
    }

    private int pointsAt(int level) => level < 1 || points is not { Length: > 0 } ? 0 : points[Math.Min(level, points.Length) - 1];
}
