/*
 * Extends an attack into a chain: each search starts at the unit hit last and skips those already
 * in the hit list. fightCompute gives that list to the filter, then adds each found unit to it and
 * queues its share of the damage. The chain ends when percents runs out or no unit is found.
 */
namespace Ostrel;

/// <summary>Lets every attack jump on from unit to unit, a smaller share each time.</summary>
public class LinkSputter : HookSkill
{
    /// <summary>Keeps a search from finding the units that the chain has hit.</summary>
    public class LinkSputterFilter : ViewSearchFilter
    {
        public List<Monster>? ignoreMonsters;

        /// <summary>
        /// Keeps a reference, not a copy, so units added to the list later are ignored without
        /// another call.
        /// </summary>
        public void setIgnoreMonsters(List<Monster> monsters) => ignoreMonsters = monsters;

        public virtual bool ignore(AstarObjInView objFound, long distSqrMagnitude)
        {
            var found = objFound?.m?.monster;
            // Without a unit or a list there is nothing to compare, and the object stays eligible.
            if (found == null || ignoreMonsters == null)
            {
                return false;
            }

            foreach (var monster in ignoreMonsters)
            {
                if (monster.monsterID == found.monsterID)
                {
                    return true;
                }
            }

            return false;
        }
    }

    private const int framesPerJump = 2;

    /// <summary>
    /// Shared by all instances, so every chain must set its own list before its first search.
    /// </summary>
    private static readonly LinkSputterFilter linkSputterFilter = new();

    public ProtectedInt[] percents;

    public override SkillComputer stubClone() => new LinkSputter { percents = percents };

    public override bool checkSub() => SkillParameters.accept(
        percents != null && range > 0,
        $"percents={ConvertUtil.convertIntArrayToString(percents)} range={range}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // Without a delay of its own the chain keeps the flight time of the first attack.
        if (delayFrame == 0)
        {
            delayFrame = factor.hpChangeDelayFrame;
        }

        using var hits = HitList.take();
        // The attacked unit goes in first, so that the chain cannot come back to it.
        hits.units.Add(targetMonster);
        linkSputterFilter.setIgnoreMonsters(hits.units);
        var centre = targetMonster;
        for (var jump = 0; jump < percents.Length; jump++)
        {
            centre = AstarMonsterSearch.searchOneMonsterInRange(centre.monsterID, range * AstarDef.RangeUnit, false, 111145, linkSputterFilter);
            if (centre == null)
            {
                break;
            }

            hits.units.Add(centre);
            // Later jumps land later: with delayFrame 10, the first three hits fall at 10, 12 and
            // 14.
            centre.queueHP(-share(factor, percents[jump]), delayFrame + framesPerJump * jump, monster, 33);
        }

        // One entry means that only the attacked unit is listed and no jump succeeded.
        if (hits.units.Count < 2)
        {
            return;
        }

        // The chain's effect is shown only on units it jumped to, so the attacked unit leaves the
        // list once the searches are over.
        hits.units.RemoveAt(0);
        show(monster, hits.units, MsgLevel.Animation);
        if (ComputeContext.HPAndSkillDebug)
        {
            Logger.Log($"LinkSputter.addMonsters:{hits.units.Count}");
        }
    }
}
