/*
 * On each aura tick, finds the friends in range, keeps those whose basicFarOrNear equals farOrNear
 * and hands them to reach. Then withdrawFromLeavers gets the same set of units. The members value
 * and change supply the size and the kind of the bonus.
 */
namespace Ostrel;

/// <summary>Strengthens the attacks of the carrier's near or far fighting friends in range.</summary>
public class FireCommand : CounterpartAura
{
    public ProtectedInt percent = 0;
    public byte farOrNear;

    protected override int value => percent;

    public override SkillComputer stubClone() => new FireCommand
    {
        percent = percent,
        farOrNear = farOrNear,
        priority = priority,
        otherSkillName = otherSkillName,
    };

    public override bool checkSub() => SkillParameters.accept(
        percent > 0 && range > 0 && !string.IsNullOrEmpty(otherSkillName) && farOrNear != 0 && priority > 0,
        $"percent={percent} range={range} otherSkillName={otherSkillName} farOrNear={farOrNear} priority={priority}");

    public override bool auraCompute(Monster skillMonster)
    {
        // False means that no pass was made; a pass returns true even when no friend matched.
        if (!isAuraTime)
        {
            return false;
        }

        var units = skillMonster.searchSurroundings(false, true, range, 111131);
        var inRange = compareMonsterDic;
        foreach (var unit in units)
        {
            if (unit.basicFarOrNear == farOrNear)
            {
                reach(unit, inRange, skillMonster);
            }
        }

        // Runs after the loop because it needs the complete set: any earlier, friends not yet
        // reached would count as gone.
        withdrawFromLeavers(inRange, skillMonster);
        return true;
    }

    protected override void change(Monster unit, int amount, int caller) => unit.addAttackPercent(amount, caller);
}
