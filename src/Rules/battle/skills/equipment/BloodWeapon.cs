/*
 * Adds firstPoint to suckPercent, on top of the buff's existing value.
 */
namespace Ostrel;

/// <summary>Hits steal life.</summary>
public class BloodWeapon : BuffEquipment
{
    protected override void raise(SkillBuff buff) => buff.suckPercent += firstPoint;
}
