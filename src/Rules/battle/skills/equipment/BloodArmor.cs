namespace Ostrel;

/// <summary>Softens a hit on the wearer through a nearby friend, who pays for it at the wearer's next attack.</summary>
public class BloodArmor : EquipmentComputer
{
    /// <summary>The friend of the last hit.</summary>
    private Monster? temp;

    /// <summary>He pays in the fight in which the wearer was hit, or never.</summary>
    public override void resetSkill(Monster monster) => temp = null;

    public override void befightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        temp = targetMonster.searchSurroundings(false, false, equipment.range, 111180).FirstOrDefault();
        if (temp != null)
        {
            factor.decreaseAttackPercent += firstPoint;
        }
    }

    public override void fightEndCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (temp is { isDead: false })
        {
            temp.addResidualHP(-share(factor, firstPoint), targetMonster, 3, null);
        }

        temp = null;
    }
}
