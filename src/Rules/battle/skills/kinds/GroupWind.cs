/*
 * Lowers the hit point rate of each enemy it newly reaches and remembers that enemy in
 * skillToMonsters. Each drain must be undone exactly once: when its time is up or the aura is
 * removed, through release, or when the carrier dies, through deadCompute. All three ways add back
 * the same point.
 */
namespace Ostrel;

/// <summary>From its third attack on, the carrier spends mana to drain all enemies in range for a while, or until it is gone.</summary>
public class GroupWind : LoopSkill
{
    public ProtectedInt mana = 0;
    public ProtectedInt point = 0;
    public ProtectedInt durationMS = 0;

    public override SkillComputer stubClone() => new GroupWind
    {
        mana = mana,
        point = point,
        durationMS = durationMS,
    };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && point > 0 && durationMS > 0 && range > 0,
        $"mana={mana} hp={point} durationMS={durationMS} range={range}");

    public override bool loopCompute(Monster skillMonster)
    {
        // Both conditions must hold for a cast: with two attacks made, full mana is not enough.
        if (skillMonster.attackCount < 3 || skillMonster.residualMP < mana)
        {
            return false;
        }

        using var drained = HitList.take();
        var hasTarget = false;
        foreach (var unit in skillMonster.searchSurroundings(true, false, range, 111137))
        {
            if (unit.isMagicImmune)
            {
                continue;
            }

            hasTarget = true;
            // A unit that is already drained is neither drained twice nor renewed, so its time
            // runs on from the first cast.
            if (layOnce(unit, skillMonster))
            {
                unit.addHpChangeRate(-point);
                skillToMonsters.Add(unit);
                drained.units.Add(unit);
                unit.lastMonster = skillMonster;
            }
        }
        // The wind blows, and costs, also when it finds only units that it drains already.
        if (hasTarget)
        {
            skillMonster.residualMP -= mana;
            show(skillMonster, drained.units, MsgLevel.Animation);
        }

        return true;
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        release(monster);
        return true;
    }

    /// <summary>
    /// Ends the drains that still run when the carrier dies, and sends one notice for all released
    /// units.
    /// </summary>
    public override void deadCompute(Monster monster)
    {
        var released = removeMonsterList;
        foreach (var unit in skillToMonsters)
        {
            // The collection may still hold units whose drain has run out. Only a unit that really
            // gives up the effect gets its rate back; without this test it would gain point a
            // second time.
            if (!unit.isDead && unit.removeSkillInfo(skillID))
            {
                unit.changeHPRate(point, this, "Temp={0} hpChangeRate={1}");
                released.Add(unit);
            }
        }

        monster.notifyOfRemoveSkills(released, skillName, Monster.SkillType.kNormal);
    }

    /// <summary>A living carrier left the table.</summary>
    public override void removeAura(Monster monster, int maxLevelIndex) => release(monster);

    /// <summary>
    /// Adds back what loopCompute took: with point = 8 the rate fell by 8 and now rises by 8.
    /// </summary>
    private void release(Monster unit)
    {
        unit.changeHPRate(point, this);
        hide(unit);
    }
}
