/*
 * Lets the carrier strike other enemies near it on every attackCount-th attack, calling multiFight
 * for each of them and showing the effect for all units hit.
 */
namespace Ostrel;

/// <summary>Attacks further enemies in full every few attacks.</summary>
public class CountMultipleAttacks : HookSkill
{
    private const int extraReach = 100;

    /// <summary>The most units of one attack, its target included; 1 sets no limit.</summary>
    public ProtectedInt count = 0;

    /// <summary>Every how many attacks.</summary>
    public ProtectedInt attackCount = 0;

    public override SkillComputer stubClone() => new CountMultipleAttacks { count = count, attackCount = attackCount };

    public override bool checkSub() => SkillParameters.accept(
        count > 0 && attackCount > 0,
        $"count={count} attackCount={attackCount}");

    public override void multiCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // With attackCount 3 the attacks 3, 6 and 9 pass. checkSub demands a value above 0, which
        // also keeps this division valid.
        if (monster.attackCount % attackCount != 0)
        {
            return;
        }

        using var hits = HitList.take();
        foreach (var unit in monster.searchSurroundings(true, false, monster.attackRange + extraReach, 111120))
        {
            // The target is left out because the main attack already covers it, and no further
            // unit is struck once the target is dead.
            if (unit == targetMonster || targetMonster.isDead)
            {
                continue;
            }

            monster.multiFight(unit);
            hits.units.Add(unit);
            // The target takes one place, so count 3 stops after two extra units. With count 1 the
            // limit would be 0, which a list that has just grown never equals.
            if (hits.units.Count == count - 1)
            {
                break;
            }
        }

        show(monster, hits.units, MsgLevel.Animation);
    }
}
