namespace Ostrel;

/// <summary>Attacks further enemies in full with every attack, those of the last one first.</summary>
public class MultipleAttack : HookSkill
{
    private const int extraReach = 150;

    /// <summary>The most units of one attack, its target included.</summary>
    public ProtectedInt count = 0;

    public override SkillComputer stubClone() => new MultipleAttack { count = count };

    public override bool checkSub() => SkillParameters.accept(count > 0, $"count={count}");

    public override void multiCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        var reach = monster.attackRange + extraReach;
        using var hits = HitList.take();
        hits.units.Add(targetMonster);

        // By index: an attack can cost the attacker its life, and a revival empties the list.
        for (var i = 0; i < skillToMonsters.Count; i++)
        {
            var unit = skillToMonsters[i];
            if (!unit.isDead && unit != targetMonster && unit.isInRange(monster, reach))
            {
                monster.multiFight(unit);
                hits.units.Add(unit);
            }
        }

        var missing = count - hits.units.Count;
        if (missing > 0)
        {
            var units = monster.searchSurroundings(true, false, reach, 111149);
            if (units.Count == 0)
            {
                return;
            }

            foreach (var unit in units)
            {
                if (unit.isDead || hits.units.Contains(unit))
                {
                    continue;
                }

                monster.multiFight(unit);
                hits.units.Add(unit);
                if (--missing == 0)
                {
                    break;
                }
            }
        }

        skillToMonsters.Clear();
        skillToMonsters.AddRange(hits.units);
        show(monster, hits.units, MsgLevel.Animation);
    }
}
