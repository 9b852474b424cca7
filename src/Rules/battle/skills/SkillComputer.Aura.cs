namespace Ostrel;

/// <summary>Whom an aura reaches, and how it is withdrawn from those who leave it.</summary>
public abstract partial class SkillComputer
{
    private const int AuraIntervalFrames = 33;

    /// <summary>Scratch of the logic thread, one set for all skills: valid until the same list is asked for again.</summary>
    internal sealed class AuraLists
    {
        public readonly StableIKeyHash<Monster> inside = new(8);
        public readonly List<Monster> removed = [], added = [];
    }

    private static AuraLists lists => Battle.Current.auraLists;

    public StableIKeyHash<Monster> compareMonsterDic
    {
        get
        {
            lists.inside.Clear();
            return lists.inside;
        }
    }

    public List<Monster> removeMonsterList => emptied(lists.removed);

    public List<Monster> addMonsterList => emptied(lists.added);

    private static List<Monster> emptied(List<Monster> list)
    {
        list.Clear();
        return list;
    }

    /// <summary>Whether the aura may run now. Reading it records the run.</summary>
    protected bool isAuraTime
    {
        get
        {
            if (lastRunFrame != 0 && LogicTime.frameCount - lastRunFrame < AuraIntervalFrames)
            {
                return false;
            }

            lastRunFrame = LogicTime.frameCount;
            return true;
        }
    }

    /// <summary>One run of the aura; false when it is not yet time.</summary>
    public virtual bool auraCompute(Monster skillMonster)
    {
        if (!isAuraTime)
        {
            return false;
        }

        var added = addMonsterList;
        var found = getMonsters(skillMonster, 111111);
        var foundCount = found?.Count ?? 0;
        if (ComputeContext.HPAndSkillDebug)
        {
            Logger.Log($"{skillName} auraCompute monsters:{foundCount}  skillToMonsters:{skillToMonsters.Count}");
        }

        if (foundCount == 0 && skillToMonsters.Count == 0)
        {
            return true;
        }

        var inside = compareMonsterDic;
        foreach (var monster in found ?? [])
        {
            if (!isEffect(monster) || monster.isDead)
            {
                continue;
            }

            inside.Add(monster.monsterID, monster);
            if (monster.addSkillInfoHasGet(this, 0, skillMonster, false, false))
            {
                addAura(monster);
                added.Add(monster);
            }
        }

        if (ComputeContext.HPAndSkillDebug)
        {
            Logger.Log($"{skillName} removeAura, compareDic:{inside.Count}");
        }

        removeAura(inside, skillMonster);
        remember(inside);
        if (ComputeContext.HPAndSkillDebug)
        {
            Logger.Log($"{skillMonster.name} skillName:{skillName} count:{skillToMonsters.Count}");
        }

        return true;
    }

    /// <summary>Withdraws the whole aura, because its carrier died or left the table.</summary>
    public virtual void removeAura(Monster skillMonster)
    {
        for (var i = 0; i < skillToMonsters.Count; i++)
        {
            if (!skillToMonsters[i].isDead)
            {
                withdraw(skillToMonsters[i], skillMonster, null);
            }
        }
    }

    /// <summary>
    /// Withdraws the aura from those who left it since the last run, and returns them; none when it reached nobody then.
    /// An effect that another carrier of the skill has taken over stays.
    /// </summary>
    protected List<Monster>? removeAura(StableIKeyHash<Monster> compareDic, Monster skillMonster)
    {
        if (skillToMonsters.Count == 0)
        {
            return null;
        }

        var removed = removeMonsterList;
        for (var i = 0; i < skillToMonsters.Count; i++)
        {
            if (!compareDic.ContainsKey(skillToMonsters[i].monsterID))
            {
                withdraw(skillToMonsters[i], skillMonster, removed);
            }
        }

        if (ComputeContext.HPAndSkillDebug && removed.Count > 0)
        {
            Logger.Log($"Remove aura:skillName={skillName} skillMonster={skillMonster.name} count={removed.Count}");
        }

        return removed;
    }

    /// <summary>Keeps the units of this pass, so that the next one finds those that left.</summary>
    protected void remember(StableIKeyHash<Monster> inRange)
    {
        skillToMonsters.Clear();
        foreach (var pair in inRange)
        {
            skillToMonsters.Add(pair.Value);
        }
    }

    private void withdraw(Monster monster, Monster skillMonster, List<Monster>? removed)
    {
        var info = monster.getSkillInfo(skillID);
        if (info == null || info.skillMonster.monsterID != skillMonster.monsterID)
        {
            return;
        }

        // The record goes back to a shared pool, so its level is read first.
        var level = info.skill.lastLevel;
        monster.removeSkillInfo(skillID);
        removed?.Add(monster);
        removeAura(monster, level);
    }
}
