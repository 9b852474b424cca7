namespace Ostrel;

/// <summary>The king's sacrifice: while it runs, enemies near him lose hit points second by second.</summary>
public class KingSacrifice : LoopSkill
{
    /// <summary>The 1v1 map is small, so the reach there is one for all kings.</summary>
    private const int rangeFor1v1 = 280;
    private const int kingRadius = 8;
    private const int cellSize = 600;

    public ProtectedInt point = 0;

    private bool isRunTime;

    public override SkillComputer stubClone() => new KingSacrifice { point = point };

    public override bool checkSub() => SkillParameters.accept(point > 0, $"point={point}");

    public void startSacrifice(Monster skillMonster)
    {
        isRunTime = true;
        doSacrifice(skillMonster);
    }

    public override bool loopCompute(Monster skillMonster)
    {
        if (!isRunTime)
        {
            return false;
        }

        doSacrifice(skillMonster);
        return true;
    }

    public void stopSacrifice(Monster skillMonster)
    {
        isRunTime = false;
        foreach (var unit in skillToMonsters)
        {
            // A unit that was reset in the meantime has lost the drain together with the info.
            if (unit.isAddSkillByMonster(skillID, skillMonster.monsterID))
            {
                unit.removeSkillInfo(skillID);
                removeAura(unit, 0);
                hide(unit);
            }
        }

        skillToMonsters.Clear();
    }

    public override void removeAura(Monster monster, int maxLevelIndex) => monster.changeHPRate(point, this);

    /// <summary>One pass: drains the units that came near and releases those that left.</summary>
    private void doSacrifice(Monster skillMonster)
    {
        var distance = AstarDef.getStopDistCells(BattleMode.is1V1 ? rangeFor1v1 : range, kingRadius) * cellSize;
        AstarMonsterSearch.searchSurroundings(skillMonster, distance, true, 111142, out var units);
        var added = addMonsterList;
        var inRange = compareMonsterDic;
        foreach (var unit in units)
        {
            if (!isEffect(unit) || unit.isDead)
            {
                continue;
            }

            inRange.Add(unit.monsterID, unit);
            if (unit.addSkillInfoNoRepeat(this, 0, skillMonster, false, false))
            {
                unit.changeHPRate(-point, this);
                added.Add(unit);
            }

            unit.lastMonster = skillMonster;
        }

        var removed = removeAura(inRange, skillMonster);
        remember(inRange);

        // Kings have no view that would show it on others, so each unit tells itself that it burns.
        added.ForEach(unit => show(unit, unit));
        removed?.ForEach(unit => hide(unit));
    }
}
