/*
 * Raises the attack percent by firstPoint when the attacker's basicArmorType is 1.
 */
namespace Ostrel;

public class BloodBelt : BeltEquipment
{
    protected override bool isVulnerableTo(Monster attacker) => attacker.basicArmorType == 1;
}
