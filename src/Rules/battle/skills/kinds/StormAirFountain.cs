/*
 * fightCompute pays the mana and summons the fountain, which carries this skill's record as its
 * lifetime. From then on loopCompute, called for the holder, searches around the fountain to shock
 * enemies and to keep the healing of friends up to date. Records of one skillID thus have two
 * meanings: a time-limited one marks a fountain, the other kind a friend being healed. When the
 * lifetime is over, removeTimeLimitSkill kills the fountain, empties the caster's summon list and
 * starts the removal of the healing.
 */
namespace Ostrel;

/// <summary>
/// An attack calls up a fountain. While it stands it shocks the enemies near it in pulses, and the holder's friends
/// near it regain hit points.
/// </summary>
public class StormAirFountain : LoopSkill
{
    public ProtectedInt mana = 0;
    public string monsterName;
    public ProtectedInt hpChangeRate = 0;

    /// <summary>The shock's damage, and how many enemies one shock hits.</summary>
    public ProtectedInt point = 0;
    public ProtectedInt count = 0;
    public ProtectedInt durationMS = 0;
    public ProtectedInt intervalMS = 0;
    public ProtectedInt shockRange = 0;

    private int lastFrame;

    /// <summary>
    /// Built on first use and then kept, so skillName must be set before the first shock.
    /// </summary>
    private string shockName => field ??= skillName + SHOCK_EFFECT;

    public override SkillComputer stubClone() => new StormAirFountain
    {
        mana = mana,
        monsterName = monsterName,
        hpChangeRate = hpChangeRate,
        point = point,
        count = count,
        durationMS = durationMS,
        intervalMS = intervalMS,
        shockRange = shockRange,
    };

    public override bool checkSub() => SkillParameters.accept(
        !string.IsNullOrEmpty(monsterName) && mana > 0 && hpChangeRate > 0 && point > 0 && count > 0 && durationMS > 0
            && intervalMS > 0 && shockRange > 0 && range > 0,
        $"mana={mana} monsterName={monsterName} durationMS={durationMS} hpChangeRate={hpChangeRate} point={point} intervalMS={intervalMS} count={count} shockRange={shockRange}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // The summon list belongs to the unit, not to this skill, so units called up by another
        // skill also block the cast.
        if (ComputeContext.battleManager.table == null || monster.summonMonsters is { Count: > 0 } || monster.residualMP < mana)
        {
            return;
        }

        monster.residualMP -= mana;
        monster.summonMonsters ??= [];
        // summon adds the unit to the list and sets its parent, through which removeTimeLimitSkill
        // finds the caster. When it returns null, no record is laid.
        monster.summon(monsterName)?.addSkillInfo(this, LogicTime.frameCount, monster, true, false);
        if (hasEffects())
        {
            show(monster, monster.summonMonsters, LogicInfo.MsgLevel.Effect, Monster.SkillType.kSummonFront);
        }
    }

    public override bool loopCompute(Monster skillMonster)
    {
        // Only a shock that finds enemies moves lastFrame. With none near, the interval holds
        // nothing back and the friends are refreshed on each call; otherwise once per interval.
        if (skillMonster.summonMonsters is not { Count: > 0 } || isWithin(lastFrame, intervalMS))
        {
            return false;
        }

        var fountain = skillMonster.summonMonsters[0];
        shock(fountain, skillMonster);
        refresh(fountain, skillMonster);
        return true;
    }

    /// <summary>The fountain's time.</summary>
    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        if (ComputeContext.HPAndSkillDebug)
        {
            Logger.Log($"{monster.name} HP=0");
        }

        lastFrame = 0;
        monster.setDead(Monster.DeadCaller.Skill);
        if (monster.parent is { } caster)
        {
            // The empty list is what allows fightCompute to cast again.
            caster.summonMonsters?.Clear();
            removeAura(caster);
        }

        return true;
    }

    /// <summary>
    /// Must mirror the change in refresh: with a rate of 5, a friend gets +5 on entry and -5 here.
    /// There is one rate for all levels, so maxLevelIndex is not needed.
    /// </summary>
    public override void removeAura(Monster monster, int maxLevelIndex) => monster.changeHPRate(-hpChangeRate, this);

    public override void resetSkill(Monster monster) => lastFrame = 0;

    private void shock(Monster fountain, Monster holder)
    {
        var enemies = fountain.searchSurroundings(true, false, shockRange, 111133);
        if (enemies.Count == 0)
        {
            return;
        }

        using var hits = HitList.take();
        for (var i = 0; i < enemies.Count && i < count; i++)
        {
            enemies[i].queueHP(-point, delayFrame, holder, 47);
            hits.units.Add(enemies[i]);
        }

        lastFrame = LogicTime.frameCount;
        fountain.notifyOfAddSkills(hits.units, shockName, Monster.SkillType.kNormal, LogicInfo.MsgLevel.Animation);
    }

    private void refresh(Monster fountain, Monster holder)
    {
        var friends = fountain.searchSurroundings(false, false, range, 111134);
        var inRange = compareMonsterDic;
        foreach (var friend in friends)
        {
            // Another fountain carries the skill's effect as its own lifetime.
            if (friend.getSkillInfo(skillID) is { isTimeLimit: true })
            {
                continue;
            }

            inRange.Add(friend.monsterID, friend);
            // The same friends come by on each refresh, so the rate may change only when this call
            // returns true; an unconditional change would pile up.
            if (friend.addSkillInfoHasGet(this, LogicTime.frameCount, holder, false, false))
            {
                friend.changeHPRate(hpChangeRate, this);
            }
        }

        // Comes before skillToMonsters is overwritten with the friends of this pulse.
        removeAura(inRange, holder);
        skillToMonsters.Clear();
        skillToMonsters.AddRange(friends);
    }
}
