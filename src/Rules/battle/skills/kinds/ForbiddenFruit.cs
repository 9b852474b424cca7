/*
 * Works at two moments: startCompute adds the bounce percentage to the carrier, and deadCompute
 * queues a loss of point for up to count living enemies in range.
 */
namespace Ostrel;

/// <summary>The carrier returns a part of the damage to near attackers, and hurts enemies around it when it dies.</summary>
public class ForbiddenFruit : HookSkill
{
    public ProtectedInt percent = 0;
    public ProtectedInt count = 0;
    public ProtectedInt point = 0;

    public override SkillComputer stubClone() => new ForbiddenFruit { percent = percent, count = count, point = point };

    public override bool checkSub() => SkillParameters.accept(
        percent > 0 && count > 0 && range > 0 && point > 0,
        $"percent={percent} count={count} range={range} point={point}");

    public override void startCompute(Monster monster) => monster.addBouncePercent(percent, 3);

    public override void deadCompute(Monster monster)
    {
        using var hits = HitList.take();
        foreach (var unit in monster.searchSurroundings(true, false, range, 111132))
        {
            // A hit without delay can kill at once and set off further hits, so a unit found alive
            // may be dead by its turn. Skipping it here also keeps it from using up count.
            if (unit.isDead)
            {
                continue;
            }

            hits.units.Add(unit);
            unit.queueHP(-point, delayFrame, monster, 19);
            if (hits.units.Count == count)
            {
                break;
            }
        }

        show(monster, hits.units, MsgLevel.Animation);
    }
}
