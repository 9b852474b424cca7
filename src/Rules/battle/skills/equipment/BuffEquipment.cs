namespace Ostrel;

/// <summary>A piece that adds to its wearer's lasting bonuses when it is put on.</summary>
public abstract class BuffEquipment : EquipmentComputer
{
    protected abstract void raise(SkillBuff buff);

    public override void buildCompute(Monster monster) => raise(buffOf(monster));
}
