namespace Ostrel;

/// <summary>A piece that weakens a unit for a while; a further hit only makes that last longer.</summary>
public abstract class TimedEquipment : EquipmentComputer
{
    protected abstract void weaken(Monster unit, Monster wearer);

    protected abstract void restore(Monster unit);

    protected void hit(Monster unit, Monster wearer)
    {
        if (layOrRenew(unit, wearer))
        {
            weaken(unit, wearer);
        }
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < equipment.durationMS)
        {
            return false;
        }

        restore(monster);
        return true;
    }
}
