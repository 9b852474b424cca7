/*
 * Gives units in range two stat bonuses, or penalties if toEnemies is set, whose size follows the
 * hero's equipmentLevel. auraCompute applies full values to newcomers and only the difference to
 * units held at a lower level, then withdraws from those who left and remembers the rest.
 * Subclasses decide through change which stats move; the Step tells them why.
 */
namespace Ostrel;

/// <summary>The aura of a hero whose six pieces of equipment belong to one set; it grows with the lowest piece.</summary>
public abstract class SetAura : AuraSkill
{
    /// <summary>One value for each set level, of the first and of the second stat that the aura changes.</summary>
    public ProtectedInt[] firstPoints;
    public ProtectedInt[] secondPoints;

    protected virtual bool toEnemies => false;

    /// <summary>Strengthens or weakens a unit by the two values; negative ones take that back.</summary>
    protected abstract void change(Monster unit, int first, int second, Step step);

    public override bool checkSub()
    {
        // Both arrays must exist before their lengths can be compared; equal lengths let one level
        // index both.
        if (firstPoints == null || secondPoints == null)
        {
            return reject("Param is invalid:{0}=", firstPoints == null ? nameof(firstPoints) : nameof(secondPoints));
        }

        if (firstPoints.Length != secondPoints.Length)
        {
            return reject("Param is invalid:firstPoints.len={0},secondPoints.len={1}", firstPoints.Length, secondPoints.Length);
        }

        foreach (int point in firstPoints.Concat(secondPoints))
        {
            if (point <= 0)
            {
                return reject("Param is invalid:point={0}", point);
            }
        }

        return true;
    }

    public override bool auraCompute(Monster skillMonster)
    {
        if (skillMonster is not Hero hero || !isAuraTime)
        {
            return false;
        }

        int level = hero.equipmentLevel;
        var inRange = compareMonsterDic;
        foreach (var unit in hero.searchSurroundings(toEnemies, !toEnemies, range, 15468))
        {
            inRange.Add(unit.monsterID, unit);
            var info = unit.getSkillInfo(skillID);
            if (info == null)
            {
                // At level 0 both values are 0, but the unit is still recorded, so a later level
                // is applied as a raise.
                change(unit, valueAt(firstPoints, level), valueAt(secondPoints, level), Step.Entered);
                unit.addSkillInfo(this, 0, hero, false, false);
            }
            else if (info.skill.lastLevel < level)
            {
                // The level comes from the skill that holds the unit, which need not be this one.
                // With points 5, 8 and 12, going from level 1 to 3 adds 12 - 5 = 7.
                var held = info.skill.lastLevel;
                change(
                    unit,
                    valueAt(firstPoints, level) - valueAt(firstPoints, held),
                    valueAt(secondPoints, level) - valueAt(secondPoints, held),
                    Step.Raised);
                unit.modifySkillInfo(info, this, hero);
            }
        }

        // Set after the loop, because units held by this skill read their old level from it; set
        // earlier, their raise would be missed.
        lastLevel = level;
        removeAura(inRange, hero);
        remember(inRange);
        if (ComputeContext.HPAndSkillDebug)
        {
            Logger.Log($"SkillComputer:skillName={skillName} skillMonster{hero.name} count={skillToMonsters.Count}");
        }

        return true;
    }

    /// <summary>
    /// Despite its name, maxLevelIndex is a level counted from 1, as valueAt expects.
    /// </summary>
    public override void removeAura(Monster monster, int maxLevelIndex) =>
        change(monster, -valueAt(firstPoints, maxLevelIndex), -valueAt(secondPoints, maxLevelIndex), Step.Left);

    public override int[]? getCurrentValue(int level) =>
        level >= 1 && level <= firstPoints.Length ? [firstPoints[level - 1], secondPoints[level - 1]] : null;

    /// <summary>The view draws no circle for a set bonus.</summary>
    public override int getRange() => 0;

    /// <summary>
    /// Below level 1 there is no bonus, and above the table the last entry counts: with three
    /// entries, level 5 reads points[2].
    /// </summary>
    private static int valueAt(ProtectedInt[] points, int level) => level < 1 ? 0 : points[Math.Min(level, points.Length) - 1];

    private bool reject(string format, params object?[] values)
    {
        Logger.Log($"{GetType().Name} {string.Format(format, values)}");
        return false;
    }
}
