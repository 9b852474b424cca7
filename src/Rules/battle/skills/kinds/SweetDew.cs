namespace Ostrel;

/// <summary>At a fixed interval some hurt friends in range, and with them the holder, regain hit points.</summary>
public class SweetDew : LoopSkill
{
    public ProtectedInt hp = 0;
    public ProtectedInt intervalMS = 0;

    /// <summary>How many friends one pulse heals.</summary>
    public ProtectedInt count = 0;

    public override SkillComputer stubClone() => new SweetDew { hp = hp, intervalMS = intervalMS, count = count };

    public override bool checkSub() => SkillParameters.accept(
        count > 0 && hp > 0 && intervalMS > 0,
        $"count={count} hp={hp} intervalMS={intervalMS}");

    public override bool loopCompute(Monster skillMonster)
    {
        if (skillMonster.isDead || !isDue(skillMonster))
        {
            return false;
        }

        var friends = skillMonster.searchSurroundings(false, false, range, 111131);
        if (friends.Count == 0)
        {
            return false;
        }

        using var healed = HitList.take();
        foreach (var friend in friends)
        {
            if (friend.residualHP == friend.hp)
            {
                continue;
            }

            friend.queueHP(hp, delayFrame, skillMonster, 44);
            healed.units.Add(friend);
            if (healed.units.Count == count)
            {
                break;
            }
        }

        skillMonster.queueHP(hp, delayFrame, skillMonster, 45);
        show(skillMonster, healed.units, LogicInfo.MsgLevel.Animation);
        logCount("SkillComputer:skillName={0} skillMonster={1} count={2}", skillMonster, healed.units.Count);
        return true;
    }

    /// <summary>The holder's own record is the timer, so that a new round starts with a pulse.</summary>
    private bool isDue(Monster holder)
    {
        var timer = holder.getSkillInfo(skillID);
        if (timer == null)
        {
            holder.addSkillInfo(this, LogicTime.frameCount, holder, false, false);
            return true;
        }

        if (timer.getDurationMS() < intervalMS)
        {
            return false;
        }

        timer.frame = LogicTime.frameCount;
        return true;
    }
}
