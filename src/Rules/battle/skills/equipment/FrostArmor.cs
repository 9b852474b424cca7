namespace Ostrel;

/// <summary>Whoever hits the wearer strikes more slowly for a while.</summary>
public class FrostArmor : TimedEquipment
{
    public override void befightCompute(Monster monster, Monster targetMonster, ComputeFactor factor) => hit(monster, targetMonster);

    protected override void weaken(Monster unit, Monster wearer) => unit.setAttackRate(-firstPoint, 1);

    protected override void restore(Monster unit) => unit.setAttackRate(firstPoint, 2);
}
