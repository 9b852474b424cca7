namespace Ostrel;

/// <summary>Stronger attacks for the chosen unit.</summary>
public class SacredCaliga : CaligaEquipment
{
    protected override void strengthen(Monster unit) => unit.addAttackPercent(firstPoint, 13);
}
