/*
 * Adds firstPoint to attackPercent, keeping what the buff already holds.
 */
namespace Ostrel;

/// <summary>Stronger attacks.</summary>
public class BloodNecklace : BuffEquipment
{
    protected override void raise(SkillBuff buff) => buff.attackPercent += firstPoint;
}
