/*
 * An attack pays mana once and calls up the whole group, giving each unit this skill's record as
 * its lifetime. removeTimeLimitSkill therefore gets the summoned unit, not the holder; it kills
 * the unit and takes it off its parent's list. fightCompute wants that list empty and cdMS over,
 * so groups do not overlap.
 */
namespace Ostrel;

/// <summary>An attack calls up units that fight on the holder's side for a while.</summary>
public class Summon : HookSkill
{
    public ProtectedInt mana = 0;

    /// <summary>The kinds to call, and how many of each.</summary>
    public string[] monsterName;
    /// <summary>
    /// Runs parallel to monsterName, and checkSub demands equal lengths: kinds A and B with counts
    /// 2 and 1 give A, A, B.
    /// </summary>
    public ProtectedInt[] count;

    /// <summary>How long they stay; 0 for as long as they live.</summary>
    public ProtectedInt durationMS = 0;
    public ProtectedInt cdMS = 0;

    private int lastFrame;

    public override SkillComputer stubClone() => new Summon
    {
        mana = mana,
        monsterName = monsterName,
        count = count,
        durationMS = durationMS,
        cdMS = cdMS,
        isShowFlag = false,
    };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && monsterName is { Length: > 0 } && count is { Length: > 0 } && count.Length == monsterName.Length,
        $"mana={mana} durationMS={durationMS} monsterName={string.Join(',', monsterName ?? [])} count={ConvertUtil.convertIntArrayToString(count)}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (ComputeContext.battleManager.table == null || monster.isDead || monster.residualMP < mana
            || isWithin(lastFrame, cdMS) || monster.summonMonsters is { Count: > 0 })
        {
            return;
        }

        monster.residualMP -= mana;
        monster.summonMonsters ??= [];
        // summon takes the same lock again, which is fine because a C# lock is re-entrant. Holding
        // it here keeps other users of the lock out until the group is complete.
        lock (Table._tl)
        {
            for (var kind = 0; kind < monsterName.Length; kind++)
            {
                for (var i = 0; i < count[kind]; i++)
                {
                    monster.summon(monsterName[kind])?.addSkillInfo(this, LogicTime.frameCount, monster, true, false);
                }
            }
        }

        show(monster, monster.summonMonsters, LogicInfo.MsgLevel.Effect, Monster.SkillType.kSummonFront);
        lastFrame = LogicTime.frameCount;
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        // checkSub lets a durationMS of 0 pass; without the first test such units would die at
        // their first check.
        if (durationMS == 0 || skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        if (ComputeContext.HPAndSkillDebug)
        {
            Logger.Log($"{monster.name} HP=0");
        }

        monster.setDead(Monster.DeadCaller.Skill);
        // Removes this unit alone; any others of its group stay listed and go on blocking a new
        // cast.
        monster.parent?.summonMonsters?.Remove(monster);
        return true;
    }

    public override void resetSkill(Monster monster) => lastFrame = 0;
}
