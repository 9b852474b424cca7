namespace Ostrel;

/// <summary>A skill that spreads shares of an attack over rings around the target.</summary>
public abstract class RingSkill : HookSkill
{
    /// <summary>The rings' radii, ascending, and the percentage of the attack that each ring takes.</summary>
    public ProtectedInt[] ranges;
    public ProtectedInt[] percents;

    /// <summary>The target's friends within the last ring.</summary>
    protected List<Monster> findAround(Monster targetMonster, int caller) =>
        ranges.Length == 0 ? [] : targetMonster.searchSurroundings(false, false, ranges[^1], caller);

    /// <summary>The first ring around the target that holds a unit, or -1.</summary>
    protected int ringOf(Monster unit, Monster targetMonster)
    {
        for (var ring = 0; ring < ranges.Length; ring++)
        {
            if (unit.isInRange(targetMonster, ranges[ring]))
            {
                return ring;
            }
        }

        return -1;
    }

    /// <summary>Queues a ring's share of the attack; a ring without a percentage deals nothing.</summary>
    protected void hitRing(int ring, Monster unit, Monster attacker, ComputeFactor factor, int caller)
    {
        if (ring >= 0 && ring < percents.Length)
        {
            unit.queueHP(-share(factor, percents[ring]), factor.hpChangeDelayFrame, attacker, caller);
        }
    }
}
