namespace Ostrel;

/// <summary>
/// The base of every skill and equipment effect. The game data holds one prototype of each; a monster carries its own
/// copy, whose hooks the monster, the table and the <see cref="SkillManager"/> call at fixed moments of the battle.
/// </summary>
[FromData]
public abstract partial class SkillComputer : IComparable<SkillComputer>
{
    public enum SkillType
    {
        Unknown,

        /// <summary>Runs all the time, at most about once a second.</summary>
        Aura,

        /// <summary>Runs in every frame of a fighting step.</summary>
        Loop,
    }

    public const int FRIENDS = 1;
    public const int NEUTRALS = 2;
    public const int OWN = 3;

    public const int FIGHT_TRIGGER = 0;
    public const int LOOP_TRIGGER = 1;
    public const int START_TRIGGER = 2;
    public const int DEAD_TRIGGER = 3;
    public const int BEFIGHT_TRIGGER = 4;

    public const string SLOW_EFFECT = "_Slow";
    public const string DODGE_EFFECT = "_Dodge";
    public const string SHOCK_EFFECT = "_Shock";
    public const string SUCK_BLOOD_EFFECT = "Common_XiXue";

    /// <summary>The prototype's place in the load order, from 1; the effects on a monster are keyed by it.</summary>
    public int skillID;
    public string skillName;
    public string? displayName;
    public string? description;

    /// <summary>In range units of 30 logic units.</summary>
    public ProtectedInt range = 0;

    /// <summary>1 when the skill's notices reach the view.</summary>
    public byte effects;
    public ProtectedInt delayFrame = 0;
    public SkillType skillType;

    /// <summary>The monster that carries this copy; 0 in a prototype.</summary>
    public int monsterID;

    /// <summary>The seat of that monster, which chooses the skill manager's queue.</summary>
    public byte sendToPlayerPos;

    /// <summary>The monster's status list names this skill.</summary>
    public bool isShowFlag = true;

    /// <summary>The level with which an aura last applied its values.</summary>
    public int lastLevel;

    /// <summary>The logic frame of the last aura run or time-limit check; 0 is never.</summary>
    public int lastRunFrame;

    /// <summary>The monsters that the aura reached in its last run.</summary>
    public readonly List<Monster> skillToMonsters = [];

    /// <summary>Orders by monster, then by skill.</summary>
    public virtual int CompareTo(SkillComputer? other)
    {
        Logger.Assert(monsterID != 0, "skill without monster");
        return other == null ? 1 : monsterID == other.monsterID ? skillID - other.skillID : monsterID - other.monsterID;
    }

    /// <summary>A fresh instance with the kind's own parameters and skill type; none shares the prototype itself.</summary>
    public virtual SkillComputer? stubClone() => null;

    /// <summary>The kind's own check of its parameters.</summary>
    public virtual bool checkSub() => true;

    /// <summary>Checks a prototype when the game data is loaded.</summary>
    public bool check()
    {
        if (string.IsNullOrEmpty(skillName))
        {
            Logger.Assert(false, "Param is invalid:skillName=" + skillName + " displayName=" + displayName + " description=" + description + " skillID=" + skillID);
            return false;
        }

        return checkSub();
    }

    /// <summary>The copy for one monster; the caller gives it the monster's id and seat.</summary>
    public SkillComputer clone()
    {
        var copy = stubClone();
        if (copy == null)
        {
            return this;
        }

        copy.skillName = skillName;
        copy.displayName = displayName;
        copy.description = description;
        copy.range = range;
        copy.effects = effects;
        copy.delayFrame = delayFrame;
        copy.skillID = skillID;
        return copy;
    }

    public bool hasEffects() => effects == 1;

    /// <summary>
    /// Part of a monster's reset, between rounds or when it rises from the dead in the midst of a fight: then the others
    /// still hold what its aura gave them.
    /// </summary>
    public void reset(Monster monster)
    {
        removeAura(monster);
        skillToMonsters.Clear();
        lastLevel = 0;
        lastRunFrame = 0;
        resetSkill(monster);
    }

    /// <summary>Forgets whom the aura reached, when a fighting step begins.</summary>
    public void clearForBattle()
    {
        skillToMonsters.Clear();
    }

    [NoCaller("for skills that begin then")]
    public void clearSkillToMonsters()
    {
        if (skillToMonsters.Count == 0)
        {
            return;
        }

        foreach (var monster in skillToMonsters)
        {
            removeMonsterSkill(monster);
        }

        skillToMonsters.Clear();
    }
}
