/*
 * A test double for skills: each override either writes an entry to a list, calls a delegate that
 * the test has set, or does both. A test sets up one instance, the game works with copies from
 * stubClone, and the entries of all copies meet in the same list, in the order of the calls. Hooks
 * left unset do nothing or give a neutral answer.
 */
namespace Ostrel.Game.Tests;

/// <summary>A skill whose hooks a test fills in. Its copies share them, and note every call in <see cref="calls"/>.</summary>
public sealed class ScriptedSkill : SkillComputer
{
    public List<string> calls = [];
    /// <summary>
    /// Reaches only the copies, through stubClone; setting it does not change the skillType of this
    /// instance.
    /// </summary>
    public SkillType kind;
    public Action<Monster, ComputeFactor>? onFight, onBeFight, onDodge;
    public Action<Monster>? onHp, onDead, onAdd;
    public Action<Monster, int>? onRemove;
    public Func<Monster, List<Monster>>? reach;
    public Func<bool> onLoop = () => false, onWatch = () => false;
    public Func<SkillInfo, bool> isOver = _ => false;

    public ScriptedSkill(string name) => skillName = name;

    public override SkillComputer stubClone()
    {
        // A shallow copy: the list is shared by reference, but a hook or list assigned afterwards
        // does not reach copies made earlier.
        var copy = (ScriptedSkill)MemberwiseClone();
        copy.skillType = kind;
        return copy;
    }

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        calls.Add(skillName + ".fight");
        // The hook gets the target and not the attacker.
        onFight?.Invoke(targetMonster, factor);
    }

    public override void multiCompute(Monster monster, Monster targetMonster, ComputeFactor factor) => calls.Add(skillName + ".multi");

    public override void skillCompute(Monster monster, Monster targetMonster, ComputeFactor factor) => calls.Add(skillName + ".skill");

    public override void delayCompute(Monster srcMonster, Monster targetMonster) => calls.Add(skillName + ".late");

    public override void dodgeCompute(Monster targetMonster, ComputeFactor factor)
    {
        calls.Add(skillName + ".dodge");
        onDodge?.Invoke(targetMonster, factor);
    }

    public override void beSkillCompute(Monster monster, Monster targetMonster, ComputeFactor factor) => calls.Add(skillName + ".beSkill");

    public override void befightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        calls.Add(skillName + ".beFight");
        onBeFight?.Invoke(targetMonster, factor);
    }

    public override void fightEndCompute(Monster monster, Monster targetMonster, ComputeFactor factor) => calls.Add(skillName + ".end");

    public override void fightEndComputeForDead(Monster monster, Monster targetMonster, ComputeFactor? factor) => calls.Add(skillName + ".killed");

    /// <summary>
    /// Leaves no entry in calls, so a test that wants to count these must do it in its hook.
    /// </summary>
    public override void hpCompute(Monster monster) => onHp?.Invoke(monster);

    public override void deadCompute(Monster monster)
    {
        calls.Add(skillName + ".dead");
        onDead?.Invoke(monster);
    }

    public override void beDeadCompute(Monster monster, Monster skillMonster) => calls.Add(skillName + ".beDead");

    /// <summary>
    /// Gives null as long as no reach is set; the caller argument is ignored.
    /// </summary>
    public override List<Monster>? getMonsters(Monster skillMonster, int caller) => reach?.Invoke(skillMonster);

    public override void addAura(Monster monster) => onAdd?.Invoke(monster);

    public override void removeAura(Monster monster, int maxLevelIndex) => onRemove?.Invoke(monster, maxLevelIndex);

    public override bool loopCompute(Monster skillMonster)
    {
        // The entry carries the unit's number, so a skill "a" on unit 7 notes "a@7" and tests can
        // tell the bearers apart.
        calls.Add(skillName + "@" + skillMonster.monsterID);
        return onLoop();
    }

    public override bool removeMonsterID()
    {
        calls.Add(skillName + ".watch");
        return onWatch();
    }

    /// <summary>
    /// One delegate decides for both kinds of timed skill and sees only the skill info, not the
    /// monster.
    /// </summary>
    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo) => isOver(skillInfo);

    public override bool removeTimeLimitBeSkill(Monster monster, SkillInfo skillInfo) => isOver(skillInfo);

    /// <summary>
    /// Returns the level itself, so level 3 gives [3] and a test can read from the value which
    /// level was used.
    /// </summary>
    public override int[] getCurrentValue(int level) => [level];
}
