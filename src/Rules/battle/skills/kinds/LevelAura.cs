namespace Ostrel;

/// <summary>An aura that grows with the level of the unit that carries it.</summary>
/// <remarks>
/// A unit in range of several carriers holds the value of the highest level among them. Its skill info names the
/// computer that gave the value, and that computer's lastLevel the level.
/// </remarks>
public abstract class LevelAura : AuraSkill
{
    /// <summary>One value for each level of the carrier.</summary>
    protected abstract ProtectedInt[] levelValues { get; }

    protected abstract List<Monster> findUnits(Monster skillMonster);

    /// <summary>Adds to the stat that the aura changes; a negative value takes away.</summary>
    protected abstract void change(Monster unit, int value, Step step);

    /// <summary>Takes a unit from what one level gives to what another does; level 0 gives nothing.</summary>
    protected virtual void changeLevel(Monster unit, int from, int to, Step step) =>
        change(unit, valueAt(to) - valueAt(from), step);

    public override bool checkSub() => SkillParameters.accept(
        levelValues is { Length: > 0 } && range > 0,
        $"percents={ConvertUtil.convertIntArrayToString(levelValues)} range={range}");

    public override bool auraCompute(Monster skillMonster)
    {
        if (!isAuraTime)
        {
            return false;
        }

        int level = skillMonster.level;
        var units = findUnits(skillMonster);
        var inRange = compareMonsterDic;
        foreach (var unit in units)
        {
            inRange.Add(unit.monsterID, unit);
            var info = unit.getSkillInfo(skillID);
            if (info == null)
            {
                changeLevel(unit, 0, level, Step.Entered);
                unit.addSkillInfo(this, 0, skillMonster, false, false);
            }
            else if (info.skill.lastLevel < level)
            {
                changeLevel(unit, info.skill.lastLevel, level, Step.Raised);
                unit.modifySkillInfo(info, this, skillMonster);
            }
        }
        // Units that left still hold the value of the former level, so the new one is stored behind this.
        removeAura(inRange, skillMonster);
        lastLevel = level;

        skillToMonsters.Clear();
        skillToMonsters.AddRange(units);
        if (ComputeContext.HPAndSkillDebug)
        {
            Logger.Log($"SkillComputer:skillName={skillName} skillMonster={skillMonster.name} count={units.Count}");
        }

        return true;
    }

    public override void removeAura(Monster monster, int maxLevelIndex) => changeLevel(monster, maxLevelIndex, 0, Step.Left);

    public override int[]? getCurrentValue(int level) =>
        level >= 1 && level <= levelValues.Length ? [levelValues[level - 1]] : null;

    /// <summary>The value of a level; levels beyond the table have that of its last entry, level 0 has none.</summary>
    protected int valueAt(int level) => level < 1 ? 0 : levelValues[Math.Min(level, levelValues.Length) - 1];
}
