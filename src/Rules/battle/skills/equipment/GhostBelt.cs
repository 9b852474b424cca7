/*
 * Lets isVulnerableTo accept only attackers whose basicArmorType is 2.
 */
namespace Ostrel;

public class GhostBelt : BeltEquipment
{
    protected override bool isVulnerableTo(Monster attacker) => attacker.basicArmorType == 2;
}
