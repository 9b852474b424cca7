namespace Ostrel;

/// <summary>Faster attacks for the chosen unit, from the next change of its attack rate on.</summary>
public class BrutalCaliga : CaligaEquipment
{
    protected override void strengthen(Monster unit) => unit.addAttackRatePercent(firstPoint, 1);
}
