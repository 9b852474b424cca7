namespace Ostrel;

/// <summary>How much of its damage an attack type does against an armour type, in percent.</summary>
public class AttackArmor
{
    public byte attackType;
    public byte armorType;
    public int percent;

    public void checkField()
    {
        Logger.Assert(armorType is >= ScriptData.MinArmorType and <= ScriptData.MaxArmorType, "armorType=" + armorType);
        Logger.Assert(attackType is >= 1 and <= 5, " attackType=" + attackType);
        Logger.Assert(percent is >= 0 and <= 10000, " percent=" + percent);
    }
}
