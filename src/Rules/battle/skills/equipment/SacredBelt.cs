/*
 * Lets isVulnerableTo accept every attacker, whatever its basicArmorType.
 */
namespace Ostrel;

public class SacredBelt : BeltEquipment
{
    protected override bool isVulnerableTo(Monster attacker) => true;
}
