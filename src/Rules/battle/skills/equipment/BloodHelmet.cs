/*
 * Applies firstPoint through growHP once the copy is attached to its monster.
 */
namespace Ostrel;

/// <summary>More hit points.</summary>
public class BloodHelmet : EquipmentComputer
{
    public override void buildCompute(Monster monster) => growHP(monster, firstPoint, 4);
}
