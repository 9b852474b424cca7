/*
 * Lets isVulnerableTo accept only attackers whose basicArmorType is 5.
 */
namespace Ostrel;

public class BrutalBelt : BeltEquipment
{
    protected override bool isVulnerableTo(Monster attacker) => attacker.basicArmorType == 5;
}
