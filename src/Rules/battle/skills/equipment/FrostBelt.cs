/*
 * Lets isVulnerableTo accept only attackers whose basicArmorType is 3.
 */
namespace Ostrel;

public class FrostBelt : BeltEquipment
{
    protected override bool isVulnerableTo(Monster attacker) => attacker.basicArmorType == 3;
}
