namespace Ostrel;

/// <summary>
/// Tells the unit's behaviour and its view of effects that come and go. A dead owner's queues are closed, so its notices
/// go through the battle manager, with the owner as first argument.
/// </summary>
public partial class Monster
{
    /// <summary>One monster gains or loses an effect of this monster's skill.</summary>
    public void notify(Monster? addSkillMonster, Monster? removeSkillMonster, string skillName, SkillType type, int point)
    {
        switch (type)
        {
            case SkillType.kSummonFront or SkillType.kSummonBack:
                Logger.Log($"{name} skill {skillName} summon:{type} monster:{addSkillMonster?.name}.");
                postToLogic(this, MsgID.SummonSkill, skillName, type == SkillType.kSummonFront, addSkillMonster);
                break;
            case SkillType.kFreeze or SkillType.kNet when !isKing:
                var id = type == SkillType.kFreeze ? MsgID.FreezeSkill : MsgID.NetSkill;
                postToLogic(addSkillMonster, id, skillName, false);
                postToLogic(removeSkillMonster, id, skillName, true);
                break;
            case SkillType.kFreezeSelf:
                postToLogic(this, MsgID.FreezeSkill, skillName, removeSkillMonster != null);
                break;
            case SkillType.kChangeTarget:
                postMsg(MsgDir.UI2Logic, MsgID.ChangeAttackTarget, MsgLevel.CannotDiscard, true, [addSkillMonster]);
                return;
        }

        if (!agentSaved)
        {
            return;
        }

        if (addSkillMonster != null)
        {
            postToView(MsgID.SkillInit, MsgLevel.Effect, addSkillMonster, skillName, type, point);
        }

        if (removeSkillMonster != null)
        {
            postToView(MsgID.SkillRemove, MsgLevel.CannotDiscard, removeSkillMonster, skillName, type, point);
        }
    }

    public void notifyOfAddSkill(Monster addSkillMonster, string skillName, SkillType type, int point) =>
        notify(addSkillMonster, null, skillName, type, point);

    public void notifyOfRemoveSkill(Monster removeSkillMonster, string skillName, SkillType type) =>
        notify(null, removeSkillMonster, skillName, type, 0);

    /// <summary>The same for several monsters at once.</summary>
    public void notifys(List<Monster>? addSkillMonsters, List<Monster>? removeSkillMonsters, string skillName, SkillType type, MsgLevel msgLevel)
    {
        // The receivers keep the monsters longer than the caller's scratch lists live.
        var added = addSkillMonsters is { Count: > 0 } ? addSkillMonsters.ToArray() : null;
        var removed = removeSkillMonsters is { Count: > 0 } ? removeSkillMonsters.ToArray() : null;
        if (added == null && removed == null)
        {
            return;
        }

        switch (type)
        {
            case SkillType.kSummonFront or SkillType.kSummonBack:
                foreach (var monster in added ?? [])
                {
                    Logger.Log($"{name} skill {skillName} summon:{type} monster:{monster.name}.");
                }

                postToLogic(this, MsgID.SummonSkills, skillName, added ?? []);
                break;
            case SkillType.kFreeze or SkillType.kNet when !isKing:
                var id = type == SkillType.kFreeze ? MsgID.FreezeSkill : MsgID.NetSkill;
                foreach (var monster in added ?? [])
                {
                    postToLogic(monster, id, skillName, false);
                }

                foreach (var monster in removed ?? [])
                {
                    postToLogic(monster, id, skillName, true);
                }

                break;
            case SkillType.kFreezeSelf when added != null:
                postToLogic(this, MsgID.FreezeSkill, skillName, false);
                break;
        }

        if (!agentSaved)
        {
            return;
        }

        if (added != null)
        {
            postToView(MsgID.SkillInits, msgLevel, added, skillName, type);
        }

        if (removed != null)
        {
            postToView(MsgID.SkillRemoves, MsgLevel.CannotDiscard, removed, skillName, type);
        }
    }

    public void notifyOfAddSkills(List<Monster> addSkillMonsters, string skillName, SkillType type, MsgLevel msgLevel) =>
        notifys(addSkillMonsters, null, skillName, type, msgLevel);

    public void notifyOfRemoveSkills(List<Monster>? removeSkillMonsters, string skillName, SkillType type) =>
        notifys(null, removeSkillMonsters, skillName, type, MsgLevel.CannotDiscard);

    /// <summary>Somebody whom a skill of this monster has called comes out there, maybe because it fell.</summary>
    public void notifyOfBodyguard(string skillName, Vector3 place)
    {
        if (agentSaved)
        {
            postToView(MsgID.BodyguardEffect, MsgLevel.Effect, skillName, place);
        }
    }

    /// <summary>Equipment effects have no picture of their own.</summary>
    [NoCaller("equipment shows on heroes only")]
    public void addEquipmentEffect(Monster targetMonster, Equipment equipment)
    {
    }

    [NoCaller("equipment shows on heroes only")]
    public void removeEquipmentEffect(Monster targetMonster, Equipment equipment)
    {
    }

    /// <summary>The view asks for the names of the effects; the battle manager answers with <see cref="getStatusNames"/>.</summary>
    public void uiGetStatusNames() =>
        ComputeContext.battleManager.postMsg(MsgDir.UI2Logic, MsgID.SkillNames, MsgLevel.CannotDiscard, true, [this]);

    /// <summary>The same for one effect's values.</summary>
    [NoCaller("for panels that tell how much a state does")]
    public void uiGetStatusValues(string skillName) =>
        ComputeContext.battleManager.postMsg(MsgDir.UI2Logic, MsgID.SkillStatusValues, MsgLevel.CannotDiscard, true, [this, skillName]);

    /// <summary>The names of the effects that show; none at all without any effect.</summary>
    public List<string>? getStatusNames()
    {
        if (skillInfos == null)
        {
            return null;
        }

        List<string> names = [];
        for (var info = skillInfos; info != null; info = info.next)
        {
            if (info.skill.isShowFlag)
            {
                names.Add(string.IsNullOrEmpty(info.skillName) ? info.skill.skillName : info.skillName);
            }
        }

        return names;
    }

    /// <summary>The values that an effect has from its caster.</summary>
    public int[]? getSkillStatusValues(string skillName)
    {
        if (string.IsNullOrEmpty(skillName))
        {
            return null;
        }

        for (var info = skillInfos; info?.skillMonster != null; info = info.next)
        {
            if (info.skill.skillName == skillName || info.skillName == skillName)
            {
                return info.skillMonster.getSkillValue(skillName);
            }
        }

        return null;
    }

    /// <summary>The current values of a skill of this monster: heroes only.</summary>
    public virtual int[]? getSkillValue(string skillName) => null;

    private static void postToLogic(Monster? receiver, MsgID id, params object?[] args) =>
        receiver?.postMsg(MsgDir.UI2Logic, id, MsgLevel.CannotDiscard, false, args);

    private void postToView(MsgID id, MsgLevel level, params object?[] args)
    {
        if (dead_ || destroyed)
        {
            ComputeContext.battleManager.postMsg(MsgDir.Logic2UI, id, level, false, [this, .. args]);
        }
        else
        {
            postMsg(MsgDir.Logic2UI, id, level, false, args);
        }
    }
}
