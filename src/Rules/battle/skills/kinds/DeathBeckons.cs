/*
 * Keeps a steady hp loss on enemies in range. On each aura pass auraCompute searches for enemies,
 * starts the drain on those that do not hold it yet, and ends it for those that left.
 * skillToMonsters carries the units of the previous pass into the next one, which is how leavers
 * are found.
 */
namespace Ostrel;

/// <summary>Drains a percentage of their maximum hit points from enemies in range, second by second.</summary>
public class DeathBeckons : AuraSkill
{
    private const string rateLog = "monster={0} hpChangeRate={1}";

    public ProtectedInt percent = 0;

    public override SkillComputer stubClone() => new DeathBeckons { percent = percent };

    public override bool checkSub() => SkillParameters.accept(percent > 0, $"percent={percent}");

    public override bool auraCompute(Monster skillMonster)
    {
        if (!isAuraTime)
        {
            return false;
        }

        var enemies = skillMonster.searchSurroundings(true, false, range, 111122);
        // Leavers still need handling when no enemy is in range, so the pass is cut short only if
        // the previous one was empty too.
        if (enemies.Count == 0 && skillToMonsters.Count == 0)
        {
            return true;
        }

        var inRange = compareMonsterDic;
        foreach (var unit in enemies)
        {
            inRange.Add(unit.monsterID, unit);
            // The drain starts only when the record is new, so a unit that stays in range is not
            // charged again on each pass.
            if (unit.addSkillInfoHasGet(this, 0, skillMonster, false, false))
            {
                unit.changeHPRate(-percentToPoint(unit), this, rateLog);
            }

            unit.lastMonster = skillMonster;
        }

        foreach (var unit in skillToMonsters)
        {
            // The drain is lifted only from living units that are out of range and hold the skill
            // from this very carrier, so one given by another carrier stays.
            if (!unit.isDead && !inRange.ContainsKey(unit.monsterID) && unit.isAddSkillByMonster(skillID, skillMonster.monsterID))
            {
                unit.removeSkillInfo(skillID);
                removeAura(unit, 0);
            }
        }

        // The list is replaced last, because the loop above still reads the units of the previous
        // pass.
        skillToMonsters.Clear();
        skillToMonsters.AddRange(enemies);
        return true;
    }

    public override void removeAura(Monster monster, int maxLevelIndex) =>
        monster.changeHPRate(percentToPoint(monster), this, rateLog);

    /// <summary>The drain of one second: at least one hit point.</summary>
    public int percentToPoint(Monster monster)
    {
        // Integer division drops the rest: hp 250 at 10 percent gives 2500 and a drain of 25,
        // while hp 50 at 1 percent gives 50, which is below 100 and becomes 1.
        var hundredths = monster.hp * percent;
        return hundredths is > -100 and < 100 ? 1 : hundredths / 100;
    }
}
