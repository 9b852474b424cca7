namespace Ostrel;

/// <summary>A skill that acts through the hooks of attacks, hits, rounds, deaths or loops and is no aura.</summary>
public abstract class HookSkill : SkillComputer
{
    public override bool auraCompute(Monster skillMonster) => false;

    /// <summary>
    /// Draws once against a percentage. The number and the order of the draws belong to the battle that all clients
    /// share: a hook draws exactly when it calls this.
    /// </summary>
    protected bool chance(Monster targetMonster, int percent, int caller) =>
        Table.getRandom(monsterID, targetMonster.monsterID, sendToPlayerPos, caller) % 100 < percent;

    /// <summary>Lays this skill's timed effect on a unit or renews the one it carries; true when it is new.</summary>
    protected bool layOrRenew(Monster unit, Monster source) =>
        unit.addSkillInfoHasGet(this, LogicTime.frameCount, source, true, false);

    /// <summary>Lays this skill's timed effect on a unit that does not carry it; false when it does.</summary>
    protected bool layOnce(Monster unit, Monster source) =>
        unit.addSkillInfoNoRepeat(this, LogicTime.frameCount, source, true, false);

    /// <summary>Whether less than the given time has passed since a frame; frame 0 means never.</summary>
    protected static bool isWithin(int sinceFrame, int milliseconds) =>
        sinceFrame != 0 && (LogicTime.frameCount - sinceFrame) * ComputeContext.FIX_UPDATE_TIME < milliseconds;

    /// <summary>A percentage of the attack's points, before armour and bonuses.</summary>
    protected static int share(ComputeFactor factor, int percent) => factor.attackPoint * percent / 100;

    protected void show(Monster owner, Monster unit, Monster.SkillType type = Monster.SkillType.kNormal, int point = 0) =>
        owner.notifyOfAddSkill(unit, skillName, type, point);

    protected void show(Monster owner, List<Monster> units, MsgLevel level, Monster.SkillType type = Monster.SkillType.kNormal) =>
        owner.notifyOfAddSkills(units, skillName, type, level);

    protected void hide(Monster unit, Monster.SkillType type = Monster.SkillType.kNormal) =>
        unit.notifyOfRemoveSkill(unit, skillName, type);

    /// <summary>Ends what only shows, or holds the unit, as soon as its time is over.</summary>
    protected bool endAfter(int durationMS, Monster unit, SkillInfo effect, Monster.SkillType type = Monster.SkillType.kNormal)
    {
        if (effect.getDurationMS() < durationMS)
        {
            return false;
        }

        hide(unit, type);
        return true;
    }

    /// <summary>A debug line with the skill, its owner and a number of units.</summary>
    protected void logCount(string format, Monster owner, int count)
    {
        if (ComputeContext.HPAndSkillDebug)
        {
            Logger.Log(string.Format(format, skillName, owner.name, count));
        }
    }
}
