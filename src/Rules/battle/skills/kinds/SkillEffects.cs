namespace Ostrel;

/// <summary>What many skills do to a unit.</summary>
public static class SkillEffects
{
    /// <summary>Queues a change of hit points; a negative one is damage that armour does not soften.</summary>
    public static void queueHP(this Monster unit, int change, int delayFrames, Monster source, int caller) =>
        ComputeContext.battleManager.pendingManager.addResidualHP(delayFrames, unit, change, source, caller, null);

    /// <summary>Changes the hit points that a unit gains or loses each second.</summary>
    public static void changeHPRate(this Monster unit, int change, SkillComputer skill, string logFormat = "{0} hpChangeRate:{1}")
    {
        unit.addHpChangeRate(change);
        if (ComputeContext.HPAndSkillDebug)
        {
            Logger.Log($"{skill.GetType().Name} {string.Format(logFormat, unit.name, unit.hpChangeRate)}");
        }
    }

    /// <summary>Summons a unit for its owner; none when the game data has no such kind.</summary>
    public static Monster? summon(this Monster owner, string monsterName)
    {
        Monster? summoned;
        lock (Table._tl)
        {
            summoned = ComputeContext.battleManager.table?.addSummonMonster_i(owner, monsterName);
        }

        if (summoned != null)
        {
            summoned.parent = owner;
            owner.summonMonsters ??= [];
            owner.summonMonsters.Add(summoned);
        }

        return summoned;
    }

    /// <summary>The first unit that can take the whole heal, or else the one that misses most; none when all are well.</summary>
    public static Monster? mostWounded(this List<Monster> units, int heal, Predicate<Monster> isWorthIt)
    {
        Monster? chosen = null;
        var most = 0;
        foreach (var unit in units)
        {
            var missing = unit.hp - unit.residualHP;
            if (missing <= most || !isWorthIt(unit))
            {
                continue;
            }

            if (missing > heal)
            {
                return unit;
            }

            most = missing;
            chosen = unit;
        }

        return chosen;
    }
}
