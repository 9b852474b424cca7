namespace Ostrel;

/// <summary>Some hits on the wearer do no damage.</summary>
public class SacredHelmet : EquipmentComputer
{
    public override void befightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (chance(targetMonster, equipment.probability, 5))
        {
            factor.isContinue = false;
        }
    }
}
