namespace Ostrel;

/// <summary>Splashes a share of every attack over the ground units around the target, less from ring to ring.</summary>
public class ChariotSputter : RingSkill
{
    private const int landAndAir = 2;

    /// <summary>Stays with the prototype: carriers hit ground units.</summary>
    public byte landOrAir;

    public override SkillComputer stubClone() => new ChariotSputter { ranges = ranges, percents = percents };

    public override bool checkSub() => SkillParameters.accept(
        ranges != null && percents != null && ranges.Length == percents.Length,
        $"ranges={ConvertUtil.convertIntArrayToString(ranges)} percents={ConvertUtil.convertIntArrayToString(percents)}");

    public override void multiCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        foreach (var unit in findAround(targetMonster, 111116))
        {
            if (landOrAir == landAndAir || landOrAir == unit.basicLandOrAir)
            {
                hitRing(ringOf(unit, targetMonster), unit, monster, factor, 12);
            }
        }
    }
}
