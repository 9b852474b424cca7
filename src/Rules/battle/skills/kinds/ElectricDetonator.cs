/*
 * Queues a fixed loss of point hit points for units found around the target of an attack, then
 * sends the view one notice that lists them.
 */
namespace Ostrel;

/// <summary>Every attack discharges into the units around the target.</summary>
public class ElectricDetonator : HookSkill
{
    /// <summary>The most units hit at once; 0 sets no limit.</summary>
    public ProtectedInt count = 0;
    public ProtectedInt point = 0;

    public override SkillComputer stubClone() => new ElectricDetonator { count = count, point = point };

    public override bool checkSub() => SkillParameters.accept(
        point > 0 && range > 0,
        $"point={point} count={count} range={range}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        using var hits = HitList.take();
        foreach (var unit in targetMonster.searchSurroundings(false, false, range, 111128))
        {
            unit.queueHP(-point, factor.hpChangeDelayFrame, monster, 17);
            hits.units.Add(unit);
            // The unit is already listed when this compares, so count = 3 stops after the third
            // hit. With count = 0 the size, at least 1 here, never matches and the loop runs to
            // its end.
            if (hits.units.Count == count)
            {
                break;
            }
        }

        show(monster, hits.units, MsgLevel.Effect);
    }
}
