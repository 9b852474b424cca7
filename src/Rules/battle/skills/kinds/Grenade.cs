/*
 * Draws once per attack; on success, units around the target each lose point hit points until
 * count of them are hit, and one notice shows them.
 */
namespace Ostrel;

/// <summary>An attack throws a grenade among the units around the target, by chance.</summary>
public class Grenade : HookSkill
{
    public ProtectedInt probability = 0;
    public ProtectedInt count = 0;
    public ProtectedInt point = 0;

    public override SkillComputer stubClone() => new Grenade { probability = probability, count = count, point = point };

    public override bool checkSub() => SkillParameters.accept(
        probability > 0 && point > 0 && count > 0 && range > 0,
        $"probability={probability} point={point} count={count} range={range}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // The draw comes before the search, so it happens whether or not units are near; moving it
        // would change the sequence of draws that all clients share. A probability of 25 lets the
        // remainders 0 to 24 pass.
        if (!chance(targetMonster, probability, 11))
        {
            return;
        }

        using var hits = HitList.take();
        foreach (var unit in targetMonster.searchSurroundings(false, false, range, 111136))
        {
            unit.queueHP(-point, delayFrame, monster, 23);
            hits.units.Add(unit);
            // With count = 2 and five units near, the first two found are hit.
            if (hits.units.Count == count)
            {
                break;
            }
        }

        show(monster, hits.units, MsgLevel.Animation);
    }
}
