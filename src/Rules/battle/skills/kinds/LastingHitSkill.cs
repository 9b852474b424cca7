namespace Ostrel;

/// <summary>
/// A skill whose hits leave an effect on a unit for a fixed time after the last one. Each carrier has an effect of its own
/// there and ends it by itself.
/// </summary>
public abstract class LastingHitSkill : HookSkill
{
    public ProtectedInt durationMS = 0;

    /// <summary>The units that carry the effect, each with the frame of the last hit.</summary>
    private readonly LinkedList<IntKeyValuePair> monsterIDs = new();

    protected abstract void weaken(Monster unit);

    protected abstract void restore(Monster unit);

    protected void hit(Monster unit)
    {
        if (!findMonsterID(monsterIDs, unit.monsterID))
        {
            weaken(unit);
        }
    }

    public override bool removeMonsterID()
    {
        if (removeMonsterID(monsterIDs, durationMS) is { } unit)
        {
            restore(unit);
        }

        return monsterIDs.Count == 0;
    }

    public override void forget(Monster monster)
    {
        for (var node = monsterIDs.First; node != null; node = node.Next)
        {
            if (node.Value.key == monster.monsterID)
            {
                monsterIDs.Remove(node);
                return;
            }
        }
    }

    /// <summary>Nobody counts the time any more, so the effects end now.</summary>
    public override void resetSkill(Monster monster)
    {
        foreach (var hit in monsterIDs)
        {
            if (ComputeContext.battleManager.table?.getMonsterFromLogic(hit.key) is { isDead: false } unit)
            {
                restore(unit);
            }
        }

        monsterIDs.Clear();
    }
}
