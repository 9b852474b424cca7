namespace Ostrel;

/// <summary>More armour for the chosen unit.</summary>
public class FrostCaliga : CaligaEquipment
{
    protected override void strengthen(Monster unit) => unit.addArmorPoint(firstPoint, 6);
}
