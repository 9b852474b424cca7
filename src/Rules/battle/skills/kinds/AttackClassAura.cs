namespace Ostrel;

/// <summary>An aura for the carrier and those friends in range that attack from near, or those that attack from afar.</summary>
public abstract class AttackClassAura : LevelAura
{
    public ProtectedInt[] percents;

    /// <summary>The attack class that the aura serves, as in the unit's kind.</summary>
    public byte farOrNear;

    protected override ProtectedInt[] levelValues => percents;

    public override bool checkSub() => SkillParameters.accept(
        percents is { Length: > 0 } && range > 0 && farOrNear != 0,
        $"percents={ConvertUtil.convertIntArrayToString(percents)} range={range} farOrNear={farOrNear}");

    protected override List<Monster> findUnits(Monster skillMonster)
    {
        var units = skillMonster.searchSurroundings(false, true, range, 111122);
        units.RemoveAll(unit => unit.basicFarOrNear != farOrNear);
        return units;
    }
}
