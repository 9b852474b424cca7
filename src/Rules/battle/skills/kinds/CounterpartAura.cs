namespace Ostrel;

/// <summary>
/// An aura that comes with a counterpart of the same kind. A unit in range of both gets the one with the smaller
/// priority number; equal numbers both apply.
/// </summary>
public abstract class CounterpartAura : AuraSkill
{
    public string otherSkillName;
    public ProtectedInt priority = 0;

    private int otherSkillID;

    protected abstract int value { get; }

    protected abstract void change(Monster unit, int amount, int caller);

    /// <summary>Called when a unit has lost the aura and holds no counterpart either.</summary>
    protected virtual void lost(Monster unit)
    {
    }

    /// <summary>Gives the aura to a unit in range, unless its counterpart outranks it there.</summary>
    protected void reach(Monster unit, StableIKeyHash<Monster> inRange, Monster skillMonster)
    {
        var counterpart = counterpartOn(unit);
        if (counterpart != null)
        {
            if (priority < counterpart.priority)
            {
                change(unit, -counterpart.value, 27);
                unit.removeSkillInfo(counterpart.skillID);
            }
            else if (priority > counterpart.priority)
            {
                return;
            }
        }

        inRange.Add(unit.monsterID, unit);
        if (unit.addSkillInfoHasGet(this, 0, skillMonster, false, false))
        {
            change(unit, value, 27);
        }
    }

    /// <summary>Withdraws the aura from the units that left since the last pass and keeps those in range.</summary>
    protected void withdrawFromLeavers(StableIKeyHash<Monster> inRange, Monster skillMonster)
    {
        foreach (var unit in skillToMonsters)
        {
            if (!unit.isDead && !inRange.ContainsKey(unit.monsterID))
            {
                remove(unit, skillMonster.monsterID);
            }
        }

        remember(inRange);
    }

    /// <summary>Withdraws the aura from a unit that holds it from the given carrier.</summary>
    public void remove(Monster monster, int skillMonsterID)
    {
        if (!monster.isAddSkillByMonster(skillID, skillMonsterID))
        {
            return;
        }

        monster.removeSkillInfo(skillID);
        var counterpart = counterpartOn(monster);
        if (counterpart == null)
        {
            change(monster, -value, 28);
            lost(monster);
        }
        else if (priority < counterpart.priority)
        {
            change(monster, counterpart.value - value, 29);
        }
        else if (priority == counterpart.priority)
        {
            change(monster, -value, 29);
        }
    }

    public override void removeAura(Monster skillMonster)
    {
        foreach (var unit in skillToMonsters)
        {
            if (!unit.isDead)
            {
                remove(unit, skillMonster.monsterID);
            }
        }
    }

    private CounterpartAura? counterpartOn(Monster unit)
    {
        if (otherSkillID == 0)
        {
            otherSkillID = ComputeContext.scriptDataManager.getSkillComputer(otherSkillName)?.skillID ?? -1;
        }

        return unit.getSkillInfo(otherSkillID)?.skill is CounterpartAura aura && aura.GetType() == GetType() ? aura : null;
    }
}
