/*
 * While the table fights, each aura tick gathers the living units in range and changes the hit
 * point rate of those that newly get the effect. Units that left are handled by comparing this
 * pass with the one remembered before. The sign of rate decides between healing and draining.
 */
namespace Ostrel;

/// <summary>Heals friends in range second by second, or drains enemies, while the table fights.</summary>
public class HPRate : SideAura
{
    /// <summary>
    /// A size without direction: checkSub wants it above 0, and signed gives it its sign.
    /// </summary>
    public ProtectedInt point = 0;

    /// <summary>What a unit in range gains each second.</summary>
    private int rate => signed(point);

    public override SkillComputer stubClone() => new HPRate { point = point, skillToSide = skillToSide };

    public override bool checkSub() => SkillParameters.accept(
        point > 0 && skillToSide > 0,
        $"point={point} skillToSide={skillToSide}");

    public override bool auraCompute(Monster skillMonster)
    {
        var table = ComputeContext.battleManager.table;
        if (table == null || !table.isFighting() || !isAuraTime)
        {
            return false;
        }

        var inRange = compareMonsterDic;
        foreach (var unit in getMonsters(skillMonster, 111138))
        {
            if (unit.isDead)
            {
                continue;
            }

            inRange.Add(unit.monsterID, unit);
            // True only for a unit that did not carry the effect yet; otherwise the rate would
            // grow with every tick.
            if (unit.addSkillInfoHasGet(this, 0, skillMonster, false, false))
            {
                unit.changeHPRate(rate, this, "monster={0} hpChangeRate={1}");
            }

            if (rate < 0)
            {
                unit.lastMonster = skillMonster;
            }
        }

        // The order matters: leavers are found against the set remembered from the last pass,
        // which remember then replaces.
        removeAura(inRange, skillMonster);
        remember(inRange);
        return true;
    }

    public override void removeAura(Monster monster, int maxLevelIndex)
    {
        // Subtracting the signed rate undoes both cases: a heal of 5 gives -5, a drain of -5 gives
        // +5.
        monster.addHpChangeRate(-rate);
        if (ComputeContext.HPAndSkillDebug && point != 0)
        {
            Logger.Log($"monster={monster.name} hpChangeRate={monster.hpChangeRate} point={point}");
        }
    }
}
