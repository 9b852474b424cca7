/*
 * Adds the piece's single value to the armour bonus in its wearer's buff.
 */
namespace Ostrel;

/// <summary>More armour.</summary>
public class BrutalArmor : BuffEquipment
{
    protected override void raise(SkillBuff buff) => buff.armorPoint += firstPoint;
}
