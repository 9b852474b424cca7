namespace Ostrel;

/// <summary>Softens every hit on the wearer.</summary>
public class GhostArmor : EquipmentComputer
{
    public override void befightCompute(Monster monster, Monster targetMonster, ComputeFactor factor) =>
        factor.decreaseAttackPercent += firstPoint;
}
