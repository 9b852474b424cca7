/*
 * Answers questions about the units on the table and the kinds in the game data, and charges and
 * reports nothing. Questions about the table have a harmless answer when there is none: null, an
 * empty list or 0. Callers therefore cannot tell a missing table from a missing unit by the result
 * alone; only the log differs in some cases.
 */
namespace Ostrel;

public partial class UIAction
{
    public Monster? getMonster(int monsterID)
    {
        if (table == null)
        {
            Logger.LogError("failed to get monster, the table == null");
            return null;
        }

        return table.getMonsterFromUI(monsterID);
    }

    public List<Monster> getPlayerMonsters(bool mine, bool woodMonster) => table?.getPlayerMonsters(mine, woodMonster) ?? [];

    public int getMonsterCountIgnoreState(bool mine, string monsterName) => table?.getMonsterCountIgnoreState(mine, monsterName) ?? 0;

    public MonsterBasic? getMonsterBasic(string monsterName) => gameData.getMonsterBasic(monsterName);

    public WoodMonsterInfo[] getWoodMonsters() => gameData.scriptData.woodMonsterInfos;

    /// <summary>
    /// Builds a new list on each call, so a caller may sort or cut it without touching the game
    /// data; the kinds in it are shared.
    /// </summary>
    public List<MonsterBasic> getHeros() => [.. gameData.scriptData.heroBasics];

    /// <summary>The kinds that a fighter can become; none for the highest.</summary>
    public List<MonsterBasic>? getUpgradeMonsterInfo(Monster monster)
    {
        // A hero gains a level and keeps its kind, so its own kind is the answer, even at the
        // highest level.
        if (monster is Hero)
        {
            return [monster.monsterBasic];
        }

        if (monster.monsterBasic.upgradeMonsterNames == null)
        {
            Logger.Log("Can't upgrade,because the monster is highest");
            return null;
        }

        var kinds = new List<MonsterBasic>();
        foreach (var name in monster.monsterBasic.upgradeMonsterNames)
        {
            var basic = gameData.getMonsterBasic(name);
            // A name without an entry is skipped, so the list can be shorter than
            // upgradeMonsterNames, or empty.
            if (basic == null)
            {
                Logger.Log($"Not found basic:name={name}");
                continue;
            }

            kinds.Add(basic);
        }

        return kinds;
    }

    /// <summary>
    /// What the unit itself computes as its sale price. Nothing is sold by asking.
    /// </summary>
    public int getDestroyGold(int monsterID)
    {
        if (table == null)
        {
            Logger.Assert(false, "table is null");
            return 0;
        }

        var monster = table.getMonsterFromUI(monsterID);
        if (monster == null)
        {
            Logger.Log($"Not found monster:monsterID={monsterID}");
            return 0;
        }

        return monster.saleCompute();
    }

    /// <summary>What pages about a kind tell of: its skills, and the rule of the game that pays for it.</summary>
    public static string[] skillsToTell(MonsterBasic? kind)
    {
        var skills = kind?.skillNames ?? [];
        // The extra skill is told only for the kind named as slaveholder. The spread makes a new
        // array, so the kind's own skillNames stays unchanged.
        return gameData?.scriptData.slave is { } slave && slave.slaveholderName == kind?.name ? [.. skills, slave.skillName] : skills;
    }

    /// <summary>The range that is shown while a fighter is placed, in world units.</summary>
    public float getRange(string monsterName)
    {
        var names = string.IsNullOrEmpty(monsterName) ? null : gameData?.getMonsterBasic(monsterName)?.skillNames;
        foreach (var name in names ?? [])
        {
            // The first skill with a range decides, not the longest: ranges of 0, 18 and 30 give
            // 18.
            var range = getRangeBySkillName(name);
            if (range != 0)
            {
                return range;
            }
        }

        return 0;
    }

    /// <summary>
    /// Gives 0 for an unknown skill, which getRange takes as a sign to try the next. A skill range
    /// of 1000 becomes 30, and one of 50 becomes 1.5, as the division is done in floating point.
    /// </summary>
    public static float getRangeBySkillName(string skillName)
    {
        var skill = string.IsNullOrEmpty(skillName) ? null : gameData?.getSkillComputer(skillName);
        return skill == null ? 0 : (float)(skill.getRange() * 30) / 1000;
    }
}
