namespace Ostrel;

/// <summary>More hit points for the chosen unit.</summary>
public class BloodCaliga : CaligaEquipment
{
    protected override void strengthen(Monster unit)
    {
        var growth = growHP(unit, firstPoint, 3);
        if (unit is Hero hero)
        {
            hero.addHP += growth;
        }
    }
}
