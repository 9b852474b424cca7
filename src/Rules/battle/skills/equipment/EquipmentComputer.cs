namespace Ostrel;

/// <summary>The effect of one piece of a hero's equipment.</summary>
public abstract class EquipmentComputer : HookSkill
{
    /// <summary>The piece, shared by the prototype and all its copies.</summary>
    public Equipment equipment;

    protected int firstPoint => equipment.points[0];

    /// <summary>How many values the piece must bring.</summary>
    protected virtual int pointCount => 1;

    public override SkillComputer stubClone()
    {
        var copy = EquipmentComputerFactory.createEquipmentComputer(equipment.type, equipment.position)
            ?? throw new InvalidOperationException($"Equipment {equipment.name} has no effect.");
        copy.equipment = equipment;
        return copy;
    }

    public override bool checkSub()
    {
        if (equipment.points.Length == pointCount)
        {
            return true;
        }

        Logger.Assert(false, "equipment.points is illegal:points=" + equipment.points.Length);
        return false;
    }

    protected static SkillBuff buffOf(Monster wearer) => wearer.buff ??= new SkillBuff();

    /// <summary>Raises a unit's full hit points by a percentage and fills them.</summary>
    protected static int growHP(Monster unit, int percent, int caller)
    {
        var growth = unit.hp * percent / 100;
        unit.hp += growth;
        unit.makeHpFull(caller);
        return growth;
    }
}
