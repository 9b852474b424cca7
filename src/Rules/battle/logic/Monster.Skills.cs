namespace Ostrel;

/// <summary>
/// The monster's own skills, and the chain of effects that skills have put on it. The chain is in the order of the skill
/// ids; its records are recycled, so a battle frame makes none.
/// </summary>
public partial class Monster
{
    /// <summary>Keeps a named effect of a skill apart from its plain one.</summary>
    public const int offsetIDValue = 1000000;

    /// <summary>In the order of the kind's skill names; none for a kind without skills.</summary>
    public SkillComputer[]? skillComputers;
    public SkillInfo? skillInfos;
    public int timeLimitCount;

    /// <summary>Gives the monster its own copies of its kind's skills.</summary>
    public void addSkillComputer()
    {
        var names = basicSkillNames;
        if (names == null)
        {
            return;
        }

        skillComputers ??= new SkillComputer[names.Length];
        for (var i = 0; i < names.Length; i++)
        {
            var skill = ComputeContext.scriptDataManager.needSkillComputer(names[i]).clone();
            carry(skill);
            skillComputers[i] = skill;
            skill.buildCompute(this);
        }
    }

    public void resetSkill()
    {
        foreach (var skill in skillComputers ?? [])
        {
            skill.reset(this);
        }
    }

    /// <summary>The first effect of a skill.</summary>
    public SkillInfo? getSkillInfo(int skillID)
    {
        var info = skillInfos;
        while (info != null && info.skill.skillID != skillID)
        {
            info = info.next;
        }

        return info;
    }

    public bool contiansSkill(int skillID) => getSkillInfo(skillID) != null;

    public bool isAddSkillByMonster(int skillID, int monsterID) => getSkillInfo(skillID)?.skillMonster?.monsterID == monsterID;

    /// <summary>Adds an effect; one of the same skill that is there already stays as it is.</summary>
    public bool addSkillInfo(SkillComputer skill, int frame, Monster skillMonster, bool isTimeLimit, bool isBeSkill)
    {
        addInfo(skill, frame, skillMonster, isTimeLimit, isBeSkill, null, skill.skillID);
        return true;
    }

    /// <summary>False when the skill has an effect here already.</summary>
    public bool addSkillInfoNoRepeat(SkillComputer skill, int frame, Monster skillMonster, bool isTimeLimit, bool isBeSkill) =>
        !contiansSkill(skill.skillID) && addSkillInfo(skill, frame, skillMonster, isTimeLimit, isBeSkill);

    /// <summary>Renews the skill's effect and answers false, or adds one and answers true.</summary>
    public bool addSkillInfoHasGet(SkillComputer skill, int frame, Monster skillMonster, bool isTimeLimit, bool isBeSkill) =>
        addSkillInfoHasGet(skill, frame, skillMonster, isTimeLimit, isBeSkill, null);

    /// <summary>The same with a name of its own. A named effect is never found again, so each call adds one.</summary>
    public bool addSkillInfoHasGet(SkillComputer skill, int frame, Monster skillMonster, bool isTimeLimit, bool isBeSkill, string? skillName)
    {
        var key = string.IsNullOrEmpty(skillName) ? skill.skillID : skill.skillID + offsetIDValue;
        var info = getSkillInfo(key);
        if (info == null)
        {
            addInfo(skill, frame, skillMonster, isTimeLimit, isBeSkill, skillName, key);
            return true;
        }

        info.skill = skill;
        info.frame = frame;
        info.skillMonster = skillMonster;
        return false;
    }

    /// <summary>Another carrier of the skill takes the effect over.</summary>
    public void modifySkillInfo(SkillInfo skillInfo, SkillComputer skill, Monster skillMonster)
    {
        if (skillInfo.skillMonster?.monsterID != skillMonster.monsterID)
        {
            skillInfo.skill = skill;
            skillInfo.skillMonster = skillMonster;
        }
    }

    public bool removeSkillInfo(int skillID)
    {
        SkillInfo? previous = null;
        for (var info = skillInfos; info != null; info = info.next)
        {
            if (info.skill.skillID == skillID)
            {
                unlink(previous, info);
                return true;
            }

            previous = info;
        }

        return false;
    }

    /// <summary>Tells the unit's behaviour and its view that every effect ends; the chain is emptied by the next reset.</summary>
    public void removeAllSkills()
    {
        for (var info = skillInfos; info != null; info = info.next)
        {
            // One of them may hold the unit, and with its record goes whoever would let it go.
            postToLogic(this, MsgID.FreezeSkill, info.skill.skillName, true);
            postToLogic(this, MsgID.NetSkill, info.skill.skillName, true);
            notify(null, this, info.skill.skillName, SkillType.kNormal, 0);
        }
    }

    /// <summary>Makes a copy this monster's own, and has it run if it is an aura or a loop skill.</summary>
    protected void carry(SkillComputer skill)
    {
        skill.monsterID = monsterID;
        skill.sendToPlayerPos = sendToPlayerPos;
        if (skill.skillType is SkillComputer.SkillType.Aura or SkillComputer.SkillType.Loop)
        {
            ComputeContext.battleManager.skillManager.addAuraOrLoopSkill(skill);
        }
    }

    private static SkillInfo takeFromPool(SkillComputer skill, int frame, Monster skillMonster, bool isTimeLimit, bool isBeSkill, string? skillName)
    {
        var battle = Battle.Current;
        var info = battle.spareSkillInfos;
        if (info == null)
        {
            return new SkillInfo(skill, frame, skillMonster, isTimeLimit, isBeSkill, skillName);
        }

        battle.spareSkillInfos = info.next;
        info.next = null;
        info.skill = skill;
        info.frame = frame;
        info.skillMonster = skillMonster;
        info.isTimeLimit = isTimeLimit;
        info.isBeSkill = isBeSkill;
        info.skillName = skillName;
        return info;
    }

    private void addInfo(SkillComputer skill, int frame, Monster skillMonster, bool isTimeLimit, bool isBeSkill, string? skillName, int key)
    {
        if (isTimeLimit)
        {
            timeLimitCount++;
        }

        // Also when a lasting effect joins a single limited one: the manager then checks the monster twice, which all
        // clients share.
        if (timeLimitCount == 1)
        {
            ComputeContext.battleManager.skillManager.addLimitSkillMonster(monsterID, sendToPlayerPos);
        }

        SkillInfo? previous = null;
        var following = skillInfos;
        while (following != null && following.skill.skillID < key)
        {
            previous = following;
            following = following.next;
        }

        if (following != null && following.skill.skillID == key)
        {
            return;
        }

        var info = takeFromPool(skill, frame, skillMonster, isTimeLimit, isBeSkill, skillName);
        info.next = following;
        if (previous == null)
        {
            skillInfos = info;
        }
        else
        {
            previous.next = info;
        }
    }

    private void unlink(SkillInfo? previous, SkillInfo info)
    {
        if (previous == null)
        {
            skillInfos = info.next;
        }
        else
        {
            previous.next = info.next;
        }

        if (info.isTimeLimit)
        {
            timeLimitCount--;
        }

        var battle = Battle.Current;
        info.next = battle.spareSkillInfos;
        battle.spareSkillInfos = info;
    }

    /// <summary>Gives the whole chain back at once.</summary>
    private void releaseSkillInfos()
    {
        if (skillInfos == null)
        {
            return;
        }

        var last = skillInfos;
        while (last.next != null)
        {
            last = last.next;
        }

        var battle = Battle.Current;
        last.next = battle.spareSkillInfos;
        battle.spareSkillInfos = skillInfos;
        skillInfos = null;
    }
}
